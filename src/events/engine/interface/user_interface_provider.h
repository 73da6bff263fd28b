#pragma once

#include <memory>
#include <string>

class CellContext;
class GameEvent;

/// An icon at the side of the screen as an event asks for it.
struct SideIcon {
    std::string Icon{};
    std::string Background{}; // "menu_green", "menu_red", "menu_violet", "menu_gold" or "menu_gray"
    std::string Method{};     // of the event, called by a press
    std::string Tooltip{};    // the key of a text or a finished one
    std::string CellId{};     // of an effect icon
    bool ShowOnLoad = true;   // of a notification: its tooltip opens by itself
};

/// The icons at the side of the screen. They come and go in step with the dialogs queued before them: each call is a
/// step of the effect queue, or done at once while that only waits for a screen that acts at once.
class UserInterfaceProvider {
public:
    /// An icon that stays while the event runs.
    static void AddEffect(std::shared_ptr<GameEvent> event, SideIcon icon);
    static void HideTooltipForEffect(std::shared_ptr<GameEvent> event);
    static void UpdateTooltipForEffect(std::shared_ptr<GameEvent> event);
    static void DeleteEffect(std::shared_ptr<GameEvent> event);

    /// A message that lives until the next end of turn.
    static void AddNotification(std::shared_ptr<GameEvent> event, SideIcon icon);
    static void DeleteNotification(std::shared_ptr<GameEvent> event);
    /// The same about a cell. A press shows the cell.
    static void AddNotification(const CellContext& cell, std::string icon, std::string background, std::string tooltip,
                                bool showOnLoad = true);
};
