/*
 * Finds the deeds of the player's chosen cult and carries them out as events. Begin in the base
 * pays the cost, applies the effect and then shows it, so a derived deed fills in only the last
 * two. Most deeds here just add a resource, one improves relations with known peoples, and the
 * sandstorm cuts down foreign armies and mummies. What counts as known is worked out from explored
 * cells, in the helpers at the top.
 */
#include "events/societies/gods/cult_actions.h"

#include "core/base/log.h"
#include "events/engine/event.h"
#include "societies/society_controller.h"

#include <boost/algorithm/string/predicate.hpp>

std::vector<CultActionContext*> MainCultActions()
{
    const std::string& cultId = Global::GlobalsEvent().SelectedStartBonusCult;
    std::vector<CultActionContext*> actions;
    // Ids are compared without regard to case. The deeds keep the order of the table, and the rule
    // that the main one comes first rests on that.
    for (const auto& [id, action] : GameContext::Current().CultActions)
        if (boost::iequals(action->RelatedCultId(), cultId))
            actions.push_back(action.get());
    if (actions.size() == 2)
        return actions;
    LogError("Cult actions not found for: " + cultId);
    return {};
}

namespace Events {

namespace {

/// Those with an explored cell, each once.
std::vector<SocietyContext*> KnownSocieties()
{
    std::vector<SocietyContext*> known;
    for (const CellContext* cell : GameContext::Current().AllCells())
        if (cell->IsExplored() && cell->HasSociety())
            AddUniq(known, cell->SocietyContext());
    return known;
}

/// The home region, which has a people too, shows nobody until its map opens.
bool IsSeenAnywhere(auto dwellers)
{
    const GameContext& game = GameContext::Current();
    // While the map button is locked, an explored cell counts only if it also has a CityCell.
    const bool isLandSeen = !game.UIState().State().MapButtonLocked;
    return std::ranges::any_of(game.AllCells(), [=](const CellContext* cell) {
        // The invoke lets one test serve both members: HasSociety gives a bool, and a MummiesCount
        // above 0 converts to true.
        return cell->IsExplored() && std::invoke(dwellers, cell) && (isLandSeen || cell->CityCell());
    });
}

bool IsAnybodyKnown()
{
    return IsSeenAnywhere(&CellContext::HasSociety);
}

}

void CultActionEvent::Begin()
{
    // The cost is taken before the effect, so a deed that gives back a resource it also costs adds
    // to the reduced stock. A cost of 20 is booked as -20.
    if (const CultActionContext* action = FindIn(GC().CultActions, CultActionId))
        for (const auto& [resourceId, amount] : action->Cost())
            Resource(resourceId).Add(-amount);
    ApplyEffect();
    ShowEffect();
}

/// Turns some goods into others.
class CultActionOfGoods : public CultActionEvent {
protected:
    explicit CultActionOfGoods(std::string_view gained) : _gained(gained) {}

private:
    // ShowEffect is not overridden, so these deeds open no dialog of their own.
    void ApplyEffect() override
    {
        Resource(_gained).Add(Bonus);
        for (CellContext* cell : GC().AllCells()) // some of their orders can be paid now
            cell->NotifySubscribers();
    }

    // A view that owns no text: the name passed in must outlive the event, as a constant does.
    std::string_view _gained; // not saved

    BOOST_DESCRIBE_CLASS(CultActionOfGoods, (CultActionEvent), (), (), ())
};

/// Every known people thinks better of the player.
class CultActionBuffPharaoh : public CultActionEvent {
public:
    bool CanWeStart() override { return IsAnybodyKnown(); }

private:
    void ApplyEffect() override
    {
        // A people without a relationship to the player is passed over, and none is created for
        // it.
        for (const SocietyContext* society : KnownSocieties())
            if (SocietyRelationshipContext* relation = society->FindRelationship(SocietyContext::PlayerId))
                relation->AddLevel(Bonus);
    }

