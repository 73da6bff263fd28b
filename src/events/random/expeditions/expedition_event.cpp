/*
 * Brings an expedition home with a story. Begin notes the region's name and hands the cell to
 * ComeHome, where a derived event may fill the stores through UnloadShare or Unload and tell the
 * tale through ShowEffect. Unload and ShowRegion are static and take the UI and the cell from the
 * caller, so they need no event of this class.
 */
#include "events/random/expeditions/expedition_event.h"

#include "events/random/show_place.h"
#include "world/resource_texts.h"

template const ClassInfo& ClassOf<Events::ExpeditionEvent>();

namespace Events {

void ExpeditionEvent::Unload(UIProxy ui, const CellContext& cell, const Load& load)
{
    for (const auto& [resourceId, amount] : load)
        GameContext::Current().ResourcesContext[resourceId].Add(amount);
    const std::string region = LocalizationManager::WithoutArticle(Global::GetRegionName(cell.ID()));
    ui.AddNotification({.Icon = "icon_djed",
                        .Background = "menu_green",
                        .Method = "MoveCamera",
                        .Tooltip = LM("strategic_resource_expedition_notification", region,
                                      ResourceTexts::List("+", ResourceTexts::ToAmounts(load)))});
}

void ExpeditionEvent::ShowRegion(UIProxy ui, const CellContext* cell)
{
    if (cell && cell->IsExplored())
        ui.MoveCameraTo(*cell);
}

void ExpeditionEvent::Begin()
{
    CellContext* cell = CurrentCell();
    // Without a cell there is neither a load nor a dialog.
    if (!cell)
        return;
    // Set before ComeHome, whose texts use it.
    _regionName = Global::GetRegionName(cell->ID());
    ComeHome(*cell);
}

void ExpeditionEvent::UnloadShare(const CellContext& cell, float factor)
{
    Load load = GC().GetResultForExpedition(cell);
    // Each amount is rounded down by itself: half of 7 is 3, and half of 1 is 0.
    for (auto& [resourceId, amount] : load)
        amount = static_cast<float>(MathUtility::Floor(amount * factor));
    Unload(UI(), cell, load);
}

void ExpeditionEvent::ShowEffect(EventDialog dialog, bool leadsToRegion)
{
    if (dialog.Fresco.empty()) {
        dialog.Fresco = Global::GetFrescoByLand(CurrentCell());
        dialog.Foreground = Good() ? "expedition_happy" : "expedition_unhappy";
    }
    // Replaces whatever buttons the dialog came with.
    if (leadsToRegion)
        dialog.Buttons = {ShowPlaceButton(UI(), CurrentCellId())};
    PlaySoundInQueue(Good() ? EventSoundType::Positive : EventSoundType::Negative, true);
    UI().ShowDialog(std::move(dialog));
}

}
