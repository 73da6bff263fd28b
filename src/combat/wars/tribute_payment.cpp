/*
 * Drains a share of three stores for a fixed number of turns after the player has given up a war.
 * PayTo starts the event and names the receiver, Begin adds a consumption line to each store,
 * Update keeps those lines in step with the stock, and End removes them. The receiver's id serves
 * the texts and the camera; the toll itself does not depend on it.
 */
#include "combat/wars/tribute_payment.h"

#include "events/engine/event.h"
#include "societies/society_context.h"

template const ClassInfo& ClassOf<Events::TributePayment>();

namespace Events {

namespace {

constexpr std::string_view TributeResources[] = {"food", "production", "luxury"};

}

void TributePayment::PayTo(std::string_view societyId)
{
    // The receiver is written only into an event that this call has started.
    if (const auto tribute = GameContext::Current().RunEvent<TributePayment>())
        tribute->_payToSocietyId = societyId;
}

void TributePayment::Begin()
{
    Duration = TollDuration;
    // Update looks these lines up by resource and sets their amounts.
    for (const std::string_view id : TributeResources)
        AddLine(id, "tribute");
    UI().AddEffect({.Icon = "icon_weapons",
                    .Background = "menu_red",
                    .Method = "ShowTributePayment",
                    .Tooltip = "event_tributePayment_notification"});
    PlaySoundInQueue(EventSoundType::Negative, true);
    ShowDebt("event_tributePayment_started_dialog_description");
}

void TributePayment::Update()
{
    for (const std::string_view id : TributeResources) {
        // The toll follows the present stock: 500 gives 50, and 450 gives 45. A store below zero
        // counts as empty, since a negative consumption would turn the toll into income.
        const float toll = std::max(Resource(id).Count(), 0.0f) * TollValue * 0.01f;
        // The line is written only when its amount changes, and a store without a line is skipped.
        if (SourceContext* line = Line(id); line && line->Consumption() != toll)
            line->SetConsumption(toll);
    }
}

void TributePayment::End()
{
    // The lines belong to this event and have to go with it, or the stores would go on paying.
    for (const std::string_view id : TributeResources)
        Resource(id).RemoveSource(*this);
    PlaySoundInQueue(EventSoundType::Positive, true);
    Show("event_tributePayment_ended_dialog_header",
         LM("event_tributePayment_ended_dialog_description", ReceiverName(), TollValue), "happy-4");
}

void TributePayment::ShowTributePayment()
{
    ShowDebt("event_tributePayment_dialog_description");
}

void TributePayment::OnShowEnemyClick()
{
    const SocietyContext* receiver = GC().FindSociety(_payToSocietyId);
    // The camera stays where it is if the receiver or its origin cell cannot be found.
    if (const CellContext* origin = receiver ? receiver->GetSocietyOriginCell() : nullptr)
        UI().MoveCameraTo(*origin);
}

std::string TributePayment::ReceiverName() const
{
    const SocietyContext* receiver = GC().FindSociety(_payToSocietyId);
    return receiver ? receiver->CultOnlyName() : "";
}

void TributePayment::ShowDebt(const char* text)
{
    const std::string losses = LM("event_tributePayment_started_dialog_description_losts", TollValue);
    // Duration is read when the dialog opens, so the same text serves the start and later looks at
    // the icon.
    Show("event_tributePayment_started_dialog_header", LM(text, ReceiverName(), losses, Duration), "unhappy-4");
}

void TributePayment::Show(const char* header, std::string message, const char* fresco)
{
    UI().ShowDialog({.Header = header,
                     .Message = std::move(message),
                     .Fresco = fresco,
                     .Buttons = {{.Text = "event_war_dialog_button_find",
                                  .Tooltip = LM("random_event_enemy_union_appear_button_tooltip", ReceiverName()),
                                  .Method = "OnShowEnemyClick"}}});
}

}
