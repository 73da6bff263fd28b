/*
 * Offers the player the choices after a battle and carries out the one he picks. IsOffered filters
 * the actions that the kind of battle lists, Offer turns an action into a button with its texts
 * and a bound effect, and the effects show a dialog and then change population, army, sea raids or
 * relations. Offer also fixes _slavesBonus and _beggingCost, so that an effect applies the same
 * number that its button has shown.
 */
#include "combat/combat.h"

#include "combat/story_of_battles.h"
#include "events/engine/event.h"
#include "events/world/economy/consumption.h"
#include "societies/society_controller.h"

// Descend and Proud need captured warriors, and Slave has its own test; the other actions pass
// whenever the kind of battle lists them.
bool Combat::IsOffered(AfterBattleAction action) const
{
    if (action == AfterBattleAction::Descend || action == AfterBattleAction::Proud)
        return _playerArmyCaptured > 0;
    return action != AfterBattleAction::Slave || SlaveOptionAvailable();
}

bool Combat::SlaveOptionAvailable() const
{
    const TechContext* slavery = FindIn(GameContext::Current().Techs, "tech_slavery");
    // Measures the armies as they stood before the fight, not what is left of them: against 100 of
    // the player's warriors the enemy must have brought at least 50. A technology that is not
    // found counts as unexplored.
    return slavery && slavery->Explored() && _initialCombatArgs.SocietyArmy >= 0.5f * _initialCombatArgs.PlayerArmy;
}

// Not a pure lookup: Slave and Descend store numbers that their effects read later. Ask for an
// action once per page, since a second call in a sea raid would roll the slaves anew and part the
// number from the button already shown.
CombatAction Combat::Offer(AfterBattleAction action)
{
    switch (action) {
    case AfterBattleAction::Devastate:
        return {"ui_combat_action_devastate_text",
                LM("ui_combat_action_devastate_descr", _societyCultName, DevastatePopulationDebuff),
                Bound(&Combat::DevastateEffect)};
    case AfterBattleAction::Exterminate:
        return {"ui_combat_action_exterminate_text",
                LM("ui_combat_action_exterminate_descr", _societyCultName, ExterminatePopulationDebuff),
                Bound(&Combat::ExterminateEffect)};
    case AfterBattleAction::Leave:
        return {"ui_combat_action_leave_text", LM("ui_combat_action_leave_descr", LeaveActionRelationBonus),
                Bound(&Combat::LeaveEffect)};
    case AfterBattleAction::Release:
        return {"ui_combat_action_release_text", LM("ui_combat_action_release_descr", LeaveActionRelationBonus),
                Bound(&Combat::ReleaseEffect)};
    case AfterBattleAction::Cripple:
        return {"ui_combat_action_cripple_text", LM("ui_combat_action_cripple_descr", CrippleBonus),
                Bound(&Combat::CrippleEffect)};
    case AfterBattleAction::Trophy:
        return {"ui_combat_action_trophy_text", LM("ui_combat_action_trophy_descr") + TrophyText(),
                Bound(&Combat::CollectTrophyEffect)};
    case AfterBattleAction::Slave:
        // Rolled here and not in the effect, so that the button, the dialog and the gain in
        // TurnToSlavesEffect agree. Outside a sea raid it is 1.
        _slavesBonus = _attackReasonType == Consts::SocietyAttackType::SeaPeopleRaid ? Global::Random(1, 5) : 1;
        return {"ui_combat_action_slave_text", LM("ui_combat_action_slave_descr", _slavesBonus),
                Bound(&Combat::TurnToSlavesEffect)};
    case AfterBattleAction::Descend:
        GameContext::Current().GetEvent<Events::Consumption>()->Update(); // the fallen need no upkeep any more
        // Comes after the update above, because the cost is divided by the army's production.
        _beggingCost = DescendActionRelationMinus();
        return {"ui_combat_action_descend_text",
                LM("ui_combat_action_descend_descr", AsPercent(DescendActionWarriorChance), _playerArmyCaptured,
                   MathUtility::ToShortText(_beggingCost)),
                Bound(&Combat::DescendEffect)};
    case AfterBattleAction::Proud:
        break;
    }
    // Being proud costs and gives nothing, hence the empty effect.
    return {"ui_combat_action_proud_text", LM("ui_combat_action_proud_descr"), [] {}};
}

void Combat::DevastateEffect()
{
    ShowDialog({LM("ui_combat_action_devastate_dialog_header", _societyCultName),
                LM("ui_combat_action_devastate_dialog_text", _societyCultName, DevastatePopulationDebuff),
                Enemy().GetRaidFrescId()});
    Enemy().AddPopulationModifier(-DevastatePopulationDebuff);
}

void Combat::ExterminateEffect()
{
    ShowDialog({LM("ui_combat_action_exterminate_dialog_header", _societyCultName),
                LM("ui_combat_action_exterminate_dialog_text", _societyCultName, ExterminatePopulationDebuff),
                _initialCombatArgs.FrescoId, VictoryFresco()});
    Enemy().AddPopulationModifier(-ExterminatePopulationDebuff);
}

