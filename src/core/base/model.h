#pragma once

#include "core/base/class_info.h"
#include "core/base/game_session.h"

#include <cstring>
#include <random>
#include <unordered_map>

/// Base of every saved record with an identity. Records refer to each other by Guid, so
/// that ownership never runs in a circle.
class Model : public Described {
public:
    const Guid& ModelID() const { return _modelId; }
    /// None when no record has that Guid.
    static std::shared_ptr<Model> GetByID(const Guid& id);

    void OnRead() final;

private:
    friend class RecordRegistry;
    Guid _modelId{};

    BOOST_DESCRIBE_CLASS(Model, (), (), (), (_modelId))
};

template <>
const ClassInfo& ClassOf<Model>();

/// Every record of one game by its Guid; it keeps them until the game ends.
class RecordRegistry : public SessionPart<RecordRegistry> {
public:
    /// Registers a record under a new Guid.
    void AddNew(const std::shared_ptr<Model>& record);
    /// Registers a read record under its Guid. Where two claim the same, the first keeps it;
    /// a record from a table has none yet.
    void Add(const std::shared_ptr<Model>& record);

private:
    friend class Model;
    /// Guids are random, so any part of one is a hash.
    struct PartOf {
        std::size_t operator()(const Guid& id) const
        {
            std::size_t part;
            std::memcpy(&part, id.data, sizeof part);
            return part;
        }
    };

    std::unordered_map<Guid, std::shared_ptr<Model>, PartOf> _records;
    std::mt19937 _guidSource{std::random_device{}()};
};

/// The way to make a record: it is registered from the start.
template <std::derived_from<Model> T, class... Arguments>
std::shared_ptr<T> MakeRecord(Arguments&&... arguments)
{
    auto record = std::make_shared<T>(std::forward<Arguments>(arguments)...);
    RecordRegistry::Instance().AddNew(record);
    return record;
}

/// The same for a class known only at run time.
std::shared_ptr<Model> MakeRecord(const ClassInfo& type);

/// A record with the same fields and an identity of its own.
std::shared_ptr<Model> CopyRecord(const Model& original);
