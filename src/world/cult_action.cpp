/*
 * Prices, explains and starts the deeds that a god asks for. Cost adjusts the base cost to the
 * game parameters, and the tooltips and CanExecute build on it, so that the price shown is the
 * price tested. Execute hands the stored parameters to the event and runs it; the event's own
 * state decides through LockedByExtraConditions whether the deed is open.
 */
#include "core/base/consts.h"
#include "core/base/describe.h"
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"
#include "events/societies/gods/cult_actions.h"
#include "world/cult.h"
#include "world/resource_texts.h"

template const ClassInfo& ClassOf<CultAction>();

void CultActionContext::SetName(std::string text)
{
    Store(&CultAction::Name, std::move(text));
}

void CultActionContext::SetTooltip(std::string text)
{
    Store(&CultAction::Tooltip, std::move(text));
}

void CultActionContext::SetExtraTooltip(std::string text)
{
    Store(&CultAction::ExtraTooltip, std::move(text));
}

void CultActionContext::AddParam(std::string_view id, const Json& value)
{
    _action->Params[std::string(id)] = value;
}

// Said anew each time: the price changes while the game goes on, and the player may have changed the language.
std::string CultActionContext::Tooltip() const
{
    // A deed without this parameter shows a bonus of 0.
    const auto bonus = Params().find("Bonus");
    return LM(Id() + "_tooltip", LM(Id() + "_name"), bonus == Params().end() ? 0 : FromJson<float>(bonus->second),
              ResourceTexts::List("-", ResourceTexts::ToAmounts(Cost())));
}

std::string CultActionContext::ExtraTooltip() const
{
    // A lock hides all other remarks: its own text is shown, or nothing if there is none.
    if (const std::string reason = Id() + "_locked"; LockedByExtraConditions())
        return LocalizationManager::Has(reason) ? LM(reason) : "";
    // Null when the event is missing or of another kind; the warning is then left out.
    const auto deed =
        std::dynamic_pointer_cast<Events::CultActionEvent>(GameEventController::Instance().GetEvent(EventId()));
    // The lock is ruled out by now, so CanExecute can fail here just for the cost.
    return (deed ? deed->Warning() : "") + (CanExecute() ? "" : LM("random_pharaoh_button_text_locked"));
}

OrderedMap<std::string, float> CultActionContext::Cost() const
{
    // A copy, so the doubling below does not pile up in the record from call to call.
    OrderedMap<std::string, float> cost = _action->Cost;
    // The first case that fits wins. Under "no_gods" a cost of 30 becomes 60, and the pharaoh's
    // luxury is not doubled a second time.
    if (Global::GameParamSelected("almighty_gods")) {
        cost.erase(Consts::Resource::Authority);
    } else if (Global::GameParamSelected("no_gods")) {
        for (auto& [resourceId, amount] : cost)
            amount *= 2;
    } else if (Id() == "cult_action_buff_pharaoh" && !GameContext::Current().UIState().State().MapButtonLocked) {
        if (const auto luxury = cost.find(Consts::Resource::Luxury); luxury != cost.end())
            luxury->second *= 2;
    }
    return cost;
}

bool CultActionContext::LockedByExtraConditions() const
{
    const auto deed = GameEventController::Instance().GetEvent(EventId());
    return deed && (deed->Duration > 0 || !deed->CanWeStart());
}

bool CultActionContext::CanExecute() const
{
    return !LockedByExtraConditions() && GameContext::Current().ResourcesContext.CanPay(Cost());
}

void CultActionContext::Execute()
{
    // CanExecute is not asked here; that is up to the caller.
    Global::GlobalsEvent().CultActionActivated = true;
    auto& events = GameEventController::Instance();
    if (events.IsEventActive(EventId()))
        events.EndEvent(EventId());
    const auto event = events.GetEvent(EventId());
    if (!event)
        return;
    // The event must have its parameters before it is run.
    for (const auto& [id, value] : Params())
        event->Set(id, value);
    GameContext::Current().RunEvent(EventId());
    NotifySubscribers(); // nothing else changes until the event begins
}