void Combat::CrippleEffect()
{
    ShowDialog({LM("combat_cripple_result_title"), LM("combat_cripple_result_text", CrippleBonus), "happy-4"});
    StoryOfBattles::PauseSeaRaids(CrippleBonus);
}

float Combat::GetTrophyBonus() const
{
    // The modifier was drawn once in the constructor, from 0.05 to 0.15, so asking again does not
    // roll again. Losses of 200 at a modifier of 0.1 make 20 before UnsignedToFloor; the trophy is
    // at least 1.
    return std::max(MathUtility::UnsignedToFloor(SocietyArmyTotalLosts() * _randomTrophyModifier, 10), 1.f);
}

std::string Combat::TrophyText() const
{
    return Global::GetIncomeOneTimeString(MathUtility::ToShortText(GetTrophyBonus(), 0), {"army"});
}

void Combat::CollectTrophyEffect()
{
    ShowDialog({LM("combat_trophy_result_title"), LM("combat_trophy_result_text") + '\n' + TrophyText(),
                "background_shore", "battle_prepare"});
    GameContext::Current().ResourcesContext["army"].Add(GetTrophyBonus());
}

void Combat::LeaveEffect()
{
    ShowMercy(LM("ui_combat_action_leave_dialog_header"),
              LM("ui_combat_action_leave_dialog_text", LeaveActionRelationBonus));
}

void Combat::ReleaseEffect()
{
    ShowMercy(LM("ui_combat_action_release_dialog_header"),
              LM("ui_combat_action_release_dialog_text", _societyCultName, LeaveActionRelationBonus));
}

// Leave and Release differ in their words alone: both end here with the same picture rule and the
// same bonus.
void Combat::ShowMercy(std::string header, std::string message)
{
    ShowDialog({std::move(header), std::move(message), _initialCombatArgs.FrescoId,
                GameContext::Current().CurrentDynasty() < 1 ? "expedition_military_4" : "expedition_military_3"});
    ChangeRelationWithAllNeighbors(LeaveActionRelationBonus);
}

void Combat::TurnToSlavesEffect()
{
    ShowDialog({LM("ui_combat_action_slave_dialog_header", _societyCultName),
                LM("ui_combat_action_slave_dialog_text", _societyCultName, _slavesBonus), _initialCombatArgs.FrescoId,
                Enemy().GetSlaveFrescId()});
    GameContext::Current().SetPopulation(GameContext::Current().Population() + _slavesBonus);
}

float Combat::DescendActionRelationMinus() const
{
    const float recruits = GameContext::Current().ResourcesContext["army"].Production();
    // The price grows with the captives and falls with the army's production: 600 captives at a
    // production of 10 cost 600 / 10 / 5 = 12. Production below 1 counts as 1, which keeps a zero
    // or negative value out of the division, and the price is at least 3.
    return std::max(_playerArmyCaptured / std::max(recruits, 1.f) / 5, 3.f);
}

void Combat::DescendEffect()
{
    const bool isHeard = Random::Instance().Rules.Value() <= DescendActionWarriorChance;
    if (isHeard)
        ShowDialog({LM("ui_combat_action_descend_dialog_success_header"),
                    LM("ui_combat_action_descend_dialog_success_text", _societyCultName, _playerArmyCaptured,
                       MathUtility::ToShortText(_beggingCost)),
                    "happy-4"});
    else
        ShowDialog(
            {LM("ui_combat_action_descend_dialog_fail_header"),
             LM("ui_combat_action_descend_dialog_fail_text", _societyCultName, MathUtility::ToShortText(_beggingCost)),
             "unhappy-4", "", false});
    // The relations are paid for whether or not the plea is heard; the warriors come back only if
    // it is.
    ChangeRelationWithAllNeighbors(-_beggingCost);
    if (isHeard)
        GameContext::Current().ResourcesContext["army"].Add(_playerArmyCaptured);
}

void Combat::ShowDialog(ResultDialogInfo info) const
{
    CombatController::Instance().ShowDialog(std::move(info), _attackedCell);
}

void Combat::ChangeRelationWithAllNeighbors(float deltaRelation) const
{
    // A chiefdom formation counts as a fight on the city map whatever its cell says.
    const bool isOnCityMap =
        _attackedCell.CityCell() || _attackReasonType == Consts::SocietyAttackType::ChiefdomFormation;
    // Neighbours are the societies on the same map as the battle, without the player's own and
    // without the enemy just fought, who is told apart by address.
    const auto isNeighbour = [&](const SocietyContext& society) {
        return society.IsOnCityMap() == isOnCityMap && !society.PlayerSociety() && &society != &Enemy();
    };
    for (SocietyContext* neighbour : SocietyController::FindSocieties(isNeighbour))
        neighbour->PlayerRelationship().AddLevel(deltaRelation);
}
