/*
 * Finds run-time class descriptions by name, by object or by base, and copies objects field by
 * field with them. The first lookup walks the class lists once and builds an index that later
 * lookups share, so a class added to the lists after that is not seen. The methods of ClassInfo
 * fill and search a single description; Inherit merges a finished base into it.
 */
#include "core/base/class_info.h"

#include "core/base/describe.h"

#include <typeindex>
#include <unordered_map>

template const ValueType* TypeOf<bool>();
template const ValueType* TypeOf<int>();
template const ValueType* TypeOf<float>();
template const ValueType* TypeOf<std::string>();
template const ValueType* TypeOf<std::vector<std::string>>();
template const ValueType* TypeOf<OrderedMap<std::string, float>>();

namespace {

struct ClassIndex {
    std::vector<const ClassInfo*> InOrder;
    std::unordered_map<std::string_view, const ClassInfo*> ByName;
    std::unordered_map<std::type_index, const ClassInfo*> ByType;

    ClassIndex()
    {
        for (const ClassList& folder : AllClassLists()) {
            for (const auto& classOf : folder) {
                const ClassInfo& type = classOf();
                InOrder.push_back(&type);
                // The key is a view of the description's own Name, so the description must stay in
                // place as long as the index does.
                if (!ByName.emplace(type.Name, &type).second)
                    throw std::logic_error(type.Name + " stands twice in the class lists");
                ByType.emplace(type.Type, &type);
            }
        }
    }
};

const ClassIndex& Classes()
{
    // Built by the first caller. If a duplicate name makes the constructor throw, the next call
    // tries again.
    static const ClassIndex classes;
    return classes;
}

/// The item of that name, or null.
auto FindNamed(const auto& items, std::string_view name)
{
    const auto found = std::ranges::find_if(items, [&](const auto& item) { return item.Name == name; });
    return found == items.end() ? nullptr : &*found;
}

}

ClassInfo::ClassInfo(const std::type_info& type) : Type(type), Name(boost::core::demangle(type.name()))
{
}

void ClassInfo::Inherit(const ClassInfo& base, std::ptrdiff_t offset)
{
    Base = &base;
    for (const FieldInfo& field : base.Fields) {
        // Searches follow the first match, so a second field of the same name could never be
        // reached by name.
        if (FindField(field.Name))
            throw std::logic_error(Name + " hides the saved field " + std::string(field.Name) + " of its base");
        // The base's offsets count from the start of the base. With the base 8 bytes into this
        // class, its field at 16 is stored as 24.
        Fields.push_back({field.Name, offset + field.Offset, field.Type, field.FormerName});
    }
    // Inherited methods go behind the class's own, so FindMethod meets an override before the
    // version of the base.
    Methods.insert(Methods.end(), base.Methods.begin(), base.Methods.end());
}

bool ClassInfo::DerivesFrom(const ClassInfo& other) const
{
    // A class counts as derived from itself. Descriptions are compared by address, which works
    // because each class has just one.
    return this == &other || (Base && Base->DerivesFrom(other));
}

const FieldInfo* ClassInfo::FindField(std::string_view name) const
{
    return FindNamed(Fields, name);
}
const MethodInfo* ClassInfo::FindMethod(std::string_view name) const
{
    return FindNamed(Methods, name);
}

const ClassInfo* FindClass(std::string_view name)
{
    const auto found = Classes().ByName.find(name);
    return found == Classes().ByName.end() ? nullptr : found->second;
}

const ClassInfo& ClassOf(const Described& object)
{
    const std::type_info& type = typeid(object);
    // Described is polymorphic, so typeid gave the class the object was made as, not the type of
    // the reference.
    const auto found = Classes().ByType.find(type);
    if (found == Classes().ByType.end())
        throw std::logic_error(boost::core::demangle(type.name()) + " is missing in its folder's class list");
    return *found->second;
}

std::vector<const ClassInfo*> ClassesDerivedFrom(const ClassInfo& base)
{
    std::vector<const ClassInfo*> derived;
    std::ranges::copy_if(Classes().InOrder, std::back_inserter(derived),
                         [&](const ClassInfo* type) { return type != &base && type->DerivesFrom(base); });
    return derived;
}

std::shared_ptr<Described> CopyOf(const Described& original)
{
    const ClassInfo& type = ClassOf(original);
    std::shared_ptr<Described> copy = type.Make();
    // Offsets count from the start of the complete object, which dynamic_cast to void finds. What
    // is not described keeps the value that Make gave it, and OnRead is not run.
    for (const FieldInfo& field : type.Fields)
        field.Type->Copy(field.In(dynamic_cast<const void*>(&original)), field.In(dynamic_cast<void*>(copy.get())));
    return copy;
}
