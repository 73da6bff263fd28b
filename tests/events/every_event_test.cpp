#include "core/base/describe.h"
#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

using Ids = std::vector<std::string>;

Ids AllEvents()
{
    Ids ids;
    for (const ClassInfo* type : ClassesDerivedFrom(ClassOf<GameEvent>()))
        if (const std::string_view id = RegisteredEventId(type->Name); !id.starts_with("Test")) // of other tests
            ids.emplace_back(id);
    return ids;
}

/// Runs the events over a save, a load and two turns. The result tells what went wrong.
std::string Try(const Ids& ids)
{
    GameDriver game;
    std::vector<Json> saved;
    for (const std::string& id : ids) {
        game.Run(id)->Good();
        game.AnswerAll();
    }
    for (const std::string& id : ids) {
        const auto event = game.Events().GetEvent(id);
        saved.push_back(event->Finished() ? Json() : ToJson(event)); // what is over is forgotten
    }

    game.SaveAndLoad();

    std::string complaints;
    for (std::size_t event = 0; event < ids.size(); ++event)
        if (!saved[event].is_null() && ToJson(game.Events().GetEvent(ids[event])) != saved[event])
            complaints += ids[event] + " is another one after a load\n";
    for (int turn = 0; turn < 2; ++turn) {
        game.EndTurn();
        game.AnswerAll();
    }
    return complaints + game.TakeErrors();
}

}

TEST(EveryEvent, IsMadeSavedLoadedAndStepped)
{
    const Ids ids = AllEvents();
    const std::size_t together = 10; // many games would take long
    for (std::size_t first = 0; first < ids.size(); first += together) {
        const Ids some(ids.begin() + first, ids.begin() + std::min(first + together, ids.size()));
        if (Try(some).empty())
            continue;
        for (const std::string& id : some) // who was it?
            EXPECT_EQ(Try({id}), "") << id;
    }
}
