#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// Base of the events that strike cells.
class Disaster : public CountedEvent {
protected:
    /// The player's own buildings stand there, finished and whole, and no wonder.
    static bool HasExposedBuildings(const CellContext& cell);
    /// The ids of that many of the cells, or of all there are, by chance.
    static std::vector<std::string> DrawCells(std::vector<CellContext*> cells, int count);

    /// A part of something, as the tables of disasters give it.
    struct Toll {
        int Percent, Least, Most;
        int Of(int count) const;
    };

    /// Lays a building in ruins before the player's eyes; without a name the cell's top one.
    void Ruin(CellContext& cell, std::string_view improvementId = {});
    /// The worker of the cell dies, or somebody else if he has left.
    void KillWorkerOn(std::string_view cellId, GameEvent* killer = nullptr);
    /// That of the run.
    void ShowCell();

    BOOST_DESCRIBE_CLASS(Disaster, (CountedEvent), (), (), ())
};

}
