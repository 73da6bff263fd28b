/*
 * Saves a grab of the window as a picture and steps through modes that hide more and more of the
 * game's interface. The mode is one number from which all the hiding switches are derived, and
 * SetHudMode() is the one place that changes it: it writes the switches first, then has the cells
 * and the game notify their subscribers, and last emits changed() for QML. capture(),
 * nextHudMode() and scrollTechs() do nothing while a text field has the focus.
 */
#include "view/hud/publisher/screeshot_controller.h"

#include "core/base/player_folder.h"
#include "core/rules/global.h"
#include "shell/common/map_pointer.h"
#include "view/hud/publisher/screenshot_taker.h"
#include "view/hud/screens/tech_controller.h"

#include <QQuickWindow>

static void RefreshAllCellViews()
{
    GameContext& game = GameContext::Current();
    for (const MapContext* map : {&*game.City, &*game.Varnu})
        for (CellContext* cell : map->CellsWhere([](const auto&) { return true; }))
            cell->NotifySubscribers();
    game.NotifySubscribers();
}

bool ScreeshotController::IsTyping() const
{
    const QQuickItem* focus = window()->activeFocusItem();
    return focus && focus->isVisible() && focus->flags().testFlag(ItemAcceptsInputMethod);
}

void ScreeshotController::capture()
{
    if (IsTyping())
        return;
    // Only beside "AP" does Qt count the hours to twelve.
    const QString time = PictureTime(u"yyyyMMddhhmmss AP").section(' ', 0, 0);
    SaveImageToFile(window()->grabWindow(), PlayerFolder::Path / "screenshots" / (time + ".png").toStdString());
}

void ScreeshotController::nextHudMode()
{
    if (!IsTyping())
        SetHudMode((_hudMode + 1) % HudModeCount);
}

void ScreeshotController::SetHudMode(int mode)
{
    _hudMode = mode;
    Global::Flags& switches = Global::Switches();
    // Each mode keeps what the earlier ones hid: NoIcons is 3, so tooltips (1) and icons (3) are
    // off while workers (4) still show. NoCanvas sets no switch here; QML learns of it through
    // isCanvasShown.
    switches.DisableTooltips = _hudMode >= NoTooltips;
    switches.DisableCellIcons = _hudMode >= NoIcons;
    switches.DisableCellWorkers = _hudMode >= NoWorkers;
    MapPointer::Instance().HideAllTooltips();
    RefreshAllCellViews();
    emit changed();
}

void ScreeshotController::scrollTechs(bool toLastColumn)
{
    if (auto* techs = dynamic_cast<TechController*>(IDialog::Find("techs")); techs && !IsTyping())
        techs->ScrollToEdge(toLastColumn);
}
