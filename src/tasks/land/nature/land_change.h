#pragma once

#include "tasks/framework/effect.h"
#include "tasks/framework/task_template_source.h"

/// Only the base yields change with it: what raises or lowers them for a time must not become part of them.
void ReplaceLand(CellContext& cell, std::string_view landTypeId);

/// Land that must be cleared before anything is built on it, as the task that marks it describes it.
struct WildLandParameters {
    const char* TaskName;
    std::vector<std::string_view> LandTypeIds;
    const char* AbilityId;
    const char* TechId; // without it the button is locked
    int Duration;
    std::function<std::string(const std::string& warnings)> AbilityText;
};

/// Such a task with its button, still without a text and a look of its own.
TaskTemplate WildLand(const WildLandParameters& land);

/// Sets the people of the cell to clear its land.
class ClearLandEffect : public Effect {
public:
    static constexpr auto Thicket = "ability_thicket_clear_name", Swamp = "ability_swamp_clear_name";

    ClearLandEffect(std::string abilityId, int duration) : _abilityId(std::move(abilityId)), _duration(duration) {}

protected:
    void ResolveEffect() override;

private:
    std::string _abilityId;
    int _duration;
};

/// That work. The cell yields nothing meanwhile.
class ClearLandTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_clear_land_name";

    explicit ClearLandTaskTemplate(std::string abilityId = ClearLandEffect::Thicket);

    TaskTemplate CreateTemplate() override;
    bool CanRestore() const override;

private:
    std::string _dataId; // the ability that has started it
    std::string tooltipText;

    BOOST_DESCRIBE_CLASS(ClearLandTaskTemplate, (TaskTemplateSource), (), (), (_dataId, tooltipText))
};

/// Makes open land of a thicket, a wild grove or a swamp, with the yields of the new land.
class ChangeLandEffect : public Effect {
public:
    /// Nobody is told, and nobody gets the timber.
    ChangeLandEffect() = default;
    /// Without an icon nobody is told; without a text it is that of the land.
    ChangeLandEffect(std::string notificationIcon, std::string backgroundId, std::string notificationText = {})
        : _iconId(std::move(notificationIcon)), _backgroundId(std::move(backgroundId)),
          _notificationText(std::move(notificationText)), _addBonus(true)
    {
    }

protected:
    void ResolveEffect() override;

private:
    void OpenLand();

    std::string _iconId, _backgroundId, _notificationText;
    bool _addBonus = false;
};
