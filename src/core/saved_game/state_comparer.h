#pragma once

#include "core/base/json_fields.h"

#include <filesystem>
#include <functional>

/// For hunting faults: where do two games, or any two described objects, differ?
namespace ReflectionCompare {

/// A snapshot: all saved fields of an object, and of what it holds.
using ObjectState = Json;
/// The members, keys and positions that lead to a difference. The last one tells both values.
using Path = std::vector<std::string>;
using PrintRoot = std::function<void(const Path& path)>;
/// The names of fields to pass over, wherever they stand.
using DoNotCompare = std::vector<std::string>;

/// As "Resources/2/Count (old: 10; new: 12)".
std::string ToText(const Path& path);

/// Names each id by the order in which it first appears. Every game draws its ids anew, so that without this no two
/// games are equal.
void NumberIds(ObjectState& state);

/// Walks two snapshots in step and reports every difference. The order of keys counts, as it does for the rules.
class ObjectComparer {
public:
    static constexpr float SIGMA = 0.001f;

    /// Fractions that lie closer together than `tolerance` are equal; with 0 only the same are.
    explicit ObjectComparer(PrintRoot printRoot = {}, DoNotCompare ignored = {}, double tolerance = SIGMA)
        : _printRoot(std::move(printRoot)), _ignored(std::move(ignored)), _tolerance(tolerance)
    {
    }

    bool AreEqual(const ObjectState& o1, const ObjectState& o2) const;
    static std::string BuildName(std::string_view o1, std::string_view o2, std::string_view fieldName);

private:
    bool AreEqual(const Json& o1, const Json& o2, Path& path) const;
    bool AreMembersEqual(std::string_view name, const Json& o1, const Json& o2, Path& path) const;
    bool AreCollectionsEqual(const boost::json::array& array1, const boost::json::array& array2, Path& path) const;
    bool AreDictionariesEqual(const boost::json::object& dict1, const boost::json::object& dict2, Path& path) const;
    bool ArePrimitivesEqual(const Json& o1, const Json& o2) const;
    bool ShouldIgnore(std::string_view field) const;
    /// Always false.
    bool Report(Path path, std::string difference) const;

    PrintRoot _printRoot;
    DoNotCompare _ignored;
    double _tolerance;
};

/// Remembers how an object was.
class StateComparer {
public:
    explicit StateComparer(const Described& object, DoNotCompare ignored = {})
        : _ignored(std::move(ignored)), _state(GetState(object))
    {
    }

    static ObjectState GetState(const Described& source);
    const ObjectState& State() const { return _state; }
    /// With a folder, both snapshots are written there as old.json and new.json.
    bool CompareWith(const Described& object, PrintRoot printRoot, const std::filesystem::path& folder = {}) const;

private:
    DoNotCompare _ignored;
    ObjectState _state;
};

/// One value a line, for reading and for tools that compare lines. Throws when a file cannot be written.
void WriteSnapshots(const ObjectState& before, const ObjectState& after, const std::filesystem::path& folder);

}
