/*
 * Reads the texts of each language and checks that translations match the English in keys, values
 * and tags, that each text keeps the rules for its markup, and that no text uses a value the code
 * does not pass. ReadTexts parses a single file and TextsIn joins and keeps all files of a
 * language, also for the tests of other files. The checks on markup rest on Between, which cuts
 * out what stands in braces or tags.
 */
#include "data/texts.h"

#include "core/settings/localization_manager.h"
#include "data/tables.h"
#include "project_path.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <set>
#include <sstream>

using Texts = std::map<std::string, std::string, std::less<>>;

namespace {

// The order matters to TextsIn: a key found in several files keeps the text of the earliest.
constexpr const char* Files[] = {"strings", "technologies", "prologue", "buildings_great", "history", "achiev"};

Texts ReadTexts(const std::string& file)
{
    Texts texts;
    std::istringstream lines(ReadDataFile("languages/" + file));
    const std::string separator = file == "strings_ru_ru" ? "==" : ";";
    for (std::string line; std::getline(lines, line);)
        if (const auto end = line.find(separator); end != line.npos)
            texts.emplace(line.substr(0, end), line.substr(end + separator.size()));
    return texts;
}

/// What stands between each `begin` and the next `end`.
std::vector<std::string_view> Between(std::string_view text, std::string_view begin, char end)
{
    std::vector<std::string_view> found;
    for (std::size_t at = 0; (at = text.find(begin, at)) != text.npos;) {
        at += begin.size();
        // Without an `end` the piece runs to the end of the text. The search goes on inside the
        // piece, so "<a<b>" gives "a<b" and "b". The pieces are views into `text`, which must
        // outlive them.
        found.push_back(text.substr(at, text.find(end, at) - at));
    }
    return found;
}

bool IsNumber(std::string_view text)
{
    return !text.empty() && text.find_first_not_of("0123456789") == text.npos;
}

bool IsValue(std::string_view text)
{
    return text.starts_with('{') && text.ends_with('}');
}

/// Without the doubled braces, which stand for single ones.
std::string WithoutDoubledBraces(std::string text)
{
    // Triple braces keep one pair: "{{{0}}}" becomes "{0}}}" and then "{0}".
    for (const char* doubled : {"{{", "}}"})
        for (std::size_t at; (at = text.find(doubled)) != text.npos;)
            text.erase(at, 2);
    return text;
}

/// What holds for every text.
struct TextRule {
    const char* Rule;
    bool (*Holds)(const std::string& text);
};
// The first rule counts spaces, quotes and a line break written out as a backslash and an n as
// saying nothing.
constexpr TextRule TextRules[]{
    {"says something", [](const std::string& text) { return text.find_first_not_of(" \"\\n") != text.npos; }},
    {"has only numbers in braces",
     [](const std::string& text) {
         const std::string plain = WithoutDoubledBraces(text);
         const auto values = Between(plain, "{", '}');
         // Between sees only what follows an opening brace, so a stray closing one, as in "0}",
         // shows only in the counts. "{}" and "{x}" fail as numbers.
         return std::ranges::count(plain, '}') == std::ranges::count(plain, '{')
                && std::ranges::all_of(values, IsNumber);
     }},
    {"shows icons that exist",
     [](const std::string& text) {
         return std::ranges::all_of(Between(text, "<icon=", '>'), [](std::string_view icon) {
             // "<icon=food/>" arrives as "food/" and asks for text_food.webp. A value such as
             // "{0}" has no file to look for, as its name is only filled in later.
             const std::string name(icon.substr(0, icon.find('/')));
             return icon.ends_with('/')
                    && (IsValue(name)
                        || std::filesystem::exists(ProjectPath("data/pictures/text_icons/text_" + name + ".webp")));
         });
     }},
    {"closes each colour before the next begins",
     [](const std::string& text) {
         bool isOpen = false;
         for (const std::string_view tag : Between(text, "<", '>')) {
             const bool isEnd = tag == "/color";
             if (!isEnd && !tag.starts_with("color="))
                 continue;
             // A colour may begin only while none is open and end only while one is. In
             // "<color=a><color=b>" the second tag finds the first still open and fails.
             if (isEnd != isOpen)
                 return false;
             isOpen = !isOpen;
         }
         return !isOpen;
     }},
    {"names known colours",
     [](const std::string& text) {
         // A name is known if ReplaceColorNames puts a code with # in its place.
         return std::ranges::all_of(Between(text, "<color=", '>'), [](std::string_view color) {
             return IsValue(color) || color.starts_with('#') || color == "yellow" // which every label knows
                    || LocalizationManager::ReplaceColorNames("<color=" + std::string(color) + ">").find('#')
                           != std::string::npos;
         });
     }},
};

}

