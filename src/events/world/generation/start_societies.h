#pragma once

/// Three tribes settle around the player's first village.
void InitStartSocieties();
/// Gives the dry land of the land map to the peoples of the story, to others, and to savages.
void GenerateSocietiesOnVarnuMap();
