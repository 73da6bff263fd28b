#pragma once

#include <QRgb>

#include <string_view>
#include <vector>

/// What makes one kind of building known from afar: its ground, its fence, and what stands inside.
struct EstatePlan {
    struct Piece {
        std::string_view Picture;
        float Width;             // in world units
        bool TurnsRound = false; // what is lit from one side cannot
    };
    enum Spread {
        Quarter, // side by side round a square, on ground of its own
        Yard,    // over the whole cell, on ground of its own
        Field,   // over the whole cell, whose terrain is tilled for it
        Village, // close together, in the open land
    };

    std::string_view Name; // of the map object
    Spread Over;
    QRgb Ground;
    std::string_view Fence;
    /// Once each; the first gets the best place.
    std::vector<Piece> Chief;
    /// In turn, until there are so many or there is no more room.
    std::vector<Piece> Common;
    int Count;
    bool IsPaved = false;
};

/// Null for a name that has none.
const EstatePlan* FindEstatePlan(std::string_view name);
/// How it looks while it is built, and when it has fallen.
const EstatePlan& SiteOf(const EstatePlan& plan);
const EstatePlan& RuinsOf(const EstatePlan& plan);