int HighestValue(std::string_view text)
{
    int highest = -1;
    // Doubled braces go first, so "{{5}} {1}" becomes "5 {1}" and gives 1. The string has a name
    // because the views from Between point into it.
    const std::string plain = WithoutDoubledBraces(std::string(text));
    for (const std::string_view value : Between(plain, "{", '}'))
        if (IsNumber(value))
            highest = std::max(highest, std::stoi(std::string(value)));
    return highest;
}

const Texts& TextsIn(const std::string& language)
{
    static std::map<std::string, Texts> languages;
    Texts& texts = languages[language];
    // Read at the first request and kept, so the reference stays good for callers.
    if (texts.empty())
        for (const std::string file : Files)
            texts.merge(ReadTexts(file + "_" + language));
    return texts;
}

TEST(Texts, StandInTheSameFileInEachLanguage)
{
    for (const std::string file : Files) {
        // Read file by file, as TextsIn would hide which file a key stands in.
        const Texts english = ReadTexts(file + "_en_us");
        EXPECT_FALSE(english.empty()) << file;
        for (const std::string language : Languages) {
            const Texts translated = ReadTexts(file + "_" + language);
            for (const auto& [key, text] : english)
                EXPECT_TRUE(translated.contains(key)) << file << ": " << key << " is missing in " << language;
            for (const auto& [key, text] : translated)
                EXPECT_TRUE(english.contains(key)) << file << ": " << key << " is only in " << language;
        }
    }
}

TEST(Texts, HaveTheValuesAndTagsOfTheEnglish)
{
    // Sets, so a translation may reorder or repeat marks: "{1} {0}" matches "{0} {1}", but
    // dropping or adding one fails.
    const auto marksOf = [](std::string_view text) {
        std::set<std::string_view> marks;
        for (const auto& found : {Between(text, "{", '}'), Between(text, "<", '>')})
            marks.insert(found.begin(), found.end());
        return marks;
    };
    const Texts& english = TextsIn("en_us");
    for (const std::string language : Languages)
        for (const auto& [key, text] : TextsIn(language))
            if (const auto original = english.find(key); original != english.end()) {
                EXPECT_EQ(marksOf(text), marksOf(original->second)) << language << " " << key;
            }
}

TEST(Texts, KeepTheirRules)
{
    for (const std::string language : Languages)
        for (const auto& [key, text] : TextsIn(language))
            for (const auto& [rule, holds] : TextRules)
                EXPECT_TRUE(holds(text)) << language << " " << key << ": " << rule << "\n" << text;
}

TEST(Texts, UseOnlyTheValuesTheyGet)
{
    std::map<std::string, int, std::less<>> highest; // the others get none
    std::istringstream list(ReadDataFile("../tests/data/text_arguments.txt"));
    for (std::string key; list >> key;)
        list >> highest[key];
    for (const std::string language : Languages)
        for (const auto& [key, text] : TextsIn(language)) {
            const auto known = highest.find(key);
            // A line "key 1" allows {0} and {1} in that text, but not {2}. A key that is not
            // listed may have no numbers in braces at all.
            EXPECT_LE(HighestValue(text), known == highest.end() ? -1 : known->second)
                << language << " " << key
                << ": if the code gives it this value, tests/data/text_arguments.txt needs the line \"" << key << ' '
                << HighestValue(text) << '"';
        }
    // Keeps the list current: a key whose English text is gone must leave it too.
    for (const auto& [key, value] : highest)
        EXPECT_TRUE(TextsIn("en_us").contains(key)) << key;
}
