#pragma once

#include "view/cells/cell_yields.h"
#include "view/cells/effect_icon_area.h"

/// Everything that a cell shows at this moment besides its people. Working it out changes nothing in the game.
class CellIcons {
public:
    explicit CellIcons(const CellContext& cell);

    QList<YieldRow> Yields;
    EffectIconArea Area;
    /// The work under way.
    std::optional<EffectRow> ActiveEffect;

private:
    using TaskPtr = CellContext::TaskPtr;

    void CreateIconForSociety();
    void CreateIconsForTask();
    void CreateIconForWonders();
    void CreateIconsForOtherTask(const TaskPtr& task);
    void AddEffect(const TaskPtr& task);
    void AddActiveEffectIcon(const TaskPtr& task);
    void CreateIconsForStrategicImprovements();
    void CreateIconForStrategicImprovementMenu();
    void CreateIconsForStrategicImprovementUpgrades();

    bool IsShown(const CellTask& task) const;
    EffectRow RowOf(CellTaskContext& task) const;
    TaskPtr FirstImprovement() const;
    /// The deposit whose picture and words the search for it has taken, if any.
    TaskPtr FoundBy(const CellTask& task) const;

    const CellContext& _cell;
    const SocietyContext* _society; // null on a free cell
    CellYields _yields;
    std::vector<TaskPtr> _tasks;
};
