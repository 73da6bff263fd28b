/*
 * Decides which stories a region allows, and what they cost or bring. Four of them hang on the
 * goodwill of hosts whom the player doesn't control: leaving the army aside, a level of 50 opens
 * all four, while 95 rules out the raid and the tribe's help. ComeHome changes the stores,
 * deposits, workers or relations first and calls ShowEffect last. Names and amounts for the texts
 * are kept in described members.
 */
#include "events/engine/event.h"
#include "events/random/expeditions/expedition_event.h"
#include "societies/society_context.h"
#include "world/resource_texts.h"

namespace Events {

namespace {

/// What the people of the region think of the player; none where nobody lives, or his own subjects.
std::optional<float> GoodwillOfHosts(const CellContext& cell)
{
    const SocietyContext* hosts = SocietyContext::Of(cell);
    // No value is not the same as a level of 0. Callers test the optional before they compare, so
    // hosts who think nothing of the player still count as hosts.
    if (!hosts || hosts->IsControlled())
        return std::nullopt;
    return hosts->PlayerRelationship().Level();
}

/// They may have gone since the story was drawn.
std::string NameOfHosts(const CellContext& cell, std::string (SocietyContext::*name)() const)
{
    // The society is looked up afresh when the expedition comes home, and the name is empty if
    // none is found. The caller chooses between the kinds of name by passing a pointer to the
    // method.
    const SocietyContext* hosts = SocietyContext::Of(cell);
    return hosts ? (hosts->*name)() : "";
}

void RaiseLevel(CellTaskContext& deposit)
{
    deposit.SetDevelopmentLevel(deposit.Task().DevelopmentLevel + 1);
}

}

/// The people of the region take half of the load, and warriors fall in guarding the rest.
class RandomExpeditionRaid : public ExpeditionEvent {
public:
    bool CanBeStarted(const CellContext& cell) override
    {
        const auto goodwill = GoodwillOfHosts(cell);
        return Resource("army").Count() >= LeastLosses && goodwill && *goodwill < 66;
    }

private:
    static constexpr int LeastLosses = 10;

    void ComeHome(CellContext& cell) override
    {
        _cultName = NameOfHosts(cell, &SocietyContext::CultName);
        // A tenth of the army falls, but not fewer than 10: an army of 250 loses 25, one of 40
        // loses 10. CanBeStarted asks for 10 warriors so that this least loss can be paid.
        _army = std::max(LeastLosses, MathUtility::Floor(0.1f * Resource("army").Count()));
        Resource("army").Add(-_army);
        UnloadShare(cell, 0.5f);
        ShowEffect({.Header = "random_expedition_raid_title",
                    .Message = LM("random_expedition_raid_text", _cultName, _regionName, _army),
                    .Fresco = "cruel_desert"});
    }

    std::string _cultName;
    int _army = 0;

    BOOST_DESCRIBE_CLASS(RandomExpeditionRaid, (ExpeditionEvent), (), (), (_cultName, _army))
};

/// The god of the region shows where its deposits go on.
class RandomHelpOfGod : public ExpeditionEvent {
public:
    bool Good() override { return true; }
    bool CanBeStarted(const CellContext& cell) override
    {
        const auto goodwill = GoodwillOfHosts(cell);
        // Overlaps with the raid, which wants less than 66, so from 34 to 65 the same hosts may
        // help or rob.
        return goodwill && *goodwill > 33;
    }

private:
    void ComeHome(CellContext& cell) override
    {
        _cultName = NameOfHosts(cell, &SocietyContext::CultOnlyName);
        // The load is worked out and stored before the levels rise, so this expedition doesn't
        // profit from them.
        Unload(UI(), cell, GC().GetResultForExpedition(cell));
        Load perLevel;
        for (const auto& deposit : cell.ExploredStrategicResources()) {
            RaiseLevel(*deposit);
            // Sums the bonuses of the deposits for the text alone. Two deposits with 5 and 3 of
            // the same resource are shown as one entry of 8. A deposit that isn't found in
            // StrategicResources has still risen, but adds nothing to the sum.
            if (const StrategicResource* resource = FindIn(GC().StrategicResources, deposit->Name()))
                for (const auto& [resourceId, amount] : resource->Bonus)
                    perLevel[resourceId] += amount;
        }
        _bonusText = ResourceTexts::List("+", ResourceTexts::ToAmounts(perLevel));
        // No fresco is given, so ShowEffect takes the picture of the land.
        ShowEffect({.Header = "random_help_of_god_title",
                    .Message = LM("random_help_of_god_text", _cultName, _regionName, _bonusText)});
    }

    std::string _cultName, _bonusText;

    BOOST_DESCRIBE_CLASS(RandomHelpOfGod, (ExpeditionEvent), (), (), (_cultName, _bonusText))
};

/// A better way to work one kind of deposit, wherever it lies.
class RandomIncreaseDevelop : public ExpeditionEvent {
public:
    bool Good() override { return true; }
    // The region plays no part in this check; the chosen bonus decides.
    bool CanBeStarted(const CellContext&) override { return Global::BonusSelected("start_spirits_neutral"); }

private:
    void ComeHome(CellContext& cell) override
    {
        const auto deposits = cell.ExploredStrategicResources();
        // RandomElement needs something to pick from, so an empty list leads straight to null.
        const StrategicResource* resource =
            deposits.empty() ? nullptr : FindIn(GC().StrategicResources, RandomElement(deposits)->Name());
        if (!resource)
            return;
        _resourceName = resource->ToLocalizedNameContext();
        _bonusText = ResourceTexts::List("+", resource->Bonus);
        Unload(UI(), cell, GC().GetResultForExpedition(cell));
        // The expedition's own region is not left out. FindTask has something to return because
        // CellsWithTask chose the cells by the same id.
        for (const CellContext* region : GC().Varnu->CellsWithTask(resource->Id))
            RaiseLevel(*region->FindTask(resource->Id));
        ShowEffect({.Header = "random_increase_develop_title",
                    .Message = LM("random_increase_develop_text", _resourceName, _bonusText)});
    }

