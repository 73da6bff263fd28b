/*
 * Reads the live state of cells and societies to tell how close a war is, and keeps nothing of its
 * own. IsCellHasEnemySociety() is the test by which GetAdditionalChanceForWarEvent() counts cells.
 */
#include "events/engine/schedulers/war_outlook.h"

#include "core/game_context.h"
#include "societies/society_controller.h"

namespace Events::WarOutlook {

std::string_view GetWarEvent()
{
    const SocietyController& societies = SocietyController::Instance();
    return societies.IsEnemyUnionExist() && societies.IsEnemyUnionWeakerThanPlayer() ? "EnemyUnionStrengthening"
                                                                                     : "EnemyUnionAppearance";
}

float GetAdditionalChanceForWarEvent()
{
    const auto enemies = std::ranges::count_if(GameContext::Current().AllCells(),
                                               [](const CellContext* cell) { return IsCellHasEnemySociety(*cell); });
    // Three such cells give 1.15; from ten on the result stays at 1.5.
    return 1 + std::min(0.05f * enemies, 0.5f);
}

bool IsCellHasEnemySociety(const CellContext& cell)
{
    const auto isPlayers = [](const CellContext* near) { return near->IsExplored() && !near->HasSociety(); };
    // SocietyContext() is read after HasSociety() has passed, so keep this order. A level of
    // exactly 33 is no longer an enemy.
    return cell.IsExplored() && cell.HasSociety() && cell.SocietyContext()->PlayerRelationship().Level() < 33
           && std::ranges::any_of(GameContext::Current().GetNeighbours(cell), isPlayers);
}

bool AnySocietyArmyGreaterThanPlayer()
{
    const int army = GameContext::Current().Army();
    // An army equal to the player's does not count.
    return !SocietyController::FindSocieties([=](const SocietyContext& society) {
                return society.SocietyId() != SocietyContext::PlayerId && society.Army() > army;
            }).empty();
}

}
