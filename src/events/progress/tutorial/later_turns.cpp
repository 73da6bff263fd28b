/*
 * Teaches what comes after the first building: hyenas, the first technology, the worship of a
 * cult, dealings with a society and the map of the whole land. The lessons on cells look for a
 * fitting cell while they run, and have to cope with finding none. TutorialScreenStep does the
 * work for the two lessons that lead to a button, which add only their texts, their test of
 * payment, what they unlock and when they end. Three lessons end on flags in GlobalsEvent, and
 * TechEvent sets the one for technologies.
 */
#include "events/engine/event.h"
#include "events/progress/technologies/tech_event.h"
#include "events/progress/tutorial/tutorial_step.h"
#include "societies/conquest/annexation.h"
#include "societies/conquest/raid.h"
#include "societies/conquest/subjugation.h"
#include "societies/diplomacy/talks.h"
#include "societies/diplomacy/trade.h"
#include "societies/society_context.h"
#include "tasks/land/animals/hunting.h"
#include "tasks/land/animals/predators.h"
#include "tasks/land/animals/worship.h"
#include "world/cult.h"
#include "world/task_names.h"
#include "world/tech.h"

namespace Events {

// Brings the hyenas itself, then leads the player to a cell where they have met one of his
// workers.
class Tutorial6Animals : public TutorialCellStep {
public:
    Tutorial6Animals()
        : TutorialCellStep({"tutorial_animals_title", "tutorial_animals_text", Lesson::WayOut::Always, true, "Animals"})
    {
    }

    // The lesson runs RandomHyenas in Begin, so it may start only when that event may.
    bool CanWeStart() override { return GameEventController::CanStart(*GC().FindEvent("RandomHyenas")); }
    void Begin() override
    {
        // Targets of an earlier run are forgotten, so that FindTargetCell searches anew.
        _targetCellId.clear();
        _targetTaskName.clear();
        GC().RunEvent("RandomHyenas", SparingTheSite());
        After(0.3, [this] { TutorialCellStep::Begin(); }); // they must have come first
    }
    bool IsEnded() override
    {
        // The hyenas may not have come yet. Until a cell is found, the lesson goes on.
        if (!FindTargetCell())
            return false;
        // From here on it ends when the hyenas are gone or have become endless, when the player
        // has ordered the hunt or the worship of animals, or when teaching is switched off.
        const auto hyenas = TargetCell()->GetTask(HyenasTaskTemplate::TaskName);
        return !hyenas || hyenas->Endless || TargetHas(Hunt().TaskName) || TargetHas(WorshipAnimalTemplate::TaskName)
               || !IsTaught();
    }

private:
    /// A hunt on the first building site would undo the lesson before. Null lets them choose.
    const CellContext* SparingTheSite() const
    {
        const CellContext& home = GC().GetCell(Global::StartCell());
        // The start cell is handed over only if somebody works there, nothing is being built and
        // no hyenas are on it yet. The explored cell must also be a building site, or there is
        // nothing to spare.
        const bool isHomeFree =
            home.WorkersCount() > 0 && !home.ImprovementInProgress() && !home.HasTask(HyenasTaskTemplate::TaskName);
        return isHomeFree && ExploringCell() && ExploringCell()->ImprovementInProgress() ? &home : nullptr;
    }

    // Searches only while there is no target, and then keeps the one it has found. The cell must
    // have both a worker and hyenas. The result is null if there is none.
    const CellContext* FindTargetCell()
    {
        if (!TargetCell())
            if (const CellContext* cell = GC().City->FindCellWhere([](const CellContext& place) {
                    return place.WorkersCount() > 0 && place.HasTask(HyenasTaskTemplate::TaskName);
                }))
                _targetCellId = cell->ID();
        return TargetCell();
    }

    void ShowHints() override
    {
        // Set before the search, so it holds even if no cell is found.
        Global::GlobalsEvent().TutorialKillAnimalMode = true;
        if (!FindTargetCell())
            return;
        Aim(TargetCell(), HyenasTaskTemplate::TaskName);
        AddIcon();
    }
    /// Nobody is led to hunt where something is being built or gathered: that work would be lost.
    void FollowPlayer() override
    {
        if (TargetHas(_targetTaskName))
            SetTaskHint(TargetCell()->ActiveEffectTask() ? "" : LM("tutorial_attack_hyenas"));
    }
    std::string Demand() override
    {
        return _taskTooltipActive && CanOrder() ? LM("ui_bottom_end_turn_attack_hyenas") : "";
    }
    // Animals stay locked until this lesson is over.
    void Finish() override { Global::GlobalsEvent().AnimalsLocked = false; }

