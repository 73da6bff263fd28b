/*
 * Runs the dispute in which one independent tribe on the city map doubts the player.
 * PrepareCultureUnion waits for its moment and runs CultureUnion, whose Start picks the tribe and
 * either ends at once or opens the challenge. Argue and Bribe then lower _currentDoubt, EachTurn
 * sends the timed events and Update lets the time run out. IsWin draws the verdict from
 * WinReasons, both at the start and in End, and MakePeace clears up after the dispute. The tribe
 * is kept by its id and looked up afresh, so it may perish meanwhile.
 */
#include "events/story/early_trials/culture_union.h"

#include "core/base/log.h"
#include "events/random/show_place.h"
#include "events/societies/wars/exile.h"
#include "events/story/quests/quest_assimilation.h"
#include "societies/society_controller.h"
#include "societies/troubles/cell_states.h"

namespace Events {

namespace {

constexpr TrialRules UnionOfCultures{
    .Result = &Globals::trial_finish_1,
    .Turns = 10,
    .SilverAbove = 1,
    .GoldAbove = 4,
    .Rewards = {30, 60, 90}, // culture
    .Title = "event_culture_union_title",
    .Icon = "icon_ankh_red",
    .Fresco = "varnuian_and_libyan_2",
    .HelpText = "event_culture_union_help_text",
    .InfoText = "event_culture_union_info_text",
    .Success = {.Fresco = "happy-4"},
    .Failure = {},
};

// From 10 doubts it takes ten deeds to win by deeds alone, and one more for each doubt that
// GenerateEvent adds. The last number is the floor to which EachTurn lets the prices fall.
constexpr int MaxDoubt = 10, DoubtsPerDeed = 1, LowestDeedCost = 4;
constexpr int RelationshipCost = 50, RelationshipDebuff = 3, RelationsBonus = 50;
constexpr int Raiders = 5;

// A blessing by the spirits chosen at the start: Bless looks for the row whose Spirits equals
// start_bonus_id_4 and adds Amount of Resource.
struct GodsGift {
    std::string_view Spirits;
    const char *Resource, *Title, *Text, *Fresco;
    int Amount;
};
constexpr GodsGift GodsGifts[] = {
    {"start_spirits_frendly", "authority", "event_culture_union_horus_title", "event_culture_union_horus_text",
     "cult_horus", 5},
    {"start_spirits_neutral", "production", "event_culture_union_ptah_title", "event_culture_union_ptah_text",
     "cult_ptah", 6},
    {"start_spirits_evil", "army", "event_culture_union_seth_title", "event_culture_union_seth_text", "cult_seth", 5},
};

bool HasHome(const SocietyContext& tribe)
{
    const CellContext* origin = tribe.GetSocietyOriginCell();
    return origin && origin->HasSociety();
}

/// Friends come last.
int GetSocietyOrder(const SocietyContext& society)
{
    // The gap is worth just 100 people: a friendly tribe of 250 weighs 350 and is still chosen
    // before an unfriendly one of 120 with 320.
    return society.PlayerRelationship().IsFriendly() ? 100 : 200;
}

}

/// Waits until there is something to dispute, and then counts five turns. With nobody left to doubt, the trial comes
/// at once, to be won.
class PrepareCultureUnion : public GameEvent {
public:
    void Begin() override
    {
        Duration = -1;
        _completed = false;
        UpdateConditions();
    }

    void Step() override
    {
        // While Duration is below 1, the conditions are asked again each turn. The count then goes
        // down from 5, meets the doubters at 1 and runs the trial at 0.
        if (Duration < 1)
            UpdateConditions();
        else if (--Duration == 0)
            QueueTrial();
        else if (Duration == 1)
            MeetDoubters();
    }

    bool IsEnded() override { return _completed; }

private:
    /// The player knows them before they come to dispute, or he would meet them after it.
    static void MeetDoubters()
    {
        // CultureUnion::Start chooses again a turn later and may find another tribe, so Challenge
        // explores the origin for itself too.
        const SocietyContext* doubters = CultureUnion::ChooseSociety();
        CellContext* home = doubters ? doubters->GetSocietyOriginCell() : nullptr;
        if (home && !home->IsExplored())
            home->Explore();
    }

    void UpdateConditions()
    {
        if (!CultureUnion::ChooseSociety() || GC().WasEventEnded("QuestAssimilation"))
            return QueueTrial();
        // Without a running quest the wait goes on; with one, only more than 7 missing starts the
        // countdown.
        if (const auto quest = QuestAssimilation::Running(); !quest || quest->Missing() <= 7)
            return;
        Duration = 5;
        UI().AddNotification({.Icon = UnionOfCultures.Icon,
                              .Background = "menu_violet",
                              .Tooltip = LM("event_culture_union_prepare_notification", Duration)});
    }

