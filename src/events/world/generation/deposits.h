#pragma once

/// Lays stone, metals, woods and precious goods into the land map, never two into one cell.
void GenerateStrategicResources();
