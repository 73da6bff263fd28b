/*
 * Weighs the stores of the current game against two tables, one of goods to put by for trials and
 * one of everyday wants. Stock and Income read the game, and the other functions build on them:
 * Spare takes Savings off the stock, and Worth adds Savings to the everyday want before it prices
 * one more unit. Nothing is kept between calls, so an answer changes as soon as the game does.
 */
#include "playtest/sensible/needs.h"

#include "core/game_context.h"

#include <cmath>

namespace {

/// From some turns before a trial to its end. Stores rot, so it is no use to begin earlier.
constexpr struct {
    // Both turns belong to the span. Savings takes the first row that fits, so spans of the same
    // good must not overlap.
    int From, Until;
    std::string_view Id;
    float Amount;
} TrialSavings[] = {
    {60, 74, "production", 30},    {60, 74, "food", 30},          {60, 74, "authority", 40},
    {80, 118, "army", 300},        {98, 116, "luxury", 100},      {100, 116, "production", 60},
    {130, 166, "authority", 90},   {145, 164, "production", 120}, {170, 202, "army", 600},
    {176, 202, "production", 500}, {176, 202, "food", 400},       {252, 275, "production", 700},
    {252, 275, "food", 700},       {252, 275, "luxury", 300},     {245, 301, "authority", 600},
    {276, 301, "luxury", 500},     {276, 301, "army", 600},       {276, 301, "food", 300},
};

/// The store that is wanted in quiet times, and what a good is worth while it stands there.
constexpr struct {
    std::string_view Id;
    float Store, StorePerHead, Worth;
} Wants[] = {
    {"food", 14, 1.5f, 1},      {"production", 12, 2, 1}, {"luxury", 3, 1, 1},
    {"authority", 10, 1, 1.5f}, {"army", 0, 6, 0.7f},
};
constexpr float WorthOfCulture = 1;
constexpr int TurnsAhead = 8;

}

float Needs::Stock(std::string_view id)
{
    return GameContext::Current().ResourcesContext[id].Count();
}

float Needs::Income(std::string_view id)
{
    return GameContext::Current().ResourcesContext[id].Production();
}

float Needs::Outlook(std::string_view id, int turns)
{
    return Stock(id) + turns * Income(id);
}

float Needs::Savings(std::string_view id)
{
    // A small people puts nothing by, so its whole stock counts as spare.
    if (GameContext::Current().Population() < SmallPeople)
        return 0;
    const int turn = GameContext::Current().Turn();
    for (const auto& saving : TrialSavings)
        if (saving.Id == id && saving.From <= turn && turn <= saving.Until)
            return saving.Amount;
    return 0;
}

float Needs::Spare(std::string_view id)
{
    return Stock(id) - Savings(id);
}

float Needs::Worth(std::string_view id, float income)
{
    // Culture has no row and keeps one fixed worth, however much there is.
    const auto want = std::ranges::find_if(Wants, [&](const auto& row) { return row.Id == id; });
    if (want == std::end(Wants))
        return WorthOfCulture;
    const float wanted = want->Store + want->StorePerHead * GameContext::Current().Population() + Savings(id);
    // The income is the caller's, not the present one, so a change can be priced before it is
    // made.
    const float outlook = Stock(id) + TurnsAhead * income;
    if (outlook < 0) // hunger kills, the other lacks only harm
        return want->Worth * (id == "food" ? 20 : 4);
    const bool feedsGrowth = id == "food" && GameContext::Current().Population() < SmallPeople;
    // An outlook equal to the want gives just the base worth, an empty store three times as much,
    // and a growing one ever less. For production with 10 people and no savings the want is 12 +
    // 20 = 32: at 32 it is 48 / 48 = 1, at 0 it is 48 / 16 = 3.
    return (feedsGrowth ? 4 : want->Worth) * 1.5f * wanted / (outlook + 0.5f * wanted);
}
