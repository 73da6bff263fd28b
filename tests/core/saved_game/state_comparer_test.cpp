/*
 * Compares game states held as JSON and reports each difference as a path with the old and the new
 * value. The first test feeds small pairs of texts to the comparer, the second shows that ids
 * count by their links and not by their digits, and the third takes a state from a living game and
 * changes one value.
 */
#include "core/saved_game/state_comparer.h"

#include "game_driver.h"

#include <boost/json/parse.hpp>
#include <gtest/gtest.h>

using namespace ReflectionCompare;

TEST(StateComparer, NamesEveryDifferenceByItsPath)
{
    const struct {
        const char *Old, *New, *Report;
        // Rows that leave this out get the default, which lets a difference of 0.0005 pass and
        // reports 0.002. Whole numbers are compared exactly: 1 and 2 differ even at a tolerance of
        // 5.
        double Tolerance = ObjectComparer::SIGMA;
    } cases[] = {
        {R"({"a":1.5})", R"({"a":1.5005})", ""},
        {R"({"a":1.5})", R"({"a":1.5005})", "a (old: 1.5; new: 1.5005)|", 0},
        {R"({"a":{"b":1.5},"c":1})", R"({"a":{"b":1.502},"c":2})", "a/b (old: 1.5; new: 1.502)|c (old: 1; new: 2)|"},
        {"1", "2", "this (old: 1; new: 2)|", 5},
        {R"({"a":{"$values":[1,2]}})", R"({"a":{"$values":[1,2,3]}})", "a/_endOfArray (old: False; new: True)|"},
        {R"({"a":1,"b":2})", R"({"a":1})", "_endOfDictionary 1 (old: True; new: False)|"},
        {R"({"a":1,"b":1})", R"({"b":1,"a":1})", "key (old: a; new: b)|key (old: b; new: a)|"},
        {R"([{"$type":"Cat"},null])", R"([{"$type":"Dog"},"x"])", R"(0 (old: Cat; new: Dog)|1 (old: null; new: "x")|)"},
        {R"({"type_info":1,"Seed":1})", R"({"type_info":2,"Seed":2})", ""},
    };
    for (const auto& one : cases) {
        std::string report;
        // "Seed" is skipped because it is listed here, while "type_info" is skipped without being
        // named.
        const ObjectComparer comparer([&](const Path& path) { report += ToText(path) + '|'; }, {"Seed"}, one.Tolerance);
        const bool areEqual = comparer.AreEqual(boost::json::parse(one.Old), boost::json::parse(one.New));
        EXPECT_EQ(report, one.Report);
        EXPECT_EQ(areEqual, report.empty()) << one.Old;
    }
}

TEST(StateComparer, TellsGamesWithOtherIdsByWhoRefersToWhom)
{
    const auto numbered = [](std::string_view one, std::string_view two, std::string_view link) {
        // The question marks are filled from left to right: the id at "a", the one in "b", then
        // the link at "c".
        std::string id = R"({"a":"11111111-2222-4333-8444-55555555555?","b":["11111111-2222-4333-8444-55555555555?"],)"
                         R"("c":"11111111-2222-4333-8444-55555555555?"})";
        for (const std::string_view last : {one, two, link})
            id.replace(id.find('?'), 1, last);
        ObjectState state = boost::json::parse(id);
        NumberIds(state);
        return state;
    };
    // In both states "c" repeats the id in "b". In the next line it repeats the one at "a" on the
    // right side, so the states differ.
    EXPECT_TRUE(ObjectComparer().AreEqual(numbered("a", "b", "b"), numbered("f", "e", "e")));
    EXPECT_FALSE(ObjectComparer().AreEqual(numbered("a", "b", "b"), numbered("f", "e", "f")));
}

TEST(StateComparer, FindsWhatHasChangedInAGame)
{
    GameDriver driver;
    driver.Game().SetPopulationLimit(7);
    // This must hold the values of this moment, or the change to 9 below would go unseen.
    const StateComparer before(driver.Game().Model());
    EXPECT_TRUE(before.CompareWith(driver.Game().Model(), {}));

    driver.Game().SetPopulationLimit(9);
    std::string report;
    EXPECT_FALSE(before.CompareWith(driver.Game().Model(), [&](const Path& path) { report += ToText(path); }));
    EXPECT_EQ(report, "PopulationLimit (old: 7; new: 9)");
}
