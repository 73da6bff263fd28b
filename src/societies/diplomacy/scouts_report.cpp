/*
 * Gathers what is known of the society on a cell into one event dialog. Helpers word its kind, its
 * people and army, its regions and its production bonus, and ResolveEffect puts the parts into a
 * single message. A part that does not apply is passed as an empty string, so the message takes
 * the same arguments for any society.
 */
#include "societies/diplomacy/scouts_report.h"

#include "events/engine/interface/event_dialog.h"
#include "societies/society_context.h"
#include "tasks/task_kind.h"
#include "world/resource_texts.h"

namespace {

std::string GetSocietyShortDescription(const SocietyContext& society)
{
    return LM("explore_independent_tribe_activity_description", society.ControlTypeName(), society.ActivityPeopleName(),
              society.ActivityDescription());
}

// There are three forms: on the city map with the population limit and the army, elsewhere with
// the army, and elsewhere without it for a controlled society. A dependent society shows its
// people but no growth.
std::string PeopleAndWarriors(const SocietyContext& society, const CellContext& cell)
{
    const std::string births = society.PopulationIncrementString(cell);
    const std::string recruits = Global::GetSignedValueString(society.ArmyIncrementText());
    const bool showsGrowth = society.ControlType() != SocietyControlType::Dependent;
    if (society.IsOnCityMap())
        return LM("explore_independent_tribe_descr_workers_amount_city", society.Population(),
                  society.PopulationLimit(),
                  showsGrowth ? LM("explore_independent_tribe_descr_workers_increment_city", births) : "",
                  society.Army(), LM("explore_independent_tribe_descr_army_increment_city", recruits));

    // Outside the city map the people are those of this cell alone, while the army further down is
    // that of the whole society.
    const int people = society.PopulationStringPerCell(cell.ID());
    const std::string growth = showsGrowth ? LM("explore_independent_tribe_descr_workers_increment_varnu", births) : "";
    if (society.IsControlled())
        return LM("explore_independent_tribe_descr_workers_amount_varnu_no_army", people, growth);
    return LM("explore_independent_tribe_descr_workers_amount_varnu", people, growth, society.Army(),
              LM("explore_independent_tribe_descr_army_increment_varnu", recruits));
}

std::string GetControlledRegionsString(const SocietyContext& society)
{
    // With no goods to list, the sentence about production is left out and only the number of
    // cells remains.
    const std::string goods = ResourceTexts::List("", ResourceTexts::Shown(society.GetAllProductedResoures(true)));
    const std::string production = goods.empty() ? "" : LM("explore_independent_tribe_descr_production", goods);
    return society.IsOnCityMap()
               ? LM("explore_independent_tribe_descr_controller_cities", society.GetSocietyCellsCount(), production)
               : LM("explore_independent_tribe_descr_controller_regions", society.GetSocietyCellsCount(), production);
}

std::string GetProductionBonusString(const SocietyContext& society)
{
    // The share may be missing altogether or list nothing; either way the text is empty.
    const auto share = society.GetAllBonusProductedResoures(true);
    const std::string goods = share ? ResourceTexts::List("+", ResourceTexts::Shown(*share)) : "";
    return goods.empty() ? "" : LM("explore_independent_tribe_descr_resources_bonus", goods);
}

}

void ExploreSocietyEffect::ResolveEffect()
{
    // A cell without a society opens no dialog. The pointer has to be checked before the texts
    // below, which take the society by reference.
    SocietyContext* society = Cell().SocietyContext();
    if (!society)
        return;
    // The text serves twice, as the title of the dialog and as the first argument of its message.
    // Cells in the Varnu list share one fixed title instead of the name of their cult.
    const std::string header =
        LM("explore_independent_tribe_title", IsOneOf(Cell().ID(), Consts::Cells::Varnu)
                                                  ? LM("explore_independent_tribe_varnuians_title")
                                                  : society->CultName());
    EventDialogController::Instance().Display(
        {.Header = header,
         .Message = LM("explore_independent_tribe_descr", header, GetSocietyShortDescription(*society),
                       PeopleAndWarriors(*society, Cell()), GetControlledRegionsString(*society),
                       GetProductionBonusString(*society), society->RelationToPlayerName()),
         .Fresco = society->FrescoId()});
}
