/*
 * Defines how each kind of value turns into JSON and back, as one JsonOf form per kind: Write into
 * a tree, Read from one and, for all but Json itself, Append straight to text. The forms nest: a
 * list or map calls the form of its items, a pointer goes through ReadObject and WriteObject, and
 * a plain class through its field list. Readers throw FormatError for what does not fit, and may
 * leave the target partly filled. ToJson, AppendJson and FromJson pick the form by type.
 */
#pragma once

#include "core/base/class_info.h"
#include "core/base/ordered_map.h"

#include <boost/json/array.hpp>
#include <boost/json/object.hpp>

#include <concepts>
#include <limits>
#include <stdexcept>

/// A text or value that does not fit what it is read into.
class FormatError : public std::runtime_error {
    using runtime_error::runtime_error;
};

// The pointer must be the start of an object of exactly that class, for its fields are found from
// there with no check of the type.
void WriteFields(const ClassInfo& type, const void* object, Json& to);
void ReadFields(const ClassInfo& type, void* object, const Json& from);
void WriteObject(const Described* object, Json& to);

/// The same straight as text: a saved game is too large for a detour over a tree of values. Whatever no
/// reader would take (infinite numbers, broken letters) is replaced.
void AppendFields(const ClassInfo& type, const void* object, std::string& text);
void AppendObject(const Described* object, std::string& text);
void AppendReal(float number, std::string& text);
void AppendText(std::string_view letters, std::string& text);
void AppendValue(const Json& value, std::string& text);
// Declared ahead, since the list and map forms below call it before its definition.
template <class T>
void AppendJson(const T& value, std::string& text);

// Gives null for a JSON null and for a reference to a record that is not registered; a class that
// is unknown or of the wrong kind throws.
std::shared_ptr<Described> ReadObject(const ClassInfo& expected, const Json& from);

/// A list stands in its "$values" where the text names types, and bare in tables.
const boost::json::array& ToArray(const Json& from);
const boost::json::object& ToObject(const Json& from);

/// Without the player's locale, in which "I" may have another small letter.
constexpr char ToLowerCase(char letter)
{
    return letter >= 'A' && letter <= 'Z' ? letter - 'A' + 'a' : letter;
}

double ToNumber(const Json& from);
// Both bounds are allowed. Fractions go to the nearest whole number, halves to the even one, so
// 2.5 reads as 2.
std::int64_t ToInteger(const Json& from, std::int64_t lowest, std::int64_t highest);

/// How a value of type T becomes JSON and comes back. The general form is a described
/// class held by value.
template <class T>
struct JsonOf {
    static void Write(const T& value, Json& to) { WriteFields(ClassOf<T>(), &value, to); }
    static void Append(const T& value, std::string& text) { AppendFields(ClassOf<T>(), &value, text); }
    static void Read(const Json& from, T& value) { ReadFields(ClassOf<T>(), &value, from); }
};

template <std::integral T>
struct JsonOf<T> {
    using Limits = std::numeric_limits<T>;
    // ToInteger works in signed 64 bits, where the upper limit of an unsigned type of that size
    // would not fit.
    static_assert(std::signed_integral<T> || sizeof(T) < sizeof(std::int64_t));
    static void Write(T value, Json& to) { to = value; }
    static void Append(T value, std::string& text)
    {
        if constexpr (std::same_as<T, bool>)
            text += value ? "true" : "false";
        else
            text += std::to_string(value);
    }
    static void Read(const Json& from, T& value)
    {
        // For a bool the limits are 0 and 1, so true and 1 read as true while 2 is refused.
        value = static_cast<T>(ToInteger(from, Limits::min(), Limits::max()));
    }
};

template <class T>
requires std::is_enum_v<T>
struct JsonOf<T> {
    static void Write(T value, Json& to) { to = static_cast<int>(value); }
    static void Append(T value, std::string& text) { text += std::to_string(static_cast<int>(value)); }
    static void Read(const Json& from, T& value)
    {
        // Read as the underlying type, so that its limits decide which numbers are taken.
        std::underlying_type_t<T> number;
        JsonOf<decltype(number)>::Read(from, number);
        value = static_cast<T>(number);
    }
};

template <>
struct JsonOf<float> {
    static void Write(float value, Json& to) { to = value; }
    static void Append(float value, std::string& text) { AppendReal(value, text); }
    static void Read(const Json& from, float& value);
};

