/*
 * Feeds small language files to the localization manager and checks how lines are split, how
 * values are put into texts and how large numbers are shortened. Each test runs on a device of its
 * own with empty files, fills in the lines it needs and loads a language. What is logged on the
 * way is gathered in one string, so a test can also ask for silence. The language and the device
 * in use are shared by the process, so the fixture puts both back.
 */
#include "core/settings/kept_text.h"
#include "core/settings/localization_manager.h"

#include "core/settings/global_config.h"
#include "core/base/log.h"
#include "game_driver.h"

#include <gtest/gtest.h>

class LocalizationTest : public testing::Test {
protected:
    LocalizationTest()
    {
        Errors.clear();
        // The lambda captures nothing, so it can reach Errors only because that is static. For the
        // same reason it must be cleared before each test.
        LogError = [](std::string_view message) { Errors.append(message) += '\n'; };
        GameDriver::Device().Use();
        GlobalConfig::Instance(); // read once, from the game's own data
        Device.Use();
        // Six parts in three languages are there but empty, so that no missing file is logged
        // unless a test takes one away.
        for (const std::string part : {"technologies", "prologue", "buildings_great", "history", "achiev", "strings"})
            for (const std::string code : {"en_us", "ru_ru", "fr_fr"})
                Device.Files["languages/" + part + "_" + code] = "";
    }
    ~LocalizationTest() override
    {
        // The device must be changed first, as the language is then read from it.
        GameDriver::Device().Use(); // the next tests play in English again
        LocalizationManager::LoadLanguage("en_us");
    }
    void Load(const std::string& text, const std::string& code = "en_us")
    {
        // Replaces one part. What a test has put into the other parts stays and is read again.
        Device.Files["languages/strings_" + code] = text;
        LocalizationManager::LoadLanguage(code);
    }

    static inline std::string Errors;
    PlainPlatform Device;
};

TEST_F(LocalizationTest, ReadsLinesAndFormatsTheirTexts)
{
    // Blank lines are skipped, the first semicolon ends the key and later ones belong to the text,
    // so "a;b;c" gives "b;c".
    Load("\n  \r\na;b;c\r\n\"quoted\";\"text\"\nlines;one\\ntwo\n"
         "x;x{0}\nwonder_year;{0}\nsecond;{1}\nbraces;{{{0}}}\nalone;50 {\nui_short_thousand;k\n");
    EXPECT_EQ(LM("a"), "b;c");
    EXPECT_EQ(LM("quoted"), "text");
    EXPECT_EQ(LM("lines"), "one\ntwo");
    EXPECT_EQ(LM("no_such_key", 1), "no_such_key");
    // Numbers go down to the next whole one, 2.7 to 2 and -2.5 to -3, while a string is put in as
    // it stands.
    EXPECT_EQ(LM("x", 2.7), "x2");
    EXPECT_EQ(LM("x", -2.5), "x-3");
    EXPECT_EQ(LM("x", "2.7"), "x2.7");
    EXPECT_EQ(LM("x", 12345), "x12k");
    EXPECT_EQ(LocalizationManager::GetWithoutRounding("x", 2.5), "x2.5");
    // This key is spared the shortening that turns 12345 into "12k".
    EXPECT_EQ(LM("wonder_year", 2600), "2600");
    EXPECT_EQ(LM("braces", 1), "{1}");
    // The text itself tells of the mistake. Nothing is logged, as the last check of this test
    // shows.
    EXPECT_EQ(LM("second", 1), "ERROR: there is no value {1}");
    EXPECT_EQ(LM("alone"), "ERROR: a brace stands alone");
    // A key and its value are packed into one string. The value is a key as well and is looked up
    // in turn, which gives "text".
    EXPECT_EQ(LM(KeptText::Of("x", "quoted")), "xtext");
    // A million joints with nothing between them must come back unchanged, so the unpacking has to
    // cope with that length.
    const std::string damaged(1'000'000, KeptText::Joint);
    EXPECT_EQ(LM(damaged), damaged);
    EXPECT_EQ(Errors, "");
}

