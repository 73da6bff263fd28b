/*
 * Reads the game's C++ sources as plain text, so that tests can compare the names used there with
 * the data. One walk visits the files under some folders and a second, built on it, cuts out each
 * string with the code on both sides. Strings and characters are skipped as a whole everywhere, so
 * a bracket, a comma or two slashes inside them mean nothing. The views handed to a check point
 * into the text of the current file and must not be kept after it returns.
 */
#include "data/code.h"

#include "data/tables.h"
#include "project_path.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

constexpr const char* Blanks = " \t\n";

/// Behind the string or character that begins here.
std::size_t SkipQuoted(std::string_view code, std::size_t at)
{
    const char quote = code[at];
    for (++at; at < code.size() && code[at] != quote; ++at)
        at += code[at] == '\\';
    // If the closing quote is missing, the end of the code is the limit.
    return std::min(at + 1, code.size());
}

bool IsQuote(std::string_view code, std::size_t at)
{
    // In 10'000 it only parts the digits.
    return code[at] == '"'
           || (code[at] == '\'' && (at == 0 || !std::isalnum(static_cast<unsigned char>(code[at - 1]))));
}

std::string WithoutComments(std::string_view code)
{
    std::string result;
    for (std::size_t at = 0, next; at < code.size(); at = next) {
        next = at + 1;
        if (code.substr(at, 2) == "//") {
            // Stops at the line break and not behind it, so the lines stay apart.
            next = std::min(code.find('\n', at), code.size());
            continue;
        }
        if (IsQuote(code, at))
            next = SkipQuoted(code, at);
        result += code.substr(at, next - at);
    }
    return result;
}

}

// Counts the commas of the call itself, up to the bracket that closes it. For ", a, f(b, c))" the
// result is 2: the comma between b and c is one level deeper, and the last bracket takes the depth
// to -1, which ends the loop.
std::size_t Literal::CountValues() const
{
    std::size_t count = 0;
    int depth = 0;
    for (std::size_t at = 0; at < After.size() && depth >= 0; ++at) {
        const std::string_view letter = After.substr(at, 1);
        if (IsQuote(After, at))
            at = SkipQuoted(After, at) - 1;
        else if (letter.find_first_of("([{") == 0)
            ++depth;
        else if (letter.find_first_of(")]}") == 0)
            --depth;
        else if (letter == "," && depth == 0)
            ++count;
    }
    return count;
}

std::vector<std::string_view> TokensOf(std::string_view code)
{
    const auto isOfWord = [&](std::size_t at) {
        return at < code.size() && (std::isalnum(static_cast<unsigned char>(code[at])) || code[at] == '_');
    };
    std::vector<std::string_view> tokens;
    for (std::size_t at = 0, next; at < code.size(); at = next) {
        next = at + 1;
        if (code[at] == ' ' || code[at] == '\n')
            continue;
        if (code[at] == '#' || (code[at] == '/' && code.substr(at, 2) == "//")) {
            // A line break after a backslash does not end the line, so a macro of several lines is
            // skipped whole.
            while (next < code.size() && (code[next] != '\n' || code[next - 1] == '\\'))
                ++next;
            continue;
        }
        if (IsQuote(code, at))
            next = SkipQuoted(code, at);
        else if (isOfWord(at))
            while (isOfWord(next))
                ++next;
        // A sign that begins neither a word nor a string is a token by itself, so "::" gives two.
        tokens.push_back(code.substr(at, next - at));
    }
    return tokens;
}

void ForEachSource(std::initializer_list<const char*> folders, const std::function<void(const std::string&)>& check)
{
    for (const std::string folder : folders)
        for (const auto& file : std::filesystem::recursive_directory_iterator(ProjectPath(folder)))
            if (file.is_regular_file()) {
                // A failure inside the check then names the file it happened in.
                SCOPED_TRACE(file.path().string());
                // The reader takes paths as seen from the data folder, so the file's path is
                // turned into such a one.
                check(ReadDataFile(std::filesystem::relative(file.path(), ProjectPath("data")).string()));
            }
}

void ForEachLiteral(std::initializer_list<const char*> folders, const std::function<void(const Literal&)>& check)
{
    ForEachSource(folders, [&](const std::string& source) {
        // Owns the characters that the views below point to, and lives until the file is done.
        const std::string text = WithoutComments(source);
        const std::string_view code = text;
        for (std::size_t at = 0; at < code.size(); ++at) {
            if (!IsQuote(code, at))
                continue;
            const std::size_t end = SkipQuoted(code, at);
            const std::string_view before = code.substr(0, at), after = code.substr(end);
            // Characters in single quotes are passed over but not handed to the check.
            if (code[at] == '"')
                check({std::string(code.substr(at + 1, end - at - 2)),
                       before.substr(0, before.find_last_not_of(Blanks) + 1),
                       after.substr(std::min(after.find_first_not_of(Blanks), after.size()))});
            at = end - 1;
        }
    });
}
