/*
 * Turns a played game into a small record, hands it from one process to another as JSON text, and
 * sums up a batch of records in print. Watch may run many times during a game, since it only adds
 * to Seen, while Conclude overwrites the remaining fields with the state of that moment. Write and
 * Read are the two halves of one format and must change together. PrintTable and PrintUnseen work
 * on the records alone, the latter holding them against the registered classes.
 */
#include "playtest/outcome.h"

#include "core/rules/global.h"
#include "events/campaign/ending/ending.h"
#include "events/engine/game_event.h"
#include "events/engine/game_event_context.h"
#include "events/engine/globals.h"
#include "tasks/framework/task_template_source.h"

#include <boost/core/demangle.hpp>
#include <boost/json.hpp>

#include <typeindex>

namespace {

// Empty means not held and "fail" means lost; whatever else a trial reports counts as a win, so a
// new word for failure would have to be added here.
bool IsMedal(const std::string& result)
{
    return !result.empty() && result != "fail";
}

/// The wonders of the dynasties' quests that stand finished.
int CountTombs(const GameContext& game)
{
    constexpr std::string_view Others[] = {"white_wall", "main_temple", "heliopolis_temple"};
    // A finished wonder counts only if some cell carries a task under its id. That search over the
    // cells comes last, so wonders ruled out by name or as incomplete do not pay for it.
    return int(std::ranges::count_if(game.UserWonders(), [&](const auto& wonder) {
        const auto stands = [&](const CellContext* cell) { return cell->HasTask(wonder->Id); };
        return !IsOneOf(wonder->Id, Others) && !wonder->Id.starts_with("Sneferu_House") && !wonder->Incompleted
               && std::ranges::any_of(game.AllCells(), stands);
    }));
}

// Averages the two middle figures: 1, 3, 4, 8 give (4 + 3) / 2 = 3.5, and with an odd number of
// games both indices meet on the same one. There must be at least one game.
float Median(std::span<const Outcome> games, const std::function<int(const Outcome&)>& figure)
{
    std::vector<int> figures;
    std::ranges::transform(games, std::back_inserter(figures), figure);
    std::ranges::sort(figures);
    return (figures[figures.size() / 2] + figures[(figures.size() - 1) / 2]) / 2.0f;
}

// Without a colon rfind gives npos, and adding 1 wraps it to 0, so a plain name comes back whole.
// The result is a view into the argument and must not outlive it.
std::string_view WithoutNamespace(std::string_view name)
{
    return name.substr(name.rfind(':') + 1);
}

}

void Outcome::Watch()
{
    const GameContext& game = GameContext::Current();
    for (const std::string& id : game.Model().WasRun)
        Seen.emplace(WithoutNamespace(id));
    for (const auto& running : game.ActiveEvents())
        Seen.emplace(running->Event()->ID);
    // Many tasks share a kind, so each dynamic type is demangled once per call. Tasks without a
    // kind are passed over.
    std::set<std::type_index> kinds;
    for (const CellContext* cell : game.AllCells())
        for (const auto& task : cell->AssignedTasks())
            if (const TaskTemplateSource* kind = task->Task().Kind.operator->();
                kind && kinds.emplace(typeid(*kind)).second)
                Seen.emplace(WithoutNamespace(boost::core::demangle(typeid(*kind).name())));
}

void Outcome::Conclude()
{
    const GameContext& game = GameContext::Current();
    const Events::Globals& globals = Global::GlobalsEvent();
    Medals = {globals.trial_finish_1, globals.trial_finish_2, globals.trial_finish_3, globals.trial_finish_4,
              globals.trial_finish_5, globals.trial_finish_6, globals.trial_finish_7, globals.trial_finish_8};
    const bool isOver = Events::Ending::IsDecided() || game.UIState().State().TurnButtonLocked || game.Population() < 1;
    // The last trial is looked at first: a game that won it is "won" even if the turn button is
    // locked by now.
    Ending = IsMedal(Medals.back()) ? "won" : isOver ? "lost" : "open";
    Turn = game.Turn();
    People = game.Population();
    Tombs = CountTombs(game);
}

void Outcome::Write(std::FILE* file) const
{
    const auto fields = boost::json::value_from(std::tuple(Ending, Turn, People, Medals, Tombs, Seen));
    // The fields become a JSON array without names, so their order is all that Read has to go by.
    // The flush hands the text on from this process's buffer.
    std::fputs(serialize(fields).c_str(), file);
    std::fflush(file);
}

Outcome Outcome::Read(std::FILE* file)
{
    std::string text;
    std::rewind(file);
    // The letter stays an int until it is compared, for a char could not tell EOF from a real
    // byte. Text that is cut short or empty makes the parser throw.
    for (int letter; (letter = std::fgetc(file)) != EOF;)
        text += char(letter);
    Outcome game;
    auto fields = std::tie(game.Ending, game.Turn, game.People, game.Medals, game.Tombs, game.Seen);
    fields =
        value_to<std::tuple<std::string, int, int, decltype(Medals), int, decltype(Seen)>>(boost::json::parse(text));
    return game;
}

void Outcome::Print(unsigned seed) const
{
    std::printf("seed %2u: %-4s in turn %3d, %2d people, %2d tombs, trials", seed, Ending.c_str(), Turn, People, Tombs);
    for (const std::string& medal : Medals)
        std::printf(" %-6s", medal.empty() ? "-" : medal.c_str());
    std::printf("\n");
}

// Expects at least one game, for the medians as well as for front().
void PrintTable(std::span<const Outcome> games)
{
    const auto count = [&](auto fits) { return int(std::ranges::count_if(games, fits)); };
    std::printf("\nof %zu games\n", games.size());
    std::printf("wins the last trial         %d\n", count([](auto& game) { return game.Ending == "won"; }));
    std::printf("no trial skipped            %d\n",
                count([](auto& game) { return std::ranges::count(game.Medals, "") == 0; }));
    std::printf("tombs, of 42 (median)       %g\n", Median(games, &Outcome::Tombs));
    std::printf("trials won, of 8 (median)   %g\n",
                Median(games, [](auto& game) { return int(std::ranges::count_if(game.Medals, IsMedal)); }));
    std::printf("wins of each trial         ");
    for (std::size_t trial = 0; trial < games.front().Medals.size(); ++trial)
        std::printf(" %d", count([&](auto& game) { return IsMedal(game.Medals[trial]); }));
    std::printf("\n");
}

void PrintUnseen(std::span<const Outcome> games)
{
    const std::pair<const char*, const ClassInfo&> families[] = {{"event", ClassOf<GameEvent>()},
                                                                 {"task kind", ClassOf<TaskTemplateSource>()}};
    for (const auto& [family, base] : families)
        for (const ClassInfo* kind : ClassesDerivedFrom(base)) {
            const std::string name(WithoutNamespace(kind->Name));
            // Both sides have lost their namespaces, so classes of the same name in two namespaces
            // count as one. Classes without Make are not reported.
            if (kind->Make && std::ranges::none_of(games, [&](auto& game) { return game.Seen.contains(name); }))
                std::printf("unseen %s %s\n", family, name.c_str());
        }
}
