/*
 * Works out how strong the gift of a god is and puts it into words for the player. Most strengths
 * are a fixed size scaled by Blessing, which multiplies the power gained from Osiris by a modifier
 * that depends on the game parameters; Seth's protection and the bonus of Osiris himself go by
 * rules of their own. GetCultBonusText finds the row of a cult and calls its function, so the
 * figures belong to the moment of the call. What grows during a game is held in GlobalsEvent() and
 * raised by the Add methods.
 */
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/base/math_utility.h"
#include "events/engine/globals.h"

namespace {

constexpr float HighestShare = 80; // percent, of what a blessing takes away from others

// Both factors multiply the size: with a power of 1.04 from Osiris and neither game parameter
// selected, a size of 10 gives 10.4.
float Blessing(float size)
{
    return Global::CultPowerBonusFromOsiris() * size * Global::AllCultsPowerModifier();
}

std::string Number(float value)
{
    return MathUtility::ToShortText(value);
}

using Values = LocalizationManager::Arguments;

/// How the player reads what a god gives.
struct CultText {
    std::string_view CultId, Key;
    bool HasNotification;
    // A plain function pointer keeps the table constexpr, while the values are still read anew at
    // each call. Where HasNotification is set, the strength must come first, because a note keeps
    // the first value only.
    Values (*GetValues)();
};

using G = Global;
// The id and the key are matched by hand and need not agree: the row of "sokar" leads to a "seker"
// text.
constexpr CultText CultTexts[] = {
    {"horus", "cult_horus_bonus_view", false,
     []() -> Values {
         return {Number(G::HorusCultureBonus()), Number(G::HorusArmyBonus()), G::WorshipDuration()};
     }},
    {"seth", "cult_seth_bonus_view", false, []() -> Values { return {G::SethProtectBonus()}; }},
    {"hapi", "cult_hapi_bonus_view", false,
     []() -> Values {
         return {Number(G::HapiFoodBonus()), G::WorshipDuration()};
     }},
    {"neith", "cult_neith_bonus_view", false,
     []() -> Values {
         return {Number(G::NeithArmyBonus()), G::WorshipDuration(),
                 LocalizationManager::Get("cult_neith_bonus_view_neighborns")};
     }},
    {"ptah", "cult_ptah_bonus_view", false,
     []() -> Values {
         return {Number(G::PtahProductionBonus()), G::WorshipDuration()};
     }},
    {"sokar", "cult_seker_bonus_view", false,
     []() -> Values {
         return {Number(G::SekerWonderRentBonus()), G::WorshipDuration()};
     }},
    {"bastet", "cult_bastet_bonus_view", true,
     []() -> Values {
         return {std::to_string(G::BastetBonus()), G::WorshipDuration()};
     }},
    {"seshat", "cult_seshat_bonus_view", false,
     []() -> Values {
         return {Number(G::SeshatProductionBonus()), Number(G::SeshatLuxuryBonus())};
     }},
    {"hathor", "cult_hathor_bonus_view", false, []() -> Values { return {Number(G::HathorFoodBonus())}; }},
    {"ra", "cult_ra_bonus_view", true,
     []() -> Values {
         return {std::to_string(G::RaBonus()), G::WorshipDuration()};
     }},
    {"thoth", "cult_thoth_bonus_view", true, []() -> Values { return {Number(G::ThothCultureBonus())}; }},
    {"osiris", "cult_osiris_bonus_view", true,
     []() -> Values {
         return {Number(G::OsirisPowerBonus()), G::WorshipDuration()};
     }},
};

}

float Global::CultPowerBonusFromOsiris()
{
    return GlobalsEvent().CultPowerBonusFromOsiris;
}

float Global::AllCultsPowerModifier()
{
    // Asked first, so the weakening wins if both parameters are selected.
    if (GameParamSelected("no_gods"))
        return 1 - GameParamsNoGodsCultBuff / 100;
    return GameParamSelected("almighty_gods") ? 1 + GameParamsAlmightyGodsCultBuff / 100 : 1;
}

float Global::CultCostIncrement()
{
    return GlobalsEvent().CultCostIncrement;
}
float Global::HorusCultureBonus()
{
    return Blessing(20);
}
float Global::HorusArmyBonus()
{
    return Blessing(10);
}
float Global::HapiFoodBonus()
{
    return Blessing(10);
}
float Global::NeithArmyBonus()
{
    // The share stops at 80: a power of 9 without a game parameter would give 90.
    return std::min(Blessing(10), HighestShare);
}
float Global::PtahProductionBonus()
{
    return Blessing(10);
}
float Global::SekerWonderRentBonus()
{
    return Blessing(5);
}
float Global::SeshatProductionBonus()
{
    return Blessing(0.5f);
}
float Global::SeshatLuxuryBonus()
{
    return Blessing(0.3f);
}
float Global::HathorFoodBonus()
{
    return Blessing(0.5f);
}
float Global::ThothCultureBonus()
{
    return Blessing(1);
}
int Global::RaBonus()
{
    return MathUtility::Floor(Blessing(50));
}
int Global::BastetBonus()
{
    // Capped first and rounded down after, so a blessing of 31.2 counts as 31 and one of 90 as 80.
    return MathUtility::Floor(std::min(Blessing(30), HighestShare));
}

// Blessing has no part in this number, so it stays the same however much power Osiris adds.
int Global::SethProtectBonus()
{
    return GameParamSelected("almighty_gods") ? 3 : GameParamSelected("no_gods") ? 1 : 2;
}

int Global::WorshipDuration()
{
    return GlobalsEvent().CultDurationBonus + 5;
}

// An unknown cult gives an empty string. A note asked of a cult that has none falls back to the
// full text.
std::string Global::GetCultBonusText(Text cultId, bool notification)
{
    const auto text = std::ranges::find(CultTexts, cultId, &CultText::CultId);
    if (text == std::end(CultTexts))
        return {};
    auto values = text->GetValues();
    if (!notification || !text->HasNotification)
        return LocalizationManager::GetFormatted(text->Key, values);
    // Needs at least one value in the list, since begin() + 1 must not pass the end.
    values.erase(values.begin() + 1, values.end()); // a note says what, not for how long
    return LocalizationManager::GetFormatted(std::string(text->Key) + "_notification", values);
}

float Global::OsirisPowerBonus()
{
    constexpr float OsirisBasicPowerBonus = 4;
    // The "no_gods" parameter takes away only the basic 4; what was gained through
    // AddOsirisPowerBonus still counts.
    return (GameParamSelected("no_gods") ? 0 : OsirisBasicPowerBonus) + GlobalsEvent().OsirisPowerBonus;
}

void Global::AddOsirisPowerBonus(float modifier)
{
    GlobalsEvent().OsirisPowerBonus += modifier;
}

void Global::AddCultPowerBonusFromOsiris()
{
    // Read as percent and added, not compounded: with the basic 4 alone, two calls raise the power
    // by 0.08 in all.
    GlobalsEvent().CultPowerBonusFromOsiris += OsirisPowerBonus() * 0.01f;
}

void Global::AddSethProtects(int amount)
{
    GlobalsEvent().SethProtectAmount += amount;
    GameContext::Current().NotifySubscribers();
}

float Global::GetGeneralCultMaatCost()
{
    const CultContext* horus = FindIn(GameContext::Current().Cults, "horus");
    const auto price = horus->Prices().find("authority");
    // The price of Horus stands for the cults in general. Without an authority price, the worship
    // price is worked out from 0.
    return horus->WorshipPrice(price == horus->Prices().end() ? 0 : price->second);
}
