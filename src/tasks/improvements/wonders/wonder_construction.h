#pragma once

#include "tasks/framework/cell_task.h"
#include "tasks/improvements/wonders/wonder_kind.h"
#include "world/task_names.h"

/// The work on a wonder: one worker, and a price for each turn.
class WonderInProgressTaskTemplate : public WonderKind {
public:
    static constexpr auto TaskName = TaskNames::WonderProgress;

    using WonderKind::WonderKind;
    TaskTemplate CreateTemplate() override;

    /// At the pace of the moment.
    static int TurnsFor(int steps, const CellTask& work);
    static int TurnsLeft(const CellTask& work);
    /// The share of it that is done.
    static float Level(const CellTask& work) { return float(work.Progress) / float(std::max(work.Complexity, 1)); }

    BOOST_DESCRIBE_CLASS(WonderInProgressTaskTemplate, (WonderKind), (), (), ())
};

/// Begins the work.
class BuildWonderEffect : public Effect {
public:
    explicit BuildWonderEffect(std::shared_ptr<Wonder> wonder) : _wonder(std::move(wonder)) {}

protected:
    void ResolveEffect() override;

private:
    std::shared_ptr<Wonder> _wonder;
};

/// Has the gangs work by night too, or lets them sleep again.
class SpeedUpWonderEffect : public Effect {
public:
    static constexpr int Pace = 2;
    static constexpr int Surcharge = 120; // percent of a turn's price

    explicit SpeedUpWonderEffect(std::string wonderId) : _wonderId(std::move(wonderId)) {}
    static bool IsSpedUp(const CellTask& work);

protected:
    void ResolveEffect() override;

private:
    std::string _wonderId;
};

/// Gains a turn for the price of several, and for a worker's life.
class GoAllOutWonderEffect : public Effect {
public:
    static constexpr int Turns = 1, WorkerCost = 1;

    explicit GoAllOutWonderEffect(std::string wonderId) : _wonderId(std::move(wonderId)) {}
    /// None in haste, when the last turn has two steps to do.
    static int TurnsSaved(const CellTask& work);
    static std::vector<ResourceAmount> PriceOf(const CellTask& work);
    static bool CanPay(const CellTask& work);

protected:
    void ResolveEffect() override;

private:
    std::string _wonderId;
};
