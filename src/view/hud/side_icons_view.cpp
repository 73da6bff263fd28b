/*
 * Turns the game's event and notification icons into rows for QML and carries clicks back to them.
 * UpdateState rebuilds both lists, and KeyOf gives an icon a number that stays the same between
 * updates. QML sends that number back, and Apply finds the icon and its list by it. Whether a
 * tooltip is open is kept in the entries, so it survives the rebuilding of rows.
 */
#include "view/hud/side_icons_view.h"

#include "core/game_context.h"
#include "shell/common/qt_text.h"

SideIconsView::SideIconsView(QObject* parent)
    : ContextView(parent), _isExplanationDue(GameContext::Current().IsTutorialOn())
{
    // Besides the lists, each icon and the event behind it may change.
    On(Context::AnyChanged(), [this] { MarkDirty(); });
}

bool SideIconsView::HasNotificationsTooltip() const
{
    // Counts over both columns; a single open tooltip is not enough.
    return std::ranges::count_if(_entries, [](const auto& entry) { return entry.second.IsOpen; }) > 1;
}

void SideIconsView::UpdateState()
{
    _effects.SetRows(RowsOf(GameContext::Current().EventIcons()));
    _notifications.SetRows(RowsOf(GameContext::Current().NotificationIcons()));
    // Runs after the rows are built, since building them adds entries, and before the open
    // tooltips are counted, so that icons which are gone do not count.
    std::erase_if(_entries, [](const auto& entry) {
        const auto icon = entry.second.Icon.lock();
        return !icon || icon->CanBeRemoved();
    });
    // The order of the tests matters: with fewer than two tooltips open the due explanation is not
    // used up. The second tooltip uses it, the explanation stays while two are open, and then it
    // does not come back.
    _explainsCloseAll = HasNotificationsTooltip() && (_explainsCloseAll || std::exchange(_isExplanationDue, false));
}

QList<SideIconRow> SideIconsView::RowsOf(IconsContext& list)
{
    list.Actualize();
    QList<SideIconRow> rows;
    for (const auto& icon : list.Icons()) {
        const int key = KeyOf(list, icon);
        const EventIcon& record = *icon->Record();
        rows << SideIconRow{.key = key,
                            .iconId = ToQt(record.IconId),
                            .backgroundId = ToQt(record.BackgroundId),
                            .words = ToQt(LM(record.Tooltip)),
                            .turnsLeft = icon->TurnsLeft(),
                            .isOpen = _entries.at(key).IsOpen};
    }
    return rows;
}

int SideIconsView::KeyOf(IconsContext& list, const IconsContext::IconPtr& icon)
{
    for (const auto& [key, entry] : _entries)
        if (entry.Icon.lock() == icon)
            return key;
    // Numbers start at 1 and are not reused, so a late call from QML with an old key finds
    // nothing.
    const int key = ++_lastKey;
    // An icon without words starts closed, even if its record asks to be shown on load.
    _entries[key] = {&list, icon, icon->Record()->ShowOnLoad && !icon->Record()->Tooltip.empty(),
                     icon->OnHideTooltip.Subscribe([this, key] { hideTooltip(key); })};
    return key;
}

void SideIconsView::Apply(int key, void (IconsContext::*action)(IconsContext::IconPtr))
{
    const auto entry = _entries.find(key);
    // The locked pointer keeps the icon alive while the action runs, even if the list lets go of
    // it. An unknown key or an expired icon is passed over.
    if (const auto icon = entry == _entries.end() ? nullptr : entry->second.Icon.lock())
        (entry->second.List->*action)(icon);
}

void SideIconsView::press(int key)
{
    hideTooltip(key);
    Apply(key, &IconsContext::Press);
}

void SideIconsView::dismiss(int key)
{
    Apply(key, &IconsContext::Dismiss);
}

void SideIconsView::hideTooltip(int key)
{
    if (const auto entry = _entries.find(key); entry != _entries.end())
        entry->second.IsOpen = false;
    MarkDirty();
}

void SideIconsView::hideAllNotifications()
{
    for (auto& [key, entry] : _entries)
        entry.IsOpen = false;
    MarkDirty();
}
