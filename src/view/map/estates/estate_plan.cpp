/*
 * Looks up, by the name of a map object, the fixed recipe by which its cell is furnished: ground,
 * fence, pieces and how they spread. The two functions at the end swap such a plan for a nameless
 * one that shows it under construction or fallen. Everything here is constant data that lives as
 * long as the program, so callers may keep the pointers, and LandUse can tell plans apart by
 * address.
 */
#include "view/map/estates/estate_plan.h"

#include <algorithm>

namespace {

using enum EstatePlan::Spread;

constexpr EstatePlan::Piece House{"house", 25}, MudHouse{"mud_house", 24}, Hut{"hut", 16}, Granary{"granary", 30},
    TownHouse{"town_house", 27}, LowTownHouse{"low_town_house", 26}, Kiln{"kiln", 22}, Jars{"jars", 13},
    GemStall{"gem_stall", 22}, WarTent{"war_tent", 21}, HideTent{"hide_tent", 20}, Tower{"tower", 23},
    Soldiers{"soldiers", 23, true}, Graves{"graves", 18}, Obelisk{"obelisk", 25}, Guardian{"guardian", 20, true},
    Shrine{"shrine", 26}, Villa{"villa", 28}, Pond{"pond", 27}, Palm{"palm", 22, true},
    FruitTree{"fruit_tree", 18, true}, Vines{"vines", 21}, Byre{"byre", 26}, Cow{"cow", 22, true},
    BrownCow{"brown_cow", 22, true}, Goat{"goat", 15, true}, Sheaves{"sheaves", 16}, Linen{"linen", 24},
    Ruin{"ruin", 30}, Rubble{"rubble", 19}, DeadTree{"dead_tree", 17, true}, RisingHouse{"rising_house", 30},
    Bricks{"bricks", 17}, Stakes{"stakes", 24};

constexpr bool Paved = true;
// The top byte is the opacity: 0xd0 is 208 of 255, about 82 percent. Plans with 0 as their ground
// have a fully transparent one.
constexpr QRgb Earth = 0xd0d6a76c, Trodden = 0xc0c9a26a, Ash = 0xb88c7f74;

// clang-format off
const EstatePlan Plans[]{
    {"houses", Quarter, Earth, "", {House}, {MudHouse, House, House, Palm}, 22},
    {"advanced_planning", Quarter, 0xe8d8c4a0, "mud_wall", {TownHouse}, {LowTownHouse, TownHouse}, 22, Paved},
    {"workshop", Yard, 0xc8cf9868, "", {{"workshop", 40}, {"workshop", 34}}, {Kiln, Jars, Kiln, Bricks}, 14},
    {"jewellery_workshop", Yard, 0xd8a9c9bb, "mud_wall", {{"jeweller", 36}, {"jeweller", 29}}, {GemStall, {"gold_bars", 15}}, 11, Paved},
    {"barraks", Yard, 0xd0e3c283, "palisade", {{"barracks", 39}, Soldiers, Soldiers}, {WarTent}, 11},
    {"advanced_barraks", Yard, 0xe0c4ab88, "rampart", {{"fortress", 44}, Tower, Tower}, {Soldiers, WarTent}, 10, Paved},
    {"cemetery", Yard, 0xc0b3a596, "stone_wall", {{"tomb_chapel", 34}}, {Graves, {"mound", 19}, Graves}, 20},
    {"temple", Yard, 0xf0f3e4be, "temple_wall", {{"temple", 48}}, {Shrine, Obelisk, Guardian, Palm}, 12, Paved},
    {"palace", Yard, 0xe8ecc498, "palace_wall", {{"palace", 48}, Pond}, {Villa, Palm, Palm}, 14, Paved},

    {"pasture", Field, 0x7098c050, "fence", {Byre}, {Cow, BrownCow, Goat}, 11},
    {"garden", Field, 0, "mud_wall", {Pond}, {FruitTree, Vines, FruitTree, FruitTree}, 16},
    {"field_grain", Field, 0, "", {Granary, {"plough", 28, true}}, {Sheaves}, 5},
    {"field_flax", Field, 0, "", {Linen, Linen}, {{"flax_bed", 17}}, 9},

    {"Houses_1", Village, Trodden, "", {Granary}, {Hut, MudHouse, Hut}, 12},
    {"Houses_2", Village, Trodden, "", {Granary}, {MudHouse, House, Palm}, 12},
    {"Houses_3", Village, Trodden, "", {Granary, Shrine}, {House, MudHouse}, 12},
    {"Houses_4", Village, Trodden, "", {TownHouse}, {House, LowTownHouse, MudHouse}, 12},
    {"Pasture_1", Village, Trodden, "", {Byre}, {Goat}, 12},
    {"Pasture_2", Village, Trodden, "", {Byre}, {Goat, Cow}, 12},
    {"Pasture_3", Village, Trodden, "", {Byre, Hut}, {Cow, BrownCow, Goat}, 12},
    {"Pasture_4", Village, Trodden, "", {Byre, Byre}, {BrownCow, Cow}, 12},
    {"camp", Village, Trodden, "", {{"totem", 22}}, {HideTent, Hut}, 5},
};

// This plan and the next three stand outside the table, so no name can find them; only SiteOf and
// RuinsOf hand them out.
const EstatePlan BuildingSite{"", Yard, 0xa0a87c4c, "", {RisingHouse, RisingHouse}, {Bricks, Stakes, RisingHouse}, 6};
const EstatePlan Clearing{"", Yard, 0x80946a40, "", {}, {Stakes}, 6};
const EstatePlan Ruins{"", Yard, Ash, "", {{"ruin", 38}}, {Ruin, Rubble, Ruin, DeadTree}, 12};
const EstatePlan Waste{"", Yard, Ash, "", {Ruin, Ruin}, {DeadTree, Rubble, DeadTree}, 8};
// clang-format on

}

const EstatePlan* FindEstatePlan(std::string_view name)
{
    // The search goes by exact spelling and case, so houses and Houses_1 are different plans. Over
    // a plain array it yields a raw pointer, which is why the end of the array has to be turned
    // into null.
    const auto found = std::ranges::find(Plans, name, &EstatePlan::Name);
    return found == std::end(Plans) ? nullptr : found;
}

const EstatePlan& SiteOf(const EstatePlan& plan)
{
    // The spread decides, not the name: pasture is a Field and gets the Clearing, while Pasture_1
    // is a Village and gets the BuildingSite.
    return plan.Over == Field ? Clearing : BuildingSite;
}

const EstatePlan& RuinsOf(const EstatePlan& plan)
{
    // The same split as in SiteOf, so a fallen garden turns into Waste and fallen houses into
    // Ruins.
    return plan.Over == Field ? Waste : Ruins;
}