    BOOST_DESCRIBE_CLASS(Tutorial6Animals, (TutorialCellStep), (), (), ())
};

/// A step that leads to the button of a screen, in each turn in which the player can pay for what it asks.
class TutorialScreenStep : public TutorialStep {
public:
    // Button is the name by which the button is pinned and unpinned, Hint and Label are keys of
    // texts, and ReportName is sent as it stands. All are views, so they need literals or other
    // lasting text.
    struct Goal {
        std::string_view Button, Hint, Label, ReportName;
    };
    explicit TutorialScreenStep(const Goal& goal) : _goal(goal) {}

protected:
    virtual bool CanPay() const { return true; }

private:
    // Acts only when the ability to pay has changed: the button is pinned once the player can pay,
    // and unpinned once he no longer can. It is final, so derived lessons steer it through CanPay
    // alone.
    void FollowPlayer() final
    {
        if (CanPay() == _isPinned)
            return;
        _isPinned = !_isPinned;
        _isPinned ? Pin(_goal.Button, _goal.Hint) : Unpin(_goal.Button);
    }
    // Follows the pin, so the player is never asked for something he cannot pay.
    std::string Demand() final { return _isPinned ? LM(_goal.Label) : ""; }
    void HideHints() final
    {
        // Without this the flag would still say that the button is pinned, and FollowPlayer would
        // not pin it again.
        _isPinned = false;
        Unpin(_goal.Button);
    }
    void Finish() final
    {
        // A lesson that is over because teaching was switched off is not reported as learnt.
        if (IsTaught())
            Report(_goal.ReportName);
    }

    Goal _goal; // not saved
    bool _isPinned = false;

    BOOST_DESCRIBE_CLASS(TutorialScreenStep, (TutorialStep), (), (), (_isPinned))
};

class Tutorial7LearnTech : public TutorialScreenStep {
public:
    Tutorial7LearnTech()
        : TutorialScreenStep(
            {"techs", "tutorial_tech_is_good", "tutorial_7_learn_tech_end_turn", "Tutorial: Learn tech"})
    {
    }

    void Begin() override
    {
        // Technologies are unblocked before the step begins, so that the hint does not point to a
        // closed screen.
        GC().RunEvent("TutorialUnblockTechs");
        TutorialScreenStep::Begin();
    }
    bool IsEnded() override { return Global::GlobalsEvent().tutorial_tech_learnt; }

private:
    bool CanPay() const override
    {
        // One technology within reach is enough. Ids that this game lacks are passed over.
        return std::ranges::any_of(TechEvent::FirstTechs, [this](std::string_view id) {
            const TechContext* tech = FindIn(GC().Techs, id);
            return tech && tech->CanBeExplored();
        });
    }

    BOOST_DESCRIBE_CLASS(Tutorial7LearnTech, (TutorialScreenStep), (), (), ())
};

class Tutorial9WorshipCult : public TutorialScreenStep {
public:
    Tutorial9WorshipCult()
        : TutorialScreenStep(
            {"cults", "tutorial_cults_tooltip", "tutorial_9_worship_cult_end_turn", "Tutorial: Worship cult"})
    {
    }

    // The class name is needed here: the CanPay without arguments in this class hides the one that
    // takes a resource and an amount.
    bool CanWeStart() override { return GameEvent::CanPay("authority", 10); }
    void Begin2() override
    {
        GC().RunEvent("TutorialUnblockCults");
        TutorialScreenStep::Begin2();
    }
    bool IsEnded() override { return Global::GlobalsEvent().TutorialCultWorshipped; }

private:
    bool CanPay() const override
    {
        // One cult that is both available and affordable is enough, whichever it is.
        return std::ranges::any_of(GC().Cults, [](const auto& entry) {
            return entry.second->Available() && entry.second->IsEnoughResources();
        });
    }

