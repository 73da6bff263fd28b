/*
 * Converts between JSON trees and described objects, guided by the field lists in ClassInfo.
 * ReadObject settles which class to make, ReadFields fills its fields one by one through each
 * field's Type, and nested records come back to ReadObject; WriteObject and WriteFields mirror
 * this path. ToObject, ToArray, ToNumber and ToInteger check what a value holds and throw
 * FormatError when it does not fit. Records are registered as they are read, so a reference finds
 * only what is registered by then.
 */
#include "core/base/json_fields.h"

#include "core/base/model.h"

#include <boost/json.hpp>
#include <boost/lexical_cast/try_lexical_convert.hpp>
#include <boost/uuid/uuid_io.hpp>

#include <cmath>

namespace json = boost::json;

namespace {

/// For messages: a damaged text may hold anything.
std::string Beginning(const Json& value)
{
    if (value.is_structured())
        return value.is_array() ? "a list" : "an object";
    return json::serialize(value).substr(0, 60);
}

/// Tables written by hand may spell a field in another case.
const Json* FindMember(const json::object& members, std::string_view name)
{
    if (const Json* exact = members.if_contains(name))
        return exact;
    for (const auto& member : members)
        if (std::ranges::equal(member.key(), name, {}, ToLowerCase, ToLowerCase))
            return &member.value();
    return nullptr;
}

}

const json::object& ToObject(const Json& from)
{
    if (const json::object* members = from.if_object())
        return *members;
    throw FormatError("expected an object, found " + Beginning(from));
}

const json::array& ToArray(const Json& from)
{
    if (const json::array* items = from.if_array())
        return *items;
    const Json* values = ToObject(from).if_contains("$values");
    if (values && values->is_array())
        return values->get_array();
    throw FormatError("expected a list, found " + Beginning(from));
}

/// Flags and numbers written as text count as numbers too, and nothing as 0.
double ToNumber(const Json& from)
{
    if (from.is_number())
        return from.to_number<double>();
    if (const bool* flag = from.if_bool())
        return *flag;
    double number = 0;
    if (from.is_null())
        return number;
    // The conversion also takes words such as "inf" and "nan", which the check for a finite value
    // keeps out.
    if (from.is_string() && boost::conversion::try_lexical_convert(std::string(from.get_string()), number)
        && std::isfinite(number))
        return number;
    throw FormatError("expected a number, found " + Beginning(from));
}

std::int64_t ToInteger(const Json& from, std::int64_t lowest, std::int64_t highest)
{
    // A whole number keeps all its digits; a double holds only 53 bits of it.
    const std::int64_t* whole = from.if_int64();
    const double number = whole ? 0 : std::nearbyint(ToNumber(from));
    // The upper bound is tested as below highest plus one, since the largest 64-bit integer has no
    // exact double: it becomes 2^63, and only numbers below that can be cast back.
    const bool fits = whole ? *whole >= lowest && *whole <= highest
                            : number >= static_cast<double>(lowest) && number < static_cast<double>(highest) + 1.0;
    if (!fits)
        throw FormatError("number out of range: " + Beginning(from));
    const std::int64_t value = whole ? *whole : static_cast<std::int64_t>(number);
    // The rules add up and turn into floats what they read: no amount of the game is larger than a float
    // can count, and then the sum over all cells still fits.
    constexpr std::int64_t Most = 1 << 24;
    // The lower bound tells which type is read: an int, also one under an enum, is held to
    // 16777216 either way, so 20000000 becomes 16777216. A 64-bit value passes unchanged.
    const bool isAmount = lowest == std::numeric_limits<int>::min();
    return isAmount ? std::clamp(value, -Most, Most) : value;
}

void JsonOf<float>::Read(const Json& from, float& value)
{
    value = static_cast<float>(ToNumber(from));
    // 1e39 is a fine double but infinite as a float, so the check has to follow the cast.
    if (!std::isfinite(value))
        throw FormatError("number out of range: " + Beginning(from));
}

void JsonOf<std::string>::Read(const Json& from, std::string& value)
{
    if (from.is_string())
        value = from.get_string();
    else if (from.is_structured())
        throw FormatError("expected a text, found " + Beginning(from));
    else
        value = from.is_null() ? "" : json::serialize(from);
}

