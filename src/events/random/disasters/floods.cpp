/*
 * Holds two river events, a harmful flood and a rich one. The harmful one fixes its strength,
 * houses and victims in CanWeStart, sets its chance in Begin and rolls in End; under Ptah the
 * player can pay in between to lower that chance. The drawn houses may change meanwhile, so they
 * are checked again when the flood strikes. The rich one works out its gains in Begin and waits
 * for the player's choice. Each choice marks the event complete, and End makes a random one if
 * none was made.
 */
#include "events/random/show_place.h"
#include "events/random/disasters/disaster.h"
#include "societies/society_context.h"
#include "tasks/improvements/buildings/improvement_kind.h"

namespace Events {

namespace {

bool IsMainCult(std::string_view god)
{
    return Global::GlobalsEvent().SelectedStartBonusCult == god;
}

}

/// The river comes into the houses. Ptah warns his people, who have two turns to raise the dykes.
class RandomWaterflood : public Disaster {
public:
    bool CanWeStart() override;
    void Begin() override;
    void End() override;

    void ShowDialog();
    void Build();

private:
    static constexpr int FirstTurn = 20, PercentPerBuild = 10;
    // Each toll gives percent, least and most. With 35 houses a massive flood reckons 3 and is
    // held to 2, and a disastrous one reckons 7 and is held to 4. Of 50 people they take 2 and 5.
    static constexpr struct {
        const char* Key;
        Toll Houses, Victims;
    } Powers[] = {{"massive", {10, 1, 2}, {5, 1, 3}}, {"disastrous", {20, 2, 4}, {10, 2, 6}}};

    // The chance moves in steps of a tenth, so anything below 0.09 is only what float rounding has
    // left of zero.
    bool IsSafe() const { return _damageChance < 0.09f; }
    bool IsButtonLocked() const { return !CanPay("production", _buildCost) || IsSafe(); }
    std::string PowerText() const { return LM("random_waterflood_power_" + _powerKey); }
    void Strike();
    void ShowResultPositive();
    void ShowResultNegative();

    std::string _powerKey = Powers[0].Key;
    std::vector<std::string> _targetCells;
    // From 0 to 1. Begin sets it, Build lowers it and End rolls against it.
    float _damageChance = 0;
    // The houses are first the number foretold, and after Strike the number really hit. The people
    // stay as foretold.
    int _damagedHouses = 0, _damagedPopulaion = 0;
    int _buildCost = 0;

