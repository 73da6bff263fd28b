/*
 * Turns the state of one cell into rows of icons, yields and buttons, and taps on them into
 * orders. UpdateState builds the rows from a fresh CellIcons, unless the cell is hidden, still
 * animating or on the other map, and then reveals new tasks. The opened icon, the tapped button
 * and the selected cell are held by CellsView for all cells together, so taps write there and
 * MarkDirty asks for an update. Scale runs one zoom routine at a time, which also ends an idle
 * selection.
 */
#include "view/cells/cell_view.h"

#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/sound/sound_system.h"
#include "tasks/framework/orders.h"
#include "view/cells/cell_icons.h"
#include "view/cells/cells_view.h"
#include "view/map/camera/camera_scripts.h"
#include "view/map/map_geometry.h"
#include "shell/common/map_pointer.h"
#include "shell/common/qt_text.h"
#include "view/workers/card_controller.h"
#include "world/task_names.h"

namespace {

constexpr double TASK_ICON_FADE_TIME = 0.5, DoubleClickTime = 0.3;
constexpr double ReadingTime = 0.5; // less than that, and the second press was half of a double click
constexpr double DragCheckTime = 0.2, ZoomTime = 0.5, SelectionTime = 30;
constexpr std::size_t IconsFromAfar = 1;

/// Those that matter most, in their usual order.
void KeepFewIcons(std::vector<EffectIconArea::Icon>& icons)
{
    // Tuples compare from left to right, so an activated icon outweighs one that only holds its
    // place, and later entries merely break ties.
    const auto weight = [](const EffectIconArea::Icon& icon) {
        const EffectRow& row = icon.Row;
        return std::tuple(row.activated, !row.lockedTooltip.isEmpty(), row.key == ToQt(TaskNames::CreateSociety),
                          row.backgroundId == "work_red", row.isReady || row.needsWorker);
    };
    // The search runs backwards, so among equal weights the last icon goes first and the earlier
    // one stays. base() points one past the element found, hence the - 1.
    while (icons.size() > IconsFromAfar)
        icons.erase(std::ranges::min_element(icons.rbegin(), icons.rend(), {}, weight).base() - 1);
    for (auto& icon : icons)
        if (icon.Place == EffectIconArea::Place::Right)
            icon.Place = EffectIconArea::Place::Left;
}

}

CellView::CellView(CellContext& cell, CellsView& cells) : ContextView(&cells), _cell(cell), _cells(cells)
{
    BindWith(cell);
}

QString CellView::cellId() const
{
    return ToQt(_cell.ID());
}

QVector3D CellView::World() const
{
    return MapGeometry::Of(_cell).PlaceOf(_cell);
}

bool CellView::IsExplored() const
{
    return _cell.IsExplored();
}

bool CellView::IsShown() const
{
    return _cell.IsVisible() && _cell.CityCell() == GameContext::Current().IsCurrentContextCityMap();
}

bool CellView::IsSelected() const
{
    return _cells.SelectedCell() == this;
}

QString CellView::Opened() const
{
    return _cells.OpenedIcon().KeyOn(*this);
}

QString CellView::TappedAbility() const
{
    return _cells.ClickedAbilityIcon.KeyOn(*this);
}

QString CellView::TutorialTooltip() const
{
    return _cell.IsTooltipLocked() ? ToQt(LM(_cell.TooltipText())) : "";
}

bool CellView::HoldsTurn() const
{
    const auto hasHint = [](const auto& task) { return !task->Task().TutorialTooltipText.empty(); };
    return GameContext::Current().UIState().State().TurnButtonLocked
           && (_cell.IsTooltipLocked() || std::ranges::any_of(_cell.AssignedTasks(), hasHint));
}

// Drawing

void CellView::UpdateState()
{
    const Global::Flags& switches = Global::Switches();
    const bool isShown = IsShown();
    _hasMarker |= isShown;
    // The icons stay as they are until the clouds have lifted, or the dead worker has faded.
    if (isShown && (_cell.AnimateExploring || CellCards::Of(*this).WasKilled()))
        MarkDirty();
    else if (!_cell.IsVisible() || switches.DisableCellIcons || switches.DisableCellWorkers)
        ClearIcons();
    else if (isShown) // the other map catches up when it is shown
        ShowIcons(CellIcons(_cell));
    // Closes the mark when its row has just gone or the cell is no longer shown. It must follow
    // ShowIcons and ClearIcons, as it looks the key up in the new rows.
    if (const QString opened = Opened(); !opened.isEmpty() && (!isShown || (!ShowsYield(opened) && !ShowsIcon(opened))))
        _cells.Open({});
    RevealNewTasks();
}