    std::string _resourceName, _bonusText;

    BOOST_DESCRIBE_CLASS(RandomIncreaseDevelop, (ExpeditionEvent), (), (), (_resourceName, _bonusText))
};

/// A double load. No expedition draws it.
class RandomLuckedExpedition : public ExpeditionEvent {
public:
    bool Good() override { return true; }

private:
    void ComeHome(CellContext& cell) override
    {
        // The doubling goes through the same rounding as the other shares. The false below leaves
        // out the button that leads to the region.
        UnloadShare(cell, 2);
        ShowEffect(
            {.Header = "random_lucked_expedition_title", .Message = LM("random_lucked_expedition_text", _regionName)},
            false);
    }

    BOOST_DESCRIBE_CLASS(RandomLuckedExpedition, (ExpeditionEvent), (), (), ())
};

/// Everybody comes home, and nothing with them.
class RandomMissingCargo : public ExpeditionEvent {
    void ComeHome(CellContext&) override
    {
        // Neither Unload nor UnloadShare is called, so the usual load doesn't reach the stores.
        ShowEffect({.Header = "random_missing_cargo_title", .Message = LM("random_missing_cargo_text", _regionName)});
    }

    BOOST_DESCRIBE_CLASS(RandomMissingCargo, (ExpeditionEvent), (), (), ())
};

/// Nobody comes home.
class RandomStrayedExpedition : public ExpeditionEvent {
    void ComeHome(CellContext& cell) override
    {
        // The worker is taken off this cell first, and then GC().KillWorker(), which is given no
        // cell, takes the life. No load is put into the stores.
        cell.RemoveWorker();
        cell.InvokeKilled();
        GC().KillWorker();
        ShowEffect({.Header = "random_strayed_expedition_title",
                    .Message = LM("random_strayed_expedition_text", _regionName, 1),
                    .Fresco = "cruel_desert"});
    }

    BOOST_DESCRIBE_CLASS(RandomStrayedExpedition, (ExpeditionEvent), (), (), ())
};

/// The people of the region lend a hand.
class RandomTribeHelp : public ExpeditionEvent {
public:
    bool Good() override { return true; }
    bool CanBeStarted(const CellContext& cell) override
    {
        const auto goodwill = GoodwillOfHosts(cell);
        // Hosts above 90 are left out; 90 itself still counts.
        return goodwill && *goodwill <= 90;
    }

private:
    void ComeHome(CellContext& cell) override
    {
        _cultName = NameOfHosts(cell, &SocietyContext::CultOnlyName);
        // Half as much again, rounded down: 5 becomes 7.
        UnloadShare(cell, 1.5f);
        ShowEffect(
            {.Header = "random_tribe_help_title", .Message = LM("random_tribe_help_text", _regionName, _cultName)});
    }

    std::string _cultName;

    BOOST_DESCRIBE_CLASS(RandomTribeHelp, (ExpeditionEvent), (), (), (_cultName))
};

/// The expedition offends the god of the region, and with him his people.
class RandomWrathOfGod : public ExpeditionEvent {
public:
    // The level doesn't matter, as long as there are hosts outside the player's control.
    bool CanBeStarted(const CellContext& cell) override { return GoodwillOfHosts(cell).has_value(); }

private:
    // Points of the relationship's level. Kept positive for the text, and negated where it is
    // applied.
    static constexpr float SocietyDebuff = 10;

    void ComeHome(CellContext& cell) override
    {
        _cultName = NameOfHosts(cell, &SocietyContext::CultOnlyName);
        // The hosts may be gone by now. Then no relationship suffers, but the load is halved all
        // the same.
        if (const SocietyContext* hosts = SocietyContext::Of(cell))
            hosts->PlayerRelationship().AddLevel(-SocietyDebuff);
        UnloadShare(cell, 0.5f);
        ShowEffect({.Header = "random_wrath_of_god_title",
                    .Message = LM("random_wrath_of_god_text", _cultName, _regionName, SocietyDebuff)});
    }

    std::string _cultName;

    BOOST_DESCRIBE_CLASS(RandomWrathOfGod, (ExpeditionEvent), (), (), (_cultName))
};

}

// The story classes are defined in this source file alone, and these lines give other code a
// ClassOf for each to link against.
template const ClassInfo& ClassOf<Events::RandomExpeditionRaid>();
template const ClassInfo& ClassOf<Events::RandomHelpOfGod>();
template const ClassInfo& ClassOf<Events::RandomIncreaseDevelop>();
template const ClassInfo& ClassOf<Events::RandomLuckedExpedition>();
template const ClassInfo& ClassOf<Events::RandomMissingCargo>();
template const ClassInfo& ClassOf<Events::RandomStrayedExpedition>();
template const ClassInfo& ClassOf<Events::RandomTribeHelp>();
template const ClassInfo& ClassOf<Events::RandomWrathOfGod>();
