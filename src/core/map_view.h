#pragma once

#include "tasks/framework/effect_queue.h"

class CellContext;

/// What the rules ask of the map on screen. Without one they go on just the same.
class MapViewController : public SessionPart<MapViewController> {
public:
    /// The map has been drawn: from now on it is worth queueing what it is to show.
    bool Initialized = false;
    /// A finished wonder is being shown.
    bool WonderAnimationActive = false;
    /// Heard with the next change of the map.
    std::string SoundToPlay;

    /// Puts a patch of ground on the cell. The map draws it as soon as it shows the cell.
    void ActivateTerrain(CellContext& cell, std::string_view terrainId);
    SignalOf<CellContext&> OnTerrainActivated;
    /// Lets the clouds fade from a cell that is about to be explored.
    SignalOf<CellContext&> RemoveFogForCell;
};

/// The camera over the map. The map on screen provides the moves.
class MapDragController : public SessionPart<MapDragController> {
public:
    struct Place {
        float X = 0, Y = 0, Zoom = 0;
    };

    /// Each queues a move; to a cell on whichever map holds it, unless that map is locked. `onStart` runs as it
    /// begins. `scale` is the time of the move for LookToAsync, and nothing for the others.
    void LookTo(EffectQueue::Locker locker, const CellContext& cell, float scale = 1,
                std::function<void()> onStart = {});
    void LookToAsync(const CellContext& cell, float scale = 1);
    void LookToAsync(Place place);
    /// A jump, without the queue.
    void LookToImmediately(const CellContext& cell, float scale = 1);

    std::function<Routine(std::string cellId, float seconds)> MoveToCell;
    std::function<Routine(Place place)> MoveToPlace;
    std::function<void(const CellContext& cell, float scale)> JumpToCell;
    std::function<Place()> CurrentPlace;
};

/// The weather over the map on screen.
class EffectController : public SessionPart<EffectController> {
public:
    /// Both from 0 for none to 1.
    void SetRain(float intensity) { OnRain(intensity); }
    void SetSandstorm(float strength) { OnSandstorm(strength); }
    void RunEarthquake(float seconds) { OnEarthquake(seconds); }

    SignalOf<float> OnRain, OnSandstorm, OnEarthquake;
};
