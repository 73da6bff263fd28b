/*
 * Lowers what the held regions yield as their number grows, and lifts the loss once MenesProjects
 * has ended. Update counts the regions, keeps the icon in step and hands a changed share to
 * SetShareThatArrives, which stores it globally and then refreshes the cells.
 */
#include "events/world/economy/inefficiency.h"

#include "events/engine/event.h"
#include "events/world/economy/held_regions.h"

template const ClassInfo& ClassOf<Events::Inefficiency>();

namespace Events {

namespace {

int PercentThatArrives(int regions)
{
    // Two regions give 60, three give 40 and seven give 17, as the division drops the fraction.
    return regions < 2 ? 100 : 120 / regions;
}

void SetShareThatArrives(float share)
{
    Global::GlobalsEvent().InefficiencyModifier = share;
    for (CellContext* cell : HeldRegions())
        cell->SocietyContext()->UpdateCellResources(*cell);
    // The share also counts for a deposit on nobody's land, where only a scout stands.
    for (CellContext* cell : GameContext::Current().Varnu->CellsWhere(&CellContext::WorkersCount))
        cell->UpdateProductivity();
}

}

void Inefficiency::Update()
{
    _controlledRegionCount = static_cast<int>(HeldRegions().size());
    const bool weighs = _controlledRegionCount > 1;
    if (weighs && !_inRun)
        UI().AddEffect({.Icon = "icon_djed",
                        .Background = "menu_red",
                        .Method = "ShowEffect",
                        .Tooltip = "event_inefficiency_title"});
    if (!weighs && _inRun)
        UI().DeleteEffect();
    _inRun = weighs;

    // The cells are refreshed only when the share differs, as when a third region takes it from
    // 0.6 to 0.4.
    const float share = GetDebuffModifier(0);
    if (!MathUtility::Approximately(share, Global::GlobalsEvent().InefficiencyModifier))
        SetShareThatArrives(share);
}

bool Inefficiency::IsEnded()
{
    return GC().WasEventEnded("MenesProjects");
}

void Inefficiency::End()
{
    SetShareThatArrives(1);
}

float Inefficiency::GetDebuffModifier(int additionalRegions) const
{
    // With two regions held, asking for one more gives 120 / 3 percent, thus 0.4.
    return Finished() ? 1 : PercentThatArrives(_controlledRegionCount + additionalRegions) * 0.01f;
}

void Inefficiency::ShowEffect()
{
    UI().ShowDialog({.Header = "event_inefficiency_title",
                     .Message = LM("event_inefficiency_text", 100 - PercentThatArrives(_controlledRegionCount)),
                     .Fresco = "unhappy-4"});
}

void Inefficiency::OnMenesProjectsEnded()
{
    // The flag is cleared as it is read, so the icon is deleted only if it was shown.
    if (std::exchange(_inRun, false))
        UI().DeleteEffect();
    // An event that does not run has End called directly, so that the share goes back to 1 in that
    // case too.
    IsRun() ? EndNow() : End();
}

}
