#pragma once

#include "core/base/context.h"
#include "core/base/ordered_map.h"

/// Where the camera of one map stands.
class CameraState : public Described {
public:
    float FieldOfView = 0;
    std::vector<float> TargetPosition{0, 0, 0};
    std::vector<float> TargetRotation{0, 0, 0, 1}; // a quaternion: x, y, z, w

    BOOST_DESCRIBE_CLASS(CameraState, (), (FieldOfView, TargetPosition, TargetRotation), (), ())
};

/// What events have locked, pinned and retitled in the interface. It belongs to the game, so a
/// game saved in the middle of the tutorial comes back as it was.
class UIModel : public Described {
public:
    UIModel();

    std::string TurnButtonKey = "ui_end_turn";
    bool TurnButtonLocked = false, MapButtonLocked = false, CultsButtonLoked = false, TechsButtonLocked = false,
         BuildingsButtonLocked = false, MenuButtonLocked = false, CreateWorkerLocked = false,
         DeleteWorkerLocked = false;
    // The screen has no place for the tooltips of buildings, builder's slot, raid and riot.
    std::string TurnButtonTooltip, MapButtonTooltip, CultsButtonTooltip, TechsButtonTooltip, BuildingsButtonTooltip,
        MenuButtonTooltip, CreateWorkerTooltip, DeleteWorkerTooltip, WorkerSlotTooltip, BuilderSlotTooltip, RaidTooltip,
        RiotTooltip;
    bool TurnButtonTooltipLocked = false, MapButtonTooltipLocked = false, CultsButtonTooltipLocked = false,
         TechsButtonTooltipLocked = false, BuildingsButtonTooltipLocked = false, MenuButtonTooltipLocked = false,
         CreateWorkerTooltipLocked = false, DeleteWorkerTooltipLocked = false, WorkerSlotTooltipLocked = false,
         BuilderSlotTooltipLocked = false, RaidTooltipLocked = false, RiotTooltipLocked = false;
    std::string MapButtonIconId = "icon_pyramids";
    bool CultActionButtonsLocked = false;
    std::string CurrentMapId = "city";
    OrderedMap<std::string, std::shared_ptr<CameraState>> CameraStates;

    BOOST_DESCRIBE_CLASS(UIModel, (),
                         (TurnButtonKey, TurnButtonLocked, MapButtonLocked, CultsButtonLoked, TechsButtonLocked,
                          BuildingsButtonLocked, MenuButtonLocked, CreateWorkerLocked, DeleteWorkerLocked,
                          TurnButtonTooltip, MapButtonTooltip, CultsButtonTooltip, TechsButtonTooltip,
                          BuildingsButtonTooltip, MenuButtonTooltip, CreateWorkerTooltip, DeleteWorkerTooltip,
                          WorkerSlotTooltip, BuilderSlotTooltip, RaidTooltip, RiotTooltip, TurnButtonTooltipLocked,
                          MapButtonTooltipLocked, CultsButtonTooltipLocked, TechsButtonTooltipLocked,
                          BuildingsButtonTooltipLocked, MenuButtonTooltipLocked, CreateWorkerTooltipLocked,
                          DeleteWorkerTooltipLocked, WorkerSlotTooltipLocked, BuilderSlotTooltipLocked,
                          RaidTooltipLocked, RiotTooltipLocked, MapButtonIconId, CultActionButtonsLocked, CurrentMapId,
                          CameraStates),
                         (), ())
};

class UIContext : public Context {
public:
    explicit UIContext(std::shared_ptr<UIModel> ui) : _ui(std::move(ui)) {}

    Guid ModelID() const override { return {}; }

    const UIModel& State() const { return *_ui; }
    /// Stores the value and notifies, also when it stays the same.
    template <class T>
    void Set(T UIModel::*field, std::type_identity_t<T> value)
    {
        (*_ui).*field = std::move(value);
        NotifySubscribers();
    }

    /// Buttons by short id, in any letter case: "turn", "map", "cults", "techs", "buildings", "menu",
    /// "add_worker", "del_worker", "worker_slot", "raid", "riot", "cult_actions". An unknown
    /// id, or one without that property, changes nothing.
    void SetButtonLocked(std::string_view id, bool locked);
    void SetTooltip(std::string_view id, std::string text);
    void SetTooltipLocked(std::string_view id, bool locked);

private:
    std::shared_ptr<UIModel> _ui;
};
