/*
 * Loads the text of a game file and parses it, refusing a list in which two rows share an id.
 * Failures are thrown as FormatError, to which Explain adds the path for errors from parsing.
 */
#include "core/settings/config.h"

#include "core/base/platform.h"

#include <unordered_set>

namespace {

/// What tells the rows of a table apart. Empty for rows without an id.
std::string_view IdOf(const boost::json::object& row)
{
    // The first of these fields that holds a string decides, so "Name" counts only when the others
    // do not.
    for (const std::string_view field : {"ID", "Id", "CellId", "Name"})
        if (const Json* id = row.if_contains(field); id && id->is_string())
            return id->get_string();
    return {};
}

}

std::string Config::Text(const std::string& path)
{
    if (auto text = Platform::Current().Resources.LoadText(path))
        return std::move(*text);
    throw FormatError(path + ": the file is missing");
}

Json Config::ParseRows(std::string_view text)
{
    Json rows = ParseGameText(text);
    if (!rows.is_array())
        return rows;
    // The set holds views into the rows, which must therefore stay unchanged during the loop.
    std::unordered_set<std::string_view> ids;
    for (const Json& row : rows.get_array())
        if (const std::string_view id = IdOf(ToObject(row)); !id.empty() && !ids.insert(id).second)
            throw FormatError("the id \"" + std::string(id) + "\" stands twice");
    return rows;
}
