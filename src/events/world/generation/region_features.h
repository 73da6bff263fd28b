#pragma once

#include <string_view>

/// Gives regions of the land map what sets them apart, for good or ill: one or two things to some, none to others.
void GenerateSimpleTasksOnVarnuMap();
/// Fills both maps with mummies, but for a few cells to start from. The tutorial's first cell may be none.
void GenerateMummyTasks(std::string_view tutorialCellId);
