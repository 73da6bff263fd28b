/*
 * Builds the icon, the buttons and the dialogs through which a war speaks to the player, from the
 * declaration to either ending. They read the state that the war's turns maintain and leave it
 * unchanged; the player's choice comes back through the method named in each button. The button
 * builders are shared, so dialogs that offer the same choice show the same terms. The enemy may
 * vanish during a war, so names, armies and pictures have a fallback.
 */
#include "combat/wars/tribute_payment.h"
#include "combat/wars/war_event.h"
#include "events/engine/event.h"
#include "societies/society_context.h"

template const ClassInfo& ClassOf<Events::WarEvent>();

namespace Events {

std::string WarEvent::EnemyName() const
{
    return Enemy() ? Enemy()->CultOnlyName() : "";
}

// The union text needs an enemy that still exists and belongs to a union; otherwise the society
// text is used. Both receive the enemy's name, which may be empty.
std::string WarEvent::AboutEnemy(const char* unionText, const char* societyText) const
{
    return LM(Enemy() && Enemy()->EnemyUnion() ? unionText : societyText, EnemyName());
}

std::string WarEvent::GetArmyBalanceString() const
{
    return LM("event_war_dialog_balance_text", GC().Army(), GetEnemyArmy());
}

// Step can make an offer and withdraw it in the same turn. With 100 against 150, an offer won by
// chance on step 16 is withdrawn at once, yet the button stays until the count reaches 17, so the
// dialog just shown can still be answered.
DialogButton WarEvent::AcceptPeaceButton() const
{
    return {.Text = "event_war_dialog_button_acceptPeace",
            .Tooltip = LM("event_war_dialog_button_acceptPeace_tooltip", PeaceAuthorityBonus),
            .Method = "OnAcceptPeaceClick",
            .Visible = _offerPeace || _peaceOfferedOnStep == _stepCount};
}

DialogButton WarEvent::GiveUpButton() const
{
    // Taken from the constants that the tribute itself uses, so the terms shown are the terms
    // charged.
    const std::string toll = LM("event_war_requirements_toll", TributePayment::TollValue, TributePayment::TollDuration);
    return {.Text = "event_war_dialog_button_giveUp",
            .Tooltip = IsForLands() ? LM("event_war_dialog_button_giveUp_lands_tooltip", LandsToHandOver().size())
                                    : LM("event_war_dialog_button_giveUp_tribute_tooltip", toll),
            .Method = "OnGiveUpClick"};
}

DialogButton WarEvent::ShowEnemyButton(const char* text) const
{
    return {.Text = text,
            .Tooltip = LM("random_event_enemy_union_appear_button_tooltip", EnemyName()),
            .Method = "OnShowEnemyClick"};
}

void WarEvent::AddWarIcon()
{
    UI().AddEffect({.Icon = "icon_weapons",
                    .Background = "menu_red",
                    .Method = "ShowWarDialog",
                    .Tooltip = AboutEnemy("event_war_notification_union_text", "event_war_notification_text")});
}

void WarEvent::ShowWarDeclarationDialog()
{
    // A whole sentence that is set into the description as its first argument.
    const std::string envoy = AboutEnemy("event_war_dialog_declaration_union_description",
                                         "event_war_dialog_declaration_society_description");
    PlaySoundInQueue(EventSoundType::Negative, true);
    // There is no button for peace here: Begin has just cleared any offer. Giving up is possible
    // from the first moment.
    UI().ShowDialog({.Header = "event_war_dialog_declaration_header",
                     .Message = LM("event_war_dialog_declaration_description", envoy, LM(Reason().ReasonLongTextKey),
                                   GetArmyBalanceString()),
                     .Fresco = "expedition_military_1",
                     .Buttons = {GiveUpButton(), ShowEnemyButton()}});
}

void WarEvent::ShowWarDialog()
{
    // Speaks of the coming step, hence the added one: the chance appears from step 14, since
    // offers may be drawn from step 15. A chance of 0.04 is shown as 4.
    const std::string chance = MayAskForPeaceOn(_stepCount + 1) ? LM("event_war_dialog_peaceChance_text",
                                                                     MathUtility::ToShortText(_offerPeaceChance * 100))
                                                                : "";
    // The text names the lowest value of friendship because a friendly enemy counts as beaten,
    // which ends the war.
    const auto& friendship = GetIn(GC().SocietyRelationships, Consts::SocietyRelationship::Friendly);
    UI().ShowDialog({.Header = LM("event_war_dialog_header", EnemyName()),
                     .Message = LM("event_war_dialog_description",
                                   AboutEnemy("event_war_dialog_union_text", "event_war_dialog_society_text"),
                                   LM(Reason().ReasonShortTextKey), GetArmyBalanceString(),
                                   chance + LM("event_war_dialog_friendship_text", friendship.MinValue)),
                     .Fresco = "expedition_military_1",
                     .Buttons = {AcceptPeaceButton(), GiveUpButton(), ShowEnemyButton()}});
}

// OfferPeace notes the step before it calls this, which keeps the accept button visible. Refusing
// merely hides the dialog, so while the offer stands it can still be accepted from the war icon.
void WarEvent::ShowPeaceAcceptedDialog()
{
    const std::string envoy = AboutEnemy("event_war_dialog_peace_union_text", "event_war_dialog_peace_society_text");
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog({.Header = LM("event_war_dialog_peace_header", EnemyName()),
                     .Message = LM("event_war_dialog_peace_description", envoy, GetArmyBalanceString()),
                     .Fresco = "happy-4",
                     .Buttons = {AcceptPeaceButton(),
                                 {.Text = "event_war_dialog_button_cancelPeace",
                                  .Tooltip = "event_war_dialog_button_cancelPeace_tooltip",
                                  .Method = "OnCancelPeace"},
                                 ShowEnemyButton()}});
}

void WarEvent::ShowWarOverOnPlayerTermsDialog()
{
    const SocietyContext* enemy = Enemy();
    // The war may have ended because the enemy is gone. The picture then shows the land of the
    // start cell, and no victory figure is drawn.
    const CellContext* origin = enemy ? enemy->GetSocietyOriginCell() : nullptr;
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog({.Header = "event_war_dialog_warOver_header",
                     .Message = LM("event_war_dialog_warOver_onPlayerTerms_description", PeaceAuthorityBonus),
                     .Fresco = Global::GetFrescoByLand(origin ? origin : GC().FindCell(Global::StartCell())),
                     .Foreground = enemy ? "result_victory_" + enemy->RaceId() : ""});
}

void WarEvent::ShowWarOverOnEnemyLandsTermsDialog()
{
    PlaySoundInQueue(EventSoundType::Negative, true);
    // The count covers cells taken in battle and cells handed over: one of each is shown as 2.
    // Callers must therefore count their losses before they open this dialog.
    UI().ShowDialog({.Header = "event_war_dialog_warOver_header",
                     .Message = LM("event_war_dialog_warOver_onEnemyTerms_description", _annexatedLandsCount),
                     .Fresco = "varnuian_flee",
                     .Buttons = {ShowEnemyButton("event_war_dialog_button_find")}});
}

}
