/*
 * Jumps the game ahead to the founded kingdom. The first cheat marks the conditions as met and
 * runs NewKingdom; the second uses the first as one step in a queue that ends with two finished
 * wonders.
 */
#include "events/campaign/wonders/menes_projects.h"
#include "events/engine/event.h"
#include "events/story/quests/new_kingdom.h"
#include "events/world/cheats/cheats.h"
#include "tasks/improvements/wonders/wonder_completion.h"

namespace Events {

/// For developers: the kingdom at once, as after a won war.
class NewKingdomCheat : public GameEvent {
public:
    void Begin() override
    {
        FindIn(GC().Techs, "tech_chiefdoms")->SetExplored();
        const auto kingdom = GC().GetEvent<NewKingdom>();
        // Set before the event runs, so that NewKingdom finds the war already won.
        kingdom->VarnuUnionTrialEnded = kingdom->VarnuConquered = kingdom->ByCheat = true;
        GC().RunEvent<NewKingdom>();
    }

    BOOST_DESCRIBE_CLASS(NewKingdomCheat, (GameEvent), (), (), ())
};

/// For developers: the kingdom, with its capital standing.
class NewKingdomCompletedCheat : public GameEvent {
public:
    void Begin() override
    {
        GC().GetEvent<Cheats>()->ExploreAll();
        // The steps depend on their order: technology, union, kingdom, MenesProjects, and only
        // then the wonders that belong to those projects.
        UI().ExecuteInQueue([this] { FindIn(GC().Techs, "tech_chiefdoms")->SetExplored(); });
        UI().ExecuteInQueue([this] { GC().RunEvent("UniteHierakonpolis"); });
        UI().ExecuteInQueue([this] {
            GC().RunEvent<NewKingdomCheat>();
            GC().NotifySubscribers();
        });
        UI().ExecuteInQueue([this] {
            GC().GetEvent<MenesProjects>()->StartedByCheat = true;
            GC().RunEvent<MenesProjects>();
        });
        UI().ExecuteInQueue([this] {
            // Covers both wonders and then puts back the former value, so a mode that was already
            // silent stays silent.
            const bool wasSilent = std::exchange(Global::Switches().SilentBuildingMode, true);
            Complete(MenesProjects::WhiteWallId, "MH03");
            Complete(MenesProjects::TempleId, "MH04");
            Global::Switches().SilentBuildingMode = wasSilent;
        });
    }

private:
    void Complete(std::string_view wonderId, std::string_view cellId)
    {
        CellSource::Resolve(GC().GetCell(cellId), CompleteWonderEffect(Shared(&GetIn(GC().DefaultWonders, wonderId))));
    }

    BOOST_DESCRIBE_CLASS(NewKingdomCompletedCheat, (GameEvent), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::NewKingdomCheat>();
template const ClassInfo& ClassOf<Events::NewKingdomCompletedCheat>();