TEST_F(LocalizationTest, KeepsTheFirstOfTwoTexts)
{
    // The history is read before the strings, so its text for the same key is the one that stays.
    Device.Files["languages/history_en_us"] = Device.Files["languages/history_ru_ru"] = "key;first";
    Load("key;second\nno separator\nlast;one");
    EXPECT_EQ(LM("key"), "first");
    EXPECT_EQ(LM("last"), "one");
    EXPECT_NE(Errors.find("key;second"), std::string::npos);
    EXPECT_NE(Errors.find("no separator"), std::string::npos);

    Errors.clear();
    // Here "==" parts key and text, so a semicolon can be part of the text. The second text for
    // the key is dropped without a log entry.
    Load("key==second\nother==a;b", "ru_ru");
    EXPECT_EQ(LM("key"), "first");
    EXPECT_EQ(LM("other"), "a;b");
    EXPECT_EQ(Errors, "");

    Device.Files.erase("languages/achiev_en_us");
    LocalizationManager::LoadLanguage("en_us");
    EXPECT_NE(Errors.find("Failed to load localization file: languages/achiev_en_us"), std::string::npos);
}

TEST_F(LocalizationTest, AddsTheTextsOfAFurtherFile)
{
    // The settings are one object for all tests. They are changed for a single load and put back
    // before the checks.
    auto& settings = const_cast<GlobalConfig&>(GlobalConfig::Instance());
    const GlobalConfig usual = settings;
    settings.UseManualLocalization = true;
    settings.ManualLocalizationFile = "by_hand";
    Device.Files["languages/by_hand"] = "key==second\nnew==a;b";
    Load("key;first");
    settings = usual;
    EXPECT_EQ(LM("key"), "first");
    EXPECT_EQ(LM("new"), "a;b");
    EXPECT_EQ(Errors, "");
}

TEST_F(LocalizationTest, ShortensLargeNumbersByCutting)
{
    Load("ui_short_thousand;k\nui_short_million;m\nui_short_billion;b\nui_short_trillion;t\n"
         "ui_short_quadrillion;q");
    // Digits are cut and not rounded: 1999 gives "1.9k". From ten units on the tenth goes too, so
    // 15500 gives "15k". Below a thousand the number goes down, so -0.2 becomes "-1".
    const std::pair<float, const char*> cases[]{{999, "999"},     {1100, "1k"},   {1500, "1.5k"},   {1999, "1.9k"},
                                                {-1500, "-1.5k"}, {15500, "15k"}, {2.5e6f, "2.5m"}, {-5e11f, "-500b"},
                                                {-2e12f, "-2t"},  {3e15f, "3q"},  {0, "0"},         {-0.2f, "-1"}};
    for (const auto& [value, text] : cases)
        EXPECT_EQ(LocalizationManager::GetRounded(value), text);
    // With a number of decimals given, the value is rounded: 2.25 is exact in a float and its half
    // goes up.
    EXPECT_EQ(LocalizationManager::GetRounded(2.25f, 1), "2.3");
    EXPECT_EQ(LocalizationManager::GetRounded(2, 1), "2");
    // Loading forgets the units. Without a text for the thousand the result is empty.
    Load("");
    EXPECT_EQ(LocalizationManager::GetRounded(1500), "");
}

TEST_F(LocalizationTest, MendsTextsForTheScreen)
{
    EXPECT_EQ(LocalizationManager::ReplaceColorNames("<color=red>a</color><color=yellow>b"),
              "<color=#ff3f3fff>a</color><color=yellow>b");
    // The exclamation mark gets a space and the question mark keeps its single one. The comma is
    // left alone.
    EXPECT_EQ(LocalizationManager::FixPunctuation("a,b!c? d“é…f"), "a,b! c? d“ é… f");
    Load("", "fr_fr");
    EXPECT_EQ(LocalizationManager::WithoutArticle("du Nil"), "Nil");
    // One article is taken off, not two, and in English none at all.
    EXPECT_EQ(LocalizationManager::WithoutArticle("de la Terre de Varnou"), "la Terre de Varnou");
    Load("");
    EXPECT_EQ(LocalizationManager::WithoutArticle("du Nil"), "du Nil");
}

TEST_F(LocalizationTest, ChineseHasWideMarksBetweenThePiecesOfASentence)
{
    const auto marks = [] {
        return LocalizationManager::Mark(',') + LocalizationManager::Mark(':') + LocalizationManager::Mark('.');
    };
    Load("");
    EXPECT_EQ(marks(), ", : . ");
    // The fixture's device has no Chinese files, so they come from the game's own data. The wide
    // marks have no space behind them.
    GameDriver::Device().Use();
    LocalizationManager::LoadLanguage("zh_CN");
    EXPECT_EQ(marks(), "，：。");
}

TEST_F(LocalizationTest, ReadsTheTextsOfTheGame)
{
    GameDriver::Device().Use();
    for (const char* language : {"en_us", "zh_CN"})
        LocalizationManager::LoadLanguage(language);
    EXPECT_EQ(Errors, "");
}
