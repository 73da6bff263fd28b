#pragma once

#include "events/engine/globals.h"
#include "events/engine/interface/icons_context.h"
#include "game_driver.h"
#include "societies/society_context.h"

/// A real game on an empty land in which nothing happens by chance, with handles on its ledger and its icons.
class QuietRealm : public GameDriver, private AchievementService {
public:
    explicit QuietRealm(const GameStart& start = {.Choices = {"start_land_hell"}}) : GameDriver(start)
    {
        AnswerAll();
        ClearLand();
        Global::GlobalsEvent().RandomEventsBlocked = true;
        Platform::Use(_platform);
    }
    ~QuietRealm() override { Device().Use(); }

    ResourceContext& Resource(std::string_view id) { return Game().ResourcesContext[id]; }

    /// Gives the resource that stock, and a line that brings its net income to the amount.
    void SetBalance(std::string_view id, float stock, float net)
    {
        Resource(id).SetCount(stock);
        Settle();
        AddIncome(id, "builds", net - Resource(id).Production());
    }

    void AddIncome(std::string_view id, std::string_view sourceType, float amount)
    {
        const auto line = SourceContext::Create(*MakeRecord<Model>(), sourceType);
        line->SetProduction(amount);
        Resource(id).AddSource(line);
        Settle();
    }

    IconsContext::IconPtr IconOf(std::string_view eventId)
    {
        return Game().EventIcons().Find(*Game().FindEvent(eventId));
    }
    IconsContext::IconPtr NoticeOf(std::string_view eventId)
    {
        return Game().NotificationIcons().Find(*Game().FindEvent(eventId));
    }

    /// Presses the event's icon, or else its notice. The result is what the dialog says.
    std::string Open(std::string_view eventId)
    {
        if (const auto icon = IconOf(eventId))
            Game().EventIcons().Press(icon);
        else if (const auto notice = NoticeOf(eventId))
            Game().NotificationIcons().Press(notice);
        Settle();
        return Dialog() ? Dialog()->Message() : "";
    }

    static const EventDialog* Dialog() { return EventDialogController::Instance().Shown(); }
    void CloseDialog()
    {
        EventDialogController::Instance().PressRedCross();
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

    std::vector<std::string> Achievements;

private:
    void Unlock(std::string_view id) override { Achievements.emplace_back(id); }

    static Routine Note(std::string& camera, std::string id)
    {
        camera = id;
        co_return;
    }

    Platform _platform{Device(), Device(), Device(), Device(), *this, Device()};
    std::string _camera;
};