    void ShowEffect() override
    {
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog({.Header = "cult_action_buff_pharaoh_event_title",
                         .Message = LM("cult_action_buff_pharaoh_event_text", Bonus),
                         .Fresco = "cult_horus",
                         .Layout = "left"});
    }

    BOOST_DESCRIBE_CLASS(CultActionBuffPharaoh, (CultActionEvent), (), (), ())
};

/// Not locked, for the storm also hits mummies and those who live on no map.
std::string CultActionCallSandstorm::Warning() const
{
    const bool hitsAnybody =
        !GC().FakeSocieties.empty() || IsAnybodyKnown() || IsSeenAnywhere(&CellContext::MummiesCount);
    return hitsAnybody ? "" : LM("cult_action_buff_pharaoh_locked");
}

int CultActionCallSandstorm::Survivors(int count) const
{
    // Rounding down favours the storm: with a Bonus of 30, an army of 15 keeps 10 (10.5 before
    // rounding) and a lone warrior is lost.
    return MathUtility::Floor((1 - Bonus / 100) * count);
}

void CultActionCallSandstorm::DebufArmy(SocietyContext& society) const
{
    // LoseWarriors takes the loss, not the remainder: 15 warriors with 10 survivors means 5.
    society.LoseWarriors(society.Army() - Survivors(society.Army()));
    society.NotifySocietyTasks();
}

void CultActionCallSandstorm::ApplyEffect()
{
    Duration = 1;
    std::vector<SocietyContext*> targets = KnownSocieties();
    // Peoples of the Horus cult are spared. The filter runs before the next two additions, so it
    // does not touch them.
    std::erase_if(targets, [](const SocietyContext* society) { return society->CultId() == Consts::Cults::Horus; });
    // Upper Varnu may already be among the known peoples. AddUniq keeps it from being struck
    // twice.
    if (GameEventController::Instance().IsEventActive("VarnuUnionTrial") && SocietyContext::UpperVarnu())
        AddUniq(targets, SocietyContext::UpperVarnu());
    for (const auto& [id, society] : GC().FakeSocieties)
        if (IsOneOf(society->CultId(), {"sea_people", "aliens"}))
            targets.push_back(society.get());
    for (SocietyContext* society : targets)
        DebufArmy(*society);

    if (Global::GameParamSelected("mode_mummy"))
        for (CellContext* cell : GC().AllCells())
            if (cell->IsExplored())
                cell->KillMummies(cell->MummiesCount() - Survivors(cell->MummiesCount()));
}

void CultActionCallSandstorm::ShowEffect()
{
    PlaySoundInQueue(EventSoundType::Positive, true);
    // RunEffect is queued by name, so the text must change along with the method.
    UI().ExecuteInQueue("RunEffect");
    UI().ShowDialog({.Header = "cult_action_call_sandstorm_event_title",
                     .Message = LM("cult_action_call_sandstorm_event_text", Bonus),
                     .Fresco = "sandstorm",
                     .Layout = "left"});
}

}

template const ClassInfo& ClassOf<Events::CultActionEvent>();
template const ClassInfo& ClassOf<Events::CultActionOfGoods>();
template const ClassInfo& ClassOf<Events::CultActionBuffPharaoh>();
template const ClassInfo& ClassOf<Events::CultActionCallSandstorm>();

// The rows differ in the resource handed to CultActionOfGoods. Two of them give luxury and remain
// separate classes, each listed among the society events.
ROW_EVENT(CultActionCreateMilitia, CultActionOfGoods, Consts::Resource::Army);
ROW_EVENT(CultActionDemandGold, CultActionOfGoods, Consts::Resource::Luxury);
ROW_EVENT(CultActionGetMaterials, CultActionOfGoods, Consts::Resource::Production);
ROW_EVENT(CultActionSpeedUpImprovements, CultActionOfGoods, Consts::Resource::Luxury);
