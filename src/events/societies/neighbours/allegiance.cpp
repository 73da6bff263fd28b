/*
 * Brings a society over to the player, as a full part of the realm or as a dependant that pays
 * tribute. Each Begin first sets Duration to 0 and looks the society up again, since another talk
 * may have settled its fate; only then does it change control, take it out of the hostile union
 * and announce the news. The figures gathered on the way are kept in fields for the dialog that
 * the player opens later.
 */
#include "events/societies/neighbours/allegiance.h"

#include "core/base/log.h"
#include "events/engine/event.h"
#include "societies/society_controller.h"
#include "world/resource_texts.h"
#include "world/task_names.h"

namespace Events {

namespace {

/// A leader takes the whole hostile union with it.
void LeaveUnionAsFriend(SocietyContext& society)
{
    SocietyController& societies = SocietyController::Instance();
    // The leader is recognised by address, so pass the controller's own object and not a copy.
    if (&society == societies.GetEnemyUnionLeader())
        societies.BreakEnemyUnion(SocietyController::BreakUnionReason::LeaderBecomeFriendly);
    else
        societies.RemoveSocietyFromUnion(society);
}

void CallOffAttacks(SocietyContext& society)
{
    // The loop runs over a copy of the list, so it stays valid even if calling off an attack
    // changes the original. Only targets on the society's own map are called off.
    for (const std::string& id : std::vector(society.AttackedCells()))
        if (CellContext* cell = GameContext::Current().FindCell(id); cell && cell->CityCell() == society.IsOnCityMap())
            society.CancelAttack(*cell, "icon_weapons", !cell->HasTask(TaskNames::UnderAttack));
}

EventDialog NewAllegiance(const char* header, std::string message)
{
    // The button finds its handler by name, so each event that uses this dialog needs a described
    // OnDialogBtnClick.
    return {.Header = header,
            .Message = std::move(message),
            .Fresco = "happy-4",
            .Buttons = {{.Text = "dialogue_join_society_button",
                         .Tooltip = "dialogue_join_society_button_tooltip",
                         .Method = "OnDialogBtnClick"}}};
}

/// Empty when there are no goods to tell of.
std::string GoodsLine(std::string_view key, const std::string& goods)
{
    return goods.empty() ? "" : LM(key, goods);
}

}

// Joining

void SocietyJoined::Begin()
{
    // Reset before the checks, so that a run which finds nobody to join keeps a Duration of 0 and
    // an empty text.
    Duration = 0;
    _messageText.clear();
    CellContext* cell = CurrentCell();
    SocietyContext* society = cell ? SocietyContext::Of(*cell) : nullptr;
    // Talks on two of their regions may succeed in the same turn.
    if (!society || society->IsControlled())
        return;

    CellId = cell->ID();
    // Must be set before Join, which removes a city society by this id.
    SocietyId = society->SocietyId();
    Duration = 1;
    Join(*society, *cell);
    // Written after Join because it uses the numbers drawn and counted there. For a city society
    // this is the final text, as it can no longer be looked up when the dialog opens.
    _messageText = MessageText(*society);
    _notificationTooltipText = LM("dialogue_join_society_notification", society->CultName());
    AnnounceLater({.Icon = "icon_regalia",
                   .Background = "menu_gold",
                   .Method = "ShowDialog",
                   .Tooltip = _notificationTooltipText,
                   .CellId = CellId},
                  EventSoundType::Positive);
}

void SocietyJoined::TakeStores(SocietyContext& society)
{
    _societyProductedResourcesPerTurn = society.GetAllProductedResoures(false);
    _randomTurnsBonusModifier = Global::Random(2, 4);
    // Goods that the society uses up are skipped, so joining never costs the player any stock.
    // With a modifier of 3, an output of 5 adds 15 and an output of -2 adds nothing.
    for (const auto& [resourceId, amount] : _societyProductedResourcesPerTurn)
        if (amount >= 0)
            Resource(resourceId).Add(amount * _randomTurnsBonusModifier);
}

void SocietyJoined::Join(SocietyContext& society, CellContext& cell)
{
    // The cells are collected while the society still holds them. Shuffling them decides by chance
    // which ones get the new workers.
    std::vector<CellContext*> cells = society.GetSocietyCells();
    Shuffle(cells);
    _societyCellsCount = static_cast<int>(cells.size());
    // Cleared here because TakeStores may be skipped, and the message would then list the goods of
    // an earlier run.
    _societyProductedResourcesPerTurn.clear();
    _randomTurnsBonusModifier = 0;
    // Stores are measured before control changes, since regions send less once they are the
    // player's own.
    if (!society.JoinedByNewChiefdom)
        TakeStores(society);
    CallOffAttacks(society);
    _societyPopulation = society.Population();
    society.ExploreAllCells(false);
    cell.RemoveWorker();

    _workersToAdd = _societyCellsCount == 1 ? 1 : Global::Random(1, 3);
    if (society.IsOnCityMap()) {
        SocietyController::Instance().RemoveSociety(SocietyId);
        GC().SetPopulation(GC().Population() + _workersToAdd);
        // The limit keeps the index inside the list when more workers were drawn than there are
        // cells. The population has already grown by the full number.
        for (int i = 0; i < std::min(_workersToAdd, _societyCellsCount); ++i)
            cells[i]->AddWorker();
    } else {
        society.SetControlType(SocietyControlType::Controlled);
        for (CellContext* region : cells) // as our own they send less, from the first turn on
            society.UpdateCellResources(*region);
    }
    LeaveUnionAsFriend(society);
}

std::string SocietyJoined::MessageText(const SocietyContext& society) const
{
    // Multiplies the goods per turn by a number of turns and lists them with a plus sign: the
    // drawn modifier for the stores, 1 for the taxes.
    const auto goods = [](const SocietyContext::Amounts& perTurn, float turns) {
        return ResourceTexts::List("+", ResourceTexts::Shown(perTurn, turns));
    };
    const std::string stores = goods(_societyProductedResourcesPerTurn, _randomTurnsBonusModifier);
    std::string lands, income, taxes;
    if (society.IsOnCityMap()) {
        lands = LM("dialogue_join_society_message_lands", _societyCellsCount);
        // The new people are always named here, even without stores, so this line does not go
        // through GoodsLine.
        income = LM("dialogue_join_society_message_income",
                    "+" + std::to_string(_workersToAdd) + " <icon=varnuian/> " + stores);
    } else {
        lands = LM("dialogue_join_society_message_lands_varnu", _societyCellsCount, _societyPopulation);
        income = GoodsLine("dialogue_join_society_message_income", stores);
        taxes = GoodsLine(_societyCellsCount > 1 ? "dialogue_join_society_message_income_taxes_regions"
                                                 : "dialogue_join_society_message_income_taxes",
                          goods(society.GetAllProductedResoures(false, GC().FindCell(CellId)), 1));
    }
    // A society that joined this way brought no stores, and its taxes are left out too. Only the
    // description and the lines on its lands remain.
    if (society.JoinedByNewChiefdom)
        income = taxes = "";
    return LM("dialogue_join_society_message", LM("dialogue_join_society_message_description", society.CultName()),
              lands, income, taxes);
}

void SocietyJoined::ShowDialog()
{
    // No text means that Begin found nobody to join, so there is nothing to show.
    if (_messageText.empty())
        return UI().DeleteEffect();
    // Each region that we gain lowers the dues of all, and others may have been gained since they joined.
    if (const SocietyContext* society = GC().Societies().Find(SocietyId)) // a tribe has dissolved into our people
        _messageText = MessageText(*society);
    UI().ShowDialog(NewAllegiance("dialogue_join_society_header", _messageText));
}

void SocietyJoined::OnDialogBtnClick()
{
    if (const CellContext* cell = GC().FindCell(CellId))
        UI().MoveCameraTo(*cell);
}

void SocietyJoined::Step()
{
    CountedEvent::Step();
    UI().DeleteEffect();
}

// Protection

bool SocietyPatronized::CanWeStart()
{
    // A missing id is a mistake of whoever queued the run and is logged. A society that has since
    // vanished is an ordinary case and only keeps the event from starting.
    if (CellId.empty() || SocietyId.empty()) {
        LogError("CellId or SocietyId is null!");
        return false;
    }
    return GC().FindSociety(SocietyId);
}

void SocietyPatronized::Begin()
{
    Duration = 0;
    SocietyContext* society = GC().Societies().Find(SocietyId);
    CellContext* cell = GC().FindCell(CellId);
    // Other talks with them may have succeeded in the same turn.
    if (!society || !cell || !society->IsIndependent())
        return;

    Duration = 1;
    _societyCells.clear();
    // Ids are kept instead of pointers, so the list can be described along with the other fields.
    for (const CellContext* own : society->GetSocietyCells())
        _societyCells.push_back(own->ID());
    _societyPopulation = society->Population();
    society->ExploreAllCells(false);
    cell->RemoveWorker();
    society->SetControlType(SocietyControlType::Dependent);
    LeaveUnionAsFriend(*society);
    // Read after the change of control, so that the amounts are those of a dependant.
    // SocietyJoined measures its stores the other way round, before the change.
    _societyProductedResourcesPerTurn = society->GetAllProductedResoures(true, cell);
    Announce({.Icon = "icon_crown",
              .Background = "menu_gold",
              .Method = "ShowDialog",
              .Tooltip = LM("ability_patronize_society_notification", society->CultName())},
             EventSoundType::Positive);
}

void SocietyPatronized::ShowDialog()
{
    const SocietyContext* society = GC().FindSociety(SocietyId);
    if (!society)
        return;
    // Shows the tribute as it stood when protection began. Unlike the dialog of SocietyJoined, it
    // does not work the goods out again.
    const std::string tribute = LM("ability_patronize_society_dialog_tribute",
                                   ResourceTexts::List("+", ResourceTexts::Shown(_societyProductedResourcesPerTurn)));
    // The texts nest: the tribute goes into the profit, and the profit into the description. Only
    // the land map text takes the population as well.
    const std::string profit =
        society->IsOnCityMap()
            ? LM("ability_patronize_society_dialog_city_profit", _societyCells.size(), tribute)
            : LM("ability_patronize_society_dialog_varnu_profit", _societyCells.size(), _societyPopulation, tribute);
    UI().ShowDialog(NewAllegiance("ability_patronize_society_dialog_header",
                                  LM("ability_patronize_society_dialog_description", society->CultOnlyName(), profit)));
}

void SocietyPatronized::OnDialogBtnClick()
{
    if (const CellContext* cell = GC().FindCell(CellId))
        UI().MoveCameraTo(*cell);
}

}

template const ClassInfo& ClassOf<Events::SocietyJoined>();
template const ClassInfo& ClassOf<Events::SocietyPatronized>();
