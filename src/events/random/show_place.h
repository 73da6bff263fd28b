#pragma once

#include "events/engine/event.h"

/// The button that closes a dialog and moves the view to the cell that it tells of.
inline DialogButton ShowPlaceButton(UIProxy ui, std::string cellId, const char* tooltip = "button_move_tooltip",
                                    float scale = 1)
{
    return {.Text = "button_move_text", .Tooltip = tooltip, .Action = [=]() mutable {
                if (const CellContext* cell = GameContext::Current().FindCell(cellId))
                    ui.MoveCameraTo(*cell, scale);
            }};
}

/// For notices that lead to another place with each press: moves the view to the first cell and takes it off the list.
inline void ShowNextPlace(UIProxy ui, std::vector<std::string>& cellIds)
{
    if (cellIds.empty())
        return;
    if (const CellContext* cell = GameContext::Current().FindCell(cellIds.front()))
        ui.MoveCameraTo(*cell);
    cellIds.erase(cellIds.begin());
}