    BOOST_DESCRIBE_CLASS(RandomWaterflood, (Disaster), (ShowDialog, Build), (),
                         (_powerKey, _targetCells, _damageChance, _damagedHouses, _damagedPopulaion, _buildCost))
};

bool RandomWaterflood::CanWeStart()
{
    const auto isKnownRiver = [](CellContext& cell) {
        return cell.IsExplored() && cell.LandscapeId() == Consts::LandscapeType::River;
    };
    if (GC().Turn() < FirstTurn || !GC().City->FindCellWhere(isKnownRiver))
        return false;
    // Only finished, unruined houses of the player count. The same list gives the base for the
    // percentage and the cells to draw from.
    const auto houses = GC().City->CellsWhere([](CellContext& cell) {
        return cell.HasTask(Consts::Builds::House) && !cell.ImprovementInProgress() && !cell.HasSociety()
               && !cell.HasTaskEndsWith(Improvements::RuinSuffix);
    });
    if (houses.empty())
        return false;

    // With this start bonus at most one house and one victim are taken; a count of 0 stays 0.
    const auto soften = [](int count) {
        return Global::BonusSelected("start_land_paradise") ? std::min(count, 1) : count;
    };
    const auto& power = RandomElement(Powers);
    _powerKey = power.Key;
    // Drawn already here, so that the warning can tell the numbers before the flood comes.
    _targetCells = DrawCells(houses, soften(power.Houses.Of(houses.size())));
    _damagedPopulaion = soften(power.Victims.Of(GC().Population()));
    return true;
}

void RandomWaterflood::Begin()
{
    // Begins at 0.6 or above, in whole tenths.
    _damageChance = Global::Random(6, 11) / 10.0f;
    _damagedHouses = _targetCells.size();
    // A worker price of 25 food gives 7.5, so each build costs 8 production.
    _buildCost = MathUtility::Ceiling(GC().WorkerFoodCost() * 0.3f);
    // Without Ptah's cult there is no warning and no chance to build, and the player first hears
    // of the flood if it strikes.
    if (!IsMainCult("Ptah"))
        return;
    Duration = 2;
    if (Global::BonusSelected("start_land_paradise"))
        _damageChance -= 0.3f;
    Announce({.Icon = "icon_ptah",
              .Background = "menu_red",
              .Method = "ShowDialog",
              .Tooltip = "random_waterflood_ptah_title"});
}

void RandomWaterflood::ShowDialog()
{
    // Passed as a function rather than a finished text, because Build leaves the dialog open and
    // changes the chance shown in it. The lock conditions below are functions for the same reason.
    const auto warning = [this] {
        return LM("random_waterflood_ptah_text", PowerText(), _damagedHouses, _damagedPopulaion, Duration,
                  MathUtility::RoundHalfToEven(_damageChance * 100));
    };
    UI().ShowDialog({.Header = "random_waterflood_ptah_title",
                     .Message = warning,
                     .Fresco = "waterflood",
                     .Buttons = {{.Text = "random_waterflood_ptah_button_title",
                                  .Tooltip = LM("random_waterflood_ptah_button_tooltip", _buildCost, PercentPerBuild),
                                  .Method = "Build",
                                  .Close = false,
                                  .IsLocked = [this] { return IsSafe(); },
                                  .IsTooDear = [this] { return IsButtonLocked(); }}}});
}

void RandomWaterflood::Build()
{
    // One build turns 70 percent into 60, and the chance stops at 0. The price is not tested here;
    // the button's conditions have to do that beforehand.
    _damageChance = std::max(_damageChance - PercentPerBuild / 100.0f, 0.0f);
    Resource("production").Add(-_buildCost);
}

void RandomWaterflood::End()
{
    const bool isDammed = _damageChance < 0.01f;
    // The test for a full dam is needed beside the draw, since a draw of exactly 0 would pass the
    // comparison even with a chance of 0. The draw stands first and is made in either case.
    if (Random::Instance().Rules.Value() <= _damageChance && !isDammed)
        return Strike();
    // A flood that stays away is reported only to those who were warned of it.
    if (!IsMainCult("Ptah"))
        return;
    if (isDammed)
        RewardAchieve("EVENT_DAM");
    PlaySoundInQueue(EventSoundType::Positive, true);
    ShowResultPositive();
}

void RandomWaterflood::Strike()
{
    int victims = _damagedPopulaion;
    // Counted afresh, because houses lost since the draw are passed over below and must not appear
    // in the report.
    _damagedHouses = 0;
    for (const std::string& id : std::exchange(_targetCells, {})) {
        CellContext* cell = GC().FindCell(id);
        if (!cell || cell->HasSociety() || !cell->HasAnyImprovement()
            || cell->HasTaskEndsWith(Improvements::RuinSuffix)) // lost since the warning
            continue;
        ++_damagedHouses;
        Ruin(*cell);
        // Each struck house with workers takes at most one of the victims.
        if (victims > 0 && cell->WorkersCount() > 0) {
            --victims;
            // The queued call keeps the id and not the cell, and KillWorkerOn looks the cell up
            // again when its turn comes.
            UI().ExecuteInQueue([this, id] { KillWorkerOn(id, this); });
        }
    }
    PlaySoundInQueue(EventSoundType::Negative, true);
    // Queued after the deaths in the houses, with the victims still left over. If 3 were due and 2
    // houses had workers, one more dies elsewhere. The loop stops early when nobody is left, and
    // the report comes last.
    UI().ExecuteInQueue([this, victims] {
        for (int victim = 0; victim < victims && GC().Population() > 0; ++victim)
            GC().KillWorker();
        ShowResultNegative();
    });
}

void RandomWaterflood::ShowResultPositive()
{
    UI().ShowDialog({.Header = "random_waterflood_title",
                     .Message = LM("random_waterflood_text_positive", PowerText()),
                     .Fresco = "happy-4"});
}

void RandomWaterflood::ShowResultNegative()
{
    // A loss of 0 is left out of the text altogether.
    UI().ShowDialog({.Header = "random_waterflood_title",
                     .Message = LM("random_waterflood_text_negative", PowerText(),
                                   _damagedHouses > 0 ? LM("random_waterflood_damage_1", _damagedHouses) : "",
                                   _damagedPopulaion > 0 ? LM("random_waterflood_damage_2", _damagedPopulaion) : ""),
                     .Fresco = "waterflood"});
}

/// A rich flood leaves a surplus to be stored, feasted on or, under Horus, given to a neighbour.
class RandomGoodWaterflood : public CountedEvent {
public:
    bool Good() override { return true; }
    // Needs a foreign society on the city map that is not yet friendly, whatever the player's
    // cult, although only Horus allows the gift.
    bool CanWeStart() override { return FindSociety(IsToBeWon); }
    void Begin() override;
    void End() override;

