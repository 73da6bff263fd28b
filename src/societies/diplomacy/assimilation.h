#pragma once

#include "tasks/framework/effect.h"

/// What dealings with the neighbours count towards the quest in which their families settle among ours.
namespace Assimilation {

bool IsRunning();

/// For each worker and turn.
inline constexpr int FromGifts = 20, FromTrade = 5;
/// The same, or nothing while the neighbours doubt our ways.
int FromRelationImprovementBonus();
int FromTradeBonus();
/// For a whole people that joins, is protected or is conquered.
inline constexpr int FromWholePeople = 100;

// Lines for tooltips; empty where nothing counts
std::string PerTurnText(int bonus, const CellContext& cell);
std::string WholePeopleText();

}

/// Adds to the count of the quest, if it runs.
class ChangeAssimilationAmount : public Effect {
public:
    /// The amount is asked for when the effect resolves.
    ChangeAssimilationAmount(std::function<int()> amount, bool multiplyWorkers)
        : _amount(std::move(amount)), _multiplyWorkers(multiplyWorkers)
    {
    }
    static ChangeAssimilationAmount ForWholePeople();

protected:
    void ResolveEffect() override;

private:
    std::function<int()> _amount;
    bool _multiplyWorkers;
};