    void QueueTrial()
    {
        _completed = true;
        GC().RunEvent<CultureUnion>();
    }

    bool _completed = false;

    BOOST_DESCRIBE_CLASS(PrepareCultureUnion, (GameEvent), (), (), (_completed))
};

CultureUnion::CultureUnion() : Trial(UnionOfCultures)
{
}

SocietyContext* CultureUnion::ChooseSociety()
{
    // The highest sum wins, and >= gives a tie to the later tribe. Dependent tribes are passed
    // over, so the result is null when no independent one is left.
    const auto weight = [](const SocietyContext* tribe) { return tribe->Population() + GetSocietyOrder(*tribe); };
    SocietyContext* chosen = nullptr;
    for (SocietyContext* tribe : SocietyController::FindSocieties(&SocietyContext::IsOnCityMap))
        if (tribe->IsIndependent() && (!chosen || weight(tribe) >= weight(chosen)))
            chosen = tribe;
    return chosen;
}

SocietyContext* CultureUnion::Rival()
{
    // The trial is asked only while it is active, so an id left from an ended one names no rival.
    return GameEventController::Instance().IsEventActive("CultureUnion")
               ? GameContext::Current().GetEvent<CultureUnion>()->GetTargetSociety()
               : nullptr;
}

SocietyContext* CultureUnion::GetTargetSociety() const
{
    return GC().Societies().Find(_societyContextId);
}

std::string CultureUnion::TargetName() const
{
    const SocietyContext* tribe = _societyContextId.empty() ? nullptr : GC().FindSociety(_societyContextId);
    return tribe ? tribe->CultOnlyName() : "";
}

std::vector<std::pair<const char*, bool>> CultureUnion::WinReasons() const
{
    const SocietyContext* target = GetTargetSociety();
    // A missing tribe is a reason to win in itself, and the questions about the tribe are put only
    // if there is one.
    std::vector<std::pair<const char*, bool>> reasons{{"no doubts", _currentDoubt < 1}, {"no society", !target}};
    if (target)
        reasons.insert(reasons.end(), {{"society is friend", target->PlayerRelationship().IsFriendly()},
                                       {"society has no origin", !HasHome(*target)},
                                       {"society is dependent", target->IsDependent()},
                                       {"assimilation is ended", GC().WasEventEnded("QuestAssimilation")}});
    return reasons;
}

bool CultureUnion::IsWin() const
{
    return std::ranges::any_of(WinReasons(), &std::pair<const char*, bool>::second);
}

// The start

void CultureUnion::Start()
{
    _currentDoubt = MaxDoubt;
    ArgueCost = BribeCost = ByStartLand(6, 8, 10, 6);
    ExileCount = 0;
    _recallPlayer = true;
    _isTimeUp = false;

    SocietyContext* target = ChooseSociety();
    _societyContextId = target ? target->SocietyId() : "";
    // The goodwill is taken before IsWin is asked, because a friendly tribe counts as won: the
    // loss can turn a sure win into a dispute.
    if (target && !GC().WasEventEnded("QuestAssimilation"))
        target->PlayerRelationship().AddLevel(-RelationshipCost);

    _isAutoWin = IsWin();
    // No win means that there is a tribe and that it has a home, so Challenge can use the target
    // and its origin cell without asking again.
    if (!_isAutoWin)
        return Challenge(*target);
    for (const auto& [reason, holds] : WinReasons())
        LogWarning(std::string("AutoWin [") + reason + (holds ? "]: True" : "]: False"));
    End();
}

void CultureUnion::Challenge(SocietyContext& target)
{
    // These tasks last until MakePeace cancels them by name.
    for (CellContext* cell : target.GetSocietyCells())
        TaskTemplate::CreateTaskFrom<RuleWanderTask>(*cell);
    CellContext& origin = *target.GetSocietyOriginCell();
    if (!origin.IsExplored())
        origin.Explore();
    const int enemyArmyBonus = ByStartLand(10, 15, 20, 10);
    target.AddExtraArmy(enemyArmyBonus);

    UI().AddEffect(Icon());
    UI().MoveCameraTo(origin);
    PlaySoundInQueue(EventSoundType::Negative, true);
    UI().ShowDialog({.Header = UnionOfCultures.Title,
                     .Message = LM("event_culture_union_text", TargetName(), RelationshipCost, enemyArmyBonus),
                     .Fresco = UnionOfCultures.Fresco});
    PlaySoundInQueue(EventSoundType::Negative, true);
    ShowDialog();
}

// The dispute

std::string CultureUnion::Progress()
{
    return LM("event_culture_union_started_text", TargetName(), _currentDoubt, MaxDoubt, RelationshipDebuff,
              TurnsLeft());
}

std::vector<DialogButton> CultureUnion::Actions()
{
    // The price is captured by reference, so an open dialog shows it as it stands after each deed.
    // This needs a cost that outlives the button, as a member does and a local would not.
    const auto offer = [this](const char* key, const int& cost) {
        return [this, key, &cost] { return LM(key, DoubtsPerDeed, cost, TargetName()); };
    };
    const SocietyContext* target = GetTargetSociety();
    const CellContext* origin = target ? target->GetSocietyOriginCell() : nullptr;
    DialogButton visit = ShowPlaceButton(UI(), origin ? origin->ID() : "");
    visit.Tooltip = LM("event_society_strengthening_button_tooltip", TargetName());
    return {{.Text = "event_culture_union_button_argue_text",
             .Tooltip = offer("event_culture_union_button_argue_tooltip", ArgueCost),
             .Method = "Argue",
             .Close = false,
             .IsTooDear = CannotPay("food", ArgueCost)},
            {.Text = "event_culture_union_button_bribe_text",
             .Tooltip = offer("event_culture_union_button_bribe_tooltip", BribeCost),
             .Method = "Bribe",
             .Close = false,
             .IsTooDear = CannotPay("production", BribeCost)},
            visit,
            HelpButton()};
}

void CultureUnion::Argue()
{
    // Charges the present price and then raises it by one: from 6, two deeds cost 6 + 7 = 13.
    Resource("food").Add(-ArgueCost++);
    UpdateProgress();
}

void CultureUnion::Bribe()
{
    Resource("production").Add(-BribeCost++);
    UpdateProgress();
}

void CultureUnion::UpdateProgress()
{
    // Any deed makes the reminder at 7 turns left needless.
    _recallPlayer = false;
    _currentDoubt -= DoubtsPerDeed;
    if (_currentDoubt < 1)
        UI().HideDialog();
}

// The turns

void CultureUnion::EachTurn()
{
    // Prices fall by one each turn but not below 4: a 6 left alone becomes 5, then 4, and stays
    // there.
    for (int* cost : {&ArgueCost, &BribeCost})
        *cost = std::max(*cost - 1, LowestDeedCost);
    // Walks over a copy, so the list of contacts may change while the levels fall.
    for (const std::string& id : std::vector(GC().SocietyFirstContacted()))
        if (const SocietyContext* society = GC().Societies().Find(id))
            society->PlayerRelationship().AddLevel(-RelationshipDebuff);

    // The turns left decide what comes: news or a blessing at 8, 6 and 2, an exile at 7 and 3, the
    // reminder at 7.
    if (Duration == 8 || Duration == 6 || Duration == 2)
        GenerateEvent();
    if (Duration == 7 || Duration == 3)
        StartExileEvent();
    if (Duration == 7 && _recallPlayer)
        RecallPlayer();
    if (Duration < 1) {
        // What the last turn has brought is played out first, and may still win the trial.
        Duration = 1;
        // Holding Duration at 1 keeps the trial open until Update sets it to 0. Shared keeps the
        // event alive until the delayed call has run.
        EffectQueue::Instance().Delay(3, [self = Shared(this)] { self->_isTimeUp = true; });
    }
}

void CultureUnion::Update()
{
    // The end waits until no dialog is shown and no effect runs, as either may still change the
    // verdict.
    if (!_isTimeUp || EventDialogController::Instance().Shown() || EffectQueue::Instance().IsRunning())
        return;
    Duration = 0;
    GC().NotifySubscribers();
}

void CultureUnion::Tell(const char* header, std::string message, std::vector<DialogButton> buttons)
{
    PlaySoundInQueue(EventSoundType::Popup, true);
    UI().ShowDialog({.Header = header,
                     .Message = std::move(message),
                     .Fresco = UnionOfCultures.Fresco,
                     .Buttons = std::move(buttons)});
}

void CultureUnion::GenerateEvent()
{
    // At full doubt there is always a blessing, so the doubt added below cannot pass 10.
    if (_currentDoubt >= MaxDoubt || Global::Random(0, 2) != 1)
        return Bless();
    if (Global::Random(0, 2) == 1 || Global::BonusSelected("start_land_paradise")) {
        ++_currentDoubt;
        Tell("event_culture_union_doubt_growth_title", LM("event_culture_union_doubt_growth_text", TargetName(), 1));
    } else if (SocietyContext* target = GetTargetSociety()) {
        target->AddExtraArmy(Raiders);
        Tell("event_culture_union_enemy_raiders_title",
             LM("event_culture_union_enemy_raiders_text", TargetName(), Raiders));
    }
}

void CultureUnion::Bless()
{
    const auto gift = std::ranges::find(GodsGifts, Global::GlobalsEvent().start_bonus_id_4, &GodsGift::Spirits);
    if (gift == std::end(GodsGifts))
        return;
    Resource(gift->Resource).Add(gift->Amount);
    PlaySoundInQueue(EventSoundType::Popup, true);
    UI().ShowDialog({.Header = gift->Title,
                     .Message = LM(gift->Text, TargetName(), gift->Amount),
                     .Fresco = gift->Fresco,
                     .Layout = "left"});
}

void CultureUnion::StartExileEvent()
{
    if (IsEnded())
        return;
    ++ExileCount;
    if (const auto exile = GC().RunEvent<SocietyExilePlayer>())
        exile->TargetSocietyId = _societyContextId;
}

void CultureUnion::RecallPlayer()
{
    _recallPlayer = false;
    Tell("event_culture_union_hurry_title", LM("event_culture_union_hurry_text", TargetName(), Duration),
         {{.Text = "event_culture_union_hurry_button_text",
           .Tooltip = LM("event_culture_union_hurry_button_tooltip", TargetName()),
           .Method = "ShowDialog"}});
}

// The end

void CultureUnion::End()
{
    // Start calls End itself on an automatic win, so a second call must change nothing.
    if (IsDecided())
        return;
    IsWin() ? Succeed() : Fail();
    MakePeace();
}

void CultureUnion::Succeed()
{
    SocietyContext* target = GetTargetSociety();
    // The three achievements do not exclude each other. The second is for a tribe that perished or
    // became dependent during the dispute, so an automatic win does not count.
    if (_currentDoubt < 1)
        RewardAchieve("TRIAL_1_1");
    if (!_isAutoWin && (!target || target->IsDependent()))
        RewardAchieve("TRIAL_1_2");
    if (Global::BonusSelected("start_land_hell") && !Global::GlobalsEvent().WorkerCreated)
        RewardAchieve("TRIAL_1_3");

    const Medal medal = MedalByTurnsLeft();
    Resource("culture").Add(Reward(medal));
    std::string goodwill;
    // The goodwill goes only to a tribe that still has a home and was really disputed with;
    // otherwise its place in the text stays empty.
    if (!_isAutoWin && target && HasHome(*target)) {
        target->PlayerRelationship().AddLevel(RelationsBonus);
        goodwill = LM("event_culture_union_win_relations_bonus", TargetName(), RelationsBonus);
    }
    const std::string medalLine =
        LM("event_culture_union_win_" + MedalId(medal) + "_text", TurnForNext(medal), ExtraOfNext(medal));
    Win(medal,
        LM(_isAutoWin ? "event_culture_union_win_text_auto" : "event_culture_union_win_text", medalLine, Reward(medal),
           goodwill),
        false);

    // A win also brings the running quest a fiftieth of what it lacks: with 200 missing, 4.
    if (const auto quest = QuestAssimilation::Running())
        quest->Assimilate(quest->Missing() / 50);
}

void CultureUnion::Fail()
{
    constexpr int CultureLost = 1;
    Global::AddAbsoluteResourceConsumption(*this, "culture", CultureLost, "events");
    Lose("event_culture_union_fail_title", LM("event_culture_union_fail_text", CultureLost));
}

void CultureUnion::MakePeace()
{
    for (CellContext* cell : GC().City->CellsWithTask(RuleWanderTask::TaskName))
        cell->CancelTask(cell->FindTask(RuleWanderTask::TaskName), false, true);
    // The tribe may be gone by now, which is itself a way to win.
    if (SocietyContext* target = GetTargetSociety())
        target->CancelAllAttacks("icon_weapons", false);
    CancelExile();
}

void CultureUnion::CancelExile()
{
    // Only an exile that has begun and not yet ended has an attack to call off.
    if (const auto exile = GC().GetEvent<SocietyExilePlayer>(); exile->IsRun() && !exile->IsEnded())
        exile->CancelAttack();
}

}

template const ClassInfo& ClassOf<Events::PrepareCultureUnion>();
template const ClassInfo& ClassOf<Events::CultureUnion>();
