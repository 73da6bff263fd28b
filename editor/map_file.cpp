/*
 * Turns the JSON files of a map into a MapFile in world units. ReadMap reads the map and its
 * scenery, places everything around the middle, and hands each cell to ReadCell. Missing files and
 * missing required keys end in an exception, while optional keys leave the defaults of EditorCell.
 */
#include "editor/map_file.h"

#include "core/base/game_text.h"

#include <algorithm>
#include <fstream>

namespace {

std::string ReadFile(const std::filesystem::path& path)
{
    std::ifstream file(path, std::ios::binary);
    if (!file)
        throw std::runtime_error("cannot read " + path.string());
    return std::string(std::istreambuf_iterator(file), {});
}

template <class T>
void ReadIfThere(const Json& from, const char* key, T& value)
{
    if (const Json* json = from.as_object().if_contains(key))
        value = FromJson<T>(*json);
}

GroundPoint PointOf(const Json& x, const Json& y)
{
    return {float(ToNumber(x)), float(ToNumber(y))};
}

EditorCell ReadCell(const Json& json, GroundPoint middle, float unit)
{
    EditorCell cell;
    cell.ID = FromJson<std::string>(json.at("ID"));
    cell.LandscapeId = FromJson<std::string>(json.at("LandscapeId"));
    ReadIfThere(json, "LandTypeId", cell.LandTypeId);
    ReadIfThere(json, "Direction", cell.Direction);
    ReadIfThere(json, "BaseCapacity", cell.BaseCapacity);
    ReadIfThere(json, "ExploredByDefault", cell.ExploredByDefault);
    ReadIfThere(json, "AccesibleByDefault", cell.AccesibleByDefault);
    ReadIfThere(json, "HasCult", cell.HasCult);
    cell.Place = middle + PointOf(json.at("X"), json.at("Y")) * unit;
    // Corners are relative to their cell, so Place has to be set first. With a place of 1512 and a
    // unit of 256, a corner at -0.5 lies at 1384.
    for (const Json& corner : json.at("Borders").as_array())
        cell.Outline.push_back(cell.Place + PointOf(corner.at("x"), corner.at("y")) * unit);
    return cell;
}

}

const EditorCell* MapFile::CellAt(GroundPoint point) const
{
    // Where outlines overlap, the first cell wins. The pointer leads into Cells and holds until
    // that list changes.
    const auto found = std::ranges::find_if(Cells, [=](const EditorCell& cell) { return cell.Holds(point); });
    return found == Cells.end() ? nullptr : &*found;
}

MapFile ReadMap(const std::filesystem::path& data, const std::string& name)
{
    const Json map = ParseGameText(ReadFile(data / "maps" / (name + ".json")));
    const Json scenery = ParseGameText(ReadFile(data / "terrain" / (name + "_scenery.json")));
    // The bounds are half the size, so they serve as the middle too: a BoundsX of 1000 gives a
    // width of 2000.
    const GroundPoint middle = PointOf(map.at("BoundsX"), map.at("BoundsY"));
    const float unit = name == "city" ? 512 : 256;
    const auto toWorld = [=](const Json& pair) { return middle + PointOf(pair.at(0), pair.at(1)) * unit; };

    MapFile result{name, middle.X * 2, middle.Z * 2, {}, {}, {}};
    for (const Json& cell : map.at("Cells").as_array())
        result.Cells.push_back(ReadCell(cell, middle, unit));
    for (const auto& [id, place] : scenery.at("Stands").as_object())
        result.Stands.push_back(toWorld(place));
    // Each line fills the list just added for it.
    for (const Json& line : scenery.at("River").as_array())
        std::ranges::transform(line.as_array(), std::back_inserter(result.Rivers.emplace_back()), toWorld);
    return result;
}

std::vector<TerrainInfo> ReadTerrainFile(const std::filesystem::path& path)
{
    return ReadTerrain(ReadFile(path));
}
