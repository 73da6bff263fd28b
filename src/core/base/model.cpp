/*
 * Gives records their Guids and keeps them findable in the current game. Made and copied records
 * enter through AddNew with a fresh Guid, read ones through OnRead and Add with the one they
 * bring, and GetByID looks them up. The registry is a part of the session, so one must be current
 * for all of this.
 */
#include "core/base/model.h"

#include "core/base/describe.h"

#include <boost/uuid/random_generator.hpp>

/// The Guid is saved under the name of its accessor.
template <>
const ClassInfo& ClassOf<Model>()
{
    using namespace Description;
    static const ClassInfo info = [] {
        ClassInfo made(typeid(Model));
        made.Fields = Fields(describe_members<Model, mod_any_access>{});
        FieldInfo& guid = made.Fields.front();
        // The field is written as "ModelID", while its described name stays readable as the former
        // one.
        guid.FormerName = std::exchange(guid.Name, "ModelID");
        made.Make = []() -> std::unique_ptr<Described> { return std::make_unique<Model>(); };
        return made;
    }();
    return info;
}

std::shared_ptr<Model> Model::GetByID(const Guid& id)
{
    const auto& records = RecordRegistry::Instance()._records;
    const auto found = records.find(id);
    return found == records.end() ? nullptr : found->second;
}

void Model::OnRead()
{
    RecordRegistry::Instance().Add(Shared(this));
}

void RecordRegistry::AddNew(const std::shared_ptr<Model>& record)
{
    record->_modelId = boost::uuids::basic_random_generator(_guidSource)();
    _records.emplace(record->_modelId, record);
}

void RecordRegistry::Add(const std::shared_ptr<Model>& record)
{
    if (record->_modelId.is_nil())
        AddNew(record);
    else
        _records.emplace(record->_modelId, record);
}

std::shared_ptr<Model> MakeRecord(const ClassInfo& type)
{
    // The cast is unchecked: the class must derive from Model and have a Make.
    auto record = std::static_pointer_cast<Model>(std::shared_ptr<Described>(type.Make()));
    RecordRegistry::Instance().AddNew(record);
    return record;
}

std::shared_ptr<Model> CopyRecord(const Model& original)
{
    auto copy = std::static_pointer_cast<Model>(CopyOf(original));
    // AddNew sets a new Guid whatever the copy brought along, so the original stays registered
    // under its own.
    RecordRegistry::Instance().AddNew(copy);
    return copy;
}
