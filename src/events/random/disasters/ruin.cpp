/*
 * Three disasters first check whether they can strike, and then do their damage and tell the
 * player. For the two that fell buildings, CanWeStart also draws the victims and keeps their ids,
 * so it has to run before Begin, which ruins those cells. The locusts keep nothing from the check:
 * Begin works out the losses from the food in store, hands the deaths to After, and leaves the
 * food and the dialog to Devour.
 */
#include "events/random/show_place.h"
#include "events/random/disasters/disaster.h"

namespace Events {

/// The ground shakes, and two or three buildings fall.
class RandomEarthquake : public Disaster {
public:
    bool CanWeStart() override
    {
        const auto exposed =
            GC().City->CellsWhere([](CellContext& cell) { return cell.IsExplored() && HasExposedBuildings(cell); });
        // The toll depends on how many cells are exposed. What is drawn here is kept for Begin,
        // which ruins these very cells and gives their number in the message.
        _targetCells = DrawCells(exposed, Disastrous.Of(exposed.size()));
        return !_targetCells.empty();
    }

    void Begin() override
    {
        EF().RunEarthquake(6);
        for (const std::string& id : _targetCells)
            Ruin(GC().GetCell(id));
        PlaySoundInQueue(EventSoundType::Negative, true);
        UI().ShowDialog({.Header = "random_earthquake_title",
                         .Message = LM("random_earthquake_text", LM("earthquake_disastrous"), _targetCells.size()),
                         .Fresco = "varnuian_earthquake"});
    }

private:
    static constexpr Toll Disastrous{20, 2, 3};

    std::vector<std::string> _targetCells;

    BOOST_DESCRIBE_CLASS(RandomEarthquake, (Disaster), (), (), (_targetCells))
};

/// One building falls by itself.
class RandomImprovementRuined : public Disaster {
public:
    bool CanWeStart() override
    {
        const auto whole = GC().City->CellsWhere(HasExposedBuildings);
        // RandomElement is reached only when there is a cell to pick from; with none, the event is
        // refused.
        _targetCellId = whole.empty() ? "" : RandomElement(whole)->ID();
        return !whole.empty();
    }

    void Begin() override
    {
        Ruin(GC().GetCell(_targetCellId));
        PlaySoundInQueue(EventSoundType::Negative, true);
        UI().ShowDialog({.Header = "random_improvement_ruined_title",
                         .Message = "random_improvement_ruined_text",
                         .Fresco = "building_demolish",
                         .Buttons = {ShowPlaceButton(UI(), _targetCellId)}});
    }

private:
    std::string _targetCellId;

    BOOST_DESCRIBE_CLASS(RandomImprovementRuined, (Disaster), (), (), (_targetCellId))
};

/// Locusts eat half of the food, and cost lives, first of all in the fields.
class RandomLocust : public Disaster {
public:
    bool CanWeStart() override { return GC().City->FindCellWhere(IsSown); }

    void Begin() override
    {
        constexpr double Pause = 0.1;
        // Both losses are fixed here, before the delayed steps run. With 50 food, 25 is lost and
        // 25 / 10 gives 2 workers; with 9 food, 4 is lost and the division gives 0, which the
        // clamp lifts to 1. From 60 food on it stays at 3.
        _foodToLoose = MathUtility::Floor(Resource("food").Count() * 0.5f);
        workersToLoose = std::clamp(_foodToLoose / 10, 1, 3);
        const auto fields =
            GC().City->CellsWhere([](CellContext& cell) { return cell.WorkersCount() > 0 && IsSown(cell); });
        // This loop strikes a field once at most. With three victims and two worked fields, the
        // third death falls to GC().KillWorker(), which is given no cell. The ids are copied into
        // the lambdas because fields is gone when Begin returns.
        for (int victim = 0; victim < workersToLoose; ++victim)
            if (victim < std::ssize(fields))
                After(Pause, [this, id = fields[victim]->ID()] { KillWorkerOn(id); });
            else
                After(0, [this] { GC().KillWorker(); }); // any earlier, it might send a field's worker home instead
        After(Pause, [this] { Devour(); });
    }

private:
    static bool IsSown(const CellContext& cell)
    {
        using Builds = Consts::Builds;
        return cell.HasTask(Builds::FieldGrain) || cell.HasTask(Builds::FieldFlax)
               || cell.HasTask(Builds::VegetableGarden);
    }

    void Devour()
    {
        // Takes the amount fixed in Begin, so the loss matches the text even if the store has
        // changed since.
        Resource("food").Add(-_foodToLoose);
        PlaySoundInQueue(EventSoundType::Negative, true);
        UI().ShowDialog(
            {.Header = "random_locust_title",
             .Message = LM("random_locust_text", _foodToLoose > 0 ? LM("random_locust_damage_1", _foodToLoose) : "",
                           LM("random_locust_damage_2", workersToLoose)),
             .Fresco = "locust"});
    }

    int _foodToLoose = 0, workersToLoose = 0;

    BOOST_DESCRIBE_CLASS(RandomLocust, (Disaster), (), (), (_foodToLoose, workersToLoose))
};

}

// The classes are defined in this source file alone, so ClassOf is instantiated here for code
// elsewhere to link against.
template const ClassInfo& ClassOf<Events::RandomEarthquake>();
template const ClassInfo& ClassOf<Events::RandomImprovementRuined>();
template const ClassInfo& ClassOf<Events::RandomLocust>();
