/*
 * Sends sea raids against the player's capital. SeaRaidersPrepare keeps the timetable: its step
 * compares the turn with _nextRaidTurn and queues Raid, which runs a SeaRaiders event and hands it
 * a sailing time. That event puts the fleet's army into a fake society, which bribes can shrink,
 * and its End queues the battle. SeaRaidsCount and SeaRaidsLost in the globals outlive a single
 * fleet and make later ones dearer to bribe and costlier to lose to.
 */
#include "combat/wars/sea_raiders.h"

#include "combat/combat_controller.h"
#include "events/engine/event.h"
#include "events/random/troubles/criminals.h"
#include "societies/society_controller.h"
#include "tasks/land/hazards/crimes.h"

template const ClassInfo& ClassOf<Events::SeaRaidersPrepare>();
template const ClassInfo& ClassOf<Events::SeaRaiders>();

namespace Events {

namespace {

constexpr std::string_view SeaPeopleCult = "sea_people";

// Takes the fleets out of both the model list and the live map. The live entry goes first, while
// the model entry that supplies its Id still exists.
void ForgetFormerFleets(GameContext& game)
{
    std::erase_if(game.Model().FakeSocieties, [&](const auto& society) {
        if (society->CultId != SeaPeopleCult)
            return false;
        game.FakeSocieties.erase(society->Id);
        return true;
    });
}

}

void SeaRaidersPrepare::Begin()
{
    PlaySoundInQueue(EventSoundType::Popup, true);
    UI().ShowDialog({.Header = "event_searaiders_prepare_title",
                     .Message = "event_searaiders_prepare_text",
                     .Fresco = "seapeople_sail"});
    PlanRaid();
}

void SeaRaidersPrepare::Step()
{
    // Reaching the turn is enough. If Raid gets no event to run, _nextRaidTurn stays in the past
    // and the next step tries again.
    if (GC().Turn() >= _nextRaidTurn)
        UI().ExecuteInQueue("Raid");
}

void SeaRaidersPrepare::Raid()
{
    if (const auto fleet = GC().RunEvent<SeaRaiders>()) {
        // Planned before the Duration is set, so the fleet gets the time drawn here and the next
        // one is timed from the same draw.
        PlanRaid();
        fleet->Duration = _raidDuration;
    }
}

void SeaRaidersPrepare::PlanRaid()
{
    _raidDuration = Global::Random(4, 9);
    // The sailing time is part of the wait: on turn 300, draws of 6 and 5 put the next fleet on
    // turn 311, five turns after this one's time is up.
    _nextRaidTurn = GC().Turn() + _raidDuration + Global::Random(4, 7);
}

SocietyContext* SeaRaiders::FakeSociety() const
{
    return FindIn(GC().FakeSocieties, _fakeSocietyId);
}

int SeaRaiders::GetAttackArmyCount() const
{
    const SocietyContext* raiders = FakeSociety();
    return raiders ? raiders->GetAttackArmyCount(false, Consts::SocietyAttackType::SeaPeopleRaid,
                                                 GC().GetCell(Consts::Cells::Capital))
                   : 0;
}

std::string SeaRaiders::GetDebuffText() const
{
    return LM("event_searaid_debuff_text", _debuff, _workers);
}

void SeaRaiders::Begin()
{
    Globals& globals = Global::GlobalsEvent();
    ++globals.SeaRaidsCount;
    // Zero up to turn 266. Turn 400 gives 4000, from which the army is drawn between 3200 and
    // 4800.
    const int usualArmy = std::max(GC().Turn() * 30 - 8000, 0);
    _army = MathUtility::Floor(Random::Instance().Rules.Range(0.8f * usualArmy, 1.2f * usualArmy));
    // Must come before the new society is made: it removes by cult, and would take the new fleet
    // as well.
    ForgetFormerFleets(GC());
    _fakeSocietyId = SocietyController::Instance().GenerateFakeSociety("seapeople", SeaPeopleCult, _army).SocietyId();
    // The raid is already counted, so an army of 4000 in the first raid costs 4000 / 25 + 10 = 170
    // luxury.
    _bribeCost = _army / 25 + globals.SeaRaidsCount * 10;
    _workers = std::min(GC().Population(), globals.SeaRaidsLost + std::max(1, GC().Turn() / 75));
    Announce(
        {.Icon = "icon_water", .Background = "menu_red", .Method = "ShowDialog", .Tooltip = "event_searaid_title"});
}

void SeaRaiders::ShowDialog()
{
    // The dialog stays open after a bribe, so the message and the tooltip are functions that read
    // the army and the price anew.
    const auto message = [this] {
        return LM("event_searaid_text", Resource("army").Count(), GetAttackArmyCount(), GetDebuffText(), Duration);
    };
    UI().ShowDialog(
        {.Header = "event_searaid_title",
         .Message = message,
         .Fresco = "seapeople_sail",
         .Buttons = {{.Text = "event_searaid_bribe_text",
                      .Tooltip = [this] { return LM("event_searaid_bribe_tooltip", _bribeBonus, _bribeCost); },
                      .Method = "Bribe",
                      .Close = false,
                      .IsTooDear = CannotPay("luxury", _bribeCost)}}});
}

void SeaRaiders::Bribe()
{
    SocietyContext* raiders = FakeSociety();
    if (!raiders)
        return;
    // The old price is paid before it rises. A price of 170 becomes 187 and an army of 4000
    // becomes 3600; the next bribe takes its tenth from those 3600.
    Resource("luxury").Add(-_bribeCost);
    _bribeCost = MathUtility::Floor((1 + _bribeCostIncrement * 0.01f) * _bribeCost);
    raiders->SetArmy(MathUtility::Floor((1 - _bribeBonus * 0.01f) * raiders->Army()));
}

void SeaRaiders::End()
{
    UI().DeleteEffect();
    // The battle may be put off, and the event must not be forgotten before it is fought.
    const auto onComplete = [this, held = GameEventContext::Of(Shared(this))](CombatResult result) {
        OnCombatComplete(result);
    };
    // The society is looked up when the queue gets here. If it is gone by then, there is no battle
    // and no loss.
    UI().ExecuteInQueue([this, onComplete] {
        if (SocietyContext* raiders = FakeSociety())
            CombatController::Instance().Initialize(Shared(this), *raiders, GC().GetCell(Consts::Cells::Capital),
                                                    Consts::SocietyAttackType::SeaPeopleRaid, onComplete);
    });
}

void SeaRaiders::OnCombatComplete(CombatResult result)
{
    // Any result but a win costs the stores, the workers and a robbed cell.
    if (result == CombatResult::PlayerWin)
        return;
    for (const char* id : {"food", "production", "luxury"})
        Resource(id).SetCount(Resource(id).Count() * (1 - _debuff * 0.01f));
    GC().SetPopulation(GC().Population() - _workers);
    CellContext* prey = GC().Varnu->FindCellWhere([](const CellContext& cell) {
        return cell.IsExplored() && cell.HasSociety() && cell.SocietyContext()->IsControlled()
               && !cell.HasTask(DespoiledTaskTemplate::TaskName);
    });
    if (prey)
        RandomCriminals::AddRobTask(*prey);
    // _workers was fixed in Begin, so this defeat first weighs on the next fleet.
    ++Global::GlobalsEvent().SeaRaidsLost;
}

}
