/*
 * Builds the localized texts that name a society: its cult, way of life, degree of control and
 * change in population. GetCultName is the widest entry: it tries the special French map forms
 * first and then falls back to CultName or CultOnlyName. Both of these use the common name of
 * united Varnu when ShowVarnuUnitedCultName allows it.
 */
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "societies/society_context.h"

#include <cmath>

namespace {

/// In French they stand on the map without their article.
constexpr std::string_view FrenchNamesExceptions[] = {
    "ed01_chiefdom",  "ed02_chiefdom",  "ed03_chiefdom",  "upper_varnu",   "upper_varnu_1", "upper_varnu_2",
    "middle_varnu_1", "middle_varnu_2", "middle_varnu_3", "lower_varnu_1", "lower_varnu_2", "sea_people"};

struct WayOfLife {
    std::string_view ActivityId, Description, PeopleName;
};
// The row with the empty id must stay last, because WayOfLifeOf returns it when nothing else
// matches.
constexpr WayOfLife WaysOfLife[] = {
    {Consts::SocietyActivities::CattleBreeding, "tribe_cattle_breeding_descr", "tribe_cattle_breeding_name"},
    {Consts::SocietyActivities::Farming, "tribe_farming_descr", "tribe_farming_name"},
    {Consts::SocietyActivities::Fishing, "tribe_fishing_descr", "tribe_fishing_name"},
    {"", "tribe_hunting_gathering_descr", "tribe_hunting_gathering_name"},
};

/// The last row is that of all others.
const WayOfLife& WayOfLifeOf(std::string_view activityId)
{
    // The search stops one row early, so a miss yields the last row instead of the end and the
    // result can be dereferenced. Gathering, for example, has no row of its own and gets the
    // hunting and gathering texts.
    return *std::ranges::find(WaysOfLife, std::end(WaysOfLife) - 1, activityId, &WayOfLife::ActivityId);
}

std::string WithoutElision(std::string name)
{
    constexpr std::string_view Elision = "d’";
    if (name.starts_with(Elision) || name.starts_with("D’"))
        for (auto at = name.find(Elision); at != name.npos; at = name.find(Elision))
            name.erase(at, Elision.size());
    return name;
}

}

// True for a cult of Horus that is not independent, as long as Upper Varnu exists and is
// controlled.
bool SocietyContext::ShowVarnuUnitedCultName() const
{
    if (CultId() != Consts::Cults::Horus || IsIndependent()) // rebels pray to Horus as well
        return false;
    const SocietyContext* upperVarnu = UpperVarnu();
    return upperVarnu && upperVarnu->IsControlled();
}

std::string SocietyContext::CultOnlyName() const
{
    if (ShowVarnuUnitedCultName())
        return LM("workers_tribe_cult_varnu_united");
    return Cult() ? LM(Cult()->Name()) : "";
}

std::string SocietyContext::CultName() const
{
    // A chiefdom's name stands alone, as with "ed01_chiefdom"; other cults are set into the
    // "workers_tribe_cult" phrase.
    return CultId().ends_with("chiefdom") ? CultOnlyName() : LM("workers_tribe_cult", CultOnlyName());
}

std::string SocietyContext::GetCultName(bool fullName, CultNameContext cultNameContext) const
{
    // The French map forms ignore fullName. The exceptions come first, so a listed cult keeps its
    // own map name even if the united name would apply.
    if (cultNameContext != CultNameContext::Task && LocalizationManager::CurrentLanguage() == "fr_fr") {
        if (Cult() && IsOneOf(CultId(), FrenchNamesExceptions))
            return LM(Cult()->Name() + "_map_context");
        if (ShowVarnuUnitedCultName()) {
            const std::string name = LM("workers_tribe_cult_varnu_united_map_context");
            return cultNameContext == CultNameContext::MapSocietyInfoIcon ? WithoutElision(name) : name;
        }
    }
    return fullName ? CultName() : CultOnlyName();
}

std::string SocietyContext::Description() const
{
    return Info() ? LM(Info()->Description) : "";
}

std::string SocietyContext::ActivityDescription() const
{
    return LM(WayOfLifeOf(ActivityId()).Description);
}

std::string SocietyContext::ActivityPeopleName() const
{
    return LM(WayOfLifeOf(ActivityId()).PeopleName);
}

std::string SocietyContext::ControlTypeName() const
{
    if (IsIndependent())
        return LM("tribe_independence_independent_name");
    if (IsDependent())
        return LM("tribe_independence_dependent_name");
    return IsControlled() ? LM("tribe_independence_controlled_name") : "";
}

std::string SocietyContext::PopulationIncrementString(const CellContext& cell) const
{
    // On the city map the change belongs to the whole people, not to one cell.
    if (IsOnCityMap())
        return PopulationIncrementString();
    // No more can be lost than live there.
    const int change = std::max(GetTotalPopulationDelta(cell), -PopulationStringPerCell(cell.ID()));
    // With a change of -5 and 3 people on the cell, the text shows -3.
    return Global::GetSignedValueString(static_cast<float>(change));
}

std::string SocietyContext::PopulationIncrementString() const
{
    // The limit of a people of the city map grows a little also in the turns in which they do not.
    const float whole = std::trunc(PopulationIncrement());
    // Fractions are cut toward zero: 2.7 shows as 2. A growth of 0.4 becomes 0, which is raised to
    // 0.1 on the city map and stays 0 elsewhere.
    return Global::GetSignedValueString(IsOnCityMap() ? std::max(whole, 0.1f) : whole);
}
