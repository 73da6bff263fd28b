#pragma once

#include "events/engine/globals.h"
#include "game_driver.h"
#include "societies/society_controller.h"

/// A grown realm on an empty land, into which a test sets the peoples that it needs.
class AmongPeoples : public GameDriver {
public:
    explicit AmongPeoples(const GameStart& start = {}) : GameDriver(start)
    {
        ClearLand();
        Grow();
        TakeNotices();
    }

    static SocietyController& Service() { return SocietyController::Instance(); }

    /// A people that the player has met, and that thinks so much of him.
    SocietyContext& Found(std::string_view cellId, float goodwill = 50, std::string_view cultId = {})
    {
        CellContext& cell = Cell(cellId);
        cell.SetIsExplored(true);
        cell.SetIsVisible(true);
        SocietyContext& society = cell.CityCell() ? *Service().CreateSociety("libyan", cellId, false, cultId)
                                                  : *Service().CreateSocietyAtVarnuMap(cellId, cultId);
        if (!cell.CityCell())
            cell.SetPopulation(society.Population());
        society.PlayerRelationship().SetLevelSilent(goodwill);
        Game().SocietyFirstContacted().push_back(society.SocietyId());
        return society;
    }

    /// A hill of the city map that nobody holds or has built on.
    std::string FreeHill() { return Global::StartCell() == "MH14" ? "MH16" : "MH14"; }
};
