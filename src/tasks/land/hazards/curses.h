#pragma once

#include "tasks/framework/task_template_source.h"

/// A region in and around which workers die. The event "KillWorkerFromCursedLands" does the killing.
class CursedLandsTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_varnu_cursed_lands_name", IconId = "Icon_poor_land";
    static constexpr int MinChance = 5, MaxChance = 20;
    /// And a turn more for each level of threat.
    static constexpr int RemoveCurseDuration = 4;

    explicit CursedLandsTaskTemplate(int chanceToKillWorker = MinChance) : _chanceToKillWorker(chanceToKillWorker) {}

    /// In percent, for each turn.
    int ChanceToKillWorker() const { return _chanceToKillWorker; }
    TaskTemplate CreateTemplate() override;

private:
    int _chanceToKillWorker;

    BOOST_DESCRIBE_CLASS(CursedLandsTaskTemplate, (TaskTemplateSource), (), (), (_chanceToKillWorker))
};

/// A cell of the city that yields less, and now and then draws sickness, fire, ruin or beasts upon itself.
class CursedPlaceTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_cursedplace_name", ClearingName = "task_clear_cursedplace_name";
    static constexpr int TaskDuration = CursedLandsTaskTemplate::RemoveCurseDuration;
    static constexpr int Debuf = 40; // percent

    static void RunBadEvent(CellContext& cell);

    TaskTemplate CreateTemplate() override;

private:
    float GetBadEventProbablity();

    float _badEventProbablity = 0; // for each turn; 0 until it is drawn

    BOOST_DESCRIBE_CLASS(CursedPlaceTaskTemplate, (TaskTemplateSource), (), (), (_badEventProbablity))
};
