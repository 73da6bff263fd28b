#pragma once

#include "core/base/class_info.h"
#include "core/base/ordered_map.h"

#include <numeric>
#include <optional>

/// Changes an amount v to (v + AddModifier) × MultiplyModifier.
class TaskPriceModifiers {
public:
    float MultiplyModifier = 1;
    float AddModifier = 0;

    float Apply(float value) const { return (value + AddModifier) * MultiplyModifier; }

    BOOST_DESCRIBE_CLASS(TaskPriceModifiers, (), (MultiplyModifier, AddModifier), (), ())
};

/// By resource id.
using ResourceModifiers = OrderedMap<std::string, TaskPriceModifiers>;

enum class ImprovementModifiersType { Cost, Rent, Bonus };

/// How the prices of one kind of improvement have changed in this game.
class ImprovementModifiers : public Described {
public:
    ResourceModifiers CostModifiers, RentModifiers, BonusModifiers;

    /// Those of a kind in the running game; neutral ones when nothing has changed.
    static const ImprovementModifiers& Of(std::string_view improvementId);

    /// Neutral when nothing has changed.
    TaskPriceModifiers GetResourceModifierFor(std::string_view resourceId, ImprovementModifiersType type) const;
    /// To be changed; made when missing.
    TaskPriceModifiers& ResourceModifierFor(std::string_view resourceId, ImprovementModifiersType type);

    BOOST_DESCRIBE_CLASS(ImprovementModifiers, (), (CostModifiers, RentModifiers, BonusModifiers), (), ())
};

class ModifierModifiersValue {
public:
    std::vector<float> MultiplyModifier;
    float AddModifier = 0;

    float TotalMultiplier() const
    {
        return std::accumulate(MultiplyModifier.begin(), MultiplyModifier.end(), 1.0f, std::multiplies<float>());
    }

    BOOST_DESCRIBE_CLASS(ModifierModifiersValue, (), (MultiplyModifier, AddModifier), (), ())
};

/// What a task does to the output of the other tasks on its cell.
class ModifierModifiers : public Described {
public:
    std::vector<std::string> SourceTypeIds;
    OrderedMap<std::string, ModifierModifiersValue> Modifiers;

    /// None when lines of that type are not touched; neutral for a resource that is not named.
    std::optional<ModifierModifiersValue> GetModifier(std::string_view resourceId, std::string_view sourceTypeId) const;

    BOOST_DESCRIBE_CLASS(ModifierModifiers, (), (SourceTypeIds, Modifiers), (), ())
};
