/*
 * Starts a new game. Init queues the opening events, adjusts the globals and pays out the chosen
 * start bonuses; InitCultActions, which Init queues too, then fills in the cult actions. The ids
 * that Init queues go through QueueAll, which drops those the new-game setup leaves out. The two
 * proxies turn a queued event into a call of a scheduler's ExecuteRandomEvent.
 */
#include "events/engine/event.h"
#include "events/engine/new_game_setup.h"
#include "world/resource_texts.h"

namespace Events {

/// Sets a new game going.
class Init : public GameEvent {
public:
    void Begin() override;

private:
    void ApplyResettlementBonus();
    void AddTechBonus(std::string_view eventId, std::string_view resourceId, float perTurn);

    BOOST_DESCRIBE_CLASS(Init, (GameEvent), (), (), ())
};

/// Gives the deeds that the main god asks for their texts and strength.
class InitCultActions : public GameEvent {
public:
    void Begin() override;

    BOOST_DESCRIBE_CLASS(InitCultActions, (GameEvent), (), (), ())
};

/// They make the schedulers draw at once.
class RandomEventManagerProxy : public GameEvent {
public:
    void Begin() override { GC().FindEvent("RandomEventManager")->SafeCall("ExecuteRandomEvent"); }

    BOOST_DESCRIBE_CLASS(RandomEventManagerProxy, (GameEvent), (), (), ())
};

class SocietyEventManagerProxy : public GameEvent {
public:
    void Begin() override { GC().FindEvent("SocietyEventManager")->SafeCall("ExecuteRandomEvent"); }

