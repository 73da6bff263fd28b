#pragma once

#include "tasks/improvements/buildings/improvement_kind.h"

/// The player's order to tear a building down.
class DemolishImprovementEffect : public ImprovementEffect {
public:
    using ImprovementEffect::ImprovementEffect;

    /// The button that gives the order. Only that of the cell's top building can be pressed.
    static ActivatedAbilityParameters Button(const Improvement& improvement);

protected:
    void ResolveEffect() override;
};

/// One turn of work, in which the cell yields nothing. Then the building is gone, and its ruin too.
class DemolishImprovementTaskTemplate : public ImprovementKind {
public:
    static constexpr auto TaskName = "task_demolish_improvement_name";
    static constexpr int Duration = 1;

    DemolishImprovementTaskTemplate() = default;
    explicit DemolishImprovementTaskTemplate(const Improvement& improvement) : ImprovementKind(improvement) {}

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(DemolishImprovementTaskTemplate, (ImprovementKind), (), (), ())
};

/// Takes a building off the cell at once, with its yields, its upkeep and its room for people.
class RemoveImprovementEffect : public ImprovementEffect {
public:
    RemoveImprovementEffect(const Improvement& improvement, bool showNotification)
        : ImprovementEffect(improvement), _showNotification(showNotification)
    {
    }

    /// A step of the queue.
    static Routine ChangeTerrain(std::string cellId, std::string terrainId = "Base");

protected:
    void ResolveEffect() override;

private:
    void ShowWhatRemains();

    bool _showNotification;
};

/// Lays the top building of the first target in ruins.
class DemolishEffect : public Effect {
public:
    DemolishEffect(std::string notification, std::string iconId, std::string iconBackground)
        : _notification(std::move(notification)), _iconId(std::move(iconId)), _iconBackground(std::move(iconBackground))
    {
    }

protected:
    void ResolveEffect() override;

private:
    std::string _notification; // in the player's language
    std::string _iconId, _iconBackground;
};
