#pragma once

#include "core/base/json_fields.h"

/// The text of a saved game: every object under its class name, with all its fields.
std::string ToGameText(const Described& game);

/// Reads saved games and tables; FromJson makes objects of the result. Throws FormatError
/// when the text is damaged, too large or too deep. For large texts the values may lie in a memory that
/// ends as a whole.
Json ParseGameText(std::string_view text, boost::json::storage_ptr memory = {});
