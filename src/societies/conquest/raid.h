#pragma once

#include "core/base/ordered_map.h"
#include "societies/conquest/march.h"
#include "tasks/land/hazards/crimes.h"

/// A raid: a victory carries off loot and leaves the cell despoiled.
class RaidSocietyTaskTemplate : public MarchKind {
public:
    static constexpr std::string_view TaskName = "task_raid_society_name";
    static constexpr float CityRaidBalanceModifier = 2, VarnuRaidBalanceModifier = 2.5f;
    static constexpr float RelationLost = 40;

    using MarchKind::MarchKind;

    static int RaidDuration() { return MarchDuration(); }
    /// The loot by resource, and as a text.
    static OrderedMap<std::string, float> CountRaidResourceBonus(const CellContext& cell);
    static std::string GetRaidResourceBonus(const CellContext& cell);
    static std::string GetRaidAbilityText(const CellContext& cell, bool active, int duration);

private:
    Order Orders() const override;
    std::string Description(int turnsLeft) const override;
    CombatCallback Outcome() override;
    void OnRaidComplete(CombatResult result) const;

    BOOST_DESCRIBE_CLASS(RaidSocietyTaskTemplate, (MarchKind), (), (), ())
};

/// What raiders and robbers leave behind: for some turns the cell yields little. Water and wadis do not take it.
class RaidDespoiledTaskTemplate : public TaskTemplateSource {
public:
    static constexpr std::string_view TaskName = DespoiledTaskTemplate::TaskName;
    static constexpr int DefaultComplexity = 10;

    explicit RaidDespoiledTaskTemplate(bool byPlayer = false) : _byPlayer(byPlayer) {}

    TaskTemplate CreateTemplate() override;

    static bool HasAnythingToSpoil(const CellContext& cell);
    static constexpr float PercentLost(bool byPlayer) { return byPlayer ? 90 : 50; }
    static constexpr float ShareLeft(bool byPlayer) { return 1 - PercentLost(byPlayer) / 100; }

private:
    bool _byPlayer;

    BOOST_DESCRIBE_CLASS(RaidDespoiledTaskTemplate, (TaskTemplateSource), (), (), (_byPlayer))
};