bool CellView::PrepareMarker()
{
    if (_hasMarker || !_cell.IsVisible())
        return false;
    _hasMarker = true;
    ShowIcons(CellIcons(_cell));
    emit changed();
    return true;
}

void CellView::ShowIcons(const CellIcons& icons)
{
    using Place = EffectIconArea::Place;
    // From afar the yields and the caption go and the area's icons are thinned out, but the active
    // effect stays, since it is not part of that list.
    const bool isFar = !_cells.ShowsAllOf(*this);
    auto shown = icons.Area.Icons();
    if (isFar)
        KeepFewIcons(shown);

    // An unused place gets an empty list from operator[], which empties its model below. The
    // active effect is added before the others to stand first.
    QMap<Place, QList<EffectRow>> rows;
    if (icons.ActiveEffect)
        rows[Place::Central] << *icons.ActiveEffect;
    for (const auto& icon : shown)
        rows[icon.Place] << icon.Row;
    QList<AbilityRow> abilities;
    for (const auto& button : icons.Area.ButtonsOf(Opened()))
        abilities << button.Row;

    _leftColumn.SetRows(rows[Place::Left]);
    _rightColumn.SetRows(rows[Place::Right]);
    _centralRow.SetRows(rows[Place::Central]);
    _yields.SetRows(isFar ? QList<YieldRow>() : icons.Yields);
    _abilities.SetRows(abilities);
    _activeEffect = icons.ActiveEffect ? icons.ActiveEffect->key : "";
    const bool invites = !_cell.IsExplored() && _cell.WorkersCount() == 0 && icons.ActiveEffect;
    _caption = invites && icons.ActiveEffect->activated && !isFar ? ToQt(LM(TaskNames::Explore)) : "";
}

void CellView::ClearIcons()
{
    for (auto* place : {&_leftColumn, &_rightColumn, &_centralRow})
        place->SetRows({});
    _yields.SetRows({});
    _abilities.SetRows({});
    _activeEffect = _caption = "";
}

bool CellView::ShowsIcon(const QString& key) const
{
    const QList<EffectRow> rows = _leftColumn.Rows() + _rightColumn.Rows() + _centralRow.Rows();
    return std::ranges::count(rows, key, &EffectRow::key) > 0;
}

bool CellView::ShowsYield(const QString& key) const
{
    return std::ranges::count(_yields.Rows(), key, &YieldRow::key) > 0;
}

/// The event that has brought a task waits until its icon is there.
void CellView::RevealNewTasks()
{
    for (const auto& task : _cell.AssignedTasks()) {
        const QString key = ToQt(task->Name());
        // A task already fading is left to its routine; this can run again before the fade ends
        // and would start a second one.
        if (!task->Task().Activated || task->Task().Visible || _fading.contains(key))
            continue;
        if (IsShown() && ShowsIcon(key))
            Start(FadeIn(task->Name()));
        else
            MarkVisible(task->Name());
    }
}

// Takes the name by value, as a reference could dangle once the routine is suspended.
Routine CellView::FadeIn(std::string taskName)
{
    _fading.insert(ToQt(taskName));
    co_await Seconds{TASK_ICON_FADE_TIME};
    _fading.remove(ToQt(taskName));
    MarkVisible(taskName);
}

void CellView::MarkVisible(const std::string& taskName)
{
    // Looked up again by name, because the task may have gone during the fade.
    if (const auto task = _cell.FindTask(taskName))
        task->SetSilently(&CellTask::Visible, true);
    MarkDirty();
}

// Taps

void CellView::tapYield(const QString& key)
{
    if (!CardController::IsHeldBack())
        _cells.Open(ShowsYield(Opened()) ? CellsView::Mark() : CellsView::Mark{this, key});
}

void CellView::tapIcon(const QString& key)
{
    if (CardController::IsHeldBack())
        return;
    SoundController::ButtonClick();
    if (key == _activeEffect)
        TapActiveEffect(key);
    else
        _cells.Open(key == Opened() ? CellsView::Mark() : CellsView::Mark{this, key});
}

