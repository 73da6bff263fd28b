/*
 * Looks up building definitions by id and gives the building tasks their common names, housing
 * rules and texts for the player. Adding and removing housing share one helper that differs only
 * by a sign, so both obey the same conditions. Definitions and limits are read from the current
 * GameContext at each call; nothing is kept here.
 */
#include "tasks/improvements/buildings/improvement_kind.h"

#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<ImprovementKind>();

namespace {

// Nothing records whether the room was already given, so calls must come in pairs: room for 3
// takes a limit of 10 to 13 and back to 10.
void ChangeHousing(const Improvement& improvement, const CellContext& cell, int sign)
{
    GameContext& game = GameContext::Current();
    if (improvement.PopulationLimitModifier > 0 && !cell.HasSociety())
        game.SetPopulationLimit(game.PopulationLimit() + sign * game.GetTotalPopulationLimit(improvement));
}

}

const Improvement& GetImprovement(std::string_view id)
{
    return GetIn(GameContext::Current().Improvements, id);
}

bool ImprovementKind::CanRestore() const
{
    // Uses FindIn, so an id without a definition gives false here, where Definition() would throw.
    return FindIn(GameContext::Current().Improvements, _improvement);
}

namespace Improvements {

std::string RuinName(std::string_view id)
{
    return std::string(id).append(RuinSuffix);
}

const AbilityAssets& Picture(std::string_view id)
{
    return GetIn(GameContext::Current().AbilityAssets, Improvement::ToAbilityName(id));
}

void AddHousing(const Improvement& improvement, const CellContext& cell)
{
    ChangeHousing(improvement, cell, 1);
}

void RemoveHousing(const Improvement& improvement, const CellContext& cell)
{
    ChangeHousing(improvement, cell, -1);
}

bool GivesHousing(std::string_view id, const CellContext& cell)
{
    return cell.HasTask(id) && !cell.HasSociety() && !cell.HasTask(RuinName(id));
}

std::string NameText(std::string_view id)
{
    return LM(Improvement::ToAbilityName(id));
}

std::string CostLine(const std::vector<ResourceAmount>& costs, float factor)
{
    if (costs.empty())
        return {};
    LocalizationManager::Arguments arguments;
    // Each cost adds two arguments, amount then icon. Costs of 10 and 4 at a factor of 0.5 give 5,
    // icon, 2, icon.
    for (const auto& [resourceId, amount] : costs) {
        arguments.emplace_back(MathUtility::ToShortText(amount * factor));
        arguments.emplace_back(Consts::Resource::ResourceToIcon(resourceId));
    }
    return LocalizationManager::GetFormatted(costs.size() == 1 ? "improvement_cost_one" : "improvement_cost_two",
                                             arguments);
}

std::string HousesText(const Improvement& improvement)
{
    if (improvement.PopulationLimitModifier < 1)
        return {};
    return LM("improvement_description_houses", GameContext::Current().GetTotalPopulationLimit(improvement));
}

std::string MummyText(const Improvement& improvement)
{
    const bool helps = improvement.Id == Consts::Builds::Cemetery && Global::GameParamSelected("mode_mummy")
                       && Global::MummyKillTombsBonusAvailable();
    return helps ? LM("tooltip_bonus_versus_mummies", Global::MummyKillBonusPerTomb) : "";
}

std::string StandingText(const Improvement& improvement, const std::string& lastLine)
{
    // The empty arguments keep the later texts in their places.
    return LM("improvement_desctiption", NameText(improvement.Id), LM(improvement.Description), "",
              Global::GetImprovementRentText(improvement), Global::GetImprovementBonusText(improvement),
              HousesText(improvement), "", lastLine);
}

}