    void ShowDialog();
    void Save();
    void Celebration();
    void Gift();

private:
    static constexpr int Goodwill = 30;

    static bool IsToBeWon(const SocietyContext& society)
    {
        return society.IsOnCityMap() && !society.PlayerSociety() && !society.PlayerRelationship().IsFriendly();
    }
    SocietyContext* FindSociety(bool (*fits)(const SocietyContext&)) const;
    SocietyContext* FindNeighbourInNeed() const;
    /// Null when no gift can be made.
    SocietyContext* Recipient() const;
    void Finish(const char* header, std::string text, const char* fresco);

    // Both gains are fixed in Begin, so the dialog, its tooltips and the result name the same
    // amounts.
    int _resourceAmount = 0, _maatBonus = 0;
    std::string _floodType; // in the language of the day
    bool _complete = false;
    std::string _targetCellId, _targetSocietyId;

    BOOST_DESCRIBE_CLASS(RandomGoodWaterflood, (CountedEvent), (ShowDialog, Save, Celebration, Gift), (),
                         (_resourceAmount, _maatBonus, _floodType, _complete, _targetCellId, _targetSocietyId))
};

SocietyContext* RandomGoodWaterflood::FindSociety(bool (*fits)(const SocietyContext&)) const
{
    for (const auto& society : GC().Societies().Values())
        if (fits(*society))
            return society.get();
    return nullptr;
}

SocietyContext* RandomGoodWaterflood::FindNeighbourInNeed() const
{
    // Explored cells are required because Begin looks for one among the society's cells and uses
    // the result without a further check.
    const auto fits = [](const SocietyContext& society) { return IsToBeWon(society) && society.HasExploredCells(); };
    // Societies found around the start cell come first, in the order of the connected cells;
    // failing those, the first that fits anywhere is taken.
    for (const auto& near : GC().GetConnectedCells(Global::StartCell(), 5))
        if (const CellContext* cell = GC().City->FindCell(near.Id);
            cell && cell->HasSociety() && fits(*cell->SocietyContext()))
            return cell->SocietyContext();
    return FindSociety(fits);
}

// Asked anew by the dialog, by Gift and by End, so a society that has gone or a cult that does not
// fit withdraws the offer.
SocietyContext* RandomGoodWaterflood::Recipient() const
{
    const CellContext* cell = GC().FindCell(_targetCellId);
    return IsMainCult("Horus") && cell && cell->IsExplored() ? GC().FindSociety(_targetSocietyId) : nullptr;
}

void RandomGoodWaterflood::Begin()
{
    static constexpr struct Size {
        int DrawsBelow;
        float Workers; // whose price in food it brings
        const char* Name;
    } Sizes[] = {
        {45, 0.8f, "good_flood_type_small"}, {90, 1.5f, "good_flood_type_big"}, {101, 2, "good_flood_type_verybig"}};

    // Takes the first size whose bound lies above the draw: 44 is small, 45 and 89 are big, 90 is
    // very big. The last bound has to exceed every possible draw, or the search would run off the
    // table.
    const Size& size = *std::ranges::upper_bound(Sizes, Global::Random(0, 101), {}, &Size::DrawsBelow);
    Duration = 1;
    _complete = false;
    // At a worker price of 25 food, the big flood brings 37.5, rounded up to 38.
    _resourceAmount = MathUtility::Ceiling(GC().WorkerFoodCost() * size.Workers);
    _floodType = LM(size.Name);
    _maatBonus = MathUtility::Ceiling(GC().GetMaxMaatCultCost());
    // Cleared first, so that without a neighbour in need Recipient finds no cell and no gift is
    // offered.
    _targetSocietyId = _targetCellId = "";
    if (const SocietyContext* society = FindNeighbourInNeed()) {
        const auto cells = society->GetSocietyCells();
        const CellContext* origin = society->GetSocietyOriginCell();
        _targetSocietyId = society->SocietyId();
        // The place shown must be explored, so the society's origin gives way to its first
        // explored cell if it is still hidden.
        _targetCellId =
            (origin && origin->IsExplored() ? origin : *std::ranges::find_if(cells, &CellContext::IsExplored))->ID();
    }
    Announce({.Icon = "icon_spike",
              .Background = "menu_green",
              .Method = "ShowDialog",
              .Tooltip = "random_good_flood_title"},
             EventSoundType::Positive);
}

void RandomGoodWaterflood::ShowDialog()
{
    std::vector<DialogButton> buttons{{.Text = "random_good_flood_button_title2",
                                       .Tooltip = LM("random_good_flood_tooltip2", _maatBonus),
                                       .Method = "Celebration"},
                                      {.Text = "random_good_flood_button_title1",
                                       .Tooltip = LM("random_good_flood_tooltip1", _resourceAmount),
                                       .Method = "Save"}};
    // The gift and the button that shows the neighbour appear together or not at all.
    if (const SocietyContext* society = Recipient()) {
        buttons.push_back({.Text = "random_good_flood_button_title3",
                           .Tooltip = LM("random_good_flood_tooltip3", society->CultOnlyName(), Goodwill),
                           .Method = "Gift"});
        buttons.push_back(ShowPlaceButton(UI(), _targetCellId));
        buttons.back().Tooltip = LM("random_good_waterflood_find_tooltip", society->CultOnlyName());
    }
    UI().ShowDialog({.Header = "random_good_flood_title",
                     .Message = LM("random_good_flood_text", _floodType, Duration),
                     .Fresco = "harvest",
                     .Buttons = std::move(buttons)});
}

void RandomGoodWaterflood::Save()
{
    Resource("food").Add(_resourceAmount);
    Finish("random_good_flood_button_title1", LM("random_good_flood_result1", _resourceAmount), "harvest");
}

void RandomGoodWaterflood::Celebration()
{
    Resource("authority").Add(_maatBonus);
    Finish("random_good_flood_button_title2", LM("random_good_flood_result2", _maatBonus), "happy-4");
}

void RandomGoodWaterflood::Gift()
{
    // Set before the recipient is looked up, so the event closes even if the neighbour can no
    // longer receive anything. In that case no relationship changes and no dialog follows.
    _complete = true;
    Duration = 0;
    if (const SocietyContext* society = Recipient()) {
        society->PlayerRelationship().AddLevel(Goodwill);
        Finish("random_good_flood_title3", LM("random_good_flood_result3", society->CultOnlyName(), Goodwill),
               "happy-4");
    }
}

void RandomGoodWaterflood::Finish(const char* header, std::string text, const char* fresco)
{
    // Marks the choice as made, which keeps End from adding a second one. The duration of 0 leaves
    // the event no further turns.
    _complete = true;
    Duration = 0;
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog({.Header = header, .Message = std::move(text), .Fresco = fresco});
}

void RandomGoodWaterflood::End()
{
    // Gift has to stay last: without a recipient the draw covers only the first two entries.
    static constexpr void (RandomGoodWaterflood::*Choices[])() = {
        &RandomGoodWaterflood::Save, &RandomGoodWaterflood::Celebration, &RandomGoodWaterflood::Gift};
    if (!_complete)
        (this->*Choices[Global::Random(0, Recipient() ? 3 : 2)])();
}

}

template const ClassInfo& ClassOf<Events::RandomWaterflood>();
template const ClassInfo& ClassOf<Events::RandomGoodWaterflood>();
