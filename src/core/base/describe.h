/*
 * Turns the compile-time member lists of Boost.Describe into the run-time tables of ClassInfo.
 * ClassOf builds a description at its first call: fields become offsets paired with type-erased
 * value functions, and methods become plain functions that convert their arguments and result from
 * and to JSON. A base is described by the same template before its fields and methods are merged
 * in, so a whole chain of classes is built from one call.
 */
#pragma once

#include "core/base/json_fields.h"

#include <boost/core/demangle.hpp>
#include <boost/describe/bases.hpp>
#include <boost/describe/members.hpp>

#include <bit>
#include <functional>

template <class T>
const ValueType* TypeOf()
{
    // One table per type, valid for the whole run. The functions cast without a check, so each
    // pointer passed to them must really point to a T.
    static constexpr ValueType type{
        [](const void* value, Json& to) { JsonOf<T>::Write(*static_cast<const T*>(value), to); },
        [](const void* value, std::string& text) { AppendJson(*static_cast<const T*>(value), text); },
        [](const Json& from, void* value) { JsonOf<T>::Read(from, *static_cast<T*>(value)); },
        [](const void* from, void* value) { *static_cast<T*>(value) = *static_cast<const T*>(from); },
    };
    return &type;
}

// The types of most fields and methods; their code is made once, in class_info.cpp.
extern template const ValueType* TypeOf<bool>();
extern template const ValueType* TypeOf<int>();
extern template const ValueType* TypeOf<float>();
extern template const ValueType* TypeOf<std::string>();
extern template const ValueType* TypeOf<std::vector<std::string>>();
extern template const ValueType* TypeOf<OrderedMap<std::string, float>>();

/// Builds the run-time description of a class. Only source files of described classes
/// include this header; each ends with the line
///     template const ClassInfo& ClassOf<TheClass>();
namespace Description {

using namespace boost::describe;
namespace mp11 = boost::mp11;

/// A pointer to a data member is its offset on every platform of the game.
std::ptrdiff_t OffsetOf(auto member)
{
    // Compiles only where a member pointer has the size of ptrdiff_t.
    return std::bit_cast<std::ptrdiff_t>(member);
}

template <class T, class Value>
FieldInfo Field(const char* name, Value T::*member)
{
    // FormerName stays empty here.
    return {name, OffsetOf(member), TypeOf<Value>()};
}

template <class Result, class... Arguments>
Json CallWith(std::span<const Json> arguments, auto call)
{
    // Checked before anything is converted, because indexing a span does not check its bounds. A
    // method of two parameters called with one argument ends here.
    if (arguments.size() != sizeof...(Arguments))
        throw FormatError("wrong number of arguments");
    return [&]<std::size_t... I>(std::index_sequence<I...>)
    {
        // A void result cannot be converted, so the comma runs the call and then yields a null
        // Json.
        if constexpr (std::is_void_v<Result>)
            return call(FromJson<std::remove_cvref_t<Arguments>>(arguments[I])...), Json();
        else
            return ToJson<std::remove_cvref_t<Result>>(call(FromJson<std::remove_cvref_t<Arguments>>(arguments[I])...));
    }
    (std::index_sequence_for<Arguments...>());
}

template <class T, class Result, class... Arguments>
Json CallMethod(T& object, Result (T::*method)(Arguments...), std::span<const Json> arguments)
{
    // Binds the address, so the method works on the object itself and not on a copy.
    return CallWith<Result, Arguments...>(arguments, std::bind_front(method, &object));
}

// Pointers to const methods are a type of their own, which the overload above does not match.
template <class T, class Result, class... Arguments>
Json CallMethod(T& object, Result (T::*method)(Arguments...) const, std::span<const Json> arguments)
{
    return CallWith<Result, Arguments...>(arguments, std::bind_front(method, &object));
}

template <class T, class Member>
MethodInfo Method()
{
    // The cast is unchecked: the object must be a T, so take the method from the description of
    // the object's own class. The lambda captures nothing, which lets it become a plain function
    // pointer.
    return {Member::name, [](Described& object, std::span<const Json> arguments) {
                return CallMethod(static_cast<T&>(object), Member::pointer, arguments);
            }};
}

template <template <class...> class List, class... Member>
std::vector<FieldInfo> Fields(List<Member...>)
{
    return {Field(Member::name, Member::pointer)...};
}

template <class T, template <class...> class List, class... Member>
std::vector<MethodInfo> Methods(List<Member...>)
{
    return {Method<T, Member>()...};
}

}

template <class T>
const ClassInfo& ClassOf()
{
    using namespace Description;
    static_assert(has_describe_members<T>::value, "put BOOST_DESCRIBE_CLASS into the class");
    using Bases = describe_bases<T, mod_any_access>;
    static_assert(mp11::mp_size<Bases>::value <= 1, "the fields of a second base would not be saved");

    static const ClassInfo info = [] {
        ClassInfo made(typeid(T));
        made.Fields = Fields(describe_members<T, mod_any_access>{});
        // Other classes get their fields only, since Call takes a Described and Make returns one.
        if constexpr (std::derived_from<T, Described>) {
            made.Methods = Methods<T>(describe_members<T, mod_any_access | mod_function>{});
            if constexpr (std::is_default_constructible_v<T>)
                made.Make = []() -> std::unique_ptr<Described> { return std::make_unique<T>(); };
        }
        if constexpr (!mp11::mp_empty<Bases>::value) {
            using Base = typename mp11::mp_first<Bases>::type;
            // Finds where the base lies in T without needing an object. A member pointer to offset
            // 0 of the base is converted to one of T, which adds the base's position: a base 8
            // bytes in gives 8.
            const auto start = std::bit_cast<char Base::*>(std::ptrdiff_t{0});
            // Comes after the class's own fields are in place, so that Inherit can detect a name
            // that is used twice.
            made.Inherit(ClassOf<Base>(), OffsetOf(static_cast<char T::*>(start)));
        }
        return made;
    }();
    return info;
}
