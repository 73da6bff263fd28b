/*
 * Compares two JSON snapshots of described objects and reports where they differ. StateComparer
 * holds the earlier snapshot, takes a second one when asked and hands both to ObjectComparer,
 * which descends through objects and lists in step. The whole descent shares one path:
 * AreMembersEqual adds a step before going down and removes it afterwards, while Report works on a
 * copy. The result comes back as a bool; the differences themselves go to the callback.
 */
#include "core/saved_game/state_comparer.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <fstream>
#include <unordered_map>

namespace ReflectionCompare {

namespace {

constexpr const char* TYPE_KEY = "$type";

std::string_view TypeName(const Json& value)
{
    const Json* type = value.is_object() ? value.get_object().if_contains(TYPE_KEY) : nullptr;
    return type && type->is_string() ? std::string_view(type->get_string()) : std::string_view();
}

/// An object goes by the name of its class.
std::string ShortText(const Json& value)
{
    constexpr std::size_t Longest = 2000;
    std::string text(TypeName(value));
    // Fractions are narrowed to float before printing. An object without a class name is written
    // out in full, up to the limit.
    if (value.is_double())
        AppendReal(float(value.get_double()), text);
    else if (text.empty())
        AppendValue(value, text);
    return text.substr(0, Longest);
}

// "True" marks the side that has more entries: sizes 3 and 2 give "(old: True; new: False)".
std::string EndOf(std::string_view what, std::size_t size1, std::size_t size2)
{
    return ObjectComparer::BuildName(size1 > size2 ? "True" : "False", size2 > size1 ? "True" : "False", what);
}

bool IsId(std::string_view text)
{
    // The comparison also requires equal length, so an id has exactly 36 characters: dashes where
    // the form has them, hexadecimal digits elsewhere.
    constexpr std::string_view Form = "00000000-0000-0000-0000-000000000000";
    return std::ranges::equal(text, Form, [](unsigned char letter, char place) {
        return place == '-' ? letter == place : std::isxdigit(letter) != 0;
    });
}

// An id already in the map keeps its number, and a new one gets the size of the map before it is
// added: the first becomes "id 0", the next "id 1". Only values are renamed, not the keys of
// objects.
void NumberIds(Json& value, std::unordered_map<std::string, std::size_t>& numbers)
{
    if (value.is_object())
        for (auto& member : value.get_object())
            NumberIds(member.value(), numbers);
    else if (value.is_array())
        for (Json& item : value.get_array())
            NumberIds(item, numbers);
    else if (value.is_string() && IsId(value.get_string()))
        value = "id " + std::to_string(numbers.try_emplace(value.get_string().c_str(), numbers.size()).first->second);
}

// The margin begins with the line break itself, so appending it both ends a line and indents the
// next. The separator is empty before the first entry and a comma from then on.
void AppendIndented(const Json& value, const std::string& margin, std::string& text)
{
    if (!value.is_structured())
        return AppendValue(value, text);
    const std::string inner = margin + "  ";
    const char* separator = "";
    text += value.is_object() ? '{' : '[';
    if (value.is_object())
        for (const auto& [key, member] : value.get_object()) {
            text += std::exchange(separator, ",") + inner;
            AppendText(key, text);
            text += ": ";
            AppendIndented(member, inner, text);
        }
    else
        for (const Json& item : value.get_array()) {
            text += std::exchange(separator, ",") + inner;
            AppendIndented(item, inner, text);
        }
    text += margin + (value.is_object() ? '}' : ']');
}

}

void NumberIds(ObjectState& state)
{
    // One map serves the whole snapshot, so that references to the same id still agree after the
    // renaming.
    std::unordered_map<std::string, std::size_t> numbers;
    NumberIds(state, numbers);
}

std::string ToText(const Path& path)
{
    std::string text;
    for (const std::string& step : path)
        text += (text.empty() ? "" : "/") + step;
    return text;
}

std::string ObjectComparer::BuildName(std::string_view o1, std::string_view o2, std::string_view fieldName)
{
    return std::string(fieldName).append(" (old: ").append(o1).append("; new: ").append(o2).append(")");
}

bool ObjectComparer::AreEqual(const ObjectState& o1, const ObjectState& o2) const
{
    Path path;
    return AreEqual(o1, o2, path);
}

bool ObjectComparer::AreEqual(const Json& o1, const Json& o2, Path& path) const
{
    // Objects of different classes are not entered. They fall through to the plain comparison,
    // which fails on the class name and gives a single report.
    if (o1.is_object() && o2.is_object() && TypeName(o1) == TypeName(o2))
        return AreDictionariesEqual(o1.get_object(), o2.get_object(), path);
    if (o1.is_array() && o2.is_array())
        return AreCollectionsEqual(o1.get_array(), o2.get_array(), path);
    if (ArePrimitivesEqual(o1, o2))
        return true;
    if (path.empty())
        return Report({}, BuildName(ShortText(o1), ShortText(o2), "this"));
    // The last step moves into the text of the difference: the path Resources, 2, Count is
    // reported as Resources, 2, "Count (old: 10; new: 12)".
    return Report({path.begin(), path.end() - 1}, BuildName(ShortText(o1), ShortText(o2), path.back()));
}

bool ObjectComparer::AreMembersEqual(std::string_view name, const Json& o1, const Json& o2, Path& path) const
{
    if (name == "$values") // only the wrapping of a list
        return AreEqual(o1, o2, path);
    path.emplace_back(name);
    const bool areEqual = AreEqual(o1, o2, path);
    path.pop_back();
    return areEqual;
}

bool ObjectComparer::AreCollectionsEqual(const boost::json::array& array1, const boost::json::array& array2,
                                         Path& path) const
{
    bool areEqual = true;
    // The &= has no short circuit, so the walk goes on after a difference and reports the later
    // ones too. Entries beyond the shorter list yield just the one report below.
    for (std::size_t i = 0; i < std::min(array1.size(), array2.size()); ++i)
        areEqual &= AreMembersEqual(std::to_string(i), array1[i], array2[i], path);
    return array1.size() == array2.size() ? areEqual : Report(path, EndOf("_endOfArray", array1.size(), array2.size()));
}

bool ObjectComparer::AreDictionariesEqual(const boost::json::object& dict1, const boost::json::object& dict2,
                                          Path& path) const
{
    bool areEqual = true;
    const std::size_t shared = std::min(dict1.size(), dict2.size());
    for (std::size_t i = 0; i < shared; ++i) {
        const auto &entry1 = dict1.begin()[i], &entry2 = dict2.begin()[i];
        // Keys are paired by position, not looked up. With keys A, B against B alone, the first
        // pair is reported as a "key" difference and the surplus entry as the end of the
        // dictionary.
        if (entry1.key() != entry2.key())
            areEqual = Report(path, BuildName(entry1.key(), entry2.key(), "key"));
        else if (!ShouldIgnore(entry1.key()))
            areEqual &= AreMembersEqual(entry1.key(), entry1.value(), entry2.value(), path);
    }
    if (dict1.size() == dict2.size())
        return areEqual;
    // The class name does not count as an entry: sizes 4 and 3 with "$type" among them give
    // "_endOfDictionary 2".
    const std::size_t count = shared - (shared > 0 && dict1.contains(TYPE_KEY));
    return Report(path, EndOf("_endOfDictionary " + std::to_string(count), dict1.size(), dict2.size()));
}

bool ObjectComparer::ArePrimitivesEqual(const Json& o1, const Json& o2) const
{
    // The tolerance applies as soon as one of the two numbers is a fraction; two integers must
    // match exactly.
    if (!o1.is_number() || !o2.is_number() || (!o1.is_double() && !o2.is_double()))
        return o1 == o2;
    const double distance = std::abs(ToNumber(o1) - ToNumber(o2));
    // The test for zero keeps identical numbers equal when the tolerance is 0. With 0.001, 1.0 and
    // 1.0005 are equal.
    return distance == 0 || distance < _tolerance;
}

bool ObjectComparer::ShouldIgnore(std::string_view field) const
{
    return field == "type_info" || std::ranges::find(_ignored, field) != _ignored.end();
}

// Returning false lets callers report and fail in one statement. Without a callback the result is
// the same, only silent.
bool ObjectComparer::Report(Path path, std::string difference) const
{
    path.push_back(std::move(difference));
    if (_printRoot)
        _printRoot(path);
    return false;
}

ObjectState StateComparer::GetState(const Described& source)
{
    ObjectState state;
    WriteObject(&source, state);
    return state;
}

bool StateComparer::CompareWith(const Described& object, PrintRoot printRoot, const std::filesystem::path& folder) const
{
    const ObjectState state = GetState(object);
    // The files are written before the comparison, so they appear even when nothing differs.
    if (!folder.empty())
        WriteSnapshots(_state, state, folder);
    return ObjectComparer(std::move(printRoot), _ignored).AreEqual(_state, state);
}

void WriteSnapshots(const ObjectState& before, const ObjectState& after, const std::filesystem::path& folder)
{
    for (const auto& [name, state] : {std::pair{"old.json", &before}, {"new.json", &after}}) {
        std::string text;
        AppendIndented(*state, "\n", text);
        // std::endl flushes, so that a failed write shows in the state of the stream before it is
        // tested. A folder that does not exist ends in the exception as well.
        if (!(std::ofstream(folder / name) << text << std::endl))
            throw std::runtime_error("cannot write " + (folder / name).string());
    }
}

}
