/*
 * Checks what a saved game keeps about identity and order. The first test lets source lines of
 * food come and go and expects the same order after two loads; the second renames the id field in
 * the saved text and expects the game to be known by it still.
 */
#include "core/game_context.h"
#include "game_driver.h"

#include <gtest/gtest.h>

#include <boost/algorithm/string/replace.hpp>

TEST(SavedGame, KeepsTheOrderOfLinesThatCameAndWent)
{
    GameDriver game;
    game.Grow();
    // Looked up anew at each call, so that no reference is held across a load.
    const auto food = [&]() -> ResourceContext& { return game.Game().ResourcesContext["food"]; };
    const auto order = [&] {
        std::vector<Guid> ids;
        food().Sources().ForEach([&](const SourceContext& line) { ids.push_back(line.ModelID()); });
        return ids;
    };
    const auto first = MakeRecord<GameEvent>(), second = MakeRecord<GameEvent>(), third = MakeRecord<GameEvent>();
    for (const auto& owner : {first, second})
        Global::AbsolutBonusSet(*owner, "food", 1, "events");
    Global::EventModifierBonusRemove(*first, "food");
    Global::AbsolutBonusSet(*third, "food", 1, "events");
    food().AddSource(SourceContext::Create(*second, "events"));

    const std::vector<Guid> before = order();
    for (int load = 0; load < 2; ++load) { // the second reads what a loaded game has written
        game.SaveAndLoad();
        EXPECT_EQ(order(), before);
    }
}

TEST(SavedGame, KnowsARecordByItsModelIDAlsoUnderItsFormerName)
{
    GameDriver game;
    game.AnswerAll();
    const Guid id = game.Game().ModelID();
    const std::string saved = game.Save();
    // If the name were not in the text, the replacement would change nothing and the test would
    // prove nothing.
    ASSERT_NE(saved.find("\"ModelID\":"), std::string::npos);
    game.Load(boost::replace_all_copy(saved, "\"ModelID\":", "\"_modelId\":"));
    EXPECT_EQ(game.Game().ModelID(), id);
}
