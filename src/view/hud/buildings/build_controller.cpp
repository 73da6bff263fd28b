/*
 * Feeds the screen of buildings with cards, a selection and a scroll position. Any change of a
 * context marks it dirty, and UpdateState reads the buildings anew. The actions work on
 * SelectedBuilding, which is null after each opening until select finds one, so each of them
 * checks for that.
 */
#include "view/hud/buildings/build_controller.h"

#include "core/game_context.h"
#include "core/map_view.h"
#include "core/settings/global_config.h"
#include "shell/common/qt_text.h"

BuildController::BuildController(QObject* parent) : ModalView("buildings", parent)
{
    On(Context::AnyChanged(), [this] { MarkDirty(); });
}

std::vector<const BuildingContext*> BuildController::Buildings()
{
    std::vector<const BuildingContext*> buildings;
    for (const auto& [id, building] : GameContext::Current().Buildings)
        buildings.push_back(building.get());
    std::ranges::sort(buildings, {}, &BuildingContext::Index);
    return buildings;
}

int BuildController::CountAvailable()
{
    if (GameContext::Current().UIState().State().BuildingsButtonLocked)
        return 0;
    return int(std::ranges::count_if(Buildings(), &BuildingContext::CanBeBuilded));
}

void BuildController::Show()
{
    SelectedBuilding = nullptr;
    ModalView::Show();
    // ScrollToActual uses the first building that can be started without checking that there is
    // one.
    if (CountAvailable() > 0)
        Start(ScrollToActual());
}

void BuildController::UpdateState()
{
    // Counted even while the screen is closed, because the badge shows it then too.
    _available = CountAvailable();
    if (!IsActive())
        return;
    QList<BuildingView> cards;
    for (const BuildingContext* building : Buildings()) {
        cards << BuildingView::Of(*building);
        // Ends as the X of the last building by index, which ScrollToActual also takes for the
        // width of the grid.
        _columns = building->Record().X;
    }
    _cards.SetRows(cards);
}

Routine BuildController::ScrollToActual()
{
    const auto buildings = Buildings();
    const int column = (*std::ranges::find_if(buildings, &BuildingContext::CanBeBuilded))->Record().X;
    const RoutineRunner& clock = RoutineRunner::Instance();
    // The 1 only lets the loop begin. It ends on exact equality, which the clamp below reaches by
    // returning the target itself once that is within a step. Closing the screen ends it too.
    for (qreal left = 1; left != 0 && IsActive();) {
        const double before = clock.Now();
        co_await NextFrame{};
        const qreal farthest = std::max(buildings.back()->Record().X * ElementWidth - _viewportWidth, 0.0);
        // Leaves two columns to the left, but never scrolls past the end. Column 6 asks for 4 *
        // 326 = 1304; with 7 columns and a viewport of 1000 it gets 2282 - 1000 = 1282.
        const qreal target = std::clamp<qreal>((column - 2) * ElementWidth, 0, farthest);
        const qreal step = GlobalConfig::Instance().DialogScrollSpeed * (clock.Now() - before);
        _scroll = std::clamp(target, _scroll - step, _scroll + step);
        left = target - _scroll;
        MarkDirty();
    }
}

void BuildController::select(const QString& id)
{
    SelectedBuilding = FindIn(GameContext::Current().Buildings, id.toStdString());
    MarkDirty();
}

QString BuildController::SelectedId() const
{
    return SelectedBuilding ? ToQt(SelectedBuilding->ID()) : QString();
}

bool BuildController::CanBuild() const
{
    return SelectedBuilding && (SelectedBuilding->CanBeBuilded() || SelectedBuilding->IsOnProgress());
}

QString BuildController::BuildLabel() const
{
    return SelectedBuilding && SelectedBuilding->IsOnProgress() ? "ui_build_cancel" : "ui_build_button";
}

void BuildController::build()
{
    if (!SelectedBuilding)
        return;
    // Stopping leaves the screen open, and so does a start that fails.
    if (SelectedBuilding->IsOnProgress())
        SelectedBuilding->Cancel();
    else if (SelectedBuilding->Build())
        Hide();
}

const CellContext* BuildController::SelectedCell() const
{
    return SelectedBuilding ? SelectedBuilding->FirstCell() : nullptr;
}

bool BuildController::CanLook() const
{
    const CellContext* cell = SelectedCell();
    // The lock of the map button does not matter for a cell of the city.
    return cell && (cell->CityCell() || !GameContext::Current().UIState().State().MapButtonLocked);
}

void BuildController::lookTo()
{
    if (!CanLook())
        return;
    MapDragController::Instance().LookToAsync(*SelectedCell());
    Hide();
}
