#pragma once

#include "combat/combat_controller.h"
#include "societies/dealings.h"
#include "societies/peoples.h"

#include <gtest/gtest.h>

/// A grown realm that rules the three regions of the lower land, and the people of the upper land beside it.
class TwoLands : public AmongPeoples {
public:
    explicit TwoLands(int turn, const GameStart& start = {.Choices = {"start_land_order"}}) : AmongPeoples(start)
    {
        SetTurn(turn);
        Global::GlobalsEvent().is_hierakonpolis_united = true;
        for (const auto& [cellId, cultId] : {std::pair{"ED01", "hare"}, {"ED02", "lion"}, {"ED03", "horus"}})
            Found(cellId, 50, cultId).SetControlType(SocietyControlType::Controlled);
        Found("ED04", 90, SocietyContext::UpperVarnuCult);
        for (CellContext* cell : Game().GetCells(std::span(Consts::Cells::UpperVarnu).subspan(1))) {
            cell->SetIsExplored(true);
            cell->SetPopulation(Global::GetRegionPopulation(cell->ID()));
            Service().AddCellToSociety(*cell, South());
        }
        South().SetArmy(1000);
        Settle();
        AnswerAll();
    }

    static SocietyContext& South() { return *SocietyContext::UpperVarnu(); }
    static float GoodwillOfSouth() { return South().PlayerRelationship().Level(); }
    SocietyContext& Holder(std::string_view cellId) { return *Cell(cellId).SocietyContext(); }
    bool Earned(std::string_view achievement) const { return IsOneOf(achievement, Achievements); }

    void FinishEarlyQuests()
    {
        for (const char* id :
             {"QuestNewSociety", "QuestAssimilation", "QuestNationRise", "QuestNewChiefdom", "MenesProjects"})
            Game().AddToWasEnded(id);
    }

    /// Runs the event and closes what it shows.
    void Begin(std::string_view eventId)
    {
        Run(eventId);
        CloseAll();
    }
    /// As far as a battle.
    void CloseAll()
    {
        for (int shown = 0; Dialog() && Dialog()->Layout != "battle" && shown < 20; ++shown)
            CloseDialog();
    }
    /// Turns in which nobody starves. Battles are fought with the army as it is.
    void Wait(int turns)
    {
        for (; turns > 0; --turns) {
            FillStores();
            EndTurn();
            CloseAll();
            if (Dialog()) {
                WinBattle();
                CloseAll();
            }
        }
    }
    void AnswerTimes(int times, std::string_view button)
    {
        for (; times > 0; --times)
            Answer(button);
    }

    /// Each begins at the page before the battle, and leaves its result page.
    void WinBattle()
    {
        Answer(LM("ui_combat_action_start_fight_text"));
        Fight();
        LeaveResult();
    }
    void FleeBattle()
    {
        Answer(LM("ui_combat_action_retreat_text"));
        LeaveResult();
    }

private:
    void LeaveResult()
    {
        for (int i = 0; i < 20 && Dialog() && Dialog()->Layout == "battle"; ++i) {
            EventDialogController::Instance().Press(0);
            GameSession::RunFrame(1);
            Settle();
        }
    }
};
