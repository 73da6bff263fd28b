/*
 * Carries out cheat commands that change the running game directly, from resources, population and
 * turns to cults, exploration and buildings. The commands work on the shared GameContext, and some
 * notify its subscribers once their changes are complete. The building cheats also share the
 * global SilentBuildingMode switch, which is on while they work and has to be turned off
 * afterwards. BuildRandom relies on GetImprovements to climb one level at a time. The two events
 * at the end explore the land along the river, either region by region through the effect queue or
 * all at once.
 */
#include "events/world/cheats/cheats.h"

#include "core/base/log.h"
#include "events/engine/event.h"
#include "events/world/economy/consumption.h"
#include "events/world/economy/decentralization.h"
#include "societies/society_controller.h"
#include "tasks/improvements/buildings/construction.h"
#include "tasks/improvements/wonders/wonder_completion.h"
#include "tasks/land/nature/land_change.h"

namespace Events {

namespace {

// These are looked up as text, so each spelling must match the id of its event exactly.
constexpr std::array AnimalEvents{"RandomAntelopeMagration", "RandomCrocodileAttack", "RandomHippo", "RandomHyenas",
                                  "RandomLionsAttacks"};
// The order here is the order in which ChangeSelectedMainCult moves from one cult to the next.
constexpr std::array MainCults{"start_spirits_frendly", "start_spirits_evil", "start_spirits_neutral"};

// clang-format off
constexpr Global::WonderPlace Pyramids[]{
    {"white_wall", "MH03"}, {"main_temple", "MH04"},
    {"Tomb_Aha", "MS02"}, {"Tomb_Djer", "MS02"}, {"Tomb_Djet", "MS02"}, {"Tomb_Merneith", "MS02"},
    {"Tomb_Den", "MS02"}, {"Tomb_Anedjib", "MS02"}, {"Tomb_Semerkhet", "MS02"}, {"Tomb_Qaa", "MS02"},
    {"Tomb_Hotepsekhemwy", "MS04"}, {"Tomb_Raneb", "MS04"}, {"Tomb_Nynetjer", "MS04"}, {"Tomb_Senedj", "MS04"},
    {"Tomb_Weneg", "MS04"}, {"great_enclosure", "MS05"},
    {"joser", "MS04"}, {"Tomb_Sekhemkhet", "MS04"}, {"Tomb_Shepseskaf", "MS09"}, {"Tomb_Userkaf", "MS04"},
    {"Tomb_Djedkare", "MS07"}, {"Tomb_Unas", "MS04"}, {"Tomb_Teti", "MS04"}, {"Tomb_Pepi_1", "MS07"},
    {"Tomb_Merenre", "MS07"}, {"Tomb_Pepi_2", "MS09"}, {"Tomb_Ibi", "MS09"},
    {"Tomb_Baka", "ED03"}, {"Tomb_Cheops", "ED03"}, {"Tomb_Djedefre", "ED03"}, {"Tomb_Huni", "ED03"},
    {"Tomb_Khaba", "ED03"}, {"Tomb_Khafra", "ED03"}, {"Tomb_Menkaure", "ED03"}, {"Tomb_Neferefre", "ED03"},
    {"Tomb_Neferirkare", "ED03"}, {"Tomb_Nyuserre", "ED03"}, {"Tomb_Sahure", "ED03"}, {"Tomb_Sneferu_1", "ED03"},
    {"Tomb_Sneferu_2", "ED03"}, {"Tomb_Sneferu_3", "ED03"}, {"Sphinx", "ED03"}, {"Temple_Nyuserre", "ED03"},
};
// clang-format on

}

void Cheats::UnlockAll()
{
    GC().Model().ShowRiotAndRaid = true;
}

void Cheats::RunEvent(std::string eventId)
{
    // The group name is replaced before the check, so both the check and the notification concern
    // the event that was drawn.
    if (eventId == "AnimalGroupRandom")
        eventId = RandomElement(AnimalEvents);
    if (GameEventController::CanStart(eventId))
        GC().RunEvent(eventId);
    else
        UI().AddNotification(
            {.Icon = "icon_quest", .Background = "menu_red", .Tooltip = LM("cheat_cannot_run_event", eventId)});
}

void Cheats::Give(std::initializer_list<std::string_view> resourceIds, float amount)
{
    for (const std::string_view id : resourceIds)
        Resource(id).Add(amount);
    // Subscribers are told once, after the last resource has been added.
    GC().NotifySubscribers();
}

void Cheats::AddResources()
{
    Give({"food", "production", "army", "authority", "luxury", "culture"}, ResourcesAdded);
}

bool Cheats::AddProduction(int value)
{
    Resource("production").Add(float(value));
    return true;
}

// The argument is ignored: the step is 25 whatever number is passed.
bool Cheats::AddDecentralization(int)
{
    GC().AddToDecentralization(25);
    GC().GetEvent<Decentralization>()->Unlock();
    return true;
}

void Cheats::DecreaseMaatConsumption()
{
    constexpr float Relief = 10;
    const auto consumption = GC().GetEvent<Consumption>();
    // The relief goes to the present source, if there is one, and to the stored bonus in either
    // case. Repeated calls add up: two of them make a bonus of 20.
    if (SourceContext* duty = consumption->MaatConsumption())
        duty->SetConsumption(duty->Consumption() - Relief);
    consumption->CheatMaatConsumBonus += Relief;
}

void Cheats::CreateWorkers()
{
    constexpr int People = 50;
    // The limit goes up before the population, so that there is room for the 50 newcomers.
    GC().SetPopulationLimit(GC().PopulationLimit() + People);
    GC().SetPopulation(GC().Population() + People);
    for (const auto& cell : GC().City->GetAllCells())
        if (cell->IsExplored() && cell->WorkersCount() == 0)
            cell->AddWorker();
}

void Cheats::ExploreAllTechs()
{
    for (const auto& [id, tech] : GC().Techs)
        if (!tech->Explored())
            tech->SetExplored();
}

void Cheats::ChangeSelectedMainCult()
{
    const auto present = std::ranges::find_if(MainCults, Global::BonusSelected);
    // The last cult leads back to the first, and so does having none selected, since find_if then
    // returns the end. With the first selected, present[1] is the second.
    const std::string_view next = present >= MainCults.end() - 1 ? MainCults.front() : present[1];
    // Each of the three is set, not just the old and the new one, so exactly one is selected
    // afterwards.
    for (const std::string_view id : MainCults)
        FindIn(GC().Bonuses, id)->SetSelected(id == next);
    Global::SetSelectedMainCult(next);
    GC().NotifySubscribers();
}

void Cheats::RewindTurnBack()
{
    GC().AddTurn(-TurnsBack);
}

void Cheats::RewindTurnForward()
{
    GC().AddTurn(TurnsForward);
}

void Cheats::ExploreAll()
{
    for (const auto& cell : GC().City->GetAllCells())
        cell->Explore();
}

void Cheats::RemoveSocietiesFromCity()
{
    for (const auto& cell : GC().City->GetAllCells())
        if (cell->HasSociety())
            SocietyController::Instance().RemoveSociety(*cell);
}

void Cheats::BuildAllRandom()
{
    Global::Switches().SilentBuildingMode = true;
    LogMessage("<color=orange>Started to generate buildings...</color>");
    for (const auto& cell : GC().City->GetAllCells()) {
        BuildRandom(*cell);
        LogMessage("<color=orange>Generated for " + cell->ID() + "</color>");
    }
    LogMessage("<color=green>Process completed</color>");
    // The switch can be turned off directly here, while ShowPyramids has to do it through the
    // queue.
    Global::Switches().SilentBuildingMode = false;
}

void Cheats::BuildRandom(CellContext& cell)
{
    constexpr int MostBuildings = 10;
    if (IsOneOf(cell.LandTypeId(), {"e_thicket", "e_wildgrove", "e_swamp_gathering", "e_swamp_hunting"}))
        CellSource::Resolve(cell, ChangeLandEffect("", "menu_gray"));
    // The candidates are gathered anew in each round, because a finished building changes the
    // level and opens others. The region is done after ten rounds, or earlier when nothing fits.
    for (int i = 0; i < MostBuildings; ++i) {
        const std::vector<const Improvement*> candidates = GetImprovements(cell);
        if (candidates.empty())
            return;
        const Improvement* drawn = RandomElement(candidates);
        // GetImprovements leaves the garden out, so in this cheat it comes only as the replacement
        // for a pasture on these two landscapes.
        if (drawn->Id == "pasture" && IsOneOf(cell.LandscapeId(), {"h_floodplain", "h_shore"}))
            drawn = FindIn(GC().Improvements, "garden");
        CellSource::Resolve(cell, CompleteImprovementEffect(*drawn));
    }
}

std::vector<const Improvement*> Cheats::GetImprovements(const CellContext& cell) const
{
    const auto standing = cell.GetLastImprovement();
    // Stays null when nothing has been built yet, which the check of the level below allows for.
    const Improvement* last = standing ? FindIn(GC().Improvements, standing->Task().Name) : nullptr;
    std::vector<const Improvement*> candidates;
    for (const auto& [id, improvement] : GC().Improvements) {
        const bool isIgnored =
            IsOneOf(id, {"garden", "advanced_planning", "jewellery_workshop", "advanced_barraks", "cemetery"});
        const bool suitsLand = improvement->Landscapes.empty() || IsOneOf(cell.LandscapeId(), improvement->Landscapes);
        // Only the level directly above the highest one fits. In an empty region with a highest
        // level of 0, any building of level 1 will do; from level 2 on, the last building must
        // also open it.
        const bool isNext = improvement->Level == cell.GetMaxImprovementLevel() + 1
                            && (improvement->Level < 2 || (last && IsOneOf(id, last->OpenImprovements)));
        if (!isIgnored && suitsLand && isNext && !cell.HasTask(id))
            candidates.push_back(improvement.get());
    }
    return candidates;
}

void Cheats::ShowPyramids()
{
    Global::Switches().SilentBuildingMode = true;
    // A place whose region is not found is passed over, and the others still get their wonders.
    for (const auto& [wonderId, cellId] : Pyramids)
        if (const CellContext* cell = GC().FindCell(cellId))
            CellSource::Resolve(*cell, CompleteWonderEffect(Shared(&GetIn(GC().DefaultWonders, wonderId))));
    UI().ExecuteInQueue([] { Global::Switches().SilentBuildingMode = false; }); // they appear in the queue
}

void Cheats::SwitchBuildingMode()
{
    // Combining with true by exclusive or flips the switch, so a second call undoes the first.
    Global::Switches().InstantBuildingModeEnabled ^= true;
}

void Cheats::DisableAnimations()
{
    Global::Switches().AnimationDisabled ^= true;
    // The cells are notified by hand because flipping a global switch does not reach them by
    // itself.
    for (CellContext* cell : GC().AllCells())
        cell->NotifySubscribers();
}

/// Explores the regions along the river one by one, with all that is found there.
class ExploreVarnuCheat : public GameEvent {
public:
    void Begin() override
    {
        // Each region gets its own entry in the queue and ends with a pause of half a second, so
        // they open one after another. ED03 is not among them.
        for (const char* id : {"ED01", "ED02", "ED04", "ED05", "ED06", "ED07", "ED08", "ED09", "ED10"})
            if (CellContext* cell = GC().FindCell(id))
                EffectQueue::Instance().Add([cell]() -> Routine {
                    cell->Explore();
                    // Runs after Explore and is given the region, so that its finds are handled
                    // before the next one opens.
                    GameContext::Current().RunEvent("ExploreManager", cell);
                    co_await Seconds{0.5};
                });
    }

    BOOST_DESCRIBE_CLASS(ExploreVarnuCheat, (GameEvent), (), (), ())
};

/// Lays the whole land open at once. Nothing is found by it.
class ExploreAllVarnuCheat : public GameEvent {
public:
    void Begin() override
    {
        // Explores directly, without the queue and its pauses, and does not run ExploreManager.
        for (const auto& cell : GC().Varnu->GetAllCells())
            cell->Explore();
    }

    BOOST_DESCRIBE_CLASS(ExploreAllVarnuCheat, (GameEvent), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::Cheats>();
template const ClassInfo& ClassOf<Events::ExploreVarnuCheat>();
template const ClassInfo& ClassOf<Events::ExploreAllVarnuCheat>();
