/*
 * Stories of dealings with a people of the map, built on the offer and notice bases. An offer
 * supplies only its reward: the base calls FixReward when the offer begins, RewardText for its
 * dialogs and GiveReward after success, the last two only while the quest for settlers is not
 * running. A notice supplies Apply, which changes the game at once, and ChangeText, which reports
 * the change later. The rows at the end turn the shared classes into separate events by passing a
 * story and its numbers.
 */
#include "events/engine/event.h"
#include "events/societies/offers/cult_relation.h"
#include "societies/diplomacy/assimilation.h"

namespace Events {

/// An offer that brings the same amount of some goods.
class CultOfferOfGoods : public CultRelationOffer {
protected:
    /// The amount is a tenth of what the measure gives when the offer comes.
    CultOfferOfGoods(const Story& story, Global::ResourceIds goods, float (GameContext::*measure)() const)
        : CultRelationOffer(story), _goods(std::move(goods)), _measure(measure)
    {
    }

private:
    // Fixed once at the start and saved, so the dialog and the grant agree even if the measure
    // changes in the meantime. A measure of 42 gives 4.2, which rounds up to 5.
    void FixReward() override { _resourcesBonus = MathUtility::Ceiling(0.1f * (GC().*_measure)()); }

    std::string RewardText() const override
    {
        return LocalizationManager::Mark(',')
               + LM("random_event_cultrelation_resources_one_time", Global::GetResourcesBonus(_resourcesBonus, _goods));
    }

    void GiveReward() override
    {
        // The goods do not share the amount: a bonus of 5 on food and production adds 5 to both.
        for (const std::string& id : _goods)
            Resource(id).Add(_resourcesBonus);
    }

    Global::ResourceIds _goods;             // not saved
    float (GameContext::*_measure)() const; // not saved
    float _resourcesBonus = 0;

    BOOST_DESCRIBE_CLASS(CultOfferOfGoods, (CultRelationOffer), (), (), (_resourcesBonus))
};

class IntertribalMarriage : public CultRelationOffer {
public:
    static constexpr int WorkerBonus = 1;

    IntertribalMarriage()
        : CultRelationOffer(
            {"icon_varnuian_woman", "libyan_varnuian_wedding", "random_event_cultrelation_intertribal_marriage"})
    {
    }

private:
    std::string RewardText() const override
    {
        return LM("random_event_cultrelation_intertribal_marriage_workers", WorkerBonus);
    }
    void GiveReward() override { GC().SetPopulation(GC().Population() + WorkerBonus); }

    BOOST_DESCRIBE_CLASS(IntertribalMarriage, (CultRelationOffer), (), (), ())
};

/// One of ours has fared well or badly among them, and their goodwill follows.
class FateOfStranger : public CultRelationNotice {
protected:
    static constexpr int RelationshipBonus = 20;

    FateOfStranger(const Story& story, int assimilationBonus)
        : CultRelationNotice(story), _assimilationBonus(assimilationBonus)
    {
    }

private:
    void Apply() override
    {
        // The expulsion, with IsGood false and a bonus of 10, takes 20 relationship and 10
        // assimilation; the rise, with 20, adds 20 of both.
        const int sign = Told().IsGood ? 1 : -1;
        AddRelation(sign * RelationshipBonus);
        AddAssimilation(sign * _assimilationBonus);
    }

    std::string ChangeText() const override
    {
        // The bonus goes in without a sign, since the text gets its plus or minus from IsGood.
        const std::string settlers = GetAssimilationBonusString(Told().IsGood, _assimilationBonus);
        return Told().IsGood ? LM("random_event_cultrelation_succeed", RelationshipBonus, settlers, "")
                             : LM("random_event_cultrelation_failed", RelationshipBonus, settlers);
    }

    int _assimilationBonus; // not saved

    BOOST_DESCRIBE_CLASS(FateOfStranger, (CultRelationNotice), (), (), ())
};

class NewKnowledge : public CultRelationNotice {
public:
    NewKnowledge()
        : CultRelationNotice({"icon_ankh", "libyan_varnuian_knowledge", "random_event_cultrelation_new_knowledge"})
    {
    }

private:
    // The floor is 20: a population of 8 gives 20, one of 15 gives 30.
    int GetCultureBonus() const { return std::max(20, 2 * GC().Population()); }

    void Apply() override
    {
        // Drawn once and saved, because the dialog may be opened later and must name the number
        // that was applied.
        _assimilationBonus = GetAssimilationBonus();
        Resource("culture").Add(GetCultureBonus());
        AddAssimilation(_assimilationBonus);
    }

    std::string ChangeText() const override
    {
        const std::string culture = Global::GetIncomeOneTimeString(GetCultureBonus(), {"culture"});
        if (!Assimilation::IsRunning())
            return culture;
        return culture + "<color=green>" + GetAssimilationBonusString(true, _assimilationBonus) + "</color>";
    }

    int _assimilationBonus = 0;

    BOOST_DESCRIBE_CLASS(NewKnowledge, (CultRelationNotice), (), (), (_assimilationBonus))
};

}

template const ClassInfo& ClassOf<Events::CultOfferOfGoods>();
template const ClassInfo& ClassOf<Events::IntertribalMarriage>();
template const ClassInfo& ClassOf<Events::FateOfStranger>();
template const ClassInfo& ClassOf<Events::NewKnowledge>();

ROW_EVENT(CooperativeHunting, CultOfferOfGoods,
          {"icon_bow", "libyan_varnuian_hunt", "random_event_cultrelation_coop_hunting"}, {"food", "production"},
          &GameContext::WorkerFoodCost);
ROW_EVENT(JointRitual, CultOfferOfGoods,
          {"icon_offering", "libyan_varnuian_ritual", "random_event_cultrelation_joint_ritual"}, {"authority"},
          &GameContext::GetMaxMaatCultCost);
// NeedsFriend keeps its default, so even this bad news comes only from a people whose relationship
// is above 33.
ROW_EVENT(ExpulsionOfStranger, FateOfStranger,
          {.IconId = "icon_varnuian_migrated",
           .FrescId = "libyan_varnuian_outsider",
           .Key = "random_event_cultrelation_Expulsion_of_stranger",
           .IsGood = false},
          10);
// A people need not be friendly here, but the default IsGood still rules out one whose chosen cell
// has the wander task.
ROW_EVENT(RiseOfStranger, FateOfStranger,
          {.IconId = "icon_varnuian_migrated",
           .FrescId = "libyan_varnuian_outsider",
           .Key = "random_event_cultrelation_rise_of_stranger",
           .NeedsFriend = false},
          20);