void JsonOf<Guid>::Write(const Guid& value, Json& to)
{
    to = boost::uuids::to_string(value);
}

void JsonOf<Guid>::Read(const Json& from, Guid& value)
{
    const json::string* text = from.if_string();
    std::size_t digits = 0;
    Guid read{};
    for (const char letter : text ? std::string_view(*text) : std::string_view()) {
        const char small = ToLowerCase(letter);
        const bool isDigit = small >= '0' && small <= '9', isLetter = small >= 'a' && small <= 'f';
        if (letter == '-')
            continue;
        // The count is tested before the digit is stored: a 33rd digit would land behind the 16
        // bytes.
        if ((!isDigit && !isLetter) || digits == 2 * read.size())
            throw FormatError("expected a Guid, found " + Beginning(from));
        // Two digits make a byte, the high one first: "a7" gives 10, then 10 * 16 + 7 = 167.
        read.data[digits / 2] =
            static_cast<std::uint8_t>(read.data[digits / 2] * 16 + small - (isDigit ? '0' : 'a' - 10));
        ++digits;
    }
    if (digits != 2 * read.size())
        throw FormatError("expected a Guid, found " + Beginning(from));
    value = read;
}

void WriteFields(const ClassInfo& type, const void* object, Json& to)
{
    json::object& members = to.emplace_object();
    members.reserve(type.Fields.size() + 1);
    members.emplace("$type", type.Name);
    for (const FieldInfo& field : type.Fields)
        field.Type->Write(field.In(object), members.emplace(field.Name, nullptr).first->value());
}

void ReadFields(const ClassInfo& type, void* object, const Json& from)
{
    const json::object& members = ToObject(from);
    // A written text has the fields in their order; only tables need a search.
    auto next = members.begin();
    next += next != members.end() && next->key() == "$type";
    for (const FieldInfo& field : type.Fields) {
        try {
            // The position moves on only when a field matches. With fields A, B, C and a text of A
            // and C, B is searched for in vain and C still matches in place. A field found under
            // neither name keeps the value it had.
            const bool isNext = next != members.end() && next->key() == field.Name;
            if (const Json* member = isNext ? &next++->value() : FindMember(members, field.Name))
                field.Type->Read(*member, field.In(object));
            else if (const Json* former = field.FormerName.empty() ? nullptr : FindMember(members, field.FormerName))
                field.Type->Read(*former, field.In(object));
        } catch (const FormatError& error) {
            // Each level puts its own class and field in front, so a nested error reads as a path
            // down to the bad value.
            throw FormatError(type.Name + "." + std::string(field.Name) + ": " + error.what());
        }
    }
}

void WriteObject(const Described* object, Json& to)
{
    if (object)
        WriteFields(ClassOf(*object), dynamic_cast<const void*>(object), to);
    else
        to = nullptr;
}

std::shared_ptr<Described> ReadObject(const ClassInfo& expected, const Json& from)
{
    if (from.is_null())
        return nullptr;
    const json::object& members = ToObject(from);
    // A written text names the type first; only tables need a search.
    const bool isWritten = !members.empty() && members.begin()->key() == "$type";
    // A reference yields the registered record, or null when there is none. A record is registered
    // only after its own fields are read, so they can't refer back to it this way.
    if (const Json* record = isWritten ? nullptr : members.if_contains("$ref"))
        return Model::GetByID(FromJson<Guid>(*record));
    std::string name = expected.Name;
    if (const Json* written = isWritten ? &members.begin()->value() : members.if_contains("$type"))
        JsonOf<std::string>::Read(*written, name);
    const ClassInfo* type = FindClass(name);
    // The text chooses the class, so it must be known, one that can be made, and of the expected
    // kind.
    if (!type || !type->Make || !type->DerivesFrom(expected))
        throw FormatError("no " + expected.Name + " can be made from type \"" + name + "\"");
    std::shared_ptr<Described> object = type->Make();
    ReadFields(*type, dynamic_cast<void*>(object.get()), from);
    // Comes after the fields: a Model registers itself here under the Guid just read, and with the
    // Guid still nil it would get a new one.
    object->OnRead();
    return object;
}
