#include "events/random/troubles/unrest.h"

#include "combat/combat_controller.h"
#include "events/engine/event.h"
#include "events/random/show_place.h"
#include "societies/society_controller.h"
#include "societies/troubles/cell_states.h"

template const ClassInfo& ClassOf<Events::RandomUnrest>();

namespace Events {

namespace {

constexpr float RiotDebuff = 0.2f, RebellionDebuff = 0.9f; // of what the cells yield
constexpr int FirstExtendedChances = 10, FirstCompletedChances = 3, CompletedBonusFromAgree = 3;
// In percent
constexpr int CrushRiotPopulationCost = 30, RebellionBeginWorkerCost = 10, RebellionBeginArmyCost = 30;

/// What is lost for good when the player gives way.
enum class Concession { CellYields, Culture, Maat, MaatOfEachCell };

int ShareOfDearestWorship(float share)
{
    return MathUtility::Floor(share * GameContext::Current().GetMaxMaatCultCost());
}

struct UnrestCause {
    std::string_view Id;
    const char *RiotText, *PenaltyText, *RebellionText;
    Concession Penalty;
    int (*PenaltySize)();
    std::string_view RebelCult; // empty where they choose a god of their own
};

constexpr std::string_view QuarrelOfPeoples = "race_abruption", BadKing = "bad_king";

constexpr UnrestCause UnrestCauses[] = {
    {"high_taxes", "high_taxes_text", "high_taxes_debuff", "high_taxes_rebellion_text", Concession::CellYields,
     [] { return 10; }, Consts::Cults::Horus},
    {"pretender", "unrest_pretender_text", "unrest_pretender_debuff", "unrest_pretender_rebellion_text",
     Concession::Culture, Global::GetCultureProductionByTurn, Consts::Cults::Horus},
    {QuarrelOfPeoples, "unrest_race_abruption_text", "unrest_race_abruption_debuff",
     "unrest_race_abruption_rebellion_text", Concession::MaatOfEachCell,
     [] { return std::max(ShareOfDearestWorship(0.1f), 1); }, ""},
    {"false_prophet", "unrest_false_prophet_text", "unrest_false_prophet_debuff", "unrest_false_prophet_rebellion_text",
     Concession::Maat, [] { return ShareOfDearestWorship(0.2f); }, ""},
    {BadKing, "unrest_false_prophet_text", "unrest_false_prophet_debuff", "unrest_false_prophet_rebellion_text",
     Concession::Maat, [] { return ShareOfDearestWorship(0.3f); }, Consts::Cults::Horus},
};

const UnrestCause& CauseOf(std::string_view id)
{
    const UnrestCause* found = std::ranges::find(UnrestCauses, id, &UnrestCause::Id);
    return found == std::end(UnrestCauses) ? UnrestCauses[0] : *found;
}

bool IsOfSubjects(const CellContext& cell)
{
    return cell.HasSociety() && cell.SocietyContext()->IsControlled();
}

bool HasOurPeople(const CellContext& cell)
{
    return cell.IsExplored() && (cell.CityCell() ? cell.WorkersCount() > 0 : IsOfSubjects(cell));
}

bool CanRiot(const CellContext& cell)
{
    return HasOurPeople(cell) && (!cell.HasSociety() || IsOfSubjects(cell))
           && !IsOneOf(cell.ID(), {Global::StartCell(), Global::GlobalsEvent().VarnuCell})
           && !IsOneOf(cell.LandscapeId(), {Consts::LandscapeType::River, Consts::LandscapeType::Sea})
           && !cell.HasTask(UnrestTaskTemplate::TaskName);
}

/// On top of what earlier quarrels there cost.
void ChargeMaat(CellContext& cell, float amount)
{
    constexpr auto TaskName = "maat_consumption_from_unrest";
    if (const auto former = cell.FindTask(TaskName)) {
        amount -= former->Record()->Prices[Consts::Resource::Authority];
        cell.CancelTask(former, false, true);
    }
    const auto charge = TaskTemplate().Name(TaskName).WithParameters({.Endless = true}).Create([&](CellTask& task) {
        task.WorkerRequired = false;
        task.SourceTypeId = "events";
        task.Prices[Consts::Resource::Authority] = -amount;
    });
    cell.TryAssignTask(charge, true);
    cell.UpdateProductivity();
}

}

bool RandomUnrest::AreRebels(std::string_view societyId)
{
    return GameEventController::Instance().IsEventActive(ClassOf<RandomUnrest>().Name)
           && GameContext::Current().GetEvent<RandomUnrest>()->GetRebelSocietyId() == societyId;
}

// The riot

bool RandomUnrest::CanWeStart()
{
    const auto city = GC().City->CellsWhere(CanRiot), land = GC().Varnu->CellsWhere(CanRiot);
    const bool isInCity = land.empty() || (!city.empty() && Random::Instance().Rules.Value() > 0.5f);
    _targetCells.clear();
    for (const CellContext* cell : isInCity ? city : land)
        _targetCells.push_back(cell->ID());
    return !_targetCells.empty();
}

void RandomUnrest::Begin()
{
    _riotCompleted = _riotYielded = _riotCrushed = _rebellionCompleted = _rebellionCrushed = _societyCreated = false;
    _rebellionState = false;
    _rebellionWorkers = 0;
    _rebellionArmy = 0;
    _riotExtendedChances = _rebellionExtendedChances = FirstExtendedChances;
    _riotCompletedChances = _rebellionCompletedChances = FirstCompletedChances;
    _rebelSocietyId.clear();
    _agreeRiotCost = _agreeRebellionCost = MathUtility::Floor(0.5f * GC().WorkerFoodCost());
    _crushRiotWorkerCost = std::max(MathUtility::Floor(0.1f * GC().Population()), 2);
    ChooseCause();
    ChooseCells();
    AddUnrestToCells("task_unrest_text", RiotDebuff, "work_orange", true);
    _yieldRiotDebuff = CauseOf(_unrestType).PenaltySize();
    AnnounceLater({.Icon = "icon_fist",
                   .Background = "menu_orange",
                   .Method = "ShowDialog",
                   .Tooltip = "random_unrest_riot_title"},
                  EventSoundType::Negative);
}

void RandomUnrest::ChooseCause()
{
    _unrestType = std::exchange(UnrestType, {});
    if (_unrestType.empty())
        _unrestType = RandomElement(UnrestCauses).Id;
    const auto& events = GameEventController::Instance();
    if (events.IsEventActive("RoyalCrisisTrial") || events.IsEventActive("FirstIntermediatePeriod"))
        _unrestType = BadKing;
}

/// It spreads to the neighbours of its origin, but never over more than a tenth of the realm.
void RandomUnrest::ChooseCells()
{
    _originId = RandomElement(_targetCells);
    _effectedCells = {_originId};
    const CellContext& origin = GC().GetCell(_originId);
    _isVarnu = !origin.CityCell();
    if (_isVarnu && _unrestType == QuarrelOfPeoples)
        return;
    const int most = MathUtility::Floor(0.1f * (_isVarnu ? GC().Varnu : GC().City)->CellsWhere(HasOurPeople).size());
    for (const CellContext* near : GC().GetNeighbours(origin))
        if (std::ssize(_effectedCells) < most && IsOneOf(near->ID(), _targetCells))
            _effectedCells.push_back(near->ID());
}

std::vector<CellContext*> RandomUnrest::Cells() const
{
    std::vector<CellContext*> cells;
    for (const std::string& id : _effectedCells)
        if (CellContext* cell = GC().FindCell(id))
            cells.push_back(cell);
    return cells;
}

void RandomUnrest::AddUnrestToCells(const char* text, float debuff, const char* iconBackground, bool moveCamera)
{
    for (CellContext* cell : Cells()) {
        const auto kind = std::make_shared<UnrestTaskTemplate>(text, debuff, iconBackground);
        if (moveCamera)
            FadeInTask(kind, *cell, EventSoundType::TaskNegative);
        else
            TaskTemplate::CreateTaskFrom(kind, *cell);
    }
}

void RandomUnrest::RemoveUnrestFromCells()
{
    for (CellContext* cell : Cells())
        cell->CancelTask(cell->FindTask(UnrestTaskTemplate::TaskName), false, true);
}

void RandomUnrest::ShowDialog()
{
    const std::string victims =
        VictimsText("random_unrest_button_crush_varnu_effect", "random_unrest_button_crush_city_effect");
    UI().ShowDialog(
        {.Header = "random_unrest_riot_title",
         .Message = LM("random_unrest_riot_text", LM(CauseOf(_unrestType).RiotText), _effectedCells.size(),
                       _riotExtendedChances, _riotCompletedChances),
         .Fresco = "rebellion",
         .Buttons = {{.Text = "random_unrest_button_agree_title",
                      .Tooltip = LM("random_unrest_button_agree_tooltip", CompletedBonusFromAgree, _agreeRiotCost),
                      .Method = "Agree",
                      .IsTooDear = Lacks("luxury", _agreeRiotCost)},
                     {.Text = "random_unrest_button_yield_title",
                      .Tooltip = LM("random_unrest_button_yield_tooltip",
                                    LM("random_unrest_button_yield_riot_tooltip", PenaltyText())),
                      .Method = "Yield"},
                     {.Text = "random_unrest_button_crush_title",
                      .Tooltip = LM("random_unrest_button_crush_tooltip", victims),
                      .Method = "Crush"}}});
}

std::string RandomUnrest::PenaltyText() const
{
    return LM(CauseOf(_unrestType).PenaltyText, MathUtility::ToShortText(_yieldRiotDebuff));
}

std::string RandomUnrest::VictimsText(const char* varnuKey, const char* cityKey) const
{
    return _isVarnu ? LM(varnuKey, CrushRiotPopulationCost) : LM(cityKey, _crushRiotWorkerCost);
}

void RandomUnrest::Step()
{
    const auto happens = [](int chances) { return Global::Random(0, 101) <= chances; };
    if (!_rebellionState) {
        if (happens(_riotCompletedChances))
            _riotCompleted = true;
        else if (happens(_riotExtendedChances))
            BeginRebellion();
    } else if (happens(_rebellionCompletedChances)) {
        _rebellionCompleted = true;
    } else if (happens(_rebellionExtendedChances)) {
        CreateRebelSociety();
        _societyCreated = true;
    }
}

void RandomUnrest::Agree()
{
    Resource("luxury").Add(-(_rebellionState ? _agreeRebellionCost : _agreeRiotCost));
    (_rebellionState ? _rebellionCompletedChances : _riotCompletedChances) += CompletedBonusFromAgree;
    _rebellionState ? ShowRebellion() : ShowDialog();
}

void RandomUnrest::Crush()
{
    if (!_rebellionState)
        _riotCrushed = true;
    else if (SocietyContext* rebels = CreateRebelSociety())
        ShowCombatDialog(*rebels);
}

// The rebellion

void RandomUnrest::BeginRebellion()
{
    _rebellionState = true;
    UI().DeleteEffect();
    RemoveUnrestFromCells();
    AddUnrestToCells("task_rebellion_text", RebellionDebuff, "work_red", false);

    _rebellionWorkers = std::max(MathUtility::Floor(RebellionBeginWorkerCost * 0.01f * GC().Population()), 2);
    int toLeave = _rebellionWorkers;
    for (CellContext* cell : Cells())
        if (toLeave > 0 && cell->RemoveWorker())
            --toLeave;
    GC().SetPopulation(GC().Population() - _rebellionWorkers);
    _rebellionArmy = MathUtility::Floor(RebellionBeginArmyCost * 0.01f * Resource("army").Count());
    Resource("army").Add(-_rebellionArmy);

    PlaySoundInQueue(EventSoundType::Negative, true);
    UI().ShowDialog({.Header = "random_unrest_rebellion_begin_title",
                     .Message = LM("random_unrest_rebellion_begin_text", _rebellionWorkers, _rebellionArmy),
                     .Fresco = "rebellion_strong"});
    AnnounceLater({.Icon = "icon_fist",
                   .Background = "menu_red",
                   .Method = "ShowRebellion",
                   .Tooltip = "random_unrest_rebellion_title"},
                  EventSoundType::Negative);
}

void RandomUnrest::ShowRebellion()
{
    const std::string terms = LM("random_unrest_button_yield_rebellion_tooltip", PenaltyText(),
                                 LM("unrest_rebellion_completed_bonus", _rebellionWorkers));
    const std::string victims = VictimsText("random_unrest_button_crush_varnu_rebellion_effect",
                                            "random_unrest_button_crush_city_rebellion_effect");
    UI().ShowDialog({.Header = "random_unrest_rebellion_title",
                     .Message = LM("random_unrest_rebellion_text", LM(CauseOf(_unrestType).RebellionText),
                                   _effectedCells.size(), _rebellionExtendedChances, _rebellionCompletedChances),
                     .Fresco = "rebellion_strong",
                     .Buttons = {{.Text = "random_unrest_button_agree_title",
                                  .Tooltip = LM("random_unrest_button_agree_rebellion_tooltip", CompletedBonusFromAgree,
                                                _agreeRebellionCost),
                                  .Method = "Agree",
                                  .IsTooDear = Lacks("luxury", _agreeRebellionCost)},
                                 {.Text = "random_unrest_button_yield_title",
                                  .Tooltip = LM("random_unrest_button_yield_tooltip", terms),
                                  .Method = "Yield"},
                                 {.Text = "random_unrest_button_crush_title",
                                  .Tooltip = LM("random_unrest_button_crush_rebellion_tooltip",
                                                Resource("army").Count(), _rebellionArmy, victims),
                                  .Method = "Crush"}}});
}

SocietyContext* RandomUnrest::CreateRebelSociety()
{
    if (SocietyContext* rebels = GC().FindSociety(_rebelSocietyId); rebels && rebels->IsAlive())
        return rebels;
    if (!GC().FindCell(_originId))
        return nullptr;
    int population = _isVarnu ? 0 : _rebellionWorkers;
    if (_isVarnu)
        for (const CellContext* cell : Cells())
            population += cell->Population();
    SocietyContext& rebels = SocietyController::Instance().CreateRebelSociety(
        MathUtility::RoundHalfToEven(_rebellionArmy), population, _originId, _isVarnu, CauseOf(_unrestType).RebelCult);
    _rebelSocietyId = rebels.SocietyId();
    return &rebels;
}

void RandomUnrest::ShowCombatDialog(SocietyContext& rebels)
{
    const auto locker = std::make_shared<IQueueLocker>();
    // A battle that was put off may be fought when the unrest is over.
    const auto onComplete = [id = rebels.SocietyId()](CombatResult result) {
        if (AreRebels(id))
            GameContext::Current().GetEvent<RandomUnrest>()->OnCombatComplete(result);
    };
    EffectQueue::Instance().AddAction(locker, [=, &rebels, &origin = GC().GetCell(_originId)] {
        MapDragController::Instance().LookTo(locker, origin);
        CombatController::Instance().Initialize(locker, rebels, origin,
                                                Consts::SocietyAttackType::SuppressionOfTheUprising, onComplete);
    });
}

void RandomUnrest::OnCombatComplete(CombatResult result)
{
    _rebellionCrushed = result == CombatResult::PlayerWin;
    _societyCreated = !_rebellionCrushed;
    GC().NotifySubscribers();
}

// The end

bool RandomUnrest::IsEnded()
{
    return _riotYielded || _riotCrushed || _riotCompleted || _rebellionCompleted || _rebellionCrushed
           || _societyCreated;
}

void RandomUnrest::End()
{
    RemoveUnrestFromCells();
    if (_riotYielded)
        PayForYielding();
    if (_riotCrushed || _rebellionCrushed)
        PayForCrushing();
    if (_riotCompleted || _rebellionCompleted) {
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog({.Header = "random_unrest_result_riot_completed_title",
                         .Message = LM("random_unrest_result_riot_completed_text", BringRebelsHome()),
                         .Fresco = "happy-4"});
    }
    if (!_societyCreated || !GiveOriginToRebels())
        return SocietyController::Instance().RemoveSociety(_rebelSocietyId);

    UI().AddNotification({.Icon = "icon_fist",
                          .Background = "menu_red",
                          .Method = "ShowResult",
                          .Tooltip = "random_unrest_result_society_created_title"});
    PlaySoundInQueue(EventSoundType::Negative, true);
    ShowResult();
}

void RandomUnrest::PayForYielding()
{
    switch (CauseOf(_unrestType).Penalty) {
    case Concession::CellYields:
        for (CellContext* cell : Cells())
            cell->AddProductivityModifier(-_yieldRiotDebuff);
        break;
    case Concession::Culture:
        Global::AddAbsoluteResourceConsumption(*this, "culture", _yieldRiotDebuff, "events");
        break;
    case Concession::Maat:
        Global::AddAbsoluteResourceConsumption(*this, "authority", _yieldRiotDebuff, "events");
        break;
    case Concession::MaatOfEachCell:
        for (CellContext* cell : Cells())
            ChargeMaat(*cell, _yieldRiotDebuff);
        break;
    }
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog({.Header = "random_unrest_result_riot_yielded_title",
                     .Message = LM("random_unrest_result_riot_yielded_text", PenaltyText(), BringRebelsHome()),
                     .Fresco = "happy-4"});
}

void RandomUnrest::PayForCrushing()
{
    int toKill = _isVarnu ? 0 : _crushRiotWorkerCost;
    for (CellContext* cell : Cells()) {
        if (_isVarnu) {
            cell->SetPopulation(MathUtility::Floor((1 - CrushRiotPopulationCost / 100.0f) * cell->Population()));
            if (const SocietyContext* society = SocietyContext::Of(*cell))
                society->RecalculatePopulationPerCell(cell->ID());
            cell->NotifySubscribers();
        } else if (toKill > 0 && cell->RemoveWorker()) {
            cell->InvokeKilled(this);
            GC().KillWorker();
            --toKill;
        }
    }
    if (toKill > 0)
        GC().SetPopulation(GC().Population() - toKill);
    const std::string victims =
        VictimsText("random_unrest_result_riot_crushed_varnu_debuff", "random_unrest_result_riot_crushed_city_debuff");
    PlaySoundInQueue(EventSoundType::Negative, true);
    UI().ShowDialog({.Header = "random_unrest_result_riot_crushed_title",
                     .Message = LM("random_unrest_result_riot_crushed_text", victims),
                     .Fresco = "expedition_military_1"});
}

std::string RandomUnrest::BringRebelsHome()
{
    if (!_rebellionState)
        return {};
    GC().SetPopulation(GC().Population() + _rebellionWorkers);
    return LM("unrest_rebellion_completed_bonus", _rebellionWorkers);
}

bool RandomUnrest::GiveOriginToRebels()
{
    CellContext* origin = GC().FindCell(_originId);
    SocietyContext* rebels = GC().FindSociety(_rebelSocietyId);
    if (!origin || !rebels || !rebels->IsAlive())
        return false;
    if (!origin->HasSociety() || origin->SocietyContext() == rebels)
        SocietyController::Instance().AddSocietyTask(*origin, *rebels, _isVarnu);
    else if (IsOfSubjects(*origin))
        SocietyController::Instance().AddCellToSociety(*origin, *rebels);
    else
        return false; // others have taken the land meanwhile
    origin->NotifySubscribers();
    return true;
}

void RandomUnrest::ShowResult()
{
    if (const SocietyContext* rebels = GC().FindSociety(_rebelSocietyId))
        UI().ShowDialog({.Header = "random_unrest_result_society_created_title",
                         .Message = LM("random_unrest_result_society_created_text", rebels->CultOnlyName()),
                         .Fresco = "rebellion_strong",
                         .Buttons = {ShowPlaceButton(UI(), _originId)}});
}

}
