/*
 * Leads a quest through a list of wonders, one site after another, within a budget of turns. Begin
 * places the first site; when a wonder is built, CompleteCurrentWonderBase queues
 * CompleteCurrentWonder, which counts it and runs its final event, and BeginNextWonder places the
 * next. _completedWonders also holds the wonder now being built, so its size is one ahead of
 * _pyramidIndex during work and equal to it once the wonder is counted. End counts work finished
 * at the last minute, clears the site and pays by the number of wonders counted.
 */
#include "events/campaign/wonders/wonder_quest.h"

#include "core/settings/kept_text.h"
#include "events/campaign/wonders/completion_choices.h"
#include "events/engine/event.h"
#include "tasks/improvements/wonders/wonder_completion.h"
#include "tasks/improvements/wonders/wonder_construction.h"
#include "tasks/improvements/wonders/wonder_plan.h"
#include "tasks/improvements/wonders/wonder_project.h"

template const ClassInfo& ClassOf<Events::WonderQuest>();

namespace Events {

namespace {

constexpr auto RewardIcon = "maat";

std::shared_ptr<Wonder> WonderById(const Guid& id)
{
    return std::dynamic_pointer_cast<Wonder>(Model::GetByID(id));
}

/// Null also when the task of that name is about another wonder.
CellContext::TaskPtr TaskAbout(const std::shared_ptr<Wonder>& wonder, const CellContext* cell, std::string_view name)
{
    const auto task = cell ? cell->FindTask(name) : nullptr;
    const auto kind = task ? task->Task().Kind.As<WonderKind>() : nullptr;
    // Compares the wonder objects, not just the cell and task name, because several wonders of one
    // quest may follow each other on the same cell.
    return kind && wonder && kind->GetWonder() == wonder ? task : nullptr;
}

}

// On an explored cell the task starts hidden and inactive, and its icon is then faded in through
// the queue. On an unexplored cell it is active and visible from the start, with no sound or fade.
void PlaceWonderSite(GameEvent& event, const Wonder& wonder, CellContext& cell)
{
    const auto site =
        TaskTemplate::CreateTaskFrom(std::make_shared<CreateWonderTaskTemplate>(wonder), cell,
                                     [&](CellTask& task) { task.Activated = task.Visible = !cell.IsExplored(); });
    if (!site || !cell.IsExplored())
        return;
    UIProxy ui(Shared(&event));
    ui.ExecuteInQueue([] { SoundSystem::PlayInQueue(EventSoundType::TaskPositive, true); });
    ui.FadeInTaskIcon(cell, site->Record());
}

SideIcon WonderCompletedNotice(const Wonder& wonder, std::string method)
{
    return {Wonders::IconOf(wonder), "menu_gray", std::move(method),
            LM("wonder_completed_notification", Wonders::Title(wonder.Id))};
}

SideIcon WonderAbortedNotice(const Wonder& wonder, std::string method)
{
    return {Wonders::IconOf(wonder), "menu_red", std::move(method),
            LM("wonder_aborted_notification", Wonders::Title(wonder.Id))};
}

// Null when no main quest is registered, and also when the registered event is not a WonderQuest.
std::shared_ptr<WonderQuest> WonderQuest::InProgress()
{
    const std::string& id = Global::GlobalsEvent().InProgressWonderQuestId;
    return id.empty() ? nullptr : std::dynamic_pointer_cast<WonderQuest>(GameContext::Current().FindEvent(id));
}

// Matches by address, so pass the wonder from the model itself. A copy with the same id finds no
// quest.
std::shared_ptr<WonderQuest> WonderQuest::Of(const Wonder& wonder)
{
    for (const auto& context : GameContext::Current().ActiveEvents())
        if (const auto quest = std::dynamic_pointer_cast<WonderQuest>(context->Event());
            quest && quest->CurrentWonder().get() == &wonder)
            return quest;
    return nullptr;
}

void WonderQuest::Begin()
{
    Duration = Budget();
    QuestName = LM(_commission.TitleKey);
    _title = Title();
    _pyramidIndex = 0;
    _completedWonders.clear();
    _targetCellId = _notificationCellId = "";
    // Quests that run aside leave the slot alone, so they do not displace the main quest that
    // others look up there.
    if (!_commission.IsAside)
        Global::GlobalsEvent().InProgressWonderQuestId = ID;
    if (_commission.IntroKey.empty())
        return CreatePyramidTask();

    UI().AddEffect({.Icon = "icon_quest",
                    .Background = "menu_gold",
                    .Method = "ShowDialog",
                    .Tooltip = KeptText::Of("event_wonder_common_title", std::string(_commission.TitleKey))});
    CreatePyramidTask();
    PlaySoundInQueue(EventSoundType::Popup, true);
    ShowDialog();
}

std::string WonderQuest::Title() const
{
    return LM("event_wonder_common_title", LM(_commission.TitleKey));
}

void WonderQuest::ShowDialog()
{
    // Passed as a function, so the numbers are read when it is called. With 8 wonders and 3
    // counted it speaks of 5 remaining.
    const auto message = [this] {
        return LM("event_wonder_text", LM(_commission.IntroKey), Count() - _pyramidIndex,
                  LM("event_wonder_reward_1", _commission.Reward, RewardIcon) + RewardPostscript(), Duration, Count());
    };
    UI().ShowDialog({.Header = Title(),
                     .Message = message,
                     .Fresco = "pharaoh_speak",
                     .Buttons = {{.Text = "button_move_text", .Method = "MoveToTarget"}}});
}

// From site to site

std::shared_ptr<Wonder> WonderQuest::CurrentWonder() const
{
    // The last entry is the wonder under work or, between two sites, the one just counted. It is
    // null only before the first site or when the model no longer finds the wonder.
    return _completedWonders.empty() ? nullptr : WonderById(_completedWonders.back());
}

std::shared_ptr<CellTask> WonderQuest::CurrentWonderTask() const
{
    return std::dynamic_pointer_cast<CellTask>(Model::GetByID(_currentWonderTaskGuid));
}

void WonderQuest::SetCurrentWonderTask(const CellTask* task)
{
    _currentWonderTaskGuid = task ? task->ModelID() : Guid{};
}

CellContext* WonderQuest::TargetCell() const
{
    return GC().FindCell(_targetCellId);
}

std::shared_ptr<Wonder> WonderQuest::FindCompletedWonder(std::string_view wonderId) const
{
    // Only the first _pyramidIndex entries are counted ones. With three entries and an index of 2,
    // the third is still being built and is not looked at.
    for (int i = 0; i < std::min(_pyramidIndex, static_cast<int>(_completedWonders.size())); ++i)
        if (const auto wonder = WonderById(_completedWonders[i]); wonder && wonder->Id == wonderId)
            return wonder;
    return nullptr;
}

void WonderQuest::PlaceSite()
{
    // The clamp keeps the index inside the list when all are counted: with 8 places an index of 8
    // becomes 7. The list must hold at least one place.
    const auto& [wonderId, cellId] = Pyramids()[std::clamp(_pyramidIndex, 0, Count() - 1)];
    CellContext& cell = GC().GetCell(cellId);
    const auto wonder = GC().GetUserWonder(wonderId);
    _targetCellId = cellId;
    _completedWonders.push_back(wonder->ModelID());
    // Drops the link to the previous work, so that CurrentWonderTask cannot return it for the new
    // site.
    SetCurrentWonderTask(nullptr);
    UI().MoveCameraTo(cell);
    PlaceWonderSite(*this, *wonder, cell);
}

void WonderQuest::CreatePyramidTask()
{
    // Both must be read before PlaceSite, which appends the new wonder and overwrites the target
    // cell.
    const auto previous = CurrentWonder();
    const CellContext* previousCell = TargetCell();
    PlaceSite();
    const auto wonder = CurrentWonder();
    // A design the player made is carried on to the next wonder if that one can be customized.
    // Marking the copy as customized lets it pass on to the one after as well.
    if (previous && previous->WasCustomized && wonder->CanCustomize) {
        WonderPlan::CopyDesign(*previous, *wonder);
        wonder->WasCustomized = true;
    }
    if (TargetCell() != previousCell)
        return;
    CellSource::Resolve(*previousCell, BuildWonderEffect(wonder)); // the gangs are there already
    // Tells of the new work and its cost, but only if the effect above has really left a task.
    if (const auto work = CurrentWonderTask())
        UI().AddNotification({Wonders::IconOf(*wonder), "menu_gray", "MoveToTarget",
                              LM("wonder_begun_notification", Wonders::Title(wonder->Id), Wonders::CostText(*work))});
}

void WonderQuest::CompleteCurrentWonderBase(CellContext& cell, float level)
{
    // Called at once and not through the queue, so counters kept by subclasses are up to date
    // before anything is shown.
    OnWonderBuilt();
    // First in the queue, so that what it has to show follows the unveiling. Until it plays, the end of another work
    // may have silenced the queue.
    UI().ExecuteInQueue([this, isSilent = Global::Switches().SilentBuildingMode] { CompleteCurrentWonder(isSilent); });
    CellSource::Resolve(cell, CompleteWonderEffect(CurrentWonder(), level, Shared(this)));
}

void WonderQuest::CompleteCurrentWonder(bool isSilent)
{
    const auto wonder = CurrentWonder();
    if (wonder->CanCustomize)
        JudgeDesign(*wonder);
    // The notice may be clicked after the next site has changed _targetCellId, so the cell of the
    // finished wonder is kept separately for MoveToCell.
    _notificationCellId = _targetCellId;
    if (!wonder->Incompleted && !isSilent)
        UI().AddNotification(WonderCompletedNotice(*wonder, "MoveToCell"));
    // Counting has to come before the final event, since BeginNextWonder goes on only when the
    // number of entries equals _pyramidIndex.
    CountCurrentWonder();
    RunFinalEvent(*wonder);
}

void WonderQuest::JudgeDesign(const Wonder& wonder)
{
    const auto is = [&](std::string_view form, std::string_view finish, std::string_view gallery,
                        std::string_view size) {
        return wonder.FormId == form && wonder.FinishId == finish && wonder.GalleryId == gallery
               && wonder.SizeId == size;
    };
    const bool isPyramid = wonder.FormId != "mastaba";
    if (ID == "SecondDynastyPyramids" && isPyramid)
        RewardAchieve("BUILD_2_DYNASTY");
    if (is("mastaba", "none", "dwelling", "small"))
        RewardAchieve("BUILD_ALLTYPE");
    if (is("right_pyramid", "red_granite", "palace", "colossal"))
        RewardAchieve("BUILD_BEST");
    // One such pyramid is enough, and the flag is not reset here. A small right_pyramid without a
    // finish sets it, while one in red granite or of colossal size does not.
    if (ID == "ForthDynastyPyramids" && isPyramid && wonder.FinishId != "red_granite" && wonder.SizeId != "colossal")
        Global::GlobalsEvent().GreatMastabasFailed = true;
}

void WonderQuest::CountCurrentWonder()
{
    // The index is taken from the list instead of being raised by one, so counting the same wonder
    // twice does no harm: three entries give 3 each time.
    _pyramidIndex = std::min(Count(), static_cast<int>(_completedWonders.size()));
    SetCurrentWonderTask(nullptr);
    GameEventController::Instance().MarkDirty();
}

// Without a final event the next site follows at once. Otherwise nothing here moves the quest on,
// and that is left to the event that is run.
void WonderQuest::RunFinalEvent(const Wonder& wonder)
{
    if (wonder.FinalEventId.empty())
        BeginNextWonder();
    else if (wonder.FinalEventId == "AnyPyramidCompleted")
        ShowDialogCompleted();
    else
        GC().RunEvent(wonder.FinalEventId);
}

void WonderQuest::ShowDialogCompleted()
{
    // The source must be set before the event runs, so that it knows which quest it speaks for.
    GC().GetEvent<AnyPyramidCompleted>()->SourceEventId = ID;
    GC().RunEvent<AnyPyramidCompleted>();
    UI().ExecuteInQueue([this] { GC().NotifySubscribers(); });
}

void WonderQuest::BeginNextWonder()
{
    if (Global::GameParamSelected("company_sandbox"))
        return;
    // After the end nobody would take the site away again.
    if (IsFulfilled() || State != EventState::Run)
        UI().ExecuteInQueue([this] { GC().NotifySubscribers(); });
    else if (std::ssize(_completedWonders) == _pyramidIndex)
        CreatePyramidTask();
}

void WonderQuest::MoveToCell()
{
    if (const CellContext* cell = GC().FindCell(_notificationCellId))
        UI().MoveCameraTo(*cell);
}

void WonderQuest::MoveToTarget()
{
    if (const CellContext* cell = TargetCell())
        UI().MoveCameraTo(*cell, 1.5f);
}

// The end

void WonderQuest::End()
{
    // The order matters: finished work is counted before the site is cleared, and the verdict
    // below reads the final _pyramidIndex. Without an intro key there is no verdict and no reward.
    CountLastMinuteWonder();
    CancelCurrentTask();
    if (!_commission.IntroKey.empty())
        IsFulfilled() ? EndSuccess() : _pyramidIndex < 1 ? EndFail() : EndPartial();
    // Clears the slot only if it still holds this quest's id, so a quest registered since then
    // keeps its place.
    if (std::string& inProgress = Global::GlobalsEvent().InProgressWonderQuestId; inProgress == ID)
        inProgress.clear();
}

void WonderQuest::CountLastMinuteWonder()
{
    // Catches work that has reached its full cost but has not yet gone through the usual
    // completion. Counting clears the task link, so the same work is not found here again.
    if (const auto work = CurrentWonderTask(); work && work->Progress >= work->Complexity)
        CountCurrentWonder();
}

void WonderQuest::RemoveSite()
{
    // The wonder may be present as an offer or as work in progress, so both names are tried. Tasks
    // on the cell that concern another wonder are left alone.
    for (const std::string_view name :
         {std::string_view(CreateWonderTaskTemplate::TaskName), TaskNames::WonderProgress})
        if (const auto task = TaskAbout(CurrentWonder(), TargetCell(), name))
            TargetCell()->CancelTask(task, false, true);
    SetCurrentWonderTask(nullptr);
}

void WonderQuest::CancelCurrentTask()
{
    const auto wonder = CurrentWonder();
    const auto work = TaskAbout(wonder, TargetCell(), TaskNames::WonderProgress);
    // The level has to be read before RemoveSite cancels the task it comes from.
    const float level = work ? WonderInProgressTaskTemplate::Level(work->Task()) : 0;
    RemoveSite();
    // Only part-built work leaves a monument. At 0.4 the wonder is completed to that level below;
    // at 0, or with the work already at 1, nothing more happens.
    if (!(level > 0 && level < 1))
        return;
    // The switch goes on now but off only through the queue, behind the step that unveils the
    // unfinished wonder. Turning it off directly would end the silence before that step plays.
    Global::Switches().SilentBuildingMode = true;
    UI().ExecuteInQueue([this, wonder, level] {
        CellSource::Resolve(*TargetCell(), CompleteWonderEffect(wonder, level, Shared(this)));
    });
    UI().ExecuteInQueue([] { Global::Switches().SilentBuildingMode = false; });
    UI().AddNotification(WonderAbortedNotice(*wonder, "MoveToTarget"));
}

void WonderQuest::EndSuccess()
{
    // The reward is set per wonder and paid once at the end for the whole list.
    const int reward = Count() * _commission.Reward;
    Resource("authority").Add(reward);
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog({.Header = "wonder_quest_success_title",
                     .Message = LM("wonder_quest_success_text", Count(), reward, RewardIcon) + RewardPostscript(),
                     .Fresco = "happy-4"});
}

void WonderQuest::EndPartial()
{
    // Pays only for the wonders counted: 3 of 8 at a Reward of 10 bring 30.
    const int reward = _pyramidIndex * _commission.Reward;
    Resource("authority").Add(reward);
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog({.Header = "wonder_quest_success_half_title",
                     .Message = LM("wonder_quest_success_half_text", _pyramidIndex, reward, RewardIcon, Count()),
                     .Fresco = "happy-4"});
}

// Takes nothing away. The text only names the wonders and the reward that were at stake.
void WonderQuest::EndFail()
{
    PlaySoundInQueue(EventSoundType::Negative, true);
    UI().ShowDialog({.Header = "wonder_quest_failed_title",
                     .Message = LM("wonder_quest_failed_text", Count(), _commission.Reward, RewardIcon),
                     .Fresco = std::string(Global::GetUnhappyFresco())});
}

}
