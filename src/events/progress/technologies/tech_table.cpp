/*
 * Holds the table that gives each technology its values, its gains and, for games with a certain
 * parameter, other values. The small functions before it make the gains, which later receive the
 * running TechEvent and read their amounts from its Bonus fields. The numbers in a row are
 * therefore not bound to the gains beside them: they travel through the technology into the event
 * and are picked there by position. The table is built once, at the first call of All, so whatever
 * depends on the current game is decided inside a gain when it runs.
 */
#include "events/engine/event.h"
#include "events/progress/technologies/tech_event.h"
#include "societies/society_controller.h"

namespace Events {

namespace {

using Gain = TechRow::Gain;
using Values = std::vector<TechRow::Value>;
using Id = std::string_view;

/// Which of the technology's values a gain takes.
using Bonus = float TechEvent::*;
// These point to fields and hold no amounts: event.*bonus is read when the gain runs. A row whose
// gain takes B3 needs three values, and so does its variant, since the variant's list replaces the
// usual one.
constexpr Bonus B1 = &TechEvent::Bonus1, B2 = &TechEvent::Bonus2, B3 = &TechEvent::Bonus3, B4 = &TechEvent::Bonus4;

GameContext& Game()
{
    return GameContext::Current();
}

// Values

/// That share of the technology's price, in whole units.
TechRow::Value OfPrice(double share)
{
    return {share, true};
}

// InDetail asks for this parameter to choose the values and InDetailOr to choose the gains, so
// both change together.
constexpr Id Construction = "micromanagement_construction";

/// For games in which the player manages each building.
TechRow::Variant InDetail(Values values)
{
    // The postfix leads to a text of its own, such as
    // "tech_workshops_bonus_micromanagement_construction".
    return {Construction, "_micromanagement_construction", std::move(values)};
}

// Without a postfix only the values change and the usual text stays, as for
// tech_local_cult_development. The row of tech_tombs changes both.
TechRow::Variant WithMummies(Values values, Id postfix = {})
{
    return {"mode_mummy", postfix, std::move(values)};
}

// Gains

/// So much of the resource each turn.
Gain Line(Id resourceId, Bonus bonus = B1)
{
    // The closure keeps only a view of the id, so the text behind it must live as long as the
    // table. The literals in the rows do.
    return [=](TechEvent& event) { Global::AddAbsoluteBonusFromTech(event, resourceId, event.*bonus); };
}

/// So many percent more of all that brings the resource, on top of what earlier research has given.
Gain Factor(Id resourceId)
{
    return [=](TechEvent& event) {
        // The source is looked up under the event's own ModelID, so a technology builds on its own
        // earlier research and not on that of others. With Bonus1 at 15 the first research sets
        // 1.15, and the second 1.15 * 1.15 = 1.3225. Where there is no source yet, the count
        // starts from 1.
        const SourceContext* line = Game().ResourcesContext[resourceId].GetSourceById(event.ModelID());
        const float before = line ? line->GlobalProdBuff() : 1;
        Global::EventModBonusSet(event, resourceId, before * (1 + event.Bonus1 / 100), "techs");
    };
}

/// So much more from each worker of that kind of building.
Gain Yield(Id improvementId, Id resourceId, Bonus bonus)
{
    return [=](TechEvent& event) { Game().AddImprovementBonusModifier(improvementId, resourceId, event.*bonus); };
}

Gain Percent(const Global::Modifier& modifier, Bonus bonus = B1)
{
    // The modifier is held by reference and not copied. It must be an object that outlives the
    // table, never a temporary.
    return [&modifier, bonus](TechEvent& event) { Global::AddModifier(modifier, event.*bonus); };
}

/// More room for people in all houses.
Gain Housing(Bonus bonus)
{
    return [=](TechEvent& event) { Global::AddPopulationLimitModifierFromTeches(event.*bonus); };
}

Gain Decentralize(Bonus bonus)
{
    // Only the whole part counts: 1.9 would add 1.
    return [=](TechEvent& event) { Game().AddToDecentralization(std::trunc(event.*bonus)); };
}

// Fills the side of InDetailOr on which nothing is to happen. An empty std::function would throw
// when called.
void Nothing(TechEvent&)
{
}

Gain InDetailOr(Gain inDetail, Gain otherwise)
{
    // The parameter is asked at each run and not while the table is built, because the table
    // outlives a single game.
    return [=](TechEvent& event) { (Global::GameParamSelected(Construction) ? inDetail : otherwise)(event); };
}

// Makes one gain of two, in this order, so that a pair can also stand as one side of InDetailOr,
// as Health does for tech_gardens.
Gain Both(Gain first, Gain second)
{
    return [=](TechEvent& event) {
        first(event);
        second(event);
    };
}

// Both take the second value and leave the first to others. For tech_fig_growing 0.5 goes to the
// food of each turn, and 0.1 to the workers on either kind of field.
Gain Fields()
{
    return Both(Yield("field_grain", "food", B2), Yield("field_flax", "production", B2));
}

Gain Pastures()
{
    return Both(Yield("pasture", "production", B2), Yield("pasture", "food", B2));
}

// The production goes to the workshop in every game. The luxury goes to the jewellery workshop
// where the player manages each building, and otherwise to the same workshop as the production.
Gain Crafts(Bonus production, Bonus luxury)
{
    return Both(Yield("workshop", "production", production),
                InDetailOr(Yield("jewellery_workshop", "luxury", luxury), Yield("workshop", "luxury", luxury)));
}

// Needs two values, the first for workers and the second for barracks. The row of tech_gardens has
// two only in its variant, which is also the case in which InDetailOr chooses this gain.
Gain Health()
{
    return Both(Percent(Global::WorkersDiscountModifier), Percent(Global::BarracksDiscountModifier, B2));
}

void PopulationLimit(TechEvent& event)
{
    // Raises the limit that holds now, by 5 for tech_permanent_settlements, and drops any
    // fraction. It always takes the first value: in tech_feudalization that is the 10, while the 5
    // goes to decentralization.
    Game().SetPopulationLimit(Game().PopulationLimit() + static_cast<int>(event.Bonus1));
}

void CultDuration(TechEvent& event)
{
    Global::GlobalsEvent().CultDurationBonus += static_cast<int>(event.Bonus1);
}

void WorshipPrice(TechEvent& event)
{
    // Reaches the cults that exist at this moment.
    for (const auto& [id, cult] : Game().Cults) {
        TaskPriceModifiers discount = cult->WorshipDiscount();
        // Only this part of the discount changes, and the rest is written back as it was. The
        // amounts add up: two technologies with 10 each take 20 off the modifier.
        discount.AddModifier -= event.Bonus1;
        cult->SetWorshipDiscount(discount);
    }
}

void MummyKillBonus(TechEvent& event)
{
    // Halves go to the even neighbour, so 1.5 and 2.5 both become 2. Without mummies the row gives
    // one value only, and Bonus2 stays at its default of 0.
    Global::AddMummyKillBonus(MathUtility::RoundHalfToEven(event.Bonus2));
}

void WonderBonus(TechEvent& event)
{
    Global::AddWonderBonusModifier(event.Bonus1, true);
}

void ExpeditionBonus(TechEvent& event)
{
    // Multiplies what is there already: a value of 30 makes it 1.3 times as large.
    Global::GlobalsEvent().ExpeditionBonusModifier *= 1 + event.Bonus1 / 100;
}

void HolyHighlands(TechEvent& event)
{
    // Goes through all cells of the city map, explored or not, and leaves other landscapes alone.
    for (const auto& cell : Game().City->GetAllCells())
        if (cell->LandscapeId() == Consts::LandscapeType::Highlands) {
            CellResourceContext& maat = cell->Resource("authority");
            // The bonus is added to the base figure and not to the current one. UpdateProductivity
            // follows, so that the cell takes the change in.
            maat.SetProductivity(maat.BaseProductivity() + event.Bonus1);
            cell->UpdateProductivity();
        }
}

void TeachWarfare(TechEvent&)
{
    if (GameEventController::CanStart("TutorialArmy"))
        Game().RunEvent("TutorialArmy");
}

void BeginChiefdoms(TechEvent&)
{
    // The societies are brought up to date in every game. The dynasty follows only where the
    // endless mode is already on.
    SocietyController::Instance().UpdateAllSocietiesCells();
    if (Global::GlobalsEvent().EndlessModeEnabled)
        Game().RunEvent("RandomDynasty");
}

/// In the campaign a king's projects do this.
void EndInefficiency(TechEvent&)
{
    if (!Global::GameParamSelected("company_sandbox"))
        return;
    // Set before the loop, so that the cells are worked out again with the new modifier.
    // Independent societies are left out.
    Global::GlobalsEvent().InefficiencyModifier = 1;
    for (const auto& cell : Game().Varnu->GetAllCells())
        if (cell->HasSociety() && cell->SocietyContext()->ControlType() != SocietyControlType::Independent)
            cell->SocietyContext()->UpdateCellResources(*cell);
}

}

const std::vector<TechRow>& TechRow::All()
{
    // clang-format off
    static const std::vector<TechRow> rows = {
        {"tech_tribe", {5, 1.5}, {Line("culture"), Line("authority", B2)}},
        {"tech_permanent_settlements", {5}, {PopulationLimit}},
        {"tech_agriculture", {0.8}, {Line("food")}},
        {"tech_workshops", {0.5, 0.5, 0.3, 0.2}, {Line("production"), Line("luxury", B2), Crafts(B3, B4)},
         InDetail({0.5, 0.5, 0.2, 0.1})},
        {"tech_cosmetics", {1.5}, {Line("culture")}},
        {"tech_domestication_of_cats", {1}, {Line("food")}},
        {"tech_local_cult_development", {1}, {Line("authority"), MummyKillBonus}, WithMummies({1, 1})},
        {"tech_multilingualism", {OfPrice(0.05)}, {Line("culture")}},
        {"tech_primitive_army", {1, 1}, {Line("army"), Yield("barraks", "army", B2), TeachWarfare}},
        {"tech_pig_breeding", {0.5, 0.1}, {Line("food"), Pastures()}},
        {"tech_fig_growing", {0.5, 0.1}, {Line("food"), Fields(), InDetailOr(Yield("garden", "food", B2), Nothing)},
         InDetail({0.5, 0.1})},
        {"tech_public_works", {OfPrice(0.05)}, {Line("culture")}},
        {"tech_copper_smelting", {1, 2, 1},
         {Line("production"), Yield("barraks", "army", B2), InDetailOr(Nothing, Housing(B3))}, InDetail({1, 1, 1})},
        {"tech_opulent_pottery", {0.5, 0.3, 0.2}, {Crafts(B2, B3), Line("luxury")}, InDetail({0.5, 0.2, 0.1})},
        {"tech_tombs", {0.5, 0.3}, {Line("authority"), Yield("cemetery", "authority", B2)},
         WithMummies({0.5, 0.3, 1, 1}, "_mummy")},
        {"tech_proto_writing", {OfPrice(0.05)}, {Line("culture")}},
        {"tech_irrigation", {1, 0.2}, {Fields()}},
        {"tech_concept_of_multiple_souls", {1}, {Line("authority")}},
        {"tech_chiefdoms", {OfPrice(0.05)}, {Line("culture"), BeginChiefdoms}},
        {"tech_metalworking", {1, 0.3, 0.2, 2}, {Line("production"), Crafts(B2, B3), Yield("barraks", "army", B4)},
         InDetail({1, 0.2, 0.1, 1})},
        {"tech_cult_of_dead_rulers", {1}, {Line("authority")}},
        {"tech_first_laws", {OfPrice(0.05), 1}, {Line("culture"), InDetailOr(Nothing, Housing(B2))},
         InDetail({OfPrice(0.05), 1})},
        {"tech_plough", {1, 0.2}, {Fields(), Pastures()}},
        {"tech_cult_of_living_rulers", {1}, {Line("authority")}},
        {"tech_taxes", {10, 1}, {Line("luxury", B2), Percent(Global::TaxesModifier), EndInefficiency},
         {"company_sandbox", "_sandbox", {10, 1}}},
        {"tech_administration", {OfPrice(0.05)}, {Line("culture")}},
        {"tech_mastabas", {1}, {CultDuration}},
        {"tech_archaic_writing", {12}, {Line("culture")}},
        {"tech_slavery", {1}, {Line("production")}},
        {"tech_state_cults", {1}, {Line("authority")}},
        {"tech_medicine", {10, 10}, {Health()}},
        {"tech_nilometer", {1, 0.2}, {Fields()}},
        {"tech_sacred_barques", {0.2}, {HolyHighlands}},
        {"tech_hieratic_writing", {16}, {Line("culture")}},
        {"tech_pottery_wheel", {0.3, 0.4}, {Crafts(B1, B2)}, InDetail({0.2, 0.2})},
        {"tech_state_festivals", {1}, {Line("authority")}},
        {"tech_glass", {0.3, 0.4}, {Crafts(B1, B2)}, InDetail({0.2, 0.2})},
        {"tech_statewide_cattle_count", {10}, {Percent(Global::TaxesModifier)}},
        {"tech_theriocephalic_divine_images", {10}, {WorshipPrice}},
        {"tech_nome_system", {10}, {Percent(Global::TaxesModifier)}},
        {"tech_papyrus_paper", {18}, {Line("culture")}},
        {"tech_royal_statuary", {2}, {Line("luxury")}},
        {"tech_gardens", {1}, {InDetailOr(Health(), Housing(B1))}, InDetail({10, 10})},
        {"tech_stonework", {1, 2}, {Yield("temple", "authority", B1), Yield("palace", "culture", B2)}},
        {"tech_damnatio_memoriae", {10}, {WorshipPrice}},
        {"tech_step_pyramids", {1}, {Line("authority")}},
        {"tech_creation_of_literature", {20}, {Line("culture")}},
        {"tech_sea_trade", {50}, {Percent(Global::TradeModifier)}},
        {"tech_true_pyramids", {1}, {Line("authority")}},
        {"tech_boaters_techniques_for_pyramid_building", {10}, {Percent(Global::WonderDiscountModifier)}},
        {"tech_funerary_fresques", {2}, {Line("authority")}},
        {"tech_pyramid_builder_towns", {10}, {Percent(Global::WonderRentDiscount)}},
        {"tech_autobiographies", {22}, {Line("culture")}},
        {"tech_mummification_procedure", {10}, {WonderBonus}},
        {"tech_social_elevator", {24, 1}, {Decentralize(B2), Line("culture")}},
        {"tech_architectural_standardization", {10}, {Percent(Global::WonderDiscountModifier)}},
        {"tech_distant_sea_expeditions", {10}, {Percent(Global::ExploreDurationMod)}},
        {"tech_hereditary_bureaucracy", {10, 1, 1}, {Decentralize(B2), Percent(Global::TaxesModifier)}},
        {"tech_regional_necropolises", {1, 2}, {Line("authority"), Decentralize(B2)}},
        {"tech_long_distance_land_expeditions", {10}, {Percent(Global::ExploreDurationMod)}},
        {"tech_magnification_of_local_authority", {10, 1}, {Decentralize(B2), Percent(Global::TaxesModifier)}},
        {"tech_colonial_administration", {30}, {ExpeditionBonus}},
        {"tech_king_s_publicity", {OfPrice(0.01)}, {Line("culture")}},
        {"tech_feudalization", {10, 5}, {Decentralize(B2), PopulationLimit}},
        {"tech_genesis_of_private_property", {4, 1}, {Line("production"), Line("luxury", B2)}},
        {"tech_re_evaluation_of_life", {OfPrice(0.01), 2}, {Line("culture"), Line("authority", B2)}},
        {"tech_advanced_agriculture", {15}, {Factor("food")}},
        {"tech_future_science", {15}, {Factor("production")}},
        {"tech_fine_culture", {15}, {Factor("luxury")}},
        {"tech_art_of_war", {15}, {Factor("army")}},
        {"tech_future_laws", {15}, {Factor("culture")}},
        {"tech_future_cults", {15}, {Factor("authority")}},
    };
    // clang-format on
    return rows;
}

}
