/*
 * Plays the banner as a coroutine, offered to GameController through two callbacks. OnTurn sets
 * the population first and then runs OnTurnTips, which can also run alone and leaves that label as
 * it was.
 */
#include "view/hud/next_turn_panel_view.h"

#include "core/game_controller.h"
#include "core/settings/localization_manager.h"
#include "view/hud/stats_view_controller.h"
#include "shell/common/glance.h"
#include "shell/common/qt_text.h"

NextTurnPanelView::NextTurnPanelView(QObject* parent) : ContextView(parent)
{
    _fade.Hide();
    On(_fade.OnChanged, [this] { MarkDirty(); });
    GameController::Instance().TurnBanner = [this] { return OnTurn(); };
    GameController::Instance().TurnTips = [this] { return OnTurnTips(); };
}

NextTurnPanelView::~NextTurnPanelView()
{
    // The callbacks hold this view's address and must not outlive it.
    GameController::Instance().TurnBanner = nullptr;
    GameController::Instance().TurnTips = nullptr;
}

Routine NextTurnPanelView::OnTurn()
{
    _populationLabel = ToQt(LM("ui_population_label", StatsViewController::People()));
    co_await OnTurnTips();
}

Routine NextTurnPanelView::OnTurnTips()
{
    const GameContext& game = GameContext::Current();
    // The choice of text tells the era, so the year goes in without its sign: -50 is passed as 50.
    _mainLabel = ToQt(LocalizationManager::GetWithoutRounding(
        game.Year() < 1 ? "ui_next_turn_label_ac" : "ui_next_turn_label", game.CityName(), std::abs(game.Year())));
    Glance& glance = Glance::Instance();
    // The fade is not awaited, so the wait of 1.5 begins together with it.
    _fade.FadeIn(1);
    co_await glance.Last(1.5);
    // A glance that was cut short skips the fading out and hides the banner at once.
    if (!glance.WasJustEnded()) {
        _fade.FadeOut(1);
        co_await glance.Last(1);
    }
    _fade.Hide();
}
