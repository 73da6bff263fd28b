#pragma once

#include <string_view>

/// Spreads animals, plants, people and marks of the land over the city map of a new game, as many as the chosen
/// start land has. Nothing bad comes to the start cell or to the tutorial's first cell, which may be none.
void AssignStartTasks(std::string_view tutorialCellId);
