#pragma once

#include "events/engine/globals.h"
#include "events/engine/interface/icons_context.h"
#include "game_driver.h"
#include "societies/society_context.h"

/// A real game on an empty land in which nothing happens by chance, with handles on its ledger and its icons.
class QuietRealm : public GameDriver {
public:
    explicit QuietRealm(const GameStart& start = {.Choices = {"start_land_hell"}}) : GameDriver(start)
    {
        AnswerAll();
        ClearLand();
    }

    /// Gives the resource that stock, and a line that brings its net income to the amount.
    void SetBalance(std::string_view id, float stock, float net)
    {
        Resource(id).SetCount(stock);
        Settle();
        AddIncome(id, "builds", net - Resource(id).Production());
    }

    void AddIncome(std::string_view id, std::string_view sourceType, float amount,
                   const Model& owner = *MakeRecord<Model>())
    {
        const auto line = SourceContext::Create(owner, sourceType);
        line->SetProduction(amount);
        Resource(id).AddSource(line);
        Settle();
    }

    /// From now on the id of the cell that the camera was last sent to.
    std::string& WatchCamera()
    {
        Game().UIState().SetButtonLocked("map", false);
        MapDragController::Instance().MoveToCell = [this](std::string id, float) { return Note(_camera, id); };
        return _camera;
    }

    /// Gives the cell a society that has nothing but the cell's id.
    SocietyContext& Populate(const char* cellId)
    {
        const auto society = MakeRecord<Society>();
        society->Id = cellId;
        const auto context = std::make_shared<SocietyContext>(society);
        Game().Societies().Set(society->Id, context);
        Cell(cellId).SetSocietyId(cellId);
        return *context;
    }

private:
    static Routine Note(std::string& camera, std::string id)
    {
        camera = id;
        co_return;
    }

    std::string _camera;
};
