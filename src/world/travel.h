#pragma once

#include "core/base/context.h"
#include "core/base/model.h"
#include "core/base/ordered_map.h"

/// An expedition to a far land, from a cell of the land map.
class Travel : public Model {
public:
    std::string Id, OriginCell, Requirement;
    int Duration = 0;
    OrderedMap<std::string, float> Reward;
    bool Completed = false;
    std::string Name;

    BOOST_DESCRIBE_CLASS(Travel, (Model), (Id, OriginCell, Requirement, Duration, Reward, Completed, Name), (), ())
};

class TravelContext : public Context {
public:
    explicit TravelContext(std::shared_ptr<Travel> travel) : _travel(std::move(travel)) {}

    Guid ModelID() const override { return _travel->ModelID(); }
    const std::string& Id() const { return _travel->Id; }
    const std::string& OriginCell() const { return _travel->OriginCell; }
    const std::string& Requirement() const { return _travel->Requirement; }
    int Duration() const { return _travel->Duration; }
    const OrderedMap<std::string, float>& Reward() const { return _travel->Reward; }
    /// Kept in the language in which it was first asked for.
    const std::string& Name();

    bool Completed() const { return _travel->Completed; }
    void SetCompleted(bool value);
    /// The travel that it requires is done.
    bool CanActivate() const;

private:
    std::shared_ptr<Travel> _travel;
};
