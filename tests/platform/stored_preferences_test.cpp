/*
 * Checks that preferences reach the disk and come back, and what happens when the disk or the
 * files get in the way. Plain values go into options.json and the texts of games into files under
 * games. Most tests write with one object and read with a new one on the same folder, so that the
 * answer comes from the disk and not from memory. Failures are watched by replacing LogError.
 */
#include "platform/stored_preferences.h"

#include "core/base/log.h"
#include "platform/full_disk.h"

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <gtest/gtest.h>

class PreferencesTest : public testing::Test {
protected:
    QString Options() const { return Folder.path() + "/options.json"; }

    // Each test has a fixture of its own and so a fresh folder, which is removed with it.
    QTemporaryDir Folder;
};

TEST_F(PreferencesTest, KeepsEveryValueWithItsKind)
{
    {
        StoredPreferences options(Folder.path());
        options.SetInt("turn", 3);
        // A whole number on purpose: it must come back as a float and not be found as an int.
        options.SetFloat("volume", 1);
        // Quotes, a line break and letters beyond ASCII have to survive the writing and reading.
        options.SetString("name", "Нармер \"I\"\n纳尔迈");
        options.SetInt("gone", 1);
        options.Delete("gone");
        EXPECT_TRUE(options.Save());
    }
    const StoredPreferences options(Folder.path());
    EXPECT_EQ(options.GetInt("turn"), 3);
    EXPECT_EQ(options.GetFloat("volume"), 1.f);
    EXPECT_EQ(options.GetInt("volume"), std::nullopt);
    EXPECT_EQ(options.GetString("name"), "Нармер \"I\"\n纳尔迈");
    EXPECT_EQ(options.GetInt("gone"), std::nullopt);
}

TEST_F(PreferencesTest, KeepsTheTextsOfGamesOutOfTheOptions)
{
    const std::string game(800'000, 'x');
    StoredPreferences options(Folder.path());
    options.SetString("autosave_game", game);
    // A key that looks like a path must still end up in the games folder, where the count below
    // expects it as the second file.
    options.SetString("../../escape_game", "{}");
    options.SetString("save_map", "autosave;");
    EXPECT_TRUE(options.Save());
    // With a text of 800,000 characters, so small a file proves that the text is kept elsewhere.
    EXPECT_LT(QFile(Options()).size(), 100);
    EXPECT_EQ(QDir(Folder.path() + "/games").entryList(QDir::Files).size(), 2);

    StoredPreferences later(Folder.path());
    EXPECT_EQ(later.GetString("autosave_game"), game);
    // The deletion shows in the object at once, and after Save in a new one as well.
    later.Delete("autosave_game");
    EXPECT_EQ(later.GetString("autosave_game"), std::nullopt);
    EXPECT_TRUE(later.Save());
    EXPECT_EQ(StoredPreferences(Folder.path()).GetString("autosave_game"), std::nullopt);
}

TEST_F(PreferencesTest, SaysWhenNothingCouldBeWritten)
{
    static int errors;
    // Static so that the lambda can use it without a capture, and reset because it outlives a
    // single run of the test.
    errors = 0;
    LogError = [](std::string_view) { ++errors; };
    // A file with the name of the folder keeps the folder from being created.
    QFile file(Folder.path() + "/games"); // where the folder should be
    EXPECT_TRUE(file.open(QFile::WriteOnly));
    StoredPreferences options(Folder.path());
    options.SetString("quicksave_game", "{}");
    options.SetString("save_map", "quicksave;");
    EXPECT_FALSE(options.Save());
    EXPECT_EQ(errors, 1);
    EXPECT_FALSE(QFile::exists(Options())); // or the list would name a game that is not there

    file.remove();
    // Nothing is set again, so the values from the failed attempt must still be waiting to be
    // written.
    EXPECT_TRUE(options.Save());
    EXPECT_EQ(StoredPreferences(Folder.path()).GetString("quicksave_game"), "{}");
}

TEST_F(PreferencesTest, SetsADamagedFileAside)
{
    static int errors;
    errors = 0;
    LogError = [](std::string_view) { ++errors; };
    QFile file(Options());
    EXPECT_TRUE(file.open(QFile::WriteOnly));
    // Cut off in the middle of a key. Even the complete "turn" before it is not recovered, and the
    // file is kept under another name.
    file.write("{\"turn\": 3, \"na");
    file.close();
    StoredPreferences options(Folder.path());
    EXPECT_EQ(options.GetInt("turn"), std::nullopt);
    EXPECT_EQ(errors, 1);
    EXPECT_TRUE(QFile::exists(Options() + ".damaged"));
}

TEST_F(PreferencesTest, OutlastsAFullDisk)
{
    static std::string logged;
    LogError = [](std::string_view message) { logged = message; };
    StoredPreferences options(Folder.path());
    options.SetInt("session", 1);
    EXPECT_TRUE(options.Save());

    options.SetInt("session", 2);
    // The FullDisk object lives until the end of the whole expression, so it covers this Save and
    // no later one.
    EXPECT_FALSE((FullDisk(), options.Save()));
    // The log has to end with the system's own message for the error EFBIG.
    EXPECT_TRUE(logged.ends_with(qt_error_string(EFBIG).toStdString())) << logged;
    // The failed attempt leaves the file as it was, with the session still 1.
    EXPECT_EQ(StoredPreferences(Folder.path()).GetInt("session"), 1);
}

TEST_F(PreferencesTest, KeepsWhatAnotherProgramHasStored)
{
    // Both are opened before either saves, so neither has found the other's values on opening.
    StoredPreferences one(Folder.path()), other(Folder.path());
    for (const auto& [options, slot] : {std::pair(&one, std::string("first")), {&other, "second"}}) {
        options->SetString(slot + "_game", "{}");
        options->SetString(slot + "_save", slot);
        // Each program appends its own slot to the list: "first;" and then "second;".
        options->SetString("save_map", options->GetString("save_map").value_or("") + slot + ";");
        EXPECT_TRUE(options->Save());
    }
    // The first program last set save_map to "first;", yet saving an unrelated value must leave
    // "first;second;" in the file.
    one.SetInt("turn", 2);
    EXPECT_TRUE(one.Save());

    const StoredPreferences later(Folder.path());
    EXPECT_EQ(later.GetString("save_map"), "first;second;");
    EXPECT_EQ(later.GetString("first_save"), "first");
    EXPECT_EQ(later.GetString("second_save"), "second");
}
