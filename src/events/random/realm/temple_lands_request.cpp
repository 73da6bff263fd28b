/*
 * Carries out the priests' request for land: Begin marks the cell and announces the request,
 * ShowDialog explains what is at stake, and End punishes a refusal. Selected decides between the
 * two endings, and once set it also ends the event before Duration runs out.
 */
#include "events/random/realm/temple_lands_request.h"

#include "events/engine/event.h"
#include "events/random/show_place.h"
#include "events/world/economy/calamities.h"
#include "tasks/improvements/wonders/temple_lands.h"

namespace Events {

void RandomTempleLands::Begin()
{
    Duration = 1;
    Selected = false;
    // Read once and kept, so that the request, the refusal text and the punishment all name the
    // same amount.
    _maatDebuff = GeneralWrathOfGods::GetMaatDebuff();
    if (CellContext* cell = GC().FindCell(_targetCellId))
        FadeInTask(std::make_shared<SelectTempleLandsTemplate>(), *cell, EventSoundType::TaskPositive);
    AnnounceLater({.Icon = "icons_cult",
                   .Background = "menu_green",
                   .Method = "ShowDialog",
                   .Tooltip = "random_event_temple_lands_title"},
                  EventSoundType::Positive);
}

void RandomTempleLands::ShowDialog()
{
    UI().ShowDialog({.Header = "random_event_temple_lands_title",
                     .Message = LM("random_event_temple_lands_text", MathUtility::ToShortText(_maatDebuff), Duration,
                                   GeneralWrathOfGods::DebuffDuration),
                     .Fresco = "priests_procession",
                     .Buttons = {ShowPlaceButton(UI(), _targetCellId)}});
}

void RandomTempleLands::End()
{
    // Land was given, so there is neither a message nor any wrath.
    if (Selected)
        return;
    PlaySoundInQueue(EventSoundType::Negative, true);
    UI().ShowDialog({.Header = "random_event_temple_lands_refused_title",
                     .Message = LM("random_event_temple_lands_refused_text", MathUtility::ToShortText(_maatDebuff),
                                   GeneralWrathOfGods::DebuffDuration),
                     .Fresco = std::string(Global::GetUnhappyFresco()),
                     .Buttons = {ShowPlaceButton(UI(), _targetCellId)}});
    // The amount is copied into the lambda instead of capturing this, so the queued call doesn't
    // depend on the event still existing when it runs.
    UI().ExecuteInQueue([debuff = _maatDebuff] { GeneralWrathOfGods::Provoke(debuff); });
}

}

template const ClassInfo& ClassOf<Events::RandomTempleLands>();
