#pragma once

#include "view/cells/cell_rows.h"
#include "societies/society_context.h"
#include "world/cell_context.h"

/// The icons beside the people of a cell: where each stands, whether it may be opened, and its buttons. Made for
/// one redraw or one tap, and not kept: it holds the tasks that it shows.
class EffectIconArea {
public:
    using Abilities = std::vector<std::shared_ptr<ActivatedAbility>>;
    using Improvements = std::vector<std::shared_ptr<StrategicImprovementContext>>;
    enum class Place { Left, Right, Central };

    struct Icon {
        EffectRow Row;
        EffectIconArea::Place Place = Place::Central;
        CellContext::TaskPtr Task{};
        EffectIconArea::Abilities Abilities{};
        EffectIconArea::Improvements Improvements{};
    };
    struct Button {
        AbilityRow Row;
        std::function<void()> Run;
    };

    explicit EffectIconArea(const CellContext& cell);

    /// The row brings pictures and text; the rest is worked out here.
    void AddEffectWithAbilities(CellContext::TaskPtr task, EffectRow row, Abilities abilities);
    void AddStrategicImprovements(EffectRow row, Improvements improvements);
    void AddStrategicImprovementUpgrade(const StrategicImprovementUpgradeContext& upgrade);

    const std::vector<Icon>& Icons() const { return _icons; }
    /// None for an icon that is not there or may not be opened.
    std::vector<Button> ButtonsOf(const QString& key) const;

private:
    static constexpr int ColumnHeight = 3;

    void Add(Icon icon, bool centralRow);
    bool IsEmptyOfPeople(bool countsSociety) const;
    void SetPermission(Icon& icon, bool hasChoice, bool canRun) const;
    std::string_view GetAdditionalTooltipText(const CellTask* task) const;
    std::string GetAbilitiesAdditionalTooltipText(const CellTaskContext& task) const;
    AbilityRow RowOf(const ActivatedAbility& ability, const Icon& icon) const;

    const CellContext& _cell;
    const SocietyContext* _society; // null on a free cell
    std::vector<Icon> _icons;
};
