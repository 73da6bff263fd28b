/*
 * Keeps a checklist of long-term goals within the player's reach and works out afresh, at each
 * opening, which of them are met. Begin sets the targets and adds an effect that names ShowEnd as
 * its method; ShowEnd then reads techs, map objects, cells and stores and colours its lines green
 * or red. The count of regions and its target both come from one table of cell ids, so the two
 * stay in step.
 */
#include "events/engine/event.h"

namespace Events {

/// The list of what a lasting kingdom needs. It grants nothing and ends nothing, and a map may lack its regions.
class GeneralGameGoal : public GameEvent {
public:
    bool IsEnded() override { return false; }

    void Begin() override
    {
        // The targets are 0 until this runs. ShowEnd relies on that order, since a total of 0
        // would make the regions line green at once. The table has 15 ids now, and one more id
        // raises the goal to 16 by itself.
        coquestneedTotal = std::size(Conquests);
        cultTarget = 45000;
        foodTarget = 5000;
        prodTarget = 9000;
        UI().AddEffect({.Icon = "icon_world",
                        .Background = "menu_gold",
                        .Method = "ShowEnd",
                        .Tooltip = "general_game_goal_title"});
    }

    void ShowEnd()
    {
        const auto line = [](bool isDone, const std::string& text) {
            return (isDone ? "<color=green>" : "<color=red>") + text + "</color>";
        };
        // The tech and the monument are held as pointers and tested for null below, so a missing
        // one gives a red line.
        const TechContext* faith = FindIn(GC().Techs, "tech_religious_unification");
        const MapObjectContext* monument = GC().Varnu->FindMapObject("obj_memphis_el1");
        // The discount scales the target and the result is rounded down: 0.3333 of 5000 is 1666.5,
        // so 1666 is enough.
        const int foodNeeded = MathUtility::Floor(Global::GlobalsEvent().trials_discount * foodTarget);
        UI().ShowDialog(
            {.Header = "general_game_goal_title",
             .Message =
                 LM("general_game_goal_descr1") + line(false, LM("general_game_goal_descr2"))
                 + line(!HasSociety("EU5"), LM("general_game_goal_descr3"))
                 + line(GetConqestedRegions() >= coquestneedTotal, LM("general_game_goal_descr4", coquestneedTotal))
                 + line(faith && faith->Explored(), LM("general_game_goal_descr5", cultTarget))
                 + line(monument && monument->IsVisible(), LM("general_game_goal_descr6", prodTarget))
                 + line(Resource("food").Count() >= foodNeeded, LM("general_game_goal_descr7", foodTarget)),
             .Fresco = "events_for_techs",
             .Buttons = {{.Text = "general_game_goal_choice_1", .Method = "ShowTribes"}},
             .HasCloseButton = false});
    }

    int GetConqestedRegions() const
    {
        // A region counts only if the map has it, it has been explored and no society is left
        // there.
        return static_cast<int>(std::ranges::count_if(Conquests, [this](std::string_view id) {
            const CellContext* cell = GC().FindCell(id);
            return cell && cell->IsExplored() && !cell->HasSociety();
        }));
    }

    void ShowTribes() {}

    void FindTribe()
    {
        // The first id in this order that still has a society wins, so the camera moves once at
        // most. GetCell is called only for a cell that HasSociety has already found.
        for (const std::string_view id : {"EU3", "EU2", "EU1", "EU4", "EU5", "EU6", "EU7", "EU8", "EN1", "EU12", "EU15",
                                          "EU20", "EL1", "EN2", "EL5"})
            if (HasSociety(id))
                return UI().MoveCameraTo(GC().GetCell(id), 1.5f);
    }

private:
    static constexpr std::string_view Conquests[] = {"EL1", "EL5", "EU20", "EU15", "EU12", "EU8", "EU7", "EU6",
                                                     "EU5", "EU4", "EU3",  "EU2",  "EU1",  "EN1", "EN2"};

    // A cell that the map lacks counts as one without a society.
    bool HasSociety(std::string_view cellId) const
    {
        const CellContext* cell = GC().FindCell(cellId);
        return cell && cell->HasSociety();
    }

    int coquestneedTotal = 0, cultTarget = 0, foodTarget = 0, prodTarget = 0;

    BOOST_DESCRIBE_CLASS(GeneralGameGoal, (GameEvent), (ShowEnd, GetConqestedRegions, ShowTribes, FindTribe), (),
                         (coquestneedTotal, cultTarget, foodTarget, prodTarget))
};

}

template const ClassInfo& ClassOf<Events::GeneralGameGoal>();
