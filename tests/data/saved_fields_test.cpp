/*
 * Searches C++ sources for data members that a class with a BOOST_DESCRIBE macro neither lists
 * there nor marks as "// not saved". ForgottenFields cuts a text into tokens, notes where class
 * bodies open and, at each macro, compares its names with what MembersOf finds in the body. The
 * tokens are views into the text, so their addresses also tell where a member stands and whether
 * two tokens touch. One test tries this on a sample class, the other on all of src.
 */
#include "data/code.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <set>

namespace {

using Tokens = std::span<const std::string_view>;

bool IsAmong(std::string_view token, std::initializer_list<std::string_view> words)
{
    return std::ranges::find(words, token) != words.end();
}

// Keywords and types count as names, too. The token must not be empty.
bool IsName(std::string_view token)
{
    return std::isalpha(static_cast<unsigned char>(token[0])) || token[0] == '_';
}

/// Where the bracket that opens here is closed.
std::size_t Closing(Tokens code, std::size_t at)
{
    // Only brackets of the same kind are counted. For "( a ( b ) )" the result is 5; without a
    // match it is the number of tokens.
    const std::string_view open = code[at], close = open == "(" ? ")" : open == "{" ? "}" : open == "[" ? "]" : ">";
    for (int depth = 0; at < code.size(); ++at)
        if ((depth += (code[at] == open) - (code[at] == close)) == 0)
            break;
    return at;
}

/// The data members of the class whose body opens here.
std::vector<std::string_view> MembersOf(Tokens code, std::size_t body)
{
    std::vector<std::string_view> members;
    std::string_view name;
    // A value runs from "=" to the next comma or the end of the declaration.
    bool isData = true, isValue = false, isFunction = false; // of the declaration in hand
    for (std::size_t at = body + 1, end = Closing(code, body); at < end; ++at) {
        const std::string_view token = code[at];
        const bool isMacro = token.starts_with("BOOST_DESCRIBE");
        // A parenthesis after "=" is a call within a value, as in "Buckets = Min(1, 2)", and makes
        // no function.
        isFunction |= token == "operator" || (token == "(" && !isValue);
        if (isFunction || IsAmong(token, {"static", "using", "friend", "enum", "struct", "class"}))
            isData = false;
        // Later names replace earlier ones, so of "std::map<...> _users" the last remains.
        if (IsName(token) && !isValue)
            name = token;
        isValue = token == "=" || (isValue && token != ",");
        // The name is empty after "Buckets{2}" in a constructor's list, where the brace was taken
        // for the function's body; the comma behind it must add nothing.
        if (IsAmong(token, {",", ";"}) && isData && !name.empty())
            members.push_back(name);

        // Only a "<" that touches the token before it opens a template. In "1 < 2" it compares,
        // and a search for its ">" would run past the end of the member.
        const bool isTemplate = token == "<" && isData && code[at - 1].end() == token.begin();
        if (isMacro || isTemplate || IsAmong(token, {"(", "{", "["}))
            at = Closing(code, at + isMacro);
        // Macros and function bodies need no semicolon, so they end a declaration themselves. The
        // brace of "Rope{3}" does not.
        if (isMacro || token == ";" || (token == "{" && isFunction))
            name = {}, isData = true, isValue = isFunction = false;
    }
    return members;
}

/// The members of described classes that are neither described nor said to be unsaved.
std::vector<std::string> ForgottenFields(std::string_view text)
{
    std::vector<std::string> forgotten;
    const std::vector<std::string_view> code = TokensOf(text);
    std::map<std::string_view, std::size_t> bodies;
    for (std::size_t at = 0; at + 2 < code.size(); ++at) {
        // The token after the name tells a definition from a mere "class Well;".
        if (code[at] == "class" || code[at] == "struct")
            if (code[at + 2] == "{" || code[at + 2] == ":" || code[at + 2] == "final")
                bodies[code[at + 1]] = std::find(code.begin() + at, code.end(), "{") - code.begin();
        if (code[at] != "BOOST_DESCRIBE_CLASS" && code[at] != "BOOST_DESCRIBE_STRUCT")
            continue;
        const std::string type(code[at + 2]);
        if (!bodies.contains(type)) {
            forgotten.push_back(type + " is described far from its members");
            continue;
        }
        // Brackets, commas and base classes get into the set as well.
        const std::set<std::string_view> described(code.begin() + at + 3, code.begin() + Closing(code, at + 1));
        for (const std::string_view member : MembersOf(code, bodies[type])) {
            // Works only because the member is a view into this very text.
            const std::string_view rest = text.substr(member.data() - text.data());
            if (!described.contains(member) && rest.substr(0, rest.find('\n')).find("// not saved") == rest.npos)
                forgotten.push_back(type + "::" + std::string(member));
        }
    }
    return forgotten;
}

}

TEST(SavedFields, AreFoundAmongAllThatAClassHolds)
{
    const auto forgotten = ForgottenFields(R"(
        class Well : public Model {
        public:
            static constexpr int Depth = 10'000;
            static constexpr struct { int Litres; } Jars[] = {{1}};
            enum class Water { Sweet, Salt };
            Well() : Buckets{2}, Rope(1) {}
            bool operator<(const Well&) const = default;
            int Draw(int times = 1) const override { int drawn = ';'; return drawn; }
            int Buckets = Min(1, 2), Rope{3};
        private:
            std::map<int, std::function<void()>> _users; // int _comment;
            std::string _name = "a, b;";
            int _cache[2]; // not saved
            BOOST_DESCRIBE_CLASS(Well, (Model), (Buckets), (), (_name))
            float _late = 1 < 2;
        };)");
    // Buckets and _name are described, _cache is marked; the comment and the string with a
    // semicolon yield no members.
    EXPECT_EQ(forgotten, (std::vector<std::string>{"Well::Rope", "Well::_users", "Well::_late"}));
}

TEST(SavedFields, NoneIsForgotten)
{
    ForEachSource({"src"}, [](const std::string& text) {
        // Only saves time: without a macro nothing would be reported.
        if (text.find("BOOST_DESCRIBE_") == text.npos)
            return;
        for (const std::string& member : ForgottenFields(text))
            ADD_FAILURE() << member << " is not in its description, and its line does not say \"// not saved\"";
    });
}
