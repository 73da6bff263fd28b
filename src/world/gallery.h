#pragma once

#include <string>
#include <vector>

/// What the gallery shows of one monument.
struct GalleryCard {
    std::string Id, ImageId, Title;
    bool Unlocked = false;
    /// Of a locked card it tells what opens it.
    std::string Tooltip;
    /// The picture over the whole screen; none when the game has no such wonder.
    std::string ConceptImageId, Caption, Color;
    /// The page that tells more.
    std::string Fresco, Details;
};

/// Column by column, with what the player has unlocked in any game. It needs no running one.
std::vector<GalleryCard> GalleryCards();
