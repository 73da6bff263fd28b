#pragma once

#include "societies/dealings.h"
#include "societies/peoples.h"

/// The land map is open, Menes has finished his works, and the player has 100 warriors.
inline void OpenTheLand(GameDriver& game)
{
    Global::GlobalsEvent().is_hierakonpolis_united = true;
    game.Game().AddToWasEnded("MenesProjects");
    game.SetStock("army", 100);
}

/// A free people that the player knows, with an army that stays as it is.
inline SocietyContext& Neighbour(GameDriver& game, std::string_view cellId, float goodwill, int army = 200)
{
    CellContext& region = game.Cell(cellId);
    region.SetIsExplored(true);
    if (!region.HasSociety())
        SocietyController::Instance().CreateSocietyAtVarnuMap(cellId);
    SocietyContext& people = *region.SocietyContext();
    region.SetPopulation(people.Population());
    people.PlayerRelationship().SetLevelSilent(goodwill);
    people.SetArmy(army);
    people.Record()->ArmyIncrementLocked = true;
    return people;
}

/// For scenes: a region of a free people that the player has not met.
inline std::string StrangeRegion(GameDriver& game)
{
    const auto isStrange = [](const CellContext& cell) {
        const SocietyContext* people = SocietyContext::Of(cell);
        return people && people->IsOrdinary() && people->IsIndependent() && !people->HasExploredCells()
               && people->GetSocietyOriginCell() == &cell;
    };
    return game.Game().Varnu->CellsWhere(isStrange).at(0)->ID();
}

/// A grown realm with the land map open, whose neighbours a test chooses.
class Frontier : public AmongPeoples {
public:
    explicit Frontier(const GameStart& start = {}) : AmongPeoples(start) { OpenTheLand(*this); }

    /// A region of the player's own.
    CellContext& Province(std::string_view cellId)
    {
        Neighbour(*this, cellId, 100, 0).SetControlType(SocietyControlType::Controlled);
        return Cell(cellId);
    }
    bool Runs(std::string_view eventId) { return Events().IsEventActive(eventId); }
    bool CanStart(std::string_view eventId) { return GameEventController::CanStart(*Events().GetEvent(eventId)); }
    std::vector<CellContext*> CellsUnderAttack()
    {
        auto cells = Game().AllCells();
        std::erase_if(cells, [](const CellContext* cell) { return !cell->HasTask(TaskNames::UnderAttack); });
        return cells;
    }
    /// The events alone have their turns, which is much faster; what they show is put off.
    void StepEvents(int turns)
    {
        for (; turns > 0; --turns) {
            PutOff();
            Events().Step();
            Settle();
        }
    }
    void PutOff()
    {
        for (int shown = 0; Dialog() && shown < 20; ++shown)
            CloseDialog();
    }
};
