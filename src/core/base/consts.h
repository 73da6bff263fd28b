/*
 * Gives rules compile-time names for the string ids and turn counts they work with, grouped by
 * subject. All of it is static and constexpr, so no Consts object is needed. Ids are views of
 * string literals, valid for the whole run and compared by their exact text. IsOneOf tests an id
 * against a group such as the cell arrays, and the resource group translates between ids and icon
 * names through one private table.
 */
#pragma once

#include <algorithm>
#include <initializer_list>
#include <string_view>

// The default type lets callers pass a braced list, from which no type could be deduced. An array
// works too: "ED03" in Cells::LowerVarnu matches the third entry and gives true.
template <class Ids = std::initializer_list<std::string_view>>
constexpr bool IsOneOf(std::string_view id, const Ids& ids)
{
    // An empty list gives false, since find then returns the end at once.
    return std::ranges::find(ids, id) != std::ranges::end(ids);
}

/// The ids that rules name. The data tables use the same ones.
struct Consts {
    using Id = std::string_view;

    static constexpr Id AlternativeTextColor = "#f73834ff";

    // The prefix is not uniform: Hills is "h_hills" but Mountains is "landscape_mountains". An id
    // can therefore not be built from the constant's name.
    struct LandscapeType {
        static constexpr Id River = "h_river", Shore = "h_shore", Floodplain = "h_floodplain", Hills = "h_hills",
                            Wadi = "h_wadi", Highlands = "h_highlands", Mountains = "landscape_mountains",
                            Sea = "landscape_sea", Savannah = "landscape_savannah", Desert = "landscape_desert",
                            Oasis = "landscape_oasis", Forest = "landscape_forest";
    };

    // No id here equals one of LandscapeType, even where the constants share a name: Wadi is
    // "e_wadi" here and "h_wadi" there. Comparing across the two groups is always false.
    struct LandType {
        // of the city map
        static constexpr Id Halfdesert = "e_halfdesert", Wadi = "e_wadi", Purewater = "e_purewater",
                            Savanna = "e_savanna", Thicket = "e_thicket", Grassland = "e_grassland",
                            Wildgrove = "e_wildgrove", SwampHunting = "e_swamp_hunting",
                            SwampGathering = "e_swamp_gathering";
        // of the land map
        static constexpr Id VarnuMountains = "land_mountains", VarnuSea = "land_sea",
                            VarnuFloodplainLower = "land_floodplain_lower", VarnuFloodplain = "land_floodplain",
                            VarnuSavannah = "land_savannah", VarnuDesert = "land_desert", VarnuOasis = "land_oasis",
                            VarnuForest = "land_forest";
    };

    /// Cells that rules name.
    struct Cells {
        // of the land map
        static constexpr Id Capital = "ED03", Abydos = "ED07", Hierakonpolis = "ED09";
        // This list and UpperVarnu do not overlap; together, 3 and 7 cells, they make up the 10 of
        // Varnu.
        static constexpr Id LowerVarnu[] = {"ED01", "ED02", "ED03"};
        static constexpr Id UpperVarnu[] = {"ED04", "ED05", "ED06", "ED07", "ED08", "ED09", "ED10"};
        // Written out by hand, not joined from the parts. A cell that is added or moved must be
        // changed in each list that holds it, Provinces included.
        static constexpr Id Varnu[] = {"ED01", "ED02", "ED03", "ED04", "ED05", "ED06", "ED07", "ED08", "ED09", "ED10"};
        /// Varnu without the capital.
        static constexpr Id Provinces[] = {"ED01", "ED02", "ED04", "ED05", "ED06", "ED07", "ED08", "ED09", "ED10"};
        static constexpr Id LowerNubia[] = {"ED11", "ED12"}, UpperNubia[] = {"ED13", "ED14"};
        // Holds the cells of LowerNubia followed by those of UpperNubia, and shares none with
        // Varnu.
        static constexpr Id Nubia[] = {"ED11", "ED12", "ED13", "ED14"};
        // of the city map
        static constexpr Id River[] = {"MW01", "MW02", "MW03", "MW04", "MW05"};
        // The numbers have a gap, MS05 being followed by MS07, and two prefixes are mixed. Test
        // membership with the list, not with a range of numbers.
        static constexpr Id Saqqara[] = {"MS01", "MS02", "MS03", "MS04", "MS05", "MS07",
                                         "MS08", "MS09", "MV01", "MV02", "MV03", "MV04"};
    };

