/*
 * Tests the state and the texts of a running game and throws at the first thing that is wrong.
 * CheckScreen, CheckCell and CheckDialog gather texts and hand them to CheckText, which has
 * FindSlip search them and names the place in its message. The checks of numbers, choices, saves
 * and the log go through Require. RoomBesideBuildings judges nothing itself and returns a number
 * for its caller to compare. No state is kept here between calls.
 */
#include "playtest/checks.h"

#include "core/saved_game/state_comparer.h"
#include "core/settings/localization_manager.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/interface/icons_context.h"
#include "game_driver.h"
#include "tasks/framework/abilities.h"
#include "tasks/improvements/buildings/improvement_kind.h"

#include <boost/json/parse.hpp>

#include <cmath>
#include <set>

namespace {

/// The first word outside of tags that is not meant for a reader, or nothing.
std::string_view FindSlip(std::string_view text)
{
    // The opening brace counts as a letter, so {0} is read as the word {0 and caught by the test
    // for braces.
    const auto isInWord = [](unsigned char letter) { return std::isalnum(letter) || letter == '_' || letter == '{'; };
    // Words are compared whole: inf is a slip, inform is not. A closed tag is jumped over, so
    // underscores in it do no harm; an unclosed < is passed like any other sign. Going on by at
    // least one letter keeps the loop moving where no word starts.
    for (auto at = text.begin(); at != text.end();) {
        const auto end = std::find_if_not(at, text.end(), isInWord);
        const std::string_view word(at, end);
        if (word.find_first_of("_{") != word.npos || IsOneOf(word, {"ERROR", "nan", "inf"}))
            return word;
        const auto tagEnd = *at == '<' ? std::find(at, text.end(), '>') : text.end();
        at = tagEnd != text.end() ? tagEnd : std::max(end, at + 1);
    }
    // Searched in the whole text, since these pieces reach into a tag, which the loop above skips.
    for (const std::string_view nothing : {"+0 <icon", "-0 <icon"})
        if (text.find(nothing) != text.npos)
            return nothing;
    return {};
}

void CheckCell(const CellContext& cell)
{
    // Stands before the test for exploration, so that locked tooltips of unexplored cells are
    // checked as well.
    if (cell.IsTooltipLocked())
        CheckText(LM(cell.TooltipText()), cell.ID());
    if (!cell.IsExplored())
        return;
    for (const auto& task : cell.AssignedTasks()) {
        const std::string place = task->Name() + " on " + cell.ID();
        if (!task->Task().TaskIconId.empty())
            CheckText(task->DynamicText() + '\n' + task->Task().TutorialTooltipText, place);
        if (cell.WorkersCount() > 0)
            for (const auto& ability : task->Task().ActivatedAbilities)
                if (ability->CanShow())
                    CheckText(ability->DynamicText(), ability->Name() + " of " + place);
    }
    for (const auto& work : cell.StrategicImprovements())
        CheckText(work->Builded() ? work->BuildedTooltip() : work->Tooltip(), work->Id() + " on " + cell.ID());
}

}

// The caller puts the sentence together before the test, so building it has to work when all is
// well too.
void Require(bool holds, const std::string& otherwise)
{
    if (!holds)
        throw std::runtime_error(otherwise);
}

void CheckLog()
{
    const std::string errors = GameDriver::TakeErrors();
    Require(errors.empty(), errors);
}

void CheckRealm(const GameContext& game)
{
    // Production may be negative, but it must be a finite number; a stock must not fall below 0
    // either.
    for (const auto& resource : game.ResourcesContext.Resources())
        Require(std::isfinite(resource->Count()) && resource->Count() >= 0 && std::isfinite(resource->Production()),
                resource->ID() + " stands at " + std::to_string(resource->Count()));
    Require(game.BusyWorkers() <= game.Population(), "more people are busy than there are");
    for (const CellContext* cell : game.AllCells()) {
        // A new set for each cell: the same task may be on two cells, but not twice on one.
        std::set<std::string> names;
        for (const auto& task : cell->AssignedTasks())
            Require(names.insert(task->Name()).second, cell->ID() + " holds " + task->Name() + " twice");
    }
}

int RoomBesideBuildings(const GameContext& game)
{
    constexpr int LentForTheCivilWar = 3;
    const GameEventController& events = GameEventController::Instance();
    // The flag counts as 1 or 0, so it takes off 3 or nothing. With a limit of 40, the event
    // active, and 5 and 2 from the other two, 30 is left before the loop takes off the housing.
    int room = game.PopulationLimit() - events.IsEventActive("CivilWarEconomy") * LentForTheCivilWar
               - events.GetEvent("PopulationLimitFromRegions")->Get<int>("_oldLimit")
               - events.GetEvent("FlatPlaceTracker")->Get<int>("_oldValue");
    for (const auto& cell : game.City->GetAllCells())
        for (const auto& building : cell->GetImprovements())
            if (building->PopulationLimitModifier > 0 && Improvements::GivesHousing(building->Id, *cell))
                room -= game.GetTotalPopulationLimit(*building);
    return room;
}

void CheckChosen(const GameContext& game, const std::string& choiceId)
{
    const auto isIt = [&](const auto& card) { return card->ID == choiceId && card->Selected; };
    Require(std::ranges::any_of(game.Model().Bonuses, isIt) || std::ranges::any_of(game.Model().GameParams, isIt),
            "there is no choice " + choiceId);
}

void CheckSameSave(const std::string& before, const std::string& after)
{
    using namespace ReflectionCompare;
    std::string differences;
    // Gathers every path that differs, so the result of AreEqual is not needed: an empty text says
    // the same.
    const auto note = [&](const Path& path) { differences += '\n' + ToText(path); };
    // Every load seeds the chance anew, has the ground drawn again and begins on the city map.
    ObjectComparer(note, {"RandomState", "TerrainNotInSync", "MapButtonTooltip"}, 0)
        .AreEqual(boost::json::parse(before), boost::json::parse(after));
    Require(differences.empty(), "the saved game reads back changed:" + differences.substr(0, 4000));
}

void CheckText(const std::string& text, const std::string& place)
{
    if (const std::string_view slip = FindSlip(text); !slip.empty())
        throw std::runtime_error(place + " shows \"" + std::string(slip) + "\" in: " + text);
}

void CheckDialog(const EventDialog& dialog)
{
    const std::string place = "the dialog of " + (dialog.Event ? dialog.Event->ID : "no event");
    CheckText(dialog.Header() + '\n' + dialog.Message(), place);
    for (const DialogButton& button : dialog.Buttons)
        CheckText(button.Text() + '\n' + button.Tooltip(), "a button in " + place);
}

void CheckScreen(const GameContext& game)
{
    const UIModel& ui = game.UIState().State();
    for (const std::string& text :
         {LM(ui.TurnButtonKey), ui.TurnButtonTooltip, ui.MapButtonTooltip, ui.CultsButtonTooltip, ui.TechsButtonTooltip,
          ui.MenuButtonTooltip, ui.CreateWorkerTooltip, ui.DeleteWorkerTooltip, ui.WorkerSlotTooltip})
        CheckText(LM(text), "a button of the bars");
    for (const IconsContext* column : {&game.EventIcons(), &game.NotificationIcons()})
        for (const auto& icon : column->Icons())
            CheckText(LM(icon->Record()->Tooltip), "the icon of " + icon->Record()->EventId + icon->Record()->CellId);
    for (const CellContext* cell : game.AllCells())
        if (cell->IsVisible())
            CheckCell(*cell);
}
