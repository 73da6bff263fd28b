#pragma once

#include "core/rules/global.h"
#include "events/campaign/ending/game_event_with_utils.h"

namespace Events {

/// Marks the site of the wonder on the cell. On explored land its icon fades in among the steps of the event.
void PlaceWonderSite(GameEvent& event, const Wonder& wonder, CellContext& cell);

/// A royal order of wonders, to be built one after another within a number of turns. It marks a site, follows the
/// work, hands over to the finished wonder's own event, and marks the next site when that event says so.
class WonderQuest : public GameEventWithUtils {
public:
    using Places = std::span<const Global::WonderPlace>;
    /// What a quest asks for and pays.
    struct Commission {
        std::string_view TitleKey;
        std::string_view IntroKey{}; // none for a quest that a trial presents and judges
        Places Wonders{};            // in the order of building
        int Turns = 0;
        int Reward = 10;      // maat for each wonder
        bool IsAside = false; // built beside the dynasty's own; architects and mishaps pass it by
    };

    std::string QuestName;

    /// The dynasty's quest that is running; null when none is.
    static std::shared_ptr<WonderQuest> InProgress();
    /// The running quest that waits for this very wonder, or null.
    static std::shared_ptr<WonderQuest> Of(const Wonder& wonder);

    bool CanBeUnloaded() final { return false; }
    void Begin() override;
    void Step() final { --Duration; }
    bool IsEnded() final { return Duration < 1 || IsFulfilled(); }
    void End() override;

    // The wonder that is due
    std::shared_ptr<Wonder> CurrentWonder() const;
    /// The work on it; null until that has begun.
    std::shared_ptr<CellTask> CurrentWonderTask() const;
    void SetCurrentWonderTask(const CellTask* task);
    /// The id of its cell.
    const std::string& CurrentTaskCell() const { return _targetCellId; }
    /// Makes it stand, as far as the level says, and moves on.
    void CompleteCurrentWonderBase(CellContext& cell, float level = 1);
    /// Takes its site and the work off the cell. The workers stay.
    void RemoveSite();
    /// For the event of a finished wonder, when it has had its say.
    void BeginNextWonder();

    /// At least one of its wonders stands.
    bool HasBuilt() const { return _pyramidIndex > 0; }
    /// Null unless the quest has counted it. One that a king's death has cut short counts.
    std::shared_ptr<Wonder> FindCompletedWonder(std::string_view wonderId) const;

    void ShowDialog();
    /// Has the player choose the royal burial ground, if that is still open, and goes on.
    void ShowDialogCompleted();
    void MoveToCell();
    void MoveToTarget();

protected:
    explicit WonderQuest(const Commission& commission) : _commission(commission) {}

    virtual Places Pyramids() const { return _commission.Wonders; }
    virtual int Budget() const { return _commission.Turns; }
    /// What the reward brings besides maat.
    virtual std::string RewardPostscript() const { return {}; }
    /// The moment that a wonder stands; CompleteCurrentWonder follows in the queue.
    virtual void OnWonderBuilt() {}
    virtual void CompleteCurrentWonder(bool isSilent);
    /// Marks the next site, and carries on from the wonder before.
    virtual void CreatePyramidTask();

    /// The marking alone.
    void PlaceSite();
    void CountCurrentWonder();
    /// The last stone was laid in the last turn, and the queue has not come to it yet.
    void CountLastMinuteWonder();
    void RunFinalEvent(const Wonder& wonder);
    bool IsFulfilled() const { return _pyramidIndex >= Count(); }
    void EndSuccess();
    void EndFail();

private:
    std::string Title() const;
    int Count() const { return static_cast<int>(Pyramids().size()); }
    CellContext* TargetCell() const;
    void JudgeDesign(const Wonder& wonder);
    void CancelCurrentTask();
    void EndPartial();

    Commission _commission;              // not saved
    std::string _title;                  // only saved, in the language of the day
    int _pyramidIndex = 0;               // how many are finished
    std::vector<Guid> _completedWonders; // all whose site was marked; the last is the current one
    Guid _currentWonderTaskGuid{};
    std::string _targetCellId, _notificationCellId;

    BOOST_DESCRIBE_CLASS(WonderQuest, (GameEventWithUtils),
                         (QuestName, BeginNextWonder, ShowDialog, ShowDialogCompleted, MoveToCell, MoveToTarget), (),
                         (_title, _pyramidIndex, _completedWonders, _currentWonderTaskGuid, _targetCellId,
                          _notificationCellId))
};

/// The notices that a wonder stands, and that it was left unfinished. A press calls the method.
SideIcon WonderCompletedNotice(const Wonder& wonder, std::string method);
SideIcon WonderAbortedNotice(const Wonder& wonder, std::string method);

}
