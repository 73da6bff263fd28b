#pragma once

#include "tasks/framework/task_template_source.h"

/// The risen dead hold the cell, which yields nothing until the last of them is gone. The cell itself counts them.
class MummyTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_mummy_name";

    /// For a cell that has its count; draws the grave goods.
    static void PutOn(CellContext& cell, const std::function<void(CellTask&)>& initialize = {});
    static int GetMummyKillPerTurn();
    /// The army pays them through the event "MummyArmyConsumption".
    static int GetArmyLostsPerTurn(int mummyCount);

    TaskTemplate CreateTemplate() override;

private:
    void PayGraveGoods(const CellContext& cell) const;

    std::string _killBonusRes = "production";
    float _killBonusValue = 0;

    BOOST_DESCRIBE_CLASS(MummyTaskTemplate, (TaskTemplateSource), (), (), (_killBonusValue, _killBonusRes))
};

/// The war on the mummies of a cell. It goes on for as long as the army can bear the losses.
class MummyAttackTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_mummy_attack_name";

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(MummyAttackTaskTemplate, (TaskTemplateSource), (), (), ())
};