    BOOST_DESCRIBE_CLASS(Tutorial9WorshipCult, (TutorialScreenStep), (), (), ())
};

// Leads to a random explored society that is not hostile, and ends once any of the Dealings has
// been ordered there.
class Tutorial10SocietyTrade : public TutorialCellStep {
public:
    bool CanWeStart() override
    {
        const bool isTime = GC().Population() >= 3 && IsTaught();
        // Notes the last turn in which the lesson was refused, for Begin. If it is refused and
        // then allowed within turn 7, Begin holds back and LaterStep does the work. If it is
        // allowed only in turn 8, Begin starts at once.
        if (!isTime)
            _tooEarlyTurn = GC().Turn();
        return isTime;
    }
    void Begin() override
    {
        _hasNoSociety = false;
        _targetCellId.clear();
        if (_tooEarlyTurn != GC().Turn()) // else the player is at work, and his map stays where it is
            TutorialCellStep::Begin();
    }
    void LaterStep() override
    {
        // ShowHints either chooses a cell or sets the flag. If neither has happened, Begin held
        // back, and the lesson starts now.
        if (_targetCellId.empty() && !_hasNoSociety)
            TutorialCellStep::Begin();
    }
    bool IsEnded() override
    {
        return _hasNoSociety || std::ranges::any_of(Dealings, [this](auto name) { return TargetHas(name); });
    }

private:
    // Any of these counts, be it friendly or hostile.
    static constexpr std::string_view Dealings[] = {
        TradeSocietyTaskTemplate::TaskName,      TaskNames::ImproveRelation,
        RaidSocietyTaskTemplate::TaskName,       SubjugationSocietyTaskTemplate::TaskName,
        AnnexationSocietyTaskTemplate::TaskName, TaskNames::JoinSociety,
        PatronizeSocietyTaskTemplate::TaskName};

    void ShowHints() override
    {
        const auto candidates = GC().City->CellsWhere([](const CellContext& cell) {
            return cell.IsExplored() && cell.HasSociety() && !cell.SocietyContext()->PlayerRelationship().IsHostile();
        });
        // A player who has already dealt with a society needs no lesson, so this case ends it just
        // as an empty list does.
        _hasNoSociety = candidates.empty() || Global::GlobalsEvent().InteractedPlayerWithSociety;
        if (_hasNoSociety)
            return;
        // The list cannot be empty here, which the random choice relies on.
        Aim(RandomElement(candidates), TaskNames::CreateSociety);
        TargetCell()->SetTooltipText("tutorial_begin_trade");
    }
    void FollowPlayer() override
    {
        // The cell can lose its society while the lesson runs. The hints are then taken down, and
        // the name of its cult is not asked for.
        if (TargetCell() && TargetCell()->HasSociety())
            HandOver(LM("tutorial_begin_trade_task", TargetCell()->SocietyContext()->CultOnlyName()));
        else
            HideHints();
    }
    std::string Demand() override
    {
        return _cellTooltipActive || _taskTooltipActive ? LM("tutorial_10_begin_trade_end_turn") : "";
    }

    bool _hasNoSociety = false;
    int _tooEarlyTurn = 0; // not saved

    BOOST_DESCRIBE_CLASS(Tutorial10SocietyTrade, (TutorialCellStep), (), (), (_hasNoSociety))
};

/// To the map of the whole land, and home again.
class TutorialCityMapExplored : public TutorialStep {
public:
    // Waits until every cell of the city is explored, and never starts again once the map lesson
    // has been completed.
    bool CanWeStart() override
    {
        return !IsEnded() && std::ranges::all_of(GC().City->GetAllCells(), &CellContext::IsExplored);
    }
    void Begin2() override
    {
        GC().RunEvent("TutorialUnblockVarnuMap");
        TutorialStep::Begin2();
    }
    bool IsEnded() override { return Global::GlobalsEvent().TutorialVarnuMapCompleted; }

private:
    // Only holds the tooltip open. Its words come from FollowPlayer.
    void ShowHints() override { UI().SetTooltipLocked("map", true); }
    void FollowPlayer() override
    {
        // The words depend on the map in view: on the city map they lead out to the whole land,
        // and there they lead back. They are set only when they differ from those shown.
        const std::string words =
            LM(GC().IsCurrentContextCityMap() ? "tutorial_varnu_map_tooltip" : "tutorial_city_map_tooltip");
        if (GC().UIState().State().MapButtonTooltip != words)
            UI().SetTooltip("map", words);
    }
    std::string Demand() override { return LM("tutorial_switch_map_end_turn"); }
    void HideHints() override { Unpin("map"); }

    BOOST_DESCRIBE_CLASS(TutorialCityMapExplored, (TutorialStep), (), (), ())
};

}

// Each class declared in this source needs its line here, the shared base TutorialScreenStep
// included.
template const ClassInfo& ClassOf<Events::Tutorial6Animals>();
template const ClassInfo& ClassOf<Events::TutorialScreenStep>();
template const ClassInfo& ClassOf<Events::Tutorial7LearnTech>();
template const ClassInfo& ClassOf<Events::Tutorial9WorshipCult>();
template const ClassInfo& ClassOf<Events::Tutorial10SocietyTrade>();
template const ClassInfo& ClassOf<Events::TutorialCityMapExplored>();
