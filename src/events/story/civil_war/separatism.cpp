/*
 * Leads from the first warning either to war or to its avoidance. CivilWarPrepare waits and then
 * names the two events that follow: CivilWarSeparatism cuts the upper army to a tenth and marks
 * its cells with a task, while CivilWarSeparatismGrowth adds men each turn and offers two deeds
 * against them. Both deeds end in Weaken, which lowers beliefs and army and calls AvertTheWar once
 * the beliefs are gone. The army itself lives in the society and is reached through Separatists;
 * only beliefs, price and next growth are kept here.
 */
#include "events/engine/event.h"
#include "events/engine/interface/page_buttons.h"
#include "events/story/civil_war/separatists.h"
#include "events/story/trial.h"
#include "societies/society_context.h"
#include "societies/troubles/cell_states.h"
#include "world/resource_texts.h"

namespace Events {

/// The upper land murmurs.
class CivilWarPrepare : public CountedEvent {
public:
    void Begin() override
    {
        // A skipped trial gets no waiting turns: it is skipped on the spot, and Next then names no
        // successors.
        Duration = GC().IsTrialSkipped() ? 0 : 5;
        if (Duration == 0)
            return GC().SkipTrial("trial_civil_war_title", false);
        UI().AddNotification({.Icon = "icon_fist",
                              .Background = "menu_violet",
                              .Tooltip = LM("trial_civil_war_prepare_notification", Duration)});
    }

    std::vector<std::string> Next() override
    {
        if (GC().IsTrialSkipped())
            return {};
        return {"CivilWarSeparatism", "CivilWarSeparatismGrowth"};
    }

    BOOST_DESCRIBE_CLASS(CivilWarPrepare, (CountedEvent), (), (), ())
};

/// The nomarchs of the upper land keep the dues, and a tenth of its warriors are with them.
class CivilWarSeparatism : public GameEvent {
public:
    void Begin() override
    {
        PlaySoundInQueue(EventSoundType::Negative, true);
        UI().ShowDialog({.Header = "trial_civil_war_separatism_title",
                         .Message = "trial_civil_war_separatism_text",
                         .Fresco = "rebellion"});
        if (SocietyContext* separatists = Separatists::Rise()) {
            // Of 500 warriors 50 remain, and the growth event adds to these.
            separatists->SetArmy(separatists->Army() / 10);
            // AvertTheWar clears this lock again if there is no war.
            separatists->Record()->ArmyIncrementLocked = true;
        }
        // The cells are marked even if no people could be founded. Separatists::CancelTasks finds
        // them later by the task's name.
        for (CellContext* cell : GC().GetCells(Consts::Cells::UpperVarnu))
            FadeInTask(std::make_shared<SeparatismTaskTemplate>(), *cell, EventSoundType::TaskNegative);
    }

    BOOST_DESCRIBE_CLASS(CivilWarSeparatism, (GameEvent), (), (), ())
};

/// The last turns of peace. The separatists grow; if they can be made to lose their faith, there is no war.
class CivilWarSeparatismGrowth : public CountedEvent {
public:
    // The beliefs start at 100, so reform alone takes 100 / 4 = 25 deeds and suppression alone 13,
    // the last of which is cut off at 0.
    static constexpr int TargetSeparatismPercent = 0;
    static constexpr int SeparatistsBeliefsReform = 4, SeparatistsAmountReform = 40;
    static constexpr float ReformCostIncrement = 5;
    static constexpr int SeparatistsBeliefsSuppress = 8, SeparatistsAmountSuppress = 40, SuppressWorkersCost = 1;
    static constexpr float SuppressPopulationCost = 2, SuppressArmyCost = 5; // percent
    static constexpr int SkipProdBonus = 10, SkipLuxuryBonus = 5, SkipRelationBonus = 50;

    void Begin() override
    {
        Duration = 4;
        _separatistsBeliefs = 100;
        _reformCost = 15;
        // Drawn before the dialog is queued, because its text names the growth to come.
        GenerateSeparatistsGrowthPerTurn();
        UI().AddEffect({.Icon = "icon_fist", .Background = "menu_violet", .Method = "ShowDialog", .Tooltip = Header});
        PlaySoundInQueue(EventSoundType::Negative, true);
        UI().ExecuteInQueue("ShowDialog");
    }

    void Step() override
    {
        CountedEvent::Step();
        // The amount already shown to the player is added first, and only then is the next one
        // drawn; the other way round, the dialog would have named a number that never came.
        Separatists::Add(_separatistAmountPerTurn);
        GenerateSeparatistsGrowthPerTurn();
    }

    bool IsEnded() override { return Duration < 1 || _separatistsBeliefs <= TargetSeparatismPercent; }
    void End() override { UI().DeleteEffect(); }

