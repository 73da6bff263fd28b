/*
 * Sets up a game in which tests can watch one cell without noise from the others. The constructor
 * strips and explores the city map, picks a cell by its landscape and gives it known yields and
 * one worker. Only the id of that cell is kept, and Land() looks the cell up on each use. Messages
 * gather as notification icons until TakeNotices() reads and clears them.
 */
#pragma once

#include "core/settings/localization_manager.h"
#include "events/engine/globals.h"
#include "events/engine/interface/icons_context.h"
#include "game_driver.h"
#include "tasks/framework/generic_effects.h"
#include "tasks/framework/task_template.h"

#include <gtest/gtest.h>

/// A city map that is explored and bare, with one worker on a cell that yields 1 food and 1 production.
class Wilderness : public GameDriver {
public:
    using Texts = std::vector<std::string>;

    explicit Wilderness(std::string_view landscape = "h_hills")
    {
        AnswerAll();
        for (const auto& cell : Game().City->GetAllCells()) {
            Strip(*cell);
            cell->SetIsExplored(true);
            // The first cell with four or more neighbours is taken, and the start cell is passed
            // over. The landscape has to occur on such a cell, because Land() relies on the id
            // stored here.
            const bool isInland = Game().GetNeighbours(*cell).size() >= 4;
            if (_id.empty() && isInland && cell->LandscapeId() == landscape && cell->ID() != Global::StartCell())
                _id = cell->ID();
        }
        Land().Resource("food").SetProductivity(1);
        Land().Resource("production").SetProductivity(1);
        // Authority yields nothing but is unlocked, so that what a task adds to it shows alone.
        Land().Resource("authority").SetProductivity(0);
        Game().ResourcesContext["authority"].SetIsUnlocked(true);
        // Two people are left idle, and the next line sends one of them to the land.
        Game().SetPopulation(Game().BusyWorkers() + 2);
        Land().SetWorkersCount(1);
        SetFood(50);
        // Drops the messages of the set-up, so that a test reads only its own.
        TakeNotices();
    }

    CellContext& Land() { return Cell(_id); }
    float Yield(std::string_view id) { return Land().Resource(id).Source().Production(); }
    void SetFood(float count) { Game().ResourcesContext["food"].SetCount(count); }

    static void Strip(CellContext& cell)
    {
        for (const auto& task : cell.AssignedTasks()) {
            task->RemoveSources();
            cell.RemoveTask(*task);
        }
    }
    /// A task that has nothing but its name.
    static CellContext::TaskPtr Mark(CellContext& cell, std::string_view name)
    {
        cell.TryAssignTask(TaskTemplate().Name(name).WithParameters({.Endless = true}).Create());
        return cell.FindTask(name);
    }
    // The qualified name is needed, since this method hides the inherited one.
    void Use(const Effect::Create& effect) { GameDriver::Use(Land(), effect); }

    /// Only the one cell takes its turns, so that nothing else changes the stocks.
    static void Pass(CellContext& cell, int turns)
    {
        for (int turn = 0; turn < turns; ++turn) {
            cell.Turn();
            cell.AfterTurn();
        }
    }
    void Pass(int turns) { Pass(Land(), turns); }

    /// The messages about cells since the last call.
    Texts TakeNotices()
    {
        Settle();
        AnswerAll();
        Texts texts;
        // A copy is walked, because dismissing changes the list. Icons with an event id are
        // dismissed too, but their text is left out.
        for (const auto& icon : std::vector(Game().NotificationIcons().Icons())) {
            if (icon->Record()->EventId.empty())
                texts.push_back(LM(icon->Record()->Tooltip));
            Game().NotificationIcons().Dismiss(icon);
        }
        return texts;
    }
    std::string ButtonText(std::string_view name)
    {
        for (const auto& ability : Land().ActivatedAbilities())
            if (ability->Name() == name)
                return ability->DynamicText();
        return {};
    }

private:
    std::string _id;
};

inline bool Tells(const std::string& text, const std::string& part)
{
    return text.find(part) != std::string::npos;
}
