/*
 * Writes JSON straight into a growing string. AppendObject finds the class, AppendFields writes
 * its name and fields, and each field's type appends its own value, which for nested records leads
 * back to AppendObject. AppendReal and AppendText replace what JSON can't hold, and AppendValue
 * uses them for values that are kept as a tree.
 */
#include "core/base/json_fields.h"

#include <boost/json.hpp>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace json = boost::json;

namespace {

/// The length of the well-formed UTF-8 letter at the start, or 0.
std::size_t LetterLength(std::string_view text)
{
    // Bytes past the end read as 0, which never continues a letter, so a letter cut off by the end
    // of the text gives 0.
    const auto byte = [&](std::size_t i) { return static_cast<unsigned char>(i < text.size() ? text[i] : 0); };
    const auto follows = [&](std::size_t i) { return (byte(i) & 0xC0) == 0x80; };
    const unsigned char first = byte(0), second = byte(1);
    if (first < 0x80)
        return 1;
    // Rules out lone continuation bytes, then C0 and C1, which could only spell ASCII the long
    // way, and starts beyond U+10FFFF.
    if (first < 0xC2 || first > 0xF4 || !follows(1))
        return 0;
    if (first < 0xE0)
        return 2;
    const bool isOverlong = (first == 0xE0 && second < 0xA0) || (first == 0xF0 && second < 0x90);
    // ED followed by A0 or more would be half of a surrogate pair; F4 followed by 90 or more lies
    // beyond U+10FFFF.
    const bool isNoLetter = (first == 0xED && second > 0x9F) || (first == 0xF4 && second > 0x8F);
    if (isOverlong || isNoLetter || !follows(2))
        return 0;
    return first < 0xF0 ? 3 : follows(3) ? 4 : 0;
}

}

/// All real numbers of the game are single-precision: the shortest text that reads back to
/// the same float is enough.
void AppendReal(float number, std::string& text)
{
    constexpr float Largest = std::numeric_limits<float>::max();
    const float value = std::isnan(number) ? 0 : std::clamp(number, -Largest, Largest);
    char digits[32];
    const auto end = std::to_chars(digits, std::end(digits), value).ptr;
    const std::string_view written(digits, end);
    text += written;
    // Keeps a real number real for the reader: 3 becomes "3.0", while "1e+20" is already marked by
    // its exponent.
    if (written.find_first_of(".e") == written.npos)
        text += ".0";
}

void AppendText(std::string_view value, std::string& text)
{
    constexpr std::string_view Digits = "0123456789abcdef";
    text += '"';
    while (!value.empty()) {
        std::size_t plain = 0;
        while (plain < value.size() && value[plain] >= ' ' && value[plain] != '"' && value[plain] != '\\')
            ++plain; // letters beyond ASCII are negative and stop here too
        text += value.substr(0, plain);
        value.remove_prefix(plain);
        if (value.empty())
            break;
        std::size_t length = LetterLength(value);
        if (length > 1) {
            text += value.substr(0, length);
        } else if (length == 0) {
            text += "\xEF\xBF\xBD";
            // Only the one bad byte is skipped, so a sound letter right after it is kept.
            length = 1;
        } else if (value[0] == '"' || value[0] == '\\') {
            (text += '\\') += value[0];
        } else {
            ((text += "\\u00") += Digits[value[0] >> 4]) += Digits[value[0] & 15];
        }
        value.remove_prefix(length);
    }
    text += '"';
}

void JsonOf<Guid>::Append(const Guid& value, std::string& text)
{
    constexpr std::string_view Digits = "0123456789abcdef";
    // Room for 32 digits, 4 dashes and 2 quotes; there is no closing zero, so the text is appended
    // by its end.
    char letters[38];
    char* end = letters;
    *end++ = '"';
    for (std::size_t i = 0; i < value.size(); ++i) {
        if (i == 4 || i == 6 || i == 8 || i == 10)
            *end++ = '-';
        *end++ = Digits[value.data[i] >> 4];
        *end++ = Digits[value.data[i] & 15];
    }
    *end++ = '"';
    text.append(letters, end);
}

void AppendFields(const ClassInfo& type, const void* object, std::string& text)
{
    ((text += R"({"$type":")") += type.Name) += '"';
    // The fields go out in the order of the class, which lets ReadFields walk along without a
    // search.
    for (const FieldInfo& field : type.Fields) {
        ((text += ",\"") += field.Name) += "\":";
        field.Type->Append(field.In(object), text);
    }
    text += '}';
}

void AppendObject(const Described* object, std::string& text)
{
    if (object)
        AppendFields(ClassOf(*object), dynamic_cast<const void*>(object), text);
    else
        text += "null";
}

void AppendValue(const Json& value, std::string& text)
{
    const char* separator = "";
    // Doubles go out with the precision of a float; whole numbers, flags and null reach the last
    // branch and keep all their digits.
    if (const double* number = value.if_double()) {
        AppendReal(static_cast<float>(*number), text);
    } else if (const json::array* items = value.if_array()) {
        text += '[';
        for (const Json& item : *items) {
            text += std::exchange(separator, ",");
            AppendValue(item, text);
        }
        text += ']';
    } else if (const json::object* members = value.if_object()) {
        text += '{';
        for (const auto& [key, member] : *members) {
            text += std::exchange(separator, ",");
            AppendText(key, text);
            text += ':';
            AppendValue(member, text);
        }
        text += '}';
    } else if (const json::string* letters = value.if_string()) {
        AppendText(*letters, text);
    } else {
        text += json::serialize(value);
    }
}