void CellView::TapActiveEffect(const QString& key)
{
    // Read before the call to Open below, which makes this key the opened one.
    const bool wasOpen = key == Opened();
    const double now = RoutineRunner::Instance().Now();
    // Every tap restarts the clock. After taps at 10.0 and 10.3 s the second is too early to
    // cancel, and so is one at 10.6; one at 11.2 counts, being 0.6 s after the last.
    const bool wasRead = now - std::exchange(_effectTappedAt, now) >= ReadingTime;
    _cells.Open({this, key});
    const auto task = _cell.FindTask(key.toStdString());
    if (task && task->Name() == TaskNames::Explore) {
        OnExploreIconClick();
    } else if (task && wasOpen && wasRead && Orders::CancelsWithClick(task->Task())) {
        _cells.Open({});
        _cell.CancelTask(task, false, true);
    }
}

void CellView::OnExploreIconClick()
{
    const double now = RoutineRunner::Instance().Now();
    const auto first = std::exchange(_firstClick, now);
    // A tap too late to be the second becomes the new first: of taps at 5.0, 5.4 and 5.6 s, the
    // last two make the double click.
    if (!first || now - *first > DoubleClickTime)
        return;
    _firstClick.reset();
    _cells.Open({});
    CardController::Instance()->OnDoubleClick(*this);
}

void CellView::tapAbility(const QString& key)
{
    if (CardController::IsHeldBack())
        return;
    // The game may have gone on since the buttons were drawn.
    const auto buttons = CellIcons(_cell).Area.ButtonsOf(Opened());
    const auto button = std::ranges::find(buttons, key, [](const auto& button) { return button.Row.key; });
    if (button == buttons.end())
        return;
    MarkDirty();
    // The first tap only marks the button, and so does each further one while it cannot order.
    // Tapping another button moves the mark there.
    if (key != TappedAbility() || !button->Row.canOrder) {
        _cells.ClickedAbilityIcon = {this, key};
        return;
    }
    _cells.ClickedAbilityIcon = {};
    _cells.Open({});
    button->Run();
    GameContext::Current().SetSelectedCell(&_cell);
    SoundController::ButtonClick();
}

// Selection

void CellView::Scale(bool up)
{
    // Two zooms at once would both write _zoom, so the former is stopped first.
    if (const auto running = _zooming.lock())
        running->Stop();
    _zooming = Start(Zoom(up));
    MarkDirty();
}

Routine CellView::Zoom(bool up)
{
    if (up) {
        co_await Seconds{DragCheckTime};
        if (MapPointer::Instance().disableDrag || MapPointer::Instance().Zooming)
            co_return; // the press was the start of a drag
    }
    // Starts from the present size, so a zoom broken off midway turns back without a jump.
    const qreal from = _zoom, to = up ? ZoomedScale : 1;
    if (qFuzzyCompare(from, to))
        co_return;
    if (up) { // beside the queue, which would keep the player waiting
        CameraScripts& camera = CameraScripts::Instance();
        Start(camera.MoveToPosition(MapGeometry::Flat(World()), ZoomTime));
        Start(camera.Zoom(1 / ZoomTime, true));
    }

    const RoutineRunner& clock = RoutineRunner::Instance();
    // The min caps the progress at exactly 1, where std::lerp returns its end value exactly, so
    // the test on _zoom does end the loop. From 1 to 1.4, 0.25 s of the 0.5 s give 1.2.
    for (const double start = clock.Now(); _zoom != to;) {
        co_await NextFrame{};
        _zoom = std::lerp(from, to, std::min(1.0, (clock.Now() - start) / ZoomTime));
        emit zoomed();
    }
    if (!up)
        co_return;
    // What stands open on the map is being read.
    for (double unusedSince = clock.Now(); clock.Now() - unusedSince < SelectionTime; co_await NextFrame{})
        if (_cells.HasOpened())
            unusedSince = clock.Now();
    // Reached after 30 s in a row with nothing open; an icon closed at second 40 puts it off to
    // second 70.
    MapPointer::Instance().HideAllTooltips();
    // Comes last, because it calls Scale(false) on the selected cell, which stops the very routine
    // that is running here.
    _cells.SetSelectedCell(nullptr);
}
