/*
 * Runs a chain of targets, one at a time, until the counts of real and fake ones are met or the
 * fixed turn comes. GenerateNextSociety picks the target and fills in its id, cult, fresco and
 * price; the dialog's buttons then weaken it, pay for it or fight it, and both payment and victory
 * lead to TakeIn, which picks the next. Fake targets are counted by hand, real ones by comparing
 * the city map with the counters, so UpdateCurrentReal has to run before the counters are trusted.
 * End settles the rewards and queues AfterEnd, which grants the lasting bonuses and starts the
 * events that follow.
 */
#include "events/story/quests/new_chiefdom.h"

#include "combat/combat_controller.h"
#include "events/societies/gods/cult_actions.h"
#include "events/story/quests/new_kingdom.h"
#include "events/story/trial.h"
#include "societies/society_controller.h"

namespace Events {

namespace {

/// What is not decided on this very turn is decided without the player.
constexpr int TimeOfKings = 124;
constexpr float ChiefdomFood = 3, ChiefdomProduction = 1, ChiefdomMaat = 0.5f; // each turn, for good
constexpr int ChiefdomExtraReward = 60;                                        // luxury
constexpr int IntegrationCosts[] = {15, 20, 25, 30};

/// What the city's god takes for his help, and the percents that he cuts off.
struct GodsHelp {
    int Cost, OffPrice, OffArmy;
};
constexpr GodsHelp HorusHelp{4, 40, 0}, PtahHelp{10, 20, 20}, SethHelp{4, 0, 40};

struct ChiefdomRace {
    const char *Id, *Fresco;
};
constexpr ChiefdomRace ChiefdomRaces[] = {
    {"varnuians", "village_varnuian"}, {"libyan", "village_libyan_farmers"}, {"asian", "village_asian"}};

SocietyController::Societies TribesLeft()
{
    // Societies marked for removal are left out, so a tribe counts as gone from the moment TakeIn
    // marks it, even while it is still on the map.
    return SocietyController::FindSocieties(
        [](const SocietyContext& society) { return society.IsOnCityMap() && !society.Record()->Remove; });
}

int CutByPercent(int value, int percent)
{
    // The cut is rounded down, so what remains is rounded up: 57 less 40 percent loses 22, not
    // 22.8, and leaves 35.
    return value - MathUtility::Floor(value * 0.01f * percent);
}

}

void QuestNewChiefdom::Begin()
{
    // Both target counts and the zeroed counters must be in place before GenerateNextSociety,
    // whose recount compares them with the map. With all tribes as targets and none taken in, that
    // first recount finds no difference.
    _targetsReal = static_cast<int>(TribesLeft().size());
    _targetsFake = ByStartLand(3, 5, 7, 3);
    _currentReal = _currentFake = 0;
    _usedCults.clear();
    _societyAnnexed = false;
    GenerateNextSociety();
    Introduce("icon_falcon", "quest_new_chiefdom_title", false);
}

SocietyContext* QuestNewChiefdom::GetCurrentSociety() const
{
    return _currentSocietyReal ? GC().Societies().Find(_realSocietyId) : FindIn(GC().FakeSocieties, _fakeSocietyId);
}

void QuestNewChiefdom::Update()
{
    // A fake target cannot vanish from the map, so there is nothing to watch for it. For a real
    // one IsEnded also recounts, so a tribe that has just left is already counted when its
    // successor is chosen below.
    if (!_currentSocietyReal || IsEnded())
        return;
    if (!GetCurrentSociety())
        GenerateNextSociety();
    // The exchange stores the new strength and hands back the old one, so an open dialog is
    // refreshed once per change and not on every update.
    if (UI().IsShowedLayoutShown() && std::exchange(_currentRealSocietyArmyShown, TargetArmy()) != TargetArmy())
        EventDialogController::Instance().Refresh();
}

// Targets

/// A tribe that leaves the city map counts, in whatever way it has left. One that arises there is one more to take in.
void QuestNewChiefdom::UpdateCurrentReal()
{
    // Compares the tribes on the map with those that should be left. With 4 targets and 1 taken
    // in, 3 are expected: finding 2 gives -1 and raises the taken to 2, finding 4 gives +1 and
    // raises the targets to 5. Afterwards the two sides agree, so calling this again without a
    // change on the map does nothing.
    const int arisen = static_cast<int>(TribesLeft().size()) - (_targetsReal - _currentReal);
    (arisen > 0 ? _targetsReal : _currentReal) += std::abs(arisen);
}

void QuestNewChiefdom::GenerateNextSociety()
{
    // The recount comes first because TakeIn has only marked a real tribe, not counted it. Without
    // it the end check and the choice below would work with one tribe too many.
    UpdateCurrentReal();
    if (AreAllTakenIn())
        return;
    // The last chiefdom is the strongest, and comes after the tribes.
    if (_currentReal != _targetsReal && (LastFakeLeft() || Random::Instance().Rules.Value() > 0.5f))
        GenerateRealSociety();
    else
        GenerateFakeSociety();
    // Cults of real targets are noted as well, so that DrawCult avoids them for later chiefdoms
    // even after the tribe has left the map.
    _usedCults.push_back(_cultId);
}

void QuestNewChiefdom::GenerateRealSociety()
{
    const auto tribes = TribesLeft();
    // There is at least one tribe to draw: after the recount the targets minus the taken equal the
    // size of this list, and the caller comes here only when the two differ.
    const SocietyContext& tribe = *RandomElement(tribes);
    _currentSocietyReal = true;
    _realSocietyId = tribe.SocietyId();
    _luxuryCost = RandomElement(IntegrationCosts);
    if (CellContext* origin = tribe.GetSocietyOriginCell(); origin && !origin->IsExplored())
        origin->Explore();
    _cultId = tribe.CultId();
    _frescoId = tribe.FrescoId();
}

void QuestNewChiefdom::GenerateFakeSociety()
{
    const ChiefdomRace& race = RandomElement(ChiefdomRaces);
    _frescoId = race.Fresco;
    _cultId = DrawCult();
    // The final chiefdom is a quarter to a half stronger than its draw: a draw of 60 gives an army
    // of 60 normally, but 75 to 90 for the last one.
    const float strength = LastFakeLeft() ? Random::Instance().Rules.Range(1.25f, 1.5f) : 1;
    const int army = MathUtility::Floor(strength * Global::Random(36, 85));
    _luxuryCost = RandomElement(IntegrationCosts);
    _fakeSocietyId = SocietyController::Instance().GenerateFakeSociety(race.Id, _cultId, army).SocietyId();
    _realSocietyId.clear();
    _currentSocietyReal = false;
}

/// One that neither a tribe nor an earlier target has. When they run out, those of earlier targets come again.
std::string QuestNewChiefdom::DrawCult() const
{
    std::vector<std::string> ofTribes;
    // Unlike TribesLeft, this includes tribes already marked for removal, so their cults stay
    // barred as long as they are on the map.
    for (const SocietyContext* tribe : SocietyController::FindSocieties(&SocietyContext::IsOnCityMap))
        ofTribes.push_back(tribe->CultId());
    std::vector<std::string> taken = ofTribes;
    taken.insert(taken.end(), _usedCults.begin(), _usedCults.end());
    const SocietyController& societies = SocietyController::Instance();
    const std::string& drawn = societies.GetRandomCult(taken).ID();
    // A drawn cult that is among the taken ones means that no free one was found. The second draw
    // then bars only the cults of the tribes and lets those of earlier targets return.
    return IsOneOf(drawn, taken) ? societies.GetRandomCult(ofTribes).ID() : drawn;
}

void QuestNewChiefdom::TakeIn()
{
    // Only a fake target is counted here. A real one is marked instead, and the recount in
    // GenerateNextSociety sees it missing from TribesLeft; raising _currentReal here too would
    // count it twice.
    if (!_currentSocietyReal) {
        ++_currentFake;
    } else if (SocietyContext* tribe = GetCurrentSociety()) {
        tribe->Record()->Remove = tribe->JoinedByNewChiefdom = true;
        GC().RunEvent("SocietyJoined", tribe->GetSocietyOriginCell());
    }
    // Replaces the target, its cult and its price, so whatever concerns the old one has to be done
    // before. If nothing is left to take in, the queued ShowDialog returns without a page.
    GenerateNextSociety();
    UI().ExecuteInQueue("ShowDialog");
}

// The dialog

std::string QuestNewChiefdom::CultName() const
{
    const SocietyCultContext* cult = FindIn(GC().SocietyCults, _cultId);
    return cult ? LM(cult->Name()) : "";
}

std::pair<CellContext*, std::string_view> QuestNewChiefdom::Battlefield() const
{
    const SocietyContext* target = GetCurrentSociety();
    // The cell is null when the target has gone, and callers must test it before they use the
    // target: TargetArmy then gives 0 and Annexy starts no battle.
    if (!target)
        return {};
    if (_currentSocietyReal)
        return {target->GetSocietyOriginCell(), Consts::SocietyAttackType::Annexation};
    // A fake chiefdom has no cell of its own, so it is fought at the capital.
    return {&GC().GetCell(Consts::Cells::Capital), Consts::SocietyAttackType::ChiefdomFormation};
}

int QuestNewChiefdom::TargetArmy() const
{
    const auto [cell, reason] = Battlefield();
    return cell ? GetCurrentSociety()->GetAttackArmyCount(true, reason, *cell) : 0;
}

void QuestNewChiefdom::ShowDialog()
{
    if (Finished() || IsEnded())
        return;
    // Has to come before the options are built, so that the page opens with the army already
    // reduced by the storm.
    ApplySethDebuf();
    const auto progress = [this] {
        return LM("quest_new_chiefdom_text", LM(FindIn(GC().Techs, "tech_chiefdoms")->Name()),
                  _currentReal + _currentFake, _targetsReal + _targetsFake, MathUtility::ToShortText(ChiefdomFood),
                  MathUtility::ToShortText(ChiefdomProduction), MathUtility::ToShortText(ChiefdomMaat),
                  _currentFake < _targetsFake ? LM("quest_new_chiefdom_text_target", CultName()) : "");
    };
    ShowPage("quest_new_chiefdom_title", progress, Options());
}

std::vector<DialogButton> QuestNewChiefdom::Options()
{
    const TechContext& tech = *FindIn(GC().Techs, "tech_chiefdoms");
    // Until the tech is explored the action buttons stay on the page but are locked, and their
    // tooltips end with the requirement. Both the lock and the hint are fixed when the options are
    // built, whereas the army sizes in the tooltip are read whenever it is asked for.
    const bool isUnknown = !tech.Explored();
    const std::string hint = isUnknown ? "\n" + LM("ui_tech_requirements", LM(tech.Name())) : "";
    const auto isLocked = [=] { return isUnknown; };
    return {
        HelpButton(),
        {.Text = "quest_new_chiefdom_button_annexy_text",
         .Tooltip =
             [=, this] {
                 return LM("quest_new_chiefdom_button_annexy_tooltip", CultName(), GC().Army(), TargetArmy(), 1, hint);
             },
         .Method = "Annexy",
         .IsLocked = isLocked},
        {.Text = "quest_new_chiefdom_button_integrate_text",
         .Tooltip =
             [=, this] { return LM("quest_new_chiefdom_button_integrate_tooltip", CultName(), _luxuryCost, 1, hint); },
         .Method = "Integrate",
         .IsLocked = isLocked,
         .IsTooDear = CannotPay("luxury", _luxuryCost)},
        {.Text = "quest_new_chiefdom_button_horus_text",
         .Tooltip = LM("quest_new_chiefdom_button_horus_tooltip", HorusHelp.OffPrice, HorusHelp.Cost, hint),
         .Method = "Horus",
         .IsLocked = isLocked,
         .IsTooDear = Lacks("luxury", HorusHelp.Cost),
         .Visible = Global::BonusSelected("start_spirits_frendly")},
        {.Text = "quest_new_chiefdom_button_ptah_text",
         .Tooltip =
             LM("quest_new_chiefdom_button_ptah_tooltip", PtahHelp.OffArmy, PtahHelp.OffPrice, PtahHelp.Cost, hint),
         .Method = "Ptah",
         .IsLocked = isLocked,
         .IsTooDear = Lacks("production", PtahHelp.Cost),
         .Visible = Global::BonusSelected("start_spirits_neutral")},
        {.Text = "quest_new_chiefdom_button_seth_text",
         .Tooltip = LM("quest_new_chiefdom_button_seth_tooltip", SethHelp.OffArmy, SethHelp.Cost, hint),
         .Method = "Seth",
         .IsLocked = isLocked,
         .IsTooDear = Lacks("luxury", SethHelp.Cost),
         .Visible = Global::BonusSelected("start_spirits_evil")}};
}

void QuestNewChiefdom::ShowHelp()
{
    ShowHelpPage("quest_new_chiefdom_help_title", "quest_new_chiefdom_help_text");
}

void QuestNewChiefdom::ShowMeaning()
{
    ShowMeaningPage("quest_new_chiefdom_info_title", "quest_new_chiefdom_info_text");
}

/// Seth's sandstorm reaches the people at hand too, once a turn.
void QuestNewChiefdom::ApplySethDebuf()
{
    SocietyContext* target = GetCurrentSociety();
    const bool wasHit = _prevDebufedSociety == _fakeSocietyId && _prevDebufTurn == GC().Turn();
    if (!target || wasHit || !GameEventController::Instance().IsEventActive("CultActionCallSandstorm"))
        return;
    GC().GetEvent<CultActionCallSandstorm>()->DebufArmy(*target);
    _prevDebufedSociety = _fakeSocietyId;
    _prevDebufTurn = GC().Turn();
}

// What the player may do

void QuestNewChiefdom::Annexy()
{
    // Set by the attempt and not by the victory, so even a lost battle costs the QUEST_4_1
    // achievement in End.
    _societyAnnexed = true;
    UI().ExecuteInQueue([this] {
        // Looked up when the queue gets here and not at the click, as the target may have changed
        // or gone in between.
        const auto [cell, reason] = Battlefield();
        if (!cell)
            return;
        SocietyContext& target = *GetCurrentSociety();
        // Keeps a copy of the id and finds the quest again through the current context, so the
        // callback holds no pointer to the quest or the target during the battle.
        const auto report = [id = target.SocietyId()](CombatResult result) {
            GameContext::Current().GetEvent<QuestNewChiefdom>()->OnCombatComplete(result, id);
        };
        CombatController::Instance().Initialize(Shared(this), target, *cell, reason, report, !_currentSocietyReal);
    });
}

void QuestNewChiefdom::OnCombatComplete(CombatResult result, const std::string& societyId)
{
    const SocietyContext* target = GetCurrentSociety();
    // A victory counts only if the beaten society is still the target. If it left the map
    // meanwhile and Update chose another, the ids differ and the new target is not taken in by
    // mistake.
    if (result == CombatResult::PlayerWin && IsRun() && target && target->SocietyId() == societyId)
        TakeIn();
}

void QuestNewChiefdom::Integrate()
{
    // Pay first: TakeIn draws the next target, which overwrites _luxuryCost with a new price.
    Resource("luxury").Add(-_luxuryCost);
    TakeIn();
}

void QuestNewChiefdom::Horus()
{
    Resource("luxury").Add(-HorusHelp.Cost);
    // The lower price lasts until the next target is drawn, and a further use cuts what is left
    // rather than the first price.
    _luxuryCost = CutByPercent(_luxuryCost, HorusHelp.OffPrice);
    // Opening the dialog again rebuilds the options, so the check of whether the gifts are
    // affordable uses the new price.
    ShowDialog();
}

void QuestNewChiefdom::Ptah()
{
    Resource("production").Add(-PtahHelp.Cost);
    _luxuryCost = CutByPercent(_luxuryCost, PtahHelp.OffPrice);
    CutArmy(PtahHelp.OffArmy);
    ShowDialog();
}

void QuestNewChiefdom::Seth()
{
    Resource("luxury").Add(-SethHelp.Cost);
    CutArmy(SethHelp.OffArmy);
    ShowDialog();
}

void QuestNewChiefdom::CutArmy(int percent)
{
    if (SocietyContext* target = GetCurrentSociety())
        target->SetArmy(CutByPercent(target->Army(), percent));
}

// The end

bool QuestNewChiefdom::IsEnded()
{
    // This query changes state: it brings the counters up to date, so a tribe that left the map by
    // any route can complete the quest.
    UpdateCurrentReal();
    return AreAllTakenIn() || GC().Turn() == TimeOfKings;
}

void QuestNewChiefdom::End()
{
    if (!_societyAnnexed)
        RewardAchieve("QUEST_4_1");
    if (!GC().WasEventRun("VarnuUnionTrial"))
        RewardAchieve("QUEST_4_2");
    // The turn alone picks the branch. On that turn the tribes still on the map are removed and
    // the extra luxury is not paid.
    if (GC().Turn() == TimeOfKings) {
        for (const SocietyContext* tribe : SocietyController::FindSocieties(&SocietyContext::IsOnCityMap))
            SocietyController::Instance().RemoveSociety(tribe->SocietyId());
        PlaySoundInQueue(EventSoundType::Popup, true);
        UI().ShowDialog({.Header = "quest_new_capital_prepare_title",
                         .Message = "quest_new_capital_prepare_text",
                         .Fresco = "pharaoh_speak"});
    } else {
        Resource("luxury").Add(ChiefdomExtraReward);
    }
    UI().ExecuteInQueue("AfterEnd");
}

void QuestNewChiefdom::AfterEnd()
{
    Global::AbsolutBonusSet(*this, "food", ChiefdomFood, "events");
    Global::AbsolutBonusSet(*this, "production", ChiefdomProduction, "events");
    Global::AbsolutBonusSet(*this, "authority", ChiefdomMaat, "events");
    PlaySoundInQueue(EventSoundType::Positive, true);
    // The text is chosen by the turn once more, so this has to run on the same turn as End for the
    // two to agree.
    UI().ShowDialog(
        {.Header = "quest_new_chiefdom_result_title",
         .Message =
             LM(GC().Turn() == TimeOfKings ? "quest_new_chiefdom_result_text_auto" : "quest_new_chiefdom_result_text",
                MathUtility::ToShortText(ChiefdomFood), MathUtility::ToShortText(ChiefdomProduction),
                MathUtility::ToShortText(ChiefdomMaat), LM("quest_new_chiefdom_extra_reward", ChiefdomExtraReward)),
         .Fresco = "happy-4"});
    if (GC().City->FindCellWhere(std::not_fn(&CellContext::IsExplored)))
        UI().ExecuteInQueue("ExploreAll");
    GC().RunEvent("UniteHierakonpolis");
    if (Global::GameParamSelected("company_no_trials")) {
        // Must be set before the event is run, as CanWeStart reads it to skip its turn limits.
        GC().GetEvent<NewKingdom>()->ByCheat = true;
        GC().RunEvent<NewKingdom>();
    }
}

void QuestNewChiefdom::ExploreAll()
{
    for (CellContext* cell : GC().City->CellsWhere(std::not_fn(&CellContext::IsExplored)))
        cell->Explore();
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog({.Header = "quest_new_chiefdom_explored_title",
                     .Message = "quest_new_chiefdom_explored_text",
                     .Fresco = "exploring"});
}

}

template const ClassInfo& ClassOf<Events::QuestNewChiefdom>();
