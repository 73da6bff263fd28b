/*
 * Common ground for news about one people of the land map. Choose stores ids instead of pointers
 * and Target looks the people up on each use, so an event that lasts several turns notices when
 * its people is gone. The dialog, icon and outcome helpers build on that lookup.
 */
#include "events/societies/neighbours/neighbour_event.h"

#include "events/engine/event.h"
#include "events/random/show_place.h"
#include "societies/society_context.h"

template const ClassInfo& ClassOf<Events::NeighbourEvent>();

namespace Events {

void AddPeople(SocietyContext& society, int amount)
{
    // Read before the total changes, because the shares are measured against the old population.
    const int before = society.Population();
    society.SetPopulation(before + amount);
    for (CellContext* cell : society.GetSocietyCells()) {
        // Each cell changes in proportion to its people, rounded toward zero: 5 newcomers to cells
        // of 7 and 3 add 3 and 1. The product is formed in 64 bits so that it cannot overflow, and
        // the max avoids dividing by zero.
        const auto share = std::int64_t{amount} * cell->Population() / std::max(before, 1);
        cell->SetPopulation(cell->Population() + static_cast<int>(share));
    }
}

std::vector<std::string> NeighbourEvent::CellsOf(const std::function<bool(const SocietyContext&)>& accepts) const
{
    std::vector<std::string> ids;
    // HasSociety comes before the dereference, so accepts gets a real people. A people with
    // several matching cells is listed once for each of them, which makes it likelier to be drawn.
    for (const auto& cell : GC().Varnu->GetAllCells())
        if (cell->IsExplored() && cell->HasSociety() && accepts(*cell->SocietyContext()))
            ids.push_back(cell->ID());
    return ids;
}

void NeighbourEvent::Choose(const std::string& cellId)
{
    const CellContext* cell = GC().FindCell(cellId);
    _cellId = cellId;
    _targetId = cell ? cell->SocietyId() : "";
    _region = Global::GetRegionName(cellId);
}

SocietyContext* NeighbourEvent::Target() const
{
    return GC().Societies().Find(_targetId);
}

void NeighbourEvent::AddGoodwill(float amount) const
{
    if (const SocietyContext* target = Target())
        target->PlayerRelationship().AddLevel(amount);
}

SideIcon NeighbourEvent::TheirIcon(const char* background, const char* method, const char* tooltip) const
{
    return {
        .Icon = Target() ? Target()->CultIconId() : "", .Background = background, .Method = method, .Tooltip = tooltip};
}

void NeighbourEvent::TellOutcome(const char* method, const char* title, EventSoundType sound)
{
    if (!Target())
        return;
    UI().AddNotification(TheirIcon("menu_gray", method, title));
    PlaySoundInQueue(sound, true);
    // The same method runs now and from the notification, so it has to work without arguments.
    SafeCall(method);
}

// Callers must have checked Target, which is dereferenced here for the tooltip.
void NeighbourEvent::ShowWithTheirPlace(EventDialog dialog)
{
    DialogButton place = ShowPlaceButton(UI(), _cellId);
    place.Tooltip = LM("event_society_strengthening_button_tooltip", Target()->CultOnlyName());
    dialog.Buttons.insert(dialog.Buttons.begin(), std::move(place));
    UI().ShowDialog(std::move(dialog));
}

}