    BOOST_DESCRIBE_CLASS(SocietyEventManagerProxy, (GameEvent), (), (), ())
};

namespace {

using EventIds = std::initializer_list<std::string_view>;

// Keeps the order given and does not look for duplicates; an id in LeftOut is skipped silently.
void QueueAll(EventIds ids)
{
    for (const std::string_view id : ids)
        if (!NewGameSetup::Instance().LeftOut.contains(id))
            GameEventController::Instance().AddEventToQueue(id);
}

struct ResettlementBonus {
    std::string_view Id;
    float Food, Production, Luxury, Army;
};

// The second row is three quarters of the first and the third is half of it, with the army cut to
// a whole number: 15 * 0.75 = 11.25 becomes 11, and 7.5 becomes 7.
constexpr ResettlementBonus ResettlementBonuses[] = {
    {"start_resettlement_organized", 15, 15, 12, 15},
    {"start_resettlement_involuntary", 11.25f, 11.25f, 9, 11},
    {"start_resettlement_surviving", 7.5f, 7.5f, 6, 7},
};

struct CultActionStart {
    std::string_view Id;
    float Bonus;
    // When empty, the action's extra tooltip is left untouched.
    std::string_view ExtraTooltip;
};

constexpr CultActionStart CultActions[] = {
    {"cult_action_get_materials", 10, {}}, {"cult_action_speed_up_improvements", 15, {}},
    {"cult_action_create_militia", 7, {}}, {"cult_action_buff_pharaoh", 4, {}},
    {"cult_action_demand_gold", 5, {}},    {"cult_action_call_sandstorm", 15, "cult_action_call_sandstorm_locked"},
};

}

void Init::Begin()
{
    auto& globals = Global::GlobalsEvent();
    const bool isSandbox = Global::GameParamSelected("company_sandbox");

    QueueAll({"MapGenerator", "RandomEventManager", "SocietyEventManager", "SocietyWarEventManager"});
    UI().LockButton("map");
    if (GC().IsTutorialOn())
        for (const std::string_view button :
             {"techs", "buildings", "cults", "cult_actions", "add_worker", "del_worker"})
            UI().LockButton(button);
    QueueAll({"TechesInit", "InitCultActions", "GeneralGameoverAllDead", "Consumption", "Rot", "PopCulture",
              "PrologConsumption"});
    if (!isSandbox)
        QueueAll({"Inefficiency"});
    QueueAll({"Decentralization", "PalaceCultureBuff", "Cheats", "Calendar"});

    ApplyResettlementBonus();
    AddTechBonus("TechTribe", "culture", 5);
    AddTechBonus("TechTribe", "authority", 1.5f);
    AddTechBonus("TechAgriculture", "food", 0.8f);

    QueueAll({"FirstChiefs"});
    if (isSandbox) {
        QueueAll({"WetSeasonEndless"});
        // Here the tutorial event joins the queue only when the UI queue reaches this function.
        // The lambda captures nothing, so it does not matter that Begin may have returned by then.
        UI().ExecuteInQueue([] { QueueAll({"Tutorial1PlaceWorker"}); });
    } else {
        QueueAll({"FirstDroughtSeason", "QuestNewSociety"});
    }
    QueueAll({"Tutorial1EndTurnNotification", "TutorialUnlockWadi", "TutorialOverpopulation", "TutorialCityMapExplored",
              "GeneralStarving", "LackOfMaat", "LackOfProduction", "LackOfLuxury", "LackOfLuxuryWarning",
              "LackOfArmyWarning", "OverpopulationWarning", "PopulationRecord", "ExpeditionManager",
              "PopulationLimitFromRegions", "KillWorkerFromCursedLands", "FlatPlaceTracker"});
    if (Global::GameParamSelected("mode_mummy"))
        QueueAll({"FirstMummyContact", "MemphisClearedFromMummies", "MummyArmyConsumption", "MummiesSpawner"});

    // Both changes are relative, so the two options together cancel out: -1 + 1 = 0.
    if (Global::GameParamSelected("no_gods"))
        --globals.CultDurationBonus;
    if (Global::GameParamSelected("almighty_gods"))
        ++globals.CultDurationBonus;
    globals.KilledAnimals = 0;

    // One pass for each column makes the events queue by column first, and by the order of
    // GC().Bonuses only within a column. A chosen bonus without an event id adds nothing here.
    for (int column = 1; column <= 4; ++column)
        for (const auto& [id, bonus] : GC().Bonuses)
            if (bonus->Column() == column && bonus->Selected() && !bonus->Bonus().EventID.empty())
                QueueAll({bonus->Bonus().EventID});
}

void Init::ApplyResettlementBonus()
{
    // The first chosen row wins. With none chosen, population and stocks stay as they are, for the
    // extra person comes only with a bonus.
    const auto chosen = std::ranges::find_if(ResettlementBonuses, Global::BonusSelected, &ResettlementBonus::Id);
    if (chosen == std::end(ResettlementBonuses))
        return;
    GC().SetPopulation(GC().Population() + 1);
    Resource("food").Add(chosen->Food);
    Resource("production").Add(chosen->Production);
    Resource("luxury").Add(chosen->Luxury);
    Resource("army").Add(chosen->Army);
}

void Init::AddTechBonus(std::string_view eventId, std::string_view resourceId, float perTurn)
{
    // When the technology's event is not found, its bonus is simply not added.
    if (const auto event = GC().FindEvent(eventId))
        Global::AddAbsoluteBonusFromTech(*event, resourceId, perTurn);
}

void InitCultActions::Begin()
{
    for (const auto& [id, bonus, extraTooltip] : CultActions) {
        CultActionContext* action = FindIn(GC().CultActions, id);
        if (!action) // the game was saved without it
            continue;
        const std::string cost = ResourceTexts::List("-", ResourceTexts::ToAmounts(action->Cost()));
        const std::string key(id);
        // The name must be set before the tooltip, which reads it back from the action.
        action->SetName(LM(key + "_name"));
        action->SetTooltip(LM(key + "_tooltip", action->Name(), bonus, cost));
        if (!extraTooltip.empty())
            action->SetExtraTooltip(LM(extraTooltip));
        action->AddParam("CultActionId", ToJson(key));
        // The same number that the tooltip shows, so text and parameter agree.
        action->AddParam("Bonus", ToJson(bonus));
    }
}

}

// These classes are defined only in this source, so their class info is instantiated here, where
// they are complete; the list in classes.cpp merely declares them.
template const ClassInfo& ClassOf<Events::Init>();
template const ClassInfo& ClassOf<Events::InitCultActions>();
template const ClassInfo& ClassOf<Events::RandomEventManagerProxy>();
template const ClassInfo& ClassOf<Events::SocietyEventManagerProxy>();
