/*
 * Creates a separate event for a called-off attack, announces it, and on request shows a dialog
 * with ways to the cell and to the attacker's origin. Tell stores ids and the name instead of
 * pointers, and ShowDialog looks both ids up again, since either may no longer be found by then.
 */
#include "events/societies/wars/attack_cancelled.h"

#include "core/base/log.h"
#include "events/engine/event.h"
#include "societies/society_context.h"

template const ClassInfo& ClassOf<Events::AttackCancelled>();

namespace Events {

void AttackCancelled::Tell(const SocietyContext& attacker, std::string_view cellId, std::string_view iconId)
{
    const auto run = GameContext::Current().RunClonedEvent("AttackCancelled", nullptr);
    // The cast gives null both for a null result and for an event of another type; in either case
    // no details are filled in.
    if (const auto notice = std::dynamic_pointer_cast<AttackCancelled>(run)) {
        notice->SocietyId = attacker.SocietyId();
        notice->_attackerName = attacker.CultOnlyName();
        notice->CellId = cellId;
        notice->IconId = iconId;
    }
}

void AttackCancelled::Begin()
{
    Duration = 1;
    Announce({.Icon = IconId,
              .Background = "menu_green",
              .Method = "ShowDialog",
              .Tooltip = "event_attack_cancelled_header"},
             EventSoundType::Positive);
}

void AttackCancelled::ShowDialog()
{
    const CellContext* cell = GC().FindCell(CellId);
    if (!cell)
        return LogWarning("AttackCancelled: Cell is null.");
    const SocietyContext* society = GC().FindSociety(SocietyId);
    if (!society)
        return;

    // The button's action follows the pointer without a test, so Visible must stay false for a
    // null place. The pointer is captured by value because the action outlives this function.
    const auto showButton = [this](const char* text, std::string tooltip, const CellContext* place) {
        return DialogButton{.Text = text,
                            .Tooltip = std::move(tooltip),
                            .Action = [this, place] { UI().MoveCameraTo(*place); },
                            .Visible = place && place->IsExplored()};
    };
    // An event without a stored name falls back to the society's present one.
    const std::string name = _attackerName.empty() ? society->CultOnlyName() : _attackerName;
    UI().ShowDialog({.Header = "event_attack_cancelled_header",
                     .Message = LM("event_attack_cancelled_description", name),
                     .Fresco = "happy-4",
                     .Buttons = {showButton("event_attack_cancelled_button_watch",
                                            "event_attack_cancelled_button_watch_tooltip", cell),
                                 showButton("event_attack_cancelled_button_find_enemy",
                                            LM("event_attack_cancelled_button_find_enemy_tooltip", name),
                                            society->GetSocietyOriginCell())}});
}

}
