#pragma once

#include "events/story/quests/early_quest.h"

namespace Events {

/// The second quest: families of the neighbours are to settle among ours. Its `Duration` holds those still missing,
/// so that its icon shows them.
class QuestAssimilation : public EarlyQuest {
public:
    int AssimilatedAmount = 0;

    /// Null unless it runs.
    static std::shared_ptr<QuestAssimilation> Running();

    /// Families come, or leave.
    void Assimilate(int amount);
    int Missing() const { return std::max(_targetAmount - AssimilatedAmount, 0); }
    int GetTargetAmoun() const { return _targetAmount; }
    /// What the next turn is likely to bring.
    int GetAssimilationProgress() const;

    void Begin() override;
    void Step() override;
    void Update() override;
    bool IsEnded() override;
    void End() override;
    std::vector<std::string> Next() override { return {"QuestNationRise"}; }

    void ShowDialog() override;
    void ShowHelp();
    void ShowMeaning();

private:
    std::string Fresco() const override { return "varnuian_and_libyan_1"; }
    void PassMilestones();
    /// Gives the gift of the milestone just passed; the result is its size.
    float GrantMilestone();
    void WatchAchievement();

    int _targetAmount = 0;
    int _progressIndex = 0; // milestones passed

    BOOST_DESCRIBE_CLASS(QuestAssimilation, (EarlyQuest), (AssimilatedAmount, ShowHelp, ShowMeaning), (),
                         (_targetAmount, _progressIndex))
};

}
