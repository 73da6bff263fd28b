/*
 * Keeps the bar of idle workers up to date, takes people in, sends them away and moves workers
 * between holders. UpdateState collects the idle count and the tooltips, and FillButtonTooltips
 * writes those of the neighbouring buttons back into the shared UI state. Where a lock flag is
 * set, the text already in that state is respected. When the last idle worker is dismissed,
 * _wasKilled freezes the count until his card has faded in the effect queue.
 */
#include "view/workers/population_view_controller.h"

#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/base/log.h"
#include "core/base/math_utility.h"
#include "core/sound/sound_system.h"
#include "events/world/economy/calamities.h"
#include "tasks/framework/effect_queue.h"
#include "shell/common/qt_text.h"
#include "tasks/framework/orders.h"
#include "view/workers/worker_2d_view.h"

#include <QPointer>

namespace {

const UIModel& State()
{
    return GameContext::Current().UIState().State();
}

/// An equal value would only make the bar redraw for ever.
void WriteIfOther(std::string UIModel::*field, std::string value)
{
    if (State().*field != value)
        GameContext::Current().UIState().Set(field, std::move(value));
}

std::string_view MapButtonKey()
{
    if (State().MapButtonLocked)
        return Global::GameParamSelected("company_sandbox") ? "ui_map_button_varnu_locked_sandbox"
                                                            : "ui_map_button_varnu_locked";
    return GameContext::Current().IsCurrentContextCityMap() ? "ui_map_button_varnu" : "ui_map_button_city";
}

// The stem gives two keys: "ui_bottom_tech" becomes "ui_bottom_tech_title" for the first line and
// "ui_bottom_tech_locked" or "ui_bottom_tech_short" for the second.
std::string ButtonTooltip(const std::string& keyStem, bool isLocked)
{
    return LM(keyStem + "_title") + '\n' + LM(keyStem + (isLocked ? "_locked" : "_short"));
}

}

PopulationViewController::PopulationViewController(QObject* parent) : ContextView(parent)
{
    GameContext& game = GameContext::Current();
    // The tooltips and the idle count draw on the game, its UI state, the two resources and the
    // cells, so the bar is bound to all of them.
    BindWith(game);
    BindWith(game.UIState());
    for (const char* id : {"food", "luxury"})
        BindWith(game.ResourcesContext[id]);
    for (CellContext* cell : game.AllCells())
        BindWith(*cell);
}

int PopulationViewController::IdleWorkers()
{
    // Derived, not stored: of 10 people with 7 at work, 3 are idle. Taking a worker off a cell is
    // therefore enough to make him idle.
    return GameContext::Current().Population() - GameContext::Current().BusyWorkers();
}

WorkerLook PopulationViewController::IdleLook()
{
    Worker2DView idler;
    idler.Show({"work_man_idleness", "001", "district_grassland", ""});
    return idler.Look();
}

void PopulationViewController::MoveWorker(ICardHolder& from, ICardHolder& to)
{
    // The chain stops at the first step that settles the matter. The same holder twice, or a
    // source that gives nobody, changes nothing. The worker is removed before he is added, and if
    // the target refuses him the source gets him back; the error is logged only when that fails
    // too.
    if (&from != &to && from.RemoveWorker() && !to.AddWorker() && !from.AddWorker())
        LogError("Error while moving worker");
}

void PopulationViewController::UpdateState()
{
    // While the last card waits to fade, the old count keeps it on the bar.
    if (!_wasKilled)
        _idle = IdleWorkers();
    const UIModel& state = State();
    _slotTooltipLocked = state.WorkerSlotTooltipLocked;
    _slotTooltip = ToQt(LM(_slotTooltipLocked ? state.WorkerSlotTooltip : "tutorial_workers"));
    _addTooltipLocked = state.CreateWorkerTooltipLocked;
    // A text set from outside still gets the price and the warnings after it; the one for
    // dismissal below is shown as it is.
    _addTooltip =
        ToQt(_addTooltipLocked ? LM(state.CreateWorkerTooltip) + '\n' + GetWorkerPrice() + GetAddWorkerWarnings()
                               : GetAddWorkerTooltip());
    _killTooltipLocked = state.DeleteWorkerTooltipLocked;
    _killTooltip = ToQt(_killTooltipLocked ? LM(state.DeleteWorkerTooltip) : GetKillWorkerTooltip());
    FillButtonTooltips();
}

