#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// Base of the works of the endless game. Each can be bought again and again, raises a part of the realm for good,
/// and makes all of them dearer.
class EndlessUpgrade : public GameEvent {
public:
    int Cost = 0;

    void Begin() final { Cost = _firstCost; }
    bool IsEnded() final { return false; }

    /// Never before it has begun.
    bool CanActivate() const;
    void Activate();
    virtual std::string GetTooltipText() const = 0;

protected:
    EndlessUpgrade(std::string_view paidIn, int firstCost) : _paidIn(paidIn), _firstCost(firstCost) {}

    virtual void Improve() = 0;

private:
    std::string_view _paidIn; // not saved
    int _firstCost;           // not saved

    BOOST_DESCRIBE_CLASS(EndlessUpgrade, (GameEvent), (Cost, CanActivate, Activate, GetTooltipText), (), ())
};

}
