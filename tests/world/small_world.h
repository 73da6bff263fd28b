#pragma once

#include "core/game_context.h"

/// A game on a few bare cells, in which every figure can be worked out by hand. Nothing stands on
/// the cells, nobody pays for anything, and no event has begun.
class SmallWorld {
public:
    SmallWorld();
    /// Fails the test when an error was logged that it did not expect.
    ~SmallWorld();

    GameContext& Game() { return GameContext::Current(); }
    /// On the city map MH01 to MH03, on the land map ED01 to ED03; all explored, with room for 5.
    CellContext& Cell(std::string_view id) { return Game().GetCell(id); }
    ResourceContext& Resource(std::string_view id) { return Game().ResourcesContext[id]; }
    std::shared_ptr<SourceContext> AddLine(std::string_view resourceId, std::string_view typeId,
                                           const Model& owner = *MakeRecord<Model>());

    using Settings = std::function<void(CellTask& task)>;
    /// A task without a kind; it needs a worker and three turns.
    CellContext::TaskPtr Assign(CellContext& cell, std::string_view name, const Settings& settings = {});
    static std::shared_ptr<CellTask> MakeTask(std::string_view name, const Settings& settings = {});

    void Turn();
    bool IsQueued(std::string_view eventId);
    static std::string TakeErrors();
};
