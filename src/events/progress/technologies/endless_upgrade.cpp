/*
 * Carries out the repeatable upgrades of the endless game. A purchase goes through Activate(),
 * which takes the price, calls the subclass's Improve() and then raises the cost. Subclasses hold
 * their sizes as constants, used both by Improve() and by the tooltip, so the text follows the
 * effect. Mind the units: improvement modifiers take fractions such as 0.1, while several other
 * calls take percents such as 10.
 */
#include "events/progress/technologies/endless_upgrade.h"

#include "events/engine/event.h"
#include "events/story/quests/strategic_resources_expedition.h"
#include "tasks/land/exploring/expeditions.h"

namespace Events {

// Cost is 0 until Begin() sets it, so without the check of the state an upgrade that has not begun
// would look free.
bool EndlessUpgrade::CanActivate() const
{
    return State == EventState::Run && CanPay(_paidIn, Cost);
}

void EndlessUpgrade::Activate()
{
    if (State != EventState::Run)
        return;
    // Paid before the cost goes up, so the player is charged the price that the tooltip showed.
    Resource(_paidIn).Add(-Cost);
    Improve();
    // Stays last: it raises the price of later purchases, not of this one.
    Global::IncrementUpgradeEventCost(ID);
}

class UpgradeFieldsEndless : public EndlessUpgrade {
public:
    static constexpr float Bonus = 0.1f;

    UpgradeFieldsEndless() : EndlessUpgrade("production", 50) {}
    std::string GetTooltipText() const override { return LM("event_upgrade_fields_tooltip", Bonus * 100, Cost); }

private:
    void Improve() override
    {
        using Builds = Consts::Builds;
        // Improvement modifiers take the fraction itself, 0.1.
        for (const std::string_view id :
             {Builds::FieldGrain, Builds::FieldFlax, Builds::Pasture, Builds::VegetableGarden})
            GC().AddImprovementModifiers(id, Bonus);
        // Pure water is land and not a building, so its cells are raised one by one. This call
        // takes percents, hence 0.1 * 100 = 10. It reaches the cells the city has at the time of
        // the purchase.
        for (const auto& cell : GC().City->GetAllCells())
            if (cell->LandTypeId() == Consts::LandType::Purewater)
                cell->AddProductivityModifier(Bonus * 100);
    }

    BOOST_DESCRIBE_CLASS(UpgradeFieldsEndless, (EndlessUpgrade), (), (), ())
};

class UpgradeWorkshopsEndless : public EndlessUpgrade {
public:
    static constexpr float Bonus = 0.1f, ExpeditionCostDebuff = 0.1f;

    UpgradeWorkshopsEndless() : EndlessUpgrade("food", 50) {}
    std::string GetTooltipText() const override
    {
        return LM("event_upgrade_workshops_tooltip", Bonus * 100, ExpeditionCostDebuff * 100, Cost);
    }

private:
    void Improve() override
    {
        for (const std::string_view id : {Consts::Builds::Workshop, Consts::Builds::JewelryWorkshop})
            GC().AddImprovementModifiers(id, Bonus);
        // Multiplied, not added, so purchases compound: from 1, two of them give 1.21.
        Global::GlobalsEvent().ExpeditionBonusModifier *= 1 + Bonus;
        Global::GlobalsEvent().ExpeditionCostModifier *= 1 + ExpeditionCostDebuff;
        constexpr auto expedition = StrategicResourcesExpeditionTemplate::TaskName;
        // Expeditions already set on the map hold their food price in the task, so they are priced
        // anew. This has to follow the change of the modifiers above. The price is stored as a
        // negative amount, and UpdateProductivity() then refreshes the cell.
        for (CellContext* cell : GC().Varnu->CellsWithTask(expedition)) {
            cell->GetTask(expedition)->Prices["food"] = -StrategicResourcesExpedition::FoodCost();
            cell->UpdateProductivity();
        }
    }

    BOOST_DESCRIBE_CLASS(UpgradeWorkshopsEndless, (EndlessUpgrade), (), (), ())
};

class UpgradeBarracksEndless : public EndlessUpgrade {
public:
    static constexpr float Bonus = 0.1f, RentBonus = 0.05f;

    UpgradeBarracksEndless() : EndlessUpgrade("production", 100) {}
    std::string GetTooltipText() const override
    {
        return LM("event_upgrade_barracks_tooltip", Bonus * 100, RentBonus * 100, Cost);
    }

private:
    void Improve() override
    {
        // Building output and rent are separate modifiers: 0.1 for the first and 0.05 for the
        // second, shown as 10 and 5 in the tooltip.
        GC().AddImprovementModifiers("barraks", Bonus);
        GC().AddImprovementRentModifier("barraks", RentBonus);
    }

