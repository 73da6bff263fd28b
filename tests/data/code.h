#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

/// A string in the game's code, with the code around it.
struct Literal {
    std::string Text;
    std::string_view Before; // up to the last character that is no blank
    std::string_view After;

    /// Only the first part of a name, which goes on with something worked out.
    bool IsStart() const { return After.starts_with('+'); }
    /// How many values follow it in its call.
    std::size_t CountValues() const;
};

/// Names, numbers, strings and single signs, without comments and without lines for the preprocessor.
std::vector<std::string_view> TokensOf(std::string_view code);

/// Calls `check` with the text of each file under these folders.
void ForEachSource(std::initializer_list<const char*> folders, const std::function<void(const std::string&)>& check);
/// Calls `check` for each string in the files under these folders of the sources, such as "src/events".
void ForEachLiteral(std::initializer_list<const char*> folders, const std::function<void(const Literal&)>& check);
