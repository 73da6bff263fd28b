/*
 * Keeps the texts on people, turn and year up to date. A change in any context marks the view
 * dirty, and UpdateState then writes all of them anew from the current game.
 */
#include "view/hud/stats_view_controller.h"

#include "core/game_context.h"
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/base/math_utility.h"
#include "shell/common/qt_text.h"

StatsViewController::StatsViewController(QObject* parent) : ContextView(parent)
{
    On(Context::AnyChanged(), [this] { MarkDirty(); }); // who is idle is up to the cells
}

std::string StatsViewController::People()
{
    // A worker stands for a fixed number of people, so this grows in step with the population.
    return std::to_string(GameContext::Current().Population() * GameModel::PeopleOfAWorker);
}

void StatsViewController::UpdateState()
{
    const GameContext& game = GameContext::Current();
    // Population 12 with a limit of 20 reads "12/20".
    _population = QString("%1/%2").arg(game.Population()).arg(game.PopulationLimit());
    _populationTooltip =
        ToQt(LM("ui_stats_workers_population", LM("ui_stats_workers_title"), LM("ui_stats_workers_descr"), People()));
    // With 12 workers and 9 of them busy, 3 are idle.
    _idlers = game.Population() - game.BusyWorkers();
    _idlersTooltip = ToQt(LM("ui_stats_workers_idle", MathUtility::ToShortText(game.CultureFromIdlers())));
    _emblem = ToQt(game.SocialIcon());
    _date = ToQt(LM("ui_turn_and_year", LocalizationManager::GetWithoutRounding("ui_turn", game.Turn()),
                    Global::GetYearString(game.Year())));
}
