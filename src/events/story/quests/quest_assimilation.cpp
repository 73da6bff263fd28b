/*
 * Runs the quest in which neighbouring families join the city up to a random target. `Step` adds
 * one family a turn, `NewSettlers` adds a larger group, and both go through `Assimilate`, whose
 * `Update` keeps the count from falling below zero and puts the number still missing into
 * `Duration` for the icon. `_progressIndex` remembers which milestones have paid out, and
 * `QUEST2AchievementFailed` carries a breach from `WatchAchievement` to `End`. An active
 * `CultureUnion` event stops the family of the turn.
 */
#include "events/story/quests/quest_assimilation.h"

#include "events/engine/interface/icons_context.h"
#include "events/story/trial.h"
#include "societies/conquest/subjugation.h"
#include "societies/diplomacy/assimilation.h"
#include "societies/diplomacy/talks.h"
#include "societies/diplomacy/trade.h"
#include "societies/society_context.h"
#include "world/task_names.h"

namespace Events {

namespace {

constexpr int AssimilationReward = 50;                   // culture
constexpr float Milestones[] = {0.2f, 0.4f, 0.6f, 0.8f}; // shares of the target
constexpr float MilestoneMaat = 0.5f;
constexpr int LastTurnOfPeacefulWays = 49;

std::vector<CellContext*> NeighboursCells()
{
    return GameContext::Current().City->CellsWhere(&CellContext::HasSociety);
}

/// Nobody settles among us while the neighbours doubt our ways.
bool AreOurWaysDoubted()
{
    return GameEventController::Instance().IsEventActive("CultureUnion");
}

}

std::shared_ptr<QuestAssimilation> QuestAssimilation::Running()
{
    return Assimilation::IsRunning() ? GameContext::Current().GetEvent<QuestAssimilation>() : nullptr;
}

void QuestAssimilation::Begin()
{
    // The four values are for paradise, order, hell and no chosen land. A draw of 27 gives a
    // target of 270; without a land the target is 0, which `IsEnded` takes as met at once.
    const int fewestTens = ByStartLand(25, 28, 32, 0);
    _targetAmount = fewestTens > 0 ? 10 * Global::Random(fewestTens, fewestTens + 11) : 0;
    AssimilatedAmount = _progressIndex = 0;
    Duration = _targetAmount;
    Introduce("icon_ankh", "quest_assimilation_title");
    if (std::ranges::none_of(NeighboursCells(), &CellContext::IsExplored))
        UI().ExecuteInQueue([this] { GC().RunEvent("SocietyFirstContact"); });
}

void QuestAssimilation::Assimilate(int amount)
{
    AssimilatedAmount += amount;
    Update();
}

void QuestAssimilation::Update()
{
    // Families who leave cannot push the count below zero. There is no upper limit here: 275 of
    // 270 puts -5 into `Duration`, whereas `Missing` gives 0.
    AssimilatedAmount = std::max(AssimilatedAmount, 0);
    const int missing = _targetAmount - AssimilatedAmount;
    if (std::exchange(Duration, missing) == missing)
        return;
    if (const auto icon = GC().EventIcons().Find(*this))
        icon->NotifySubscribers();
}

void QuestAssimilation::Step()
{
    // `AssimilatedAmount` is public and may have been changed directly, so `Duration` is brought
    // in line first, even on a turn that adds nobody.
    Update();
    if (!AreOurWaysDoubted())
        Assimilate(1);
    PassMilestones();
    WatchAchievement();
}

void QuestAssimilation::PassMilestones()
{
    const float share = _targetAmount > 0 ? static_cast<float>(AssimilatedAmount) / _targetAmount : 0;
    // Several milestones can pass in one turn: from 40 to 110 of 250 the share becomes 0.44, and
    // the first and the second are both paid. `_progressIndex` does not go down with the share, so
    // families who leave and return earn no gift twice.
    for (int passed = 1; const float milestone : Milestones) {
        if (share >= milestone && _progressIndex < passed) {
            // Has to be set before `GrantMilestone`, which chooses the gift by it.
            _progressIndex = passed;
            const std::string key = "quest_assimilation_progress_" + std::to_string(passed);
            const std::string gift = MathUtility::ToShortText(GrantMilestone());
            Celebrate(key + "_title", LM(key + "_text", MathUtility::RoundHalfToEven(milestone * 100), gift));
        }
        ++passed;
    }
}

float QuestAssimilation::GrantMilestone()
{
    // The first gift is a bonus as large as the present culture production per turn; the third
    // adds its culture to the stock at once.
    if (_progressIndex == 1) {
        const int culture = Global::GetCultureProductionByTurn();
        Global::AbsolutBonusSet(*this, "culture", culture, "events");
        return culture;
    }
    if (_progressIndex == 3) {
        const int culture = Global::GetCultureBonusByTurn();
        Resource("culture").Add(culture);
        return culture;
    }
    // The second and the fourth share one line.
    if (SourceContext* maat = Line("authority"))
        maat->SetProduction(maat->Production() + MilestoneMaat);
    else
        Global::AbsolutBonusSet(*this, "authority", MilestoneMaat, "events");
    return MilestoneMaat;
}

void QuestAssimilation::WatchAchievement()
{
    const auto isPressed = [](const CellContext& cell) {
        return cell.HasTask(PatronizeSocietyTaskTemplate::TaskName)
               || cell.HasTask(SubjugationSocietyTaskTemplate::TaskName);
    };
    // Turn 49 still counts. The flag is not cleared here, so a single turn with such a task is
    // enough to lose the achievement.
    if (GC().Turn() <= LastTurnOfPeacefulWays && GC().City->FindCellWhere(isPressed))
        Global::GlobalsEvent().QUEST2AchievementFailed = true;
}

int QuestAssimilation::GetAssimilationProgress() const
{
    if (AreOurWaysDoubted())
        return 0;
    // Starts from the family that `Step` brings. A cell with both tasks adds both bonuses.
    int families = 1;
    for (const CellContext* cell : NeighboursCells()) {
        if (cell->HasTask(TradeSocietyTaskTemplate::TaskName))
            families += Assimilation::FromTradeBonus();
        if (cell->HasTask(TaskNames::ImproveRelation))
            families += Assimilation::FromRelationImprovementBonus();
    }
    return families;
}

bool QuestAssimilation::IsEnded()
{
    // The quest also ends when no cell with a society is left, however many families are missing.
    return AssimilatedAmount >= _targetAmount || !GC().City->FindCellWhere(&CellContext::HasSociety);
}

void QuestAssimilation::End()
{
    Resource("culture").Add(AssimilationReward);
    // Gifts to the best of friends brought nothing but families.
    for (CellContext* cell : NeighboursCells())
        if (cell->SocietyContext()->PlayerRelationship().Level() >= SocietyRelationshipContext::MaxLevel
            && cell->WorkersCount() > 0 && cell->HasTask(TaskNames::ImproveRelation))
            cell->RemoveWorker();
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog({.Header = "quest_assimilation_completed_title",
                     .Message = LM("quest_assimilation_completed_text", _targetAmount, AssimilationReward),
                     .Fresco = "culture_gerzeh",
                     .Layout = "tech"});
    if (!Global::GlobalsEvent().QUEST2AchievementFailed)
        RewardAchieve("QUEST_2");
}

void QuestAssimilation::ShowDialog()
{
    ShowPage("quest_assimilation_title",
             LM("quest_assimilation_text", _targetAmount, AssimilationReward, Missing(), GetAssimilationProgress(),
                AreOurWaysDoubted() ? LM("quest_assimilation_doubted") : ""),
             {TargetButton(), HelpButton()});
}

void QuestAssimilation::ShowHelp()
{
    ShowHelpPage("quest_assimilation_info_title", "quest_assimilation_help_text");
}

void QuestAssimilation::ShowMeaning()
{
    ShowMeaningPage("quest_assimilation_info_title", "quest_assimilation_info_text");
}

/// Families from afar land at the city. They wait for the quest to begin, and go on if it is over.
class NewSettlers : public GameEvent {
public:
    bool CanWeStart() override { return Assimilation::IsRunning() || GC().WasEventEnded("QuestAssimilation"); }

    void Begin() override
    {
        // The event may start after the quest is over, or when the target is met but the quest has
        // not ended yet; it then passes without a dialog.
        const auto quest = QuestAssimilation::Running();
        if (!quest || quest->Missing() == 0)
            return;
        // Limited to those missing, so the settlers cannot overshoot: of 80 drawn with 30 missing,
        // 30 come.
        const int families = std::min(Global::Random(50, 100), quest->Missing());
        quest->Assimilate(families);
        PlaySoundInQueue(EventSoundType::Popup, true);
        UI().ShowDialog({.Header = "event_new_settlers_header",
                         .Message = LM("event_new_settlers_text", families),
                         .Fresco = "colonization_by_water"});
    }

    BOOST_DESCRIBE_CLASS(NewSettlers, (GameEvent), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::QuestAssimilation>();
template const ClassInfo& ClassOf<Events::NewSettlers>();
