// Other peoples are won with gifts; only the clearly weaker are attacked.
#include "combat/combat_controller.h"
#include "playtest/sensible/needs.h"
#include "playtest/sensible/player.h"
#include "societies/diplomacy/assimilation.h"
#include "societies/diplomacy/gifts.h"
#include "societies/diplomacy/society_effects.h"
#include "societies/society_context.h"
#include "world/task_names.h"

namespace {

constexpr float Superiority = 1.2f;
constexpr int TurnsOfGifts = 4;

bool CanBeTaken(const SocietyContext& society, const CellContext& cell)
{
    constexpr std::string_view reason = Consts::SocietyAttackType::Annexation;
    // Half of the army stays at home, and all of it before a war of the story.
    return Needs::Savings("army") == 0
           && CombatController::GetPlayerArmy(true, reason, &cell) / 2
                  > Superiority * society.GetAttackArmyCount(true, reason, cell);
}

bool AreEnvoysThere(const SocietyContext& society)
{
    // An order on one cell of a society holds up new dealings on all its cells.
    return std::ranges::any_of(society.GetSocietyCells(), [](const CellContext* cell) { return HasOrder(*cell); });
}

}

void Player::DealWithNeighbours()
{
    using Name = SocietyAbilities;
    for (CellContext* cell : VisibleCells()) {
        const SocietyContext* society = cell->IsExplored() ? SocietyContext::Of(*cell) : nullptr;
        if (!society || society->IsControlled())
            continue;
        // This comes before the tests below, so envoys are called back even when no hand is free
        // for anything new.
        if (cell->HasTask(TaskNames::ImproveRelation) && Needs::Outlook("luxury", 1) < 1)
            cell->RemoveWorkers();
        if (!CanSpareAHand() || Game().Population() < 5 || AreEnvoysThere(*society))
            continue;
        const float gifts = TurnsOfGifts * ImproveRelationWithSocietyTaskTemplate::GetLuxuryCost(*society, *cell);
        // Gifts are begun only if they can be kept up: at 3 luxury a turn, four turns cost 12, and
        // the outlook less the savings must be above 13.
        const bool canPay = Needs::Outlook("luxury", TurnsOfGifts) - Needs::Savings("luxury") > gifts + 1;
        const std::pair<Id, bool> dealings[] = {
            {Name::Colonize, true},
            {Name::Join, canPay},
            {Name::Annexation, !cell->CityCell() && CanBeTaken(*society, *cell)},
            {Name::ImproveRelation, canPay},
            {Name::Trade, cell->CityCell() && Assimilation::IsRunning()},
        };
        // The first dealing that succeeds ends the matter for this cell, so the order of the table
        // is the order of preference. One that is refused lets the next have its try.
        for (const auto& [order, isWise] : dealings)
            if (const auto offer = isWise ? FindOffer(*cell, order) : nullptr;
                offer && offer->CanActivate() && Order(*cell, order))
                break;
    }
}
