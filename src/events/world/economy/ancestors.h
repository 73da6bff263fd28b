#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// The way out of a crisis: the living forget some of their dead. That brings maat and lowers all upkeep for good,
/// and it costs points at the end.
class AncestorsOblivion : public GameEvent {
public:
    static constexpr int MaxOblivionCount = 3;
    static constexpr float BuildingRentModifier = 15; // percent for each use

    bool CanWeStart() override { return Uses() < MaxOblivionCount; }
    bool CanBeUnloaded() override { return false; }
    void Begin() override;

    void ShowDialog();
    void ShowHelpDialog();

    /// The maat a turn that all uses bring together.
    float GetBonus() const;
    /// Of the buttons that offer the next use.
    std::string GetButtonTooltipText() const;

private:
    int Uses() const;
    void ModifyBuildingsRent();

    float _totalRentBuff = 0; // percent

    BOOST_DESCRIBE_CLASS(AncestorsOblivion, (GameEvent), (ShowDialog, ShowHelpDialog), (), (_totalRentBuff))
};

/// The page of help that shows where maat can be won.
EventDialog MaatHelp(std::function<const CellContext*()> findTempleSite);

}
