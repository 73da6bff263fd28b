/*
 * Rates the mummies of a cell, draws their number and puts their task on it. AddMummyToCell runs
 * this chain: GetMummyLevel gives 0 to 6, and GetMummyCount draws from that level's row in Bands.
 * GetMummyIcon goes back from a number to a level through the same table. The kill bonus and the
 * tomb lookups stand apart from it.
 */
#include "core/rules/global.h"
#include "events/engine/globals.h"
#include "tasks/land/hazards/mummies.h"

#include <array>

namespace {

using Landscape = Consts::LandscapeType;
using Land = Consts::LandType;

/// How many mummies a level draws, and the highest count that still shows as this level.
struct MummyBand {
    int Lowest, Highest;
};
constexpr std::array<MummyBand, 6> Bands{{{5, 10}, {11, 20}, {20, 35}, {36, 60}, {61, 100}, {101, 500}}};

// Case does not matter, so "Joser" finds "joser". Where an id stands twice the first row wins, and
// -1 means no match.
int FindTomb(std::span<const Global::WonderPlace> tombs, std::string_view wonderId)
{
    const auto tomb = std::ranges::find_if(tombs, [&](const auto& known) {
        return std::ranges::equal(known.WonderId, wonderId, {}, ToLowerCase, ToLowerCase);
    });
    return tomb == tombs.end() ? -1 : static_cast<int>(tomb - tombs.begin());
}

}

int Global::GetMummyLevel(const CellContext& cell)
{
    if (cell.CityCell()) {
        const std::string& landscape = cell.LandscapeId();
        const std::string& land = cell.LandTypeId();
        if (landscape == Landscape::Floodplain || landscape == Landscape::Shore || land == Land::SwampGathering
            || land == Land::SwampHunting)
            return 1;
        if (landscape == Landscape::Hills)
            return 2;
        if (landscape == Landscape::Highlands || landscape == Landscape::Wadi)
            return 3;
    }
    // The index is the threat: 0 gives no mummies, 1 gives level 3, 4 and 5 both give level 6.
    constexpr std::array levels{0, 3, 4, 5, 6, 6};
    const int threat = cell.ThreatLevel();
    return threat >= 0 && threat < static_cast<int>(levels.size()) ? levels[threat] : 0;
}

int Global::GetMummyCount(int level)
{
    // A level outside 1 to 6 draws as level 1, so AddMummyToCell has to stop at 0 by itself.
    const MummyBand& band = level >= 1 && level <= static_cast<int>(Bands.size()) ? Bands[level - 1] : Bands[0];
    return Random(band.Lowest, band.Highest + 1);
}

std::string Global::GetMummyIcon(int mummyCount)
{
    return "icon_mummy_" + std::to_string(GetMummyLevelByCount(mummyCount));
}

int Global::GetMummyLevelByCount(int count)
{
    // Needs Bands sorted by Highest. The last row is left out, so counts above 100 all end there
    // as level 6. A count of 20 gives level 2, though level 3 can draw it too.
    const auto band = std::ranges::lower_bound(Bands.begin(), Bands.end() - 1, count, {}, &MummyBand::Highest);
    return static_cast<int>(band - Bands.begin()) + 1;
}

void Global::AddMummyToCell(CellContext& cell)
{
    const int level = GetMummyLevel(cell);
    if (level == 0)
        return;
    cell.SetMummiesCount(GetMummyCount(level));
    MummyTaskTemplate::PutOn(cell);
}

void Global::AddMummyKillBonus(int value)
{
    GlobalsEvent().MummyKillBonus += value;
}

int Global::GetMummyKillBonus()
{
    const Events::Globals& globals = GlobalsEvent();
    return globals.MummyKillBonus + (MummyKillTombsBonusAvailable() ? globals.TombsAndCemeteriesCounter : 0);
}

bool Global::MummyKillTombsBonusAvailable()
{
    const TechContext* tombs = FindIn(GameContext::Current().Techs, "tech_tombs");
    return tombs && tombs->Explored();
}

int Global::FindTombIndex(Text wonderId)
{
    return FindTomb(TombsIdToCellId, wonderId);
}

int Global::FindSneferuTombIndex(Text wonderId)
{
    return FindTomb(SneferuIdToCellId, wonderId);
}
