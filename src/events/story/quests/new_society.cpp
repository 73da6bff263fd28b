/*
 * Defines two events that wait for a condition and then hand over to the event named by `Next`.
 * The first takes its icon, picture and texts from the start bonuses the player chose, and ends
 * with the population; the second puts an effect on the interface and ends with a technology.
 * Methods given as strings, such as `RunTutorial` and `ShowEffect`, are found by name, so they
 * have to stay listed in `BOOST_DESCRIBE_CLASS`.
 */
#include "events/engine/event.h"
#include "events/story/quests/early_quest.h"

namespace Events {

/// The first quest: the camp is to become a settlement.
class QuestNewSociety : public EarlyQuest {
public:
    void Begin() override
    {
        Introduce(Chosen(Arrivals).Icon, "quest_new_society_title");
        // Queued by name instead of called, so the tutorial waits behind what the interface has
        // queued already.
        UI().ExecuteInQueue("RunTutorial");
    }

    void RunTutorial() { GC().RunEvent("Tutorial1PlaceWorker"); }

    void ShowDialog() override
    {
        ShowPage("quest_new_society_title",
                 LM("quest_new_society_text", LM(Chosen(Arrivals).Text), LM(Chosen(Lands).Text), TargetPopulation,
                    RewardBonus),
                 {TargetButton()});
    }

    bool IsEnded() override { return GC().Population() >= TargetPopulation; }

    void End() override
    {
        // The achievement is for reaching the population with `WorkerCreated` still unset; the
        // food and production come either way.
        if (!Global::GlobalsEvent().WorkerCreated)
            RewardAchieve("QUEST_1");
        Resource("food").Add(RewardBonus);
        Resource("production").Add(RewardBonus);
        Celebrate("quest_new_society_completed_title",
                  LM("quest_new_society_completed_text", TargetPopulation, RewardBonus));
    }

    std::vector<std::string> Next() override { return {"QuestAssimilation"}; }

private:
    static constexpr int TargetPopulation = 5, RewardBonus = 10;

    struct StartChoice {
        const char *BonusId, *Text, *Fresco, *Icon;
    };
    static constexpr StartChoice Arrivals[] = {
        {"start_resettlement_organized", "quest_new_society_settlement_organized", "colonization_good",
         "icon_varnuian_stand"},
        {"start_resettlement_involuntary", "quest_new_society_settlement_involuntary", "colonization_by_water",
         "icon_varnuian_migrated"},
        {"start_resettlement_surviving", "quest_new_society_settlement_surviving", "refugees",
         "icon_varnuian_survived"},
    };
    // Of this table `BonusId` and `Text` are used, so the picture and the icon stay empty.
    static constexpr StartChoice Lands[] = {
        {"start_land_paradise", "quest_new_society_start_paradise", "", ""},
        {"start_land_order", "quest_new_society_start_order", "", ""},
        {"start_land_hell", "quest_new_society_start_hell", "", ""},
    };

    // Walks the table in order and returns the first entry whose `BonusId` is a selected bonus.
    // With none selected the caller gets an entry of empty strings, so no member is null and the
    // texts can be built all the same.
    static StartChoice Chosen(std::span<const StartChoice> choices)
    {
        const auto chosen = std::ranges::find_if(choices, Global::BonusSelected, &StartChoice::BonusId);
        return chosen != choices.end() ? *chosen : StartChoice{"", "", "", ""};
    }

    std::string Fresco() const override { return Chosen(Arrivals).Fresco; }

    BOOST_DESCRIBE_CLASS(QuestNewSociety, (EarlyQuest), (RunTutorial), (), ())
};

/// The people live from hand to mouth until they have learnt better. Only developers start it.
class SocialPrimitiveTribe : public GameEvent {
public:
    void Begin() override
    {
        targetTech = LM("tech_badarian_culture_title");
        UI().AddEffect({.Icon = "icon_bow",
                        .Background = "menu_gold",
                        .Method = "ShowEffect",
                        .Tooltip = "social_primitive_tribe_title"});
        GC().SetSocialIcon("icon_bow");
    }

    void Step() override { UI().HideTooltipForEffect(); }

    void ShowEffect()
    {
        UI().ShowDialog({.Header = "social_primitive_tribe_title",
                         .Message = LM("social_primitive_tribe_descr", targetTech),
                         .Fresco = "village-varnu-1"});
    }

    bool IsEnded() override
    {
        // A technology absent from the list counts as not explored, so the event runs on.
        const TechContext* tech = FindIn(GC().Techs, "tech_badarian_culture");
        return tech && tech->Explored();
    }

    std::vector<std::string> Next() override { return {"social_farming_society"}; }

private:
    std::string targetTech;

    BOOST_DESCRIBE_CLASS(SocialPrimitiveTribe, (GameEvent), (ShowEffect), (), (targetTech))
};

}

// Both classes are defined in this source file, so their descriptions have to be instantiated
// here.
template const ClassInfo& ClassOf<Events::QuestNewSociety>();
template const ClassInfo& ClassOf<Events::SocialPrimitiveTribe>();
