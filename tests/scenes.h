#pragma once

#include "game_driver.h"

#include <boost/preprocessor/cat.hpp>

/// What an event or a kind of task needs of the world before EveryEvent or EveryTaskKind can try it. A scene stands
/// beside the tests of its subject, and may serve several:
///
///     EVENT_SCENE("RandomFire", "RandomLocust") { game.Build(game.Cell("MH03"), "houses"); }
///     EVENT_SCENE("RandomFireFighter") { event.SetCurrentCell(&game.Cell("MH03")); }
///     KIND_SCENE("FireTaskTemplate") { return TaskTemplate::CreateTaskFrom<FireTaskTemplate>(game.Cell("MH03")); }
///
/// Others have played in the same game before it.
template <class Function>
struct Scenes {
    static std::map<std::string_view, Function*>& All()
    {
        static std::map<std::string_view, Function*> all;
        return all;
    }
    Scenes(std::initializer_list<std::string_view> names, Function* scene)
    {
        for (const std::string_view name : names)
            All()[name] = scene;
    }
};

using EventScenes = Scenes<void(GameDriver&, GameEvent&)>;
using KindScenes = Scenes<CellContext::TaskPtr(GameDriver&, std::string_view)>;

#define DEFINE_SCENE(List, Result, Subject, Name, ...)                                                                 \
    static Result Name(GameDriver&, Subject);                                                                          \
    static const List BOOST_PP_CAT(Name, Listed)({__VA_ARGS__}, Name);                                                 \
    static Result Name([[maybe_unused]] GameDriver& game, [[maybe_unused]] Subject)

/// Gets `game`, a grown realm, and `event`, which is queued afterwards.
#define EVENT_SCENE(...)                                                                                               \
    DEFINE_SCENE(EventScenes, void, GameEvent& event, BOOST_PP_CAT(Scene, __COUNTER__), __VA_ARGS__)
/// Gets `game` and the name of the `kind`, and returns the task that it has put on a cell.
#define KIND_SCENE(...)                                                                                                \
    DEFINE_SCENE(KindScenes, CellContext::TaskPtr, std::string_view kind, BOOST_PP_CAT(Scene, __COUNTER__), __VA_ARGS__)