void PopulationViewController::FillButtonTooltips() const
{
    const UIModel& state = State();
    // The icon follows the map even when the tooltip is locked.
    WriteIfOther(&UIModel::MapButtonIconId,
                 GameContext::Current().IsCurrentContextCityMap() ? "icon_pyramids" : "icon_house");
    if (!state.MapButtonTooltipLocked)
        WriteIfOther(&UIModel::MapButtonTooltip, LM(MapButtonKey()));
    if (!state.CultsButtonTooltipLocked)
        WriteIfOther(&UIModel::CultsButtonTooltip, ButtonTooltip("ui_bottom_cults", state.CultsButtonLoked));
    if (!state.TechsButtonTooltipLocked)
        WriteIfOther(&UIModel::TechsButtonTooltip, ButtonTooltip("ui_bottom_tech", state.TechsButtonLocked));
    if (!state.MenuButtonTooltipLocked)
        WriteIfOther(&UIModel::MenuButtonTooltip, ButtonTooltip("ui_bottom_menu", false));
    // Filled just while it is empty, so a text that is already there stays.
    if (state.TurnButtonTooltip.empty())
        WriteIfOther(&UIModel::TurnButtonTooltip, "ui_bottom_end_turn_btn_short");
}

bool PopulationViewController::CanAddWorker() const
{
    return Orders::CanAddWorker();
}

bool PopulationViewController::CanKillWorker() const
{
    return Orders::CanKillWorker();
}

std::string PopulationViewController::GetWorkerPrice() const
{
    const GameContext& game = GameContext::Current();
    return LM("ui_create_worker_cost", MathUtility::ToShortText(game.WorkerFoodCost()),
              MathUtility::ToShortText(game.WorkerLuxuryCost()));
}

std::string PopulationViewController::GetAddWorkerWarnings() const
{
    std::string warnings;
    // A loss of zero counts as false and gives no warning.
    if (const int percentLost = Events::GeneralOverpopulation::GetPercentLost(1))
        warnings += LM("ui_create_worker_crowded", percentLost);
    // A lock set in the UI state gets its own wording; any other obstacle gets the general one.
    if (!CanAddWorker())
        warnings += LM(State().CreateWorkerLocked ? "ui_can_not_be_done" : "random_pharaoh_button_text_locked");
    return warnings;
}

std::string PopulationViewController::GetAddWorkerTooltip() const
{
    return LM("ui_create_worker_tooltip", GetWorkerPrice(),
              LM("ui_create_worker_rent", Global::FoodPopulationConsumption,
                 MathUtility::ToShortText(Global::LuxuryPopulationConsumprion)),
              LM("ui_create_worker_bonus", 1), GetAddWorkerWarnings());
}

std::string PopulationViewController::GetKillWorkerTooltip() const
{
    std::string warning;
    // One warning at most, the strongest first: the last person cannot go, then dismissal is not
    // possible now, then nobody is idle and a busy worker would be hit.
    if (GameContext::Current().Population() <= 1)
        warning = LM("ui_cant_kill_worker_description");
    else if (!CanKillWorker())
        warning = LM("ui_can_not_be_done");
    else if (IdleWorkers() == 0)
        warning = LM("ui_kill_worker_busy");
    return LM("ui_kill_worker_tooltip", 1, warning, Global::FoodPopulationConsumption,
              MathUtility::ToShortText(Global::LuxuryPopulationConsumprion),
              MathUtility::ToShortText(GameContext::Current().WorkerFoodFromKill()));
}

void PopulationViewController::createWorker()
{
    // Tested here again, whatever the button shows, and refused while effects are playing.
    if (CanAddWorker() && !EffectQueue::Instance().IsRunning())
        GameContext::Current().CreateWorker();
}

void PopulationViewController::killWorker()
{
    if (!CanKillWorker() || EffectQueue::Instance().IsRunning())
        return;
    GameContext::Current().DismissWorker();
    // Relies on _idle still holding the count shown before the dismissal. From 1 to 0 the card
    // fades; from 2 to 1 the bar just shows one less; with 0 before there was no card to fade.
    if (IdleWorkers() == 0 && _idle > 0)
        WorkerKilled();
}

void PopulationViewController::WorkerKilled()
{
    // Set before the effect is queued, so that an update in between does not take the card away
    // early.
    _wasKilled = true;
    SoundController::Play("worker_disappear");
    EffectQueue::Instance().Add([bar = QPointer(this)]() -> Routine {
        if (bar) {
            bar->_isFading = true;
            bar->MarkDirty();
        }
        co_await Seconds{0.3};
        // The bar may have gone during the wait, hence the second test. Both flags fall together,
        // and the next update reads the true idle count.
        if (bar) {
            bar->_isFading = bar->_wasKilled = false;
            bar->MarkDirty();
        }
    });
}