    void ShowDialog()
    {
        // Text and price are given as functions, since the deeds leave the dialog open while their
        // numbers change. The tooltip of Suppress can be a plain text, as its costs are constants.
        const auto text = [this] {
            return LM("trial_civil_war_separatism_growth_text", TargetSeparatismPercent,
                      std::to_string(Separatists::Amount()), _separatistAmountPerTurn, _separatistsBeliefs,
                      Global::GetTurnsLeftString(Duration));
        };
        const auto reform = [this] {
            return LM("trial_civil_war_separatism_growth_reform_button_tooltip", SeparatistsBeliefsReform,
                      SeparatistsAmountReform, _reformCost);
        };
        // Suppress is locked at a population of 1 or less, so its cost of one person cannot take
        // the last.
        UI().ShowDialog(
            {.Header = Header,
             .Message = text,
             .Fresco = Fresco,
             .Buttons = {MeaningButton(),
                         {.Text = "trial_civil_war_separatism_growth_reform_button",
                          .Tooltip = reform,
                          .Method = "Reform",
                          .Close = false,
                          .IsLocked = [this] { return IsEnded(); },
                          .IsTooDear = CannotPay("production", _reformCost)},
                         {.Text = "trial_civil_war_separatism_growth_reform_suppress",
                          .Tooltip = LM("trial_civil_war_separatism_growth_reform_suppress_tooltip",
                                        SeparatistsBeliefsSuppress, SeparatistsAmountSuppress, SuppressPopulationCost,
                                        SuppressArmyCost, SuppressWorkersCost),
                          .Method = "Suppress",
                          .Close = false,
                          .IsLocked = [this] { return IsEnded() || GC().Population() <= SuppressWorkersCost; }}}});
    }

    void ShowInfo()
    {
        UI().ShowDialog({.Header = "trial_civil_war_varnu_division_title",
                         .Message = "trial_civil_war_varnu_division_info_text",
                         .Fresco = Fresco,
                         .Buttons = {BackButton()},
                         .HasCloseButton = false,
                         .LockCloseButton = true});
    }

    void Reform()
    {
        // Pays the present price before raising it by 5: three reforms cost 15 + 20 + 25 = 60.
        Resource("production").Add(-_reformCost);
        _reformCost += ReformCostIncrement;
        Weaken(SeparatistsBeliefsReform, SeparatistsAmountReform);
    }

    void Suppress()
    {
        // Each cell keeps 98 percent, rounded: 100 people become 98, but 10 give 9.8 and stay 10.
        // Without the upper people this step falls away and the other costs remain.
        if (const SocietyContext* upperVarnu = SocietyContext::UpperVarnu())
            for (CellContext* cell : upperVarnu->GetSocietyCells())
                cell->SetPopulation(MathUtility::RoundHalfToEven((1 - SuppressPopulationCost / 100)
                                                                 * static_cast<float>(cell->Population())));
        // The cost is a percentage, so an army of 200 loses 10.
        Resource("army").Add(-SuppressArmyCost / 100 * Resource("army").Count());
        GC().SetPopulation(GC().Population() - SuppressWorkersCost);
        Weaken(SeparatistsBeliefsSuppress, SeparatistsAmountSuppress);
    }

    void ShowSeparatismSkipped()
    {
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog({.Header = "trial_civil_war_skipped_header",
                         .Message = LM("trial_civil_war_skipped_text", GetBonusText(20, 10),
                                       GetBonusText(SkipProdBonus, SkipLuxuryBonus), SkipRelationBonus),
                         .Fresco = "civil_war"});
    }

private:
    static constexpr auto Header = "trial_civil_war_separatism_growth_header", Fresco = "pharaoh_speak_2";

    static std::string GetBonusText(int production, int luxury)
    {
        return ResourceTexts::List(
            "+", {{"production", static_cast<float>(production)}, {"luxury", static_cast<float>(luxury)}});
    }

    void GenerateSeparatistsGrowthPerTurn()
    {
        // The factor lies between 1.1 and 1.2, and the result is cut down to tens: a draw of 0.15
        // gives 402.5, then 402, then 400.
        _separatistAmountPerTurn = MathUtility::Floor((1 + Random::Instance().Rules.Range(0.1f, 0.2f)) * 350) / 10 * 10;
    }

    void Weaken(int beliefs, int separatists)
    {
        // Stops at 0, so beliefs of 4 less 8 show as 0.
        _separatistsBeliefs = std::max(_separatistsBeliefs - beliefs, 0);
        Separatists::Add(-separatists);
        // IsEnded also holds when the turns have run out; it can stand for success here because
        // both buttons are locked by then.
        if (IsEnded())
            AvertTheWar();
    }

    void AvertTheWar()
    {
        // The deeds do not close the dialog, so it is closed here before the news is queued.
        UI().HideDialog();
        Global::GlobalsEvent().CivilWarSkipped = true;
        Global::GlobalsEvent().trial_finish_5 = MedalId(Medal::Bronze);
        UI().ExecuteInQueue("ShowSeparatismSkipped");
        if (const SocietyContext* upperVarnu = SocietyContext::UpperVarnu()) {
            upperVarnu->Record()->ArmyIncrementLocked = false;
            upperVarnu->PlayerRelationship().AddLevel(SkipRelationBonus);
        }
        Resource("production").Add(SkipProdBonus);
        Resource("luxury").Add(SkipLuxuryBonus);
        Separatists::CancelTasks(false);
        RewardAchieve("TRIAL_5_1");
    }

    int _separatistsBeliefs = 0, _separatistAmountPerTurn = 0;
    float _reformCost = 0;

    BOOST_DESCRIBE_CLASS(CivilWarSeparatismGrowth, (CountedEvent),
                         (ShowDialog, ShowInfo, Reform, Suppress, ShowSeparatismSkipped), (),
                         (_separatistsBeliefs, _separatistAmountPerTurn, _reformCost))
};

}

template const ClassInfo& ClassOf<Events::CivilWarPrepare>();
template const ClassInfo& ClassOf<Events::CivilWarSeparatism>();
template const ClassInfo& ClassOf<Events::CivilWarSeparatismGrowth>();
