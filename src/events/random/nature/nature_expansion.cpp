/*
 * Turns up to three cells into thicket or wildgrove, puts a wildgrove task on them and now and
 * then a useful find as well. CanWeStart lists the ids of the cells that qualify, ChooseGroup
 * picks from that list, and Begin spreads the finds over the group while AddTasksToCell changes
 * each cell. Begin therefore works on the list left by the last CanWeStart.
 */
#include "events/engine/event.h"
#include "tasks/land/nature/land_change.h"
#include "tasks/land/nature/vegetation.h"

namespace Events {

/// The wild takes back up to three cells of open land, and may leave something useful there.
class RandomNatureExpansion : public GameEvent {
public:
    bool Good() override { return true; }

    bool CanWeStart() override
    {
        _cells.clear();
        for (const CellContext* cell : GC().City->CellsWhere(CanOvergrow))
            _cells.push_back(cell->ID());
        return !_cells.empty();
    }

    void Begin() override
    {
        std::vector<CellContext*> group = ChooseGroup();
        // The finds are counted before any cell is changed, with one roll for each cell of the
        // group.
        int finds =
            std::ranges::count_if(group, [](const CellContext*) { return Global::Random(0, 100) < FindChance; });
        while (!group.empty()) {
            CellContext* cell = RandomElement(group);
            std::erase(group, cell);
            // With three cells and one find the tests run 1 > 0, 0 > 0 and -1 > 0, so the first
            // cell drawn gets it.
            AddTasksToCell(*cell, finds-- > 0);
        }
    }

private:
    using Land = Consts::LandType;
    using Landscape = Consts::LandscapeType;

    static constexpr std::size_t GroupSize = 3;
    static constexpr int FindChance = 36;

    static bool CanOvergrow(const CellContext& cell)
    {
        return cell.IsExplored() && !cell.HasSociety() && !cell.HasBuildedImprovementsOrInprogress()
               && !cell.GetWonderTask() && !cell.HasTask(WildgroveTaskTemplate::TaskName)
               && !IsOneOf(cell.LandTypeId(),
                           {Land::Thicket, Land::Wildgrove, Land::SwampGathering, Land::SwampHunting})
               && IsOneOf(cell.LandscapeId(), {Landscape::Shore, Landscape::Hills, Landscape::Floodplain});
    }

    /// Cells that touch, where there are such.
    std::vector<CellContext*> ChooseGroup() const
    {
        std::vector<CellContext*> first;
        for (const std::string& id : _cells) {
            CellContext& cell = GC().GetCell(id);
            // The first listed cell with two fit neighbours wins, and the shuffle only varies
            // which neighbours join it. They touch that cell, but not always each other.
            std::vector<CellContext*> group = GC().GetNeighbours(cell);
            Shuffle(group);
            std::erase_if(group, [](const CellContext* neighbour) { return !CanOvergrow(*neighbour); });
            // The centre goes in front so that it survives the cut to GroupSize.
            group.insert(group.begin(), &cell);
            if (group.size() >= GroupSize)
                return {group.begin(), group.begin() + GroupSize};
            // Collects the first three listed cells as a fallback for when no centre has enough
            // fit neighbours.
            if (first.size() < GroupSize)
                first.push_back(&cell);
        }
        return first;
    }

    void AddTasksToCell(CellContext& cell, bool hasFind)
    {
        const bool isHill = cell.LandscapeId() == Landscape::Hills;
        ReplaceLand(cell, isHill ? Land::Wildgrove : Land::Thicket);
        UI().MoveCameraTo(cell);
        CellContext::TaskPtr find;
        // Grow returns null if the cell already has that task. The find then counts as none, and
        // the plain notification is shown.
        if (hasFind)
            find = isHill ? Grow<AcaciaTaskTemplate>(cell, EventSoundType::TaskPositive)
                          : Grow<FertileLandTaskTemplate>(cell, EventSoundType::TaskPositive);
        Grow<WildgroveTaskTemplate>(cell, EventSoundType::TaskNegative);
        cell.UpdateProductivity();
        UserInterfaceProvider::AddNotification(cell, find ? find->Task().TaskIconId : "icon_acacia", "menu_green",
                                               find ? LM("random_nature_expansion_found_notification", LM(find->Name()))
                                                    : LM("random_nature_expansion_notification"));
    }

    template <class Kind>
    CellContext::TaskPtr Grow(CellContext& cell, EventSoundType sound)
    {
        if (cell.HasTask(Kind::TaskName))
            return nullptr;
        return TaskTemplate::CreateTaskFrom<Kind>(cell, [&](CellTask& task) { FadeIn(task, cell, sound); });
    }

    std::vector<std::string> _cells;

    BOOST_DESCRIBE_CLASS(RandomNatureExpansion, (GameEvent), (), (), (_cells))
};

}

template const ClassInfo& ClassOf<Events::RandomNatureExpansion>();
