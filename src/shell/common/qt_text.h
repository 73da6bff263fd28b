/*
 * Reads text as UTF-8 by its length, without needing a closing zero.
 */
#pragma once

#include <QString>

#include <string_view>

inline QString ToQt(std::string_view text)
{
    return QString::fromUtf8(text.data(), qsizetype(text.size()));
}
