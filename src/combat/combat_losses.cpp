/*
 * Carries the losses of a finished battle over to the campaign: to the player's army resource, to
 * the enemy society and, in the final battle with Narmer, to independent peoples of the lower
 * lands. ApplyArmyLosts picks one way of counting by attack reason and enemy, and the methods it
 * calls write the new sizes at once. They need the loss totals and the strengths at the start of
 * the battle, so it must run after the fighting, and once, since each run subtracts again.
 */
#include "combat/combat.h"

#include "combat/story_of_battles.h"
#include "events/engine/event.h"
#include "societies/society_controller.h"

namespace {

using Reason = Consts::SocietyAttackType;

ResourceContext& PlayersArmy()
{
    return GameContext::Current().ResourcesContext[Consts::Resource::Army];
}

/// A people always keeps one warrior, and raises new ones the faster the more it has lost.
void LoseWarriors(SocietyContext& society, int count)
{
    // Read before SetArmy, because OnBattleCompleted is given the size from before the losses.
    const int before = society.Army();
    society.SetArmy(std::max(before - count, 1));
    society.OnBattleCompleted(before);
}

void ApplyCellArmyLosts(std::string_view cellId, float percentLost)
{
    const CellContext& cell = GameContext::Current().GetCell(cellId);
    SocietyContext* ally = SocietyContext::Of(cell);
    // Rounding down can spare a small people: 3 warriors at a share of 0.3 lose nobody.
    if (ally && ally->ControlType() == SocietyControlType::Independent)
        ally->SetArmy(std::max(ally->Army() - MathUtility::Floor(ally->Army() * percentLost), 1));
}

}

void Combat::ApplyArmyLosts()
{
    // The first match decides, so the final battle is counted its own way whoever the enemy is.
    if (_attackReasonType == Reason::NarmerFinalBattle)
        return NarmerArmyLostsCount();
    if (StoryOfBattles::AreSeparatists(Enemy()) || _attackReasonType == Reason::CivilWarAnnexation)
        return CountCivilWarTrialLosts();
    if (!StoryOfBattles::IsNarmersPeople(Enemy()))
        return DefaultArmyLostsCount();
    // Of Narmer's army only his raiders are missed afterwards.
    DefaultPlayerArmyLostsCount();
    if (_attackReasonType == Reason::NarmerWeakening)
        LoseWarriors(Enemy(), MathUtility::RoundHalfToEven(SocietyArmyTotalLosts()));
}

void Combat::DefaultPlayerArmyLostsCount()
{
    PlayersArmy().Add(-PlayerArmyTotalLosts());
    _playerArmyCaptured = MathUtility::RoundHalfToEven(PlayerArmyTotalLosts() * DescendActionWarriorAmount);
}

void Combat::DefaultArmyLostsCount()
{
    DefaultPlayerArmyLostsCount();
    const float start = _initialCombatArgs.SocietyArmy;
    if (Enemy().EnemyUnion()) {
        // Members lose in proportion to their size: if 30 of 120 fell, a member with 40 loses 10.
        for (SocietyContext* member : SocietyController::Instance().GetEnemyUnion())
            LoseWarriors(*member, MathUtility::RoundHalfToEven(SocietyArmyTotalLosts() / start * member->Army()));
        return;
    }
    // Those who took up arms for this battle alone stay under them.
    const int extra = std::max(MathUtility::Floor(start - Enemy().Army()), 0);
    // With 50 at the start, 40 in the society and 25 fallen, the 10 extra are taken off first and
    // the society loses 15.
    LoseWarriors(Enemy(), MathUtility::RoundHalfToEven(SocietyArmyTotalLosts()) - extra);
}

void Combat::NarmerArmyLostsCount()
{
    // All who stand with the player lose the same share.
    const float ours = PlayersArmy().Count(), share = PlayerArmyTotalLosts() / _initialCombatArgs.PlayerArmy;
    // If 30 of 120 fell, the share is 0.25, and 80 of the player's own become 60.
    PlayersArmy().SetCount(ours - MathUtility::RoundHalfToEven(share * ours));
    for (const std::string_view lowerLand : Consts::Cells::LowerVarnu)
        ApplyCellArmyLosts(lowerLand, share);
    _playerArmyCaptured = MathUtility::RoundHalfToEven(ours * share * DescendActionWarriorAmount);
    LoseWarriors(Enemy(), MathUtility::Floor(SocietyArmyTotalLosts()));
}

void Combat::CountCivilWarTrialLosts()
{
    DefaultPlayerArmyLostsCount();
    LoseWarriors(Enemy(), MathUtility::Floor(SocietyArmyTotalLosts()));
}
