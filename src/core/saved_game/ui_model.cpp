/*
 * Lets events change interface buttons by a short text id. The table ties each id to the members
 * of UIModel that hold its lock, tooltip and pin; FieldOf picks one of them, and UIContext::Set
 * writes it and notifies the subscribers. The constructor of the model also places the camera of
 * the city.
 */
#include "core/saved_game/ui_model.h"

#include "core/base/describe.h"

template const ClassInfo& ClassOf<CameraState>();
template const ClassInfo& ClassOf<UIModel>();

namespace {

/// What events may change of one button of the interface.
struct ButtonFields {
    std::string_view Id;
    bool UIModel::*Lock;
    std::string UIModel::*Tooltip;
    bool UIModel::*Pin;
};

// A null entry means that the button lacks this property. The ids must be in lower case here,
// because FieldOf lowers only the id it is asked for.
constexpr ButtonFields Buttons[] = {
    {"turn", &UIModel::TurnButtonLocked, &UIModel::TurnButtonTooltip, &UIModel::TurnButtonTooltipLocked},
    {"map", &UIModel::MapButtonLocked, &UIModel::MapButtonTooltip, &UIModel::MapButtonTooltipLocked},
    {"cults", &UIModel::CultsButtonLoked, &UIModel::CultsButtonTooltip, &UIModel::CultsButtonTooltipLocked},
    {"techs", &UIModel::TechsButtonLocked, &UIModel::TechsButtonTooltip, &UIModel::TechsButtonTooltipLocked},
    {"buildings", &UIModel::BuildingsButtonLocked, &UIModel::BuildingsButtonTooltip,
     &UIModel::BuildingsButtonTooltipLocked},
    {"menu", &UIModel::MenuButtonLocked, &UIModel::MenuButtonTooltip, &UIModel::MenuButtonTooltipLocked},
    {"add_worker", &UIModel::CreateWorkerLocked, &UIModel::CreateWorkerTooltip, &UIModel::CreateWorkerTooltipLocked},
    {"del_worker", &UIModel::DeleteWorkerLocked, &UIModel::DeleteWorkerTooltip, &UIModel::DeleteWorkerTooltipLocked},
    {"worker_slot", nullptr, &UIModel::WorkerSlotTooltip, &UIModel::WorkerSlotTooltipLocked},
    {"raid", nullptr, &UIModel::RaidTooltip, &UIModel::RaidTooltipLocked},
    {"riot", nullptr, &UIModel::RiotTooltip, &UIModel::RiotTooltipLocked},
    {"cult_actions", &UIModel::CultActionButtonsLocked, nullptr, nullptr},
};

/// The field of the button, or null for an unknown button or one without it.
template <class T>
T UIModel::*FieldOf(std::string_view id, T UIModel::*ButtonFields::*kind)
{
    const auto button = std::ranges::find_if(
        Buttons, [&](std::string_view known) { return std::ranges::equal(known, id, {}, {}, ToLowerCase); },
        &ButtonFields::Id);
    // The kind selects a column of the table, and the result is itself a pointer to a member of
    // UIModel. T follows from the column: bool for locks and pins, std::string for tooltips.
    return button == std::end(Buttons) ? nullptr : (*button).*kind;
}

}

UIModel::UIModel()
{
    // The key equals the initial CurrentMapId.
    auto& city = CameraStates["city"] = std::make_shared<CameraState>();
    city->FieldOfView = 30;
    city->TargetPosition = {320.9f, 10, 262.3f};
    // For a turn of 45 degrees, y is the sine and w the cosine of half the angle, 22.5 degrees.
    city->TargetRotation = {0, 0.38268343f, 0, 0.92387953f}; // 45 degrees about the vertical axis
}

// When FieldOf returns null, Set is not called, so subscribers hear nothing either. The two
// setters below work alike.
void UIContext::SetButtonLocked(std::string_view id, bool locked)
{
    if (const auto field = FieldOf(id, &ButtonFields::Lock))
        Set(field, locked);
}

void UIContext::SetTooltip(std::string_view id, std::string text)
{
    if (const auto field = FieldOf(id, &ButtonFields::Tooltip))
        Set(field, std::move(text));
}

void UIContext::SetTooltipLocked(std::string_view id, bool locked)
{
    if (const auto field = FieldOf(id, &ButtonFields::Pin))
        Set(field, locked);
}
