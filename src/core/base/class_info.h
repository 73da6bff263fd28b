#pragma once

#include <boost/describe/class.hpp>
#include <boost/json/value.hpp>
#include <boost/uuid/uuid.hpp>
#include <boost/uuid/uuid_hash.hpp>

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

/// The one variant of the game: saved text, tables, and fields and methods reached by name
/// all cross as JSON. Objects cross by their id.
using Json = boost::json::value;

using Guid = boost::uuids::uuid;

/// Base of every object that is saved under the name of its class.
class Described : public std::enable_shared_from_this<Described> {
public:
    virtual ~Described() = default;
    /// Runs when all saved fields have been read.
    virtual void OnRead() {}
};

/// The object itself as a shared pointer, for functions that must keep it alive.
template <class T>
std::shared_ptr<T> Shared(T* object)
{
    return std::static_pointer_cast<T>(object->shared_from_this());
}

/// What can be done with a value whose type is known only at run time.
struct ValueType {
    void (*Write)(const void* value, Json& to);
    void (*Append)(const void* value, std::string& text); // what Write gives, as text
    void (*Read)(const Json& from, void* value);
    void (*Copy)(const void* from, void* value);
};

struct FieldInfo {
    std::string_view Name;
    std::ptrdiff_t Offset;
    const ValueType* Type;
    std::string_view FormerName{}; // in older saved games

    void* In(void* object) const { return static_cast<std::byte*>(object) + Offset; }
    const void* In(const void* object) const { return static_cast<const std::byte*>(object) + Offset; }
};

struct MethodInfo {
    std::string_view Name;
    Json (*Call)(Described& object, std::span<const Json> arguments);
};

/// What is known about a class at run time, built once from its BOOST_DESCRIBE_CLASS.
struct ClassInfo {
    explicit ClassInfo(const std::type_info& type);

    const std::type_info& Type;
    std::string Name;
    const ClassInfo* Base = nullptr;
    std::vector<FieldInfo> Fields; // its own, then the inherited ones
    std::vector<MethodInfo> Methods;
    std::unique_ptr<Described> (*Make)() = nullptr; // none for bases that cannot stand alone

    void Inherit(const ClassInfo& base, std::ptrdiff_t offset);
    bool DerivesFrom(const ClassInfo& other) const;
    const FieldInfo* FindField(std::string_view name) const;
    const MethodInfo* FindMethod(std::string_view name) const;
};

/// Defined in core/base/describe.h. The source file of a described class instantiates it, so
/// that no other file pays for the description.
template <class T>
const ClassInfo& ClassOf();

/// The described classes of one folder, and those of all folders (src/classes.cpp). A test
/// adds its own classes before the first game starts.
using ClassGetter = const ClassInfo& (*)();
using ClassList = std::span<const ClassGetter>;
std::vector<ClassList>& AllClassLists();

const ClassInfo* FindClass(std::string_view name);
const ClassInfo& ClassOf(const Described& object);
std::vector<const ClassInfo*> ClassesDerivedFrom(const ClassInfo& base);

/// A new object with the same saved fields. Objects that it holds are shared, not copied.
std::shared_ptr<Described> CopyOf(const Described& original);
