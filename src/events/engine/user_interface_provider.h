#pragma once

#include <memory>
#include <string>

class CellContext;
class GameEvent;

/// The icons at the side of the screen. Each call is a step of the effect queue, so that icons come and
/// go in step with the dialogs queued before them.
class UserInterfaceProvider {
public:
    /// An icon that stays while the event runs. A press calls the event's method `callback`.
    static void AddEffect(std::shared_ptr<GameEvent> event, std::string icon, std::string background,
                          std::string callback, std::string tooltip, std::string cellId = {});
    static void HideTooltipForEffect(std::shared_ptr<GameEvent> event);
    static void UpdateTooltipForEffect(std::shared_ptr<GameEvent> event);
    static void DeleteEffect(std::shared_ptr<GameEvent> event);

    /// A message that lives until the next end of turn. A press calls the event's method.
    static void AddNotification(std::shared_ptr<GameEvent> event, std::string icon, std::string background,
                                std::string callback, std::string tooltip, bool showOnLoad);
    static void DeleteNotification(std::shared_ptr<GameEvent> event);
    /// The same about a cell. A press shows the cell.
    static void AddNotification(const CellContext& cell, std::string icon, std::string background, std::string tooltip,
                                bool showOnLoad = true);
};
