/*
 * Turns a whole game into one JSON text and such a text back into a JSON tree, so that malformed,
 * oversized or too deep input ends in FormatError before any object is made.
 */
#include "core/base/game_text.h"

#include <boost/json.hpp>

namespace json = boost::json;

std::string ToGameText(const Described& game)
{
    std::string text;
    text.reserve(2 << 20); // most games, in one piece
    AppendObject(&game, text);
    return text;
}

Json ParseGameText(std::string_view text, boost::json::storage_ptr memory)
{
    constexpr std::size_t MaxSize = 8 << 20, MaxDepth = 64;
    if (text.size() > MaxSize)
        throw FormatError("text too large");
    json::error_code error;
    Json tree = json::parse(text, error, std::move(memory), {.max_depth = MaxDepth});
    if (error)
        throw FormatError("not valid JSON: " + error.message());
    return tree;
}