    /// Standard durations in turns.
    struct Duration {
        static constexpr int Short = 10, Medium = 20, Long = 30;
    };

    // A new resource needs both a constant and a row in Icons; without the row, both conversions
    // give empty text for it.
    struct Resource {
        static constexpr Id Food = "food", Production = "production", Culture = "culture", Authority = "authority",
                            Luxury = "luxury", Army = "army";

        /// The icon names of inline icons, and back. Empty for an unknown one.
        static constexpr Id ResourceToIcon(Id resource)
        {
            // Rows are tried in order: "food" matches the first and gives "spike". Icons may be
            // declared further down because member function bodies see the complete class.
            for (const auto& [id, icon] : Icons)
                if (id == resource)
                    return icon;
            return {};
        }
        static constexpr Id IconToResource(Id name)
        {
            // The same table read the other way: "maat" gives "authority". A result equal to the
            // input does not mean a failed lookup, as "luxury" is both an id and an icon name.
            for (const auto& [id, icon] : Icons)
                if (icon == name)
                    return id;
            return {};
        }

    private:
        // The loops unpack a row by position, resource first. Both members have the same type, so
        // swapping them would still compile but reverse the conversions.
        struct IconOf {
            Id Resource, Icon;
        };
        // Neither column may hold a value twice: the search stops at the first match, and the way
        // there and back would no longer lead to the same id.
        static constexpr IconOf Icons[] = {{Food, "spike"},     {Production, "hammer"}, {Culture, "ankh"},
                                           {Authority, "maat"}, {Luxury, "luxury"},     {Army, "sword"}};
    };

    struct Cults {
        static constexpr Id Horus = "horus", Seth = "seth", Hapi = "hapi", Neith = "neith", Ptah = "ptah",
                            Sokar = "sokar", Sekhmet = "sekhmet", Bastet = "bastet", Hathor = "hathor", Ra = "ra",
                            Thoth = "thoth", Osiris = "osiris";
    };

    // The text can differ from the constant: House is "houses", VegetableGarden is "garden" and
    // JewelryWorkshop is "jewellery_workshop".
    struct Builds {
        static constexpr Id VegetableGarden = "garden", FieldGrain = "field_grain", FieldFlax = "field_flax",
                            Cemetery = "cemetery", House = "houses", Workshop = "workshop",
                            JewelryWorkshop = "jewellery_workshop", Pasture = "pasture", Temple = "temple",
                            Palace = "palace";
    };

    struct SocietyTemplate {
        static constexpr Id Varnuians = "varnuians", Libyans = "libyan", Asians = "asian", Nubians = "nubian";
    };

    struct SocietyActivities {
        static constexpr Id Hunting = "hunting", Gathering = "gathering", Fishing = "fishing", Farming = "farming",
                            CattleBreeding = "cattle_breeding";
    };

    // Farming and CattleBreeding have the same text as in SocietyActivities, so the string alone
    // does not tell which group it came from.
    struct SocietyCultSpeciality {
        static constexpr Id OnlyVarnu = "only_varnu", CattleBreeding = "cattle_breeding",
                            WaterReservoirs = "water_reservoirs", Highland = "highland", Farming = "farming",
                            Nubia = "nubia", LowerVarnu = "lowervarnu";
    };

    struct SocietyRelationship {
        static constexpr Id Hostile = "hostile", Friendly = "friendly", Neutral = "neutral";
    };

    // Upper and lower case count. Some ids start with a capital, as "NarmerFinalBattle", others do
    // not, as "civilWarRaid", so changing the case of an id breaks the comparison.
    struct SocietyAttackType {
        static constexpr Id Raid = "raid", Subjugation = "subjugation", Annexation = "annexation",
                            SuppressionOfTheUprising = "suppressionOfTheUprising", Exile = "exile",
                            ChiefdomFormation = "chiefdomFormation", NarmerFinalBattle = "NarmerFinalBattle",
                            NarmerCounterAttack = "NarmerCounterAttack", NarmerWeakening = "NarmerWeakening",
                            CivilWarRaid = "civilWarRaid", CivilWarAnnexation = "civilWarAnnexation",
                            RuinousRaid = "ruinousRaid", SeaPeopleRaid = "seaPeopleRaid",
                            BattleWithAliens = "BattleWithAliens";
    };
};