    BOOST_DESCRIBE_CLASS(UpgradeBarracksEndless, (EndlessUpgrade), (), (), ())
};

class UpgradeTaxesEndless : public EndlessUpgrade {
public:
    // TaxesPercent is already in percents, so it goes to the text and to the modifier without the
    // * 100 used for the fractions elsewhere.
    static constexpr float TaxesPercent = 1, Decentralization = 0.1f;

    UpgradeTaxesEndless() : EndlessUpgrade("food", 100) {}
    std::string GetTooltipText() const override
    {
        std::string text =
            LM("event_upgrade_taxes_tooltip", TaxesPercent, MathUtility::ToShortText(Decentralization), Cost);
        // While decentralization is locked, the tooltip gets an extra line that names it as a
        // requirement. The purchase itself does not depend on this.
        if (!Resource("decentralization").IsUnlocked())
            text += LM("ability_travel_requirement", LM("quiz_decentralization"));
        return text;
    }

private:
    void Improve() override
    {
        Global::AddModifier(Global::TaxesModifier, TaxesPercent);
        GC().AddToDecentralization(Decentralization);
    }

    BOOST_DESCRIBE_CLASS(UpgradeTaxesEndless, (EndlessUpgrade), (), (), ())
};

class UpgradeCultureEndless : public EndlessUpgrade {
public:
    // Bonus is a fraction, 1 percent in the tooltip; CulturePerTurn is a plain amount.
    static constexpr float Bonus = 0.01f, CulturePerTurn = 1;

    UpgradeCultureEndless() : EndlessUpgrade("luxury", 25) {}
    std::string GetTooltipText() const override
    {
        return LM("event_upgrade_culture_tooltip", Bonus * 100, CulturePerTurn, Cost);
    }

private:
    void Improve() override
    {
        GC().AddImprovementModifiers(Consts::Builds::Palace, Bonus);
        // Reuses the culture line if there is one, so that repeated purchases add up on it: a line
        // that makes 2 makes 3 after the next.
        SourceContext& line = Line("culture") ? *Line("culture") : AddLine("culture", "events");
        line.SetProduction(line.Production() + CulturePerTurn);
    }

    BOOST_DESCRIBE_CLASS(UpgradeCultureEndless, (EndlessUpgrade), (), (), ())
};

class UpgradeCultsEndless : public EndlessUpgrade {
public:
    static constexpr float Bonus = 0.1f, RentBonus = 0.1f, OsirisBonus = 0.2f;

    UpgradeCultsEndless() : EndlessUpgrade("luxury", 200) {}
    std::string GetTooltipText() const override
    {
        // Cost is the third argument and the Osiris bonus the fourth, so the text must number them
        // in that order.
        return LM("event_upgrade_cults_tooltip", Bonus * 100, RentBonus * 100, Cost,
                  MathUtility::ToShortText(OsirisBonus));
    }

private:
    void Improve() override
    {
        constexpr std::string_view HolyPlaces[] = {Consts::Builds::Cemetery, Consts::Builds::Temple};
        for (const std::string_view id : HolyPlaces)
            GC().AddImprovementModifiers(id, Bonus);
        for (const std::string_view id : HolyPlaces)
            GC().AddImprovementRentModifier(id, RentBonus);
        // The wonder calls take percents, 10 here, while the loops above pass 0.1 for the same
        // size. OsirisBonus goes in unscaled.
        Global::AddWonderBonusModifier(Bonus * 100, true);
        Global::AddWondersRentIncrease(RentBonus * 100);
        Global::AddOsirisPowerBonus(OsirisBonus);
    }

    BOOST_DESCRIBE_CLASS(UpgradeCultsEndless, (EndlessUpgrade), (), (), ())
};

}

// The base is instantiated too, though the list of progress events names just the six upgrades.
template const ClassInfo& ClassOf<Events::EndlessUpgrade>();
template const ClassInfo& ClassOf<Events::UpgradeFieldsEndless>();
template const ClassInfo& ClassOf<Events::UpgradeWorkshopsEndless>();
template const ClassInfo& ClassOf<Events::UpgradeBarracksEndless>();
template const ClassInfo& ClassOf<Events::UpgradeTaxesEndless>();
template const ClassInfo& ClassOf<Events::UpgradeCultureEndless>();
template const ClassInfo& ClassOf<Events::UpgradeCultsEndless>();