template <>
struct JsonOf<std::string> {
    static void Write(const std::string& value, Json& to) { to = value; }
    static void Append(const std::string& value, std::string& text) { AppendText(value, text); }
    static void Read(const Json& from, std::string& value);
};

template <>
struct JsonOf<Guid> {
    static void Write(const Guid& value, Json& to);
    static void Append(const Guid& value, std::string& text);
    static void Read(const Json& from, Guid& value);
};

/// A value of any kind, as tables hand them to events.
template <>
struct JsonOf<Json> {
    // Without an Append here, AppendJson goes through ToJson and AppendValue.
    static void Write(const Json& value, Json& to) { to = value; }
    static void Read(const Json& from, Json& value) { value = from; }
};

/// A record of its own, possibly of a class derived from T, or null.
template <std::derived_from<Described> T>
struct JsonOf<std::shared_ptr<T>> {
    static void Write(const std::shared_ptr<T>& value, Json& to) { WriteObject(value.get(), to); }
    static void Append(const std::shared_ptr<T>& value, std::string& text) { AppendObject(value.get(), text); }
    static void Read(const Json& from, std::shared_ptr<T>& value)
    {
        // ReadObject checks the class of what it makes, but a reference may lead to a record of
        // another class; the cast then gives null.
        value = std::dynamic_pointer_cast<T>(ReadObject(ClassOf<T>(), from));
    }
};

template <class T>
struct JsonOf<std::vector<T>> {
    static void Write(const std::vector<T>& value, Json& to)
    {
        auto& list = to.emplace_object();
        list.emplace("$type", "List");
        // The reference to the items stays valid because no member is added to the list after this
        // one.
        auto& items = list.emplace("$values", boost::json::array()).first->value().get_array();
        items.reserve(value.size());
        for (const T& item : value)
            JsonOf<T>::Write(item, items.emplace_back(nullptr));
    }
    static void Append(const std::vector<T>& value, std::string& text)
    {
        text += R"({"$type":"List","$values":[)";
        const char* separator = "";
        for (const T& item : value) {
            // The first item gets the empty separator and leaves the comma for those after it, so
            // 1, 2, 3 become [1,2,3] with none at the end.
            text += std::exchange(separator, ",");
            AppendJson(item, text);
        }
        text += "]}";
    }
    static void Read(const Json& from, std::vector<T>& value)
    {
        value.clear();
        for (const Json& item : ToArray(from)) {
            JsonOf<T>::Read(item, value.emplace_back());
            // Applies to items with a get(), such as shared pointers: a null, or a reference that
            // finds nothing, is refused, so a list read to its end holds no null record.
            if constexpr (requires { value.back().get(); })
                if (!value.back())
                    throw FormatError("a record is missing in a list");
        }
    }
};

template <class T>
struct JsonOf<OrderedMap<std::string, T>> {
    static void Write(const OrderedMap<std::string, T>& value, Json& to)
    {
        auto& map = to.emplace_object();
        map.reserve(value.size() + 1);
        map.emplace("$type", "Map");
        for (const auto& [key, item] : value)
            JsonOf<T>::Write(item, map[key]);
    }
    static void Append(const OrderedMap<std::string, T>& value, std::string& text)
    {
        text += R"({"$type":"Map")";
        for (const auto& [key, item] : value) {
            text += ',';
            AppendText(key, text);
            text += ':';
            AppendJson(item, text);
        }
        text += '}';
    }
    static void Read(const Json& from, OrderedMap<std::string, T>& value)
    {
        value.clear();
        // The type mark is no entry of the map and must not turn up as a key.
        for (const auto& [key, item] : ToObject(from))
            if (key != "$type")
                JsonOf<T>::Read(item, value[key]);
    }
};

template <class T>
Json ToJson(const T& value)
{
    Json json;
    JsonOf<T>::Write(value, json);
    return json;
}

template <class T>
void AppendJson(const T& value, std::string& text)
{
    if constexpr (requires { JsonOf<T>::Append(value, text); })
        JsonOf<T>::Append(value, text);
    else
        AppendValue(ToJson(value), text);
}

template <class T>
T FromJson(const Json& json)
{
    // Starts from a value-initialized T, which is what fields absent from the text keep.
    T value{};
    JsonOf<T>::Read(json, value);
    return value;
}
