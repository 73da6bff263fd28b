/*
 * Leads the player through four conquest and expedition quests, each naming its successor in Next
 * until the last. LandQuest owns the pages, the icon and the camera move; a derived quest supplies
 * the texts, the Task, the Place and the test for its end. Begin presents the quest, and End pays
 * the reward before Complete removes the icon and shows the final page. Whether a region is won is
 * read from the present state of its society, so little has to be kept in the quests themselves.
 */
#include "events/engine/event.h"
#include "events/engine/interface/page_buttons.h"
#include "events/story/quests/early_quest.h"
#include "societies/society_context.h"

namespace Events {

namespace {

/// Its people obeys or pays, or it has none.
bool IsRegionTaken(const CellContext* cell)
{
    // Only an independent society makes a region free. One without a society has nobody to win
    // over and counts as taken from the start.
    const SocietyContext* society = SocietyContext::Of(*cell);
    return !society || !society->IsIndependent();
}

}

/// A link of the chain that leads from the new capital out into the land. It has no time limit and cannot fail.
class LandQuest : public EarlyQuest {
public:
    // Holds bare pointers, so the texts must outlive the quest, as string literals do. A field
    // left out is empty, or null where the code tests for its absence.
    struct Pages {
        const char* Title = "";
        const char* Icon = "";
        const char* Fresco = "";
        const char* Foreground = "";
        const char* TargetFresco = nullptr; // null for the same
        const char* InfoText = "";
        const char* HelpText = nullptr; // null for a quest without such a page
    };

    // Task() is asked at each opening, so the counts in the text are current. The second button
    // leads to the help page if there is one, otherwise to the meaning.
    void ShowDialog() final
    {
        const DialogButton move{.Text = "button_move_text",
                                .Tooltip = "quest_new_capital_button_tooltip",
                                .Action = [this] { ShowPlace(); }};
        Show(Task(), {TargetButton(), _pages.HelpText ? HelpButton() : MeaningButton(), move});
    }

    void ShowInfo()
    {
        // The button stays in the list but is hidden when there is no help page; ShowHelp does
        // nothing in the same case.
        DialogButton help = HelpButton();
        help.Visible = _pages.HelpText != nullptr;
        Show(_pages.InfoText, {help, BackButton()});
    }

    void ShowHelp()
    {
        if (_pages.HelpText)
            Show(_pages.HelpText, {MeaningButton(), BackButton()});
    }

protected:
    explicit LandQuest(const Pages& pages) : _pages(pages) {}

    /// What is asked, and for what reward.
    virtual std::string Task() const = 0;
    /// Where it is to be done; null when there is no such place any more.
    virtual const CellContext* Place() const = 0;

    void Present() { Introduce(_pages.Icon, _pages.Title, false); }
    // The End methods call this after adding the resources, so the reward is already paid when the
    // page names it.
    void Complete(EventDialog dialog)
    {
        UI().DeleteEffect();
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog(std::move(dialog));
    }

    // Suits a quest that asks for part of a list. One that asks for the whole list can test
    // FirstFree for null instead.
    int CountTaken(std::span<const std::string_view> cellIds) const
    {
        return static_cast<int>(std::ranges::count_if(GC().GetCells(cellIds), IsRegionTaken));
    }
    const CellContext* FirstFree(std::span<const std::string_view> cellIds) const
    {
        // The vector needs a name: on a temporary, std::ranges::find_if_not returns
        // std::ranges::dangling and not an iterator that can be compared.
        const std::vector<CellContext*> cells = GC().GetCells(cellIds);
        const auto free = std::ranges::find_if_not(cells, IsRegionTaken);
        return free == cells.end() ? nullptr : *free;
    }

private:
    // Reaches the screen through ShowPage, and so on the target page. The quest's own pages go
    // through Show, which takes Pages::Fresco directly and adds the foreground.
    std::string Fresco() const final { return _pages.TargetFresco ? _pages.TargetFresco : _pages.Fresco; }

    void Show(DialogText text, std::vector<DialogButton> buttons)
    {
        UI().ShowDialog({.Header = _pages.Title,
                         .Message = std::move(text),
                         .Fresco = _pages.Fresco,
                         .Foreground = _pages.Foreground,
                         .Buttons = std::move(buttons)});
    }

    void ShowPlace()
    {
        // A null place leaves the camera where it is.
        if (const CellContext* place = Place())
            UI().MoveCameraTo(*place, 1.5f);
    }

    // Each derived constructor passes its pages again, so a quest that is built anew has them
    // without a save.
    Pages _pages; // not saved

    BOOST_DESCRIBE_CLASS(LandQuest, (EarlyQuest), (ShowInfo, ShowHelp), (), ())
};

/// The first load of stone from the region of the capital.
class QuestMemphisStone : public LandQuest {
public:
    static constexpr int ProductionBonus = 30, LuxuryBonus = 15;
    static constexpr int LastTurnOfAchievement = 114;

    QuestMemphisStone()
        : LandQuest({.Title = "quest_memphis_stone_title",
                     .Icon = "icon_stones_travertine",
                     .Fresco = "stone_transporting",
                     .InfoText = "quest_memphis_stone_info_text",
                     .HelpText = "quest_memphis_stone_help_text"})
    {
    }

    void Begin() override
    {
        const auto isDeposit = [](const CellContext::TaskPtr& task) { return task->Task().IsStrategicResource; };
        // Counted before the early return, because the final page names this number even if stone
        // was found before the quest began.
        _targetCount = static_cast<int>(std::ranges::count_if(Place()->AssignedTasks(), isDeposit));
        if (IsEnded())
            return;
        UI().MoveCameraTo(*Place());
        Present();
    }

    bool IsEnded() override { return Global::GlobalsEvent().StrategicResourceFound; }

    void End() override
    {
        Resource("production").Add(ProductionBonus);
        Resource("luxury").Add(LuxuryBonus);
        Complete({.Header = "quest_memphis_stone_completed_title",
                  .Message = LM("quest_memphis_stone_completed_text", _targetCount, ProductionBonus, LuxuryBonus),
                  .Fresco = "stone_transporting"});
        // Turn 114 itself still counts.
        if (GC().Turn() <= LastTurnOfAchievement)
            RewardAchieve("QUEST_6");
    }

    std::vector<std::string> Next() override { return {"QuestSinaiCopper"}; }

private:
    const CellContext* Place() const override { return &GC().GetCell(Consts::Cells::Capital); }

    std::string Task() const override
    {
        // With 3 deposits and 1 explored, the text says 2 are left. The quest ends by the global
        // flag, though, and does not wait for 0.
        const int found = static_cast<int>(Place()->ExploredStrategicResources().size());
        return LM("quest_memphis_stone_text", _targetCount, ProductionBonus, LuxuryBonus, _targetCount - found);
    }

    int _targetCount = 0; // deposits

    BOOST_DESCRIBE_CLASS(QuestMemphisStone, (LandQuest), (), (), (_targetCount))
};

/// Power over the mines of Sinai, and a load of their copper.
class QuestSinaiCopper : public LandQuest {
public:
    static constexpr int Reward = 50;

    QuestSinaiCopper()
        : LandQuest({.Title = "quest_sinai_copper_title",
                     .Icon = "icon_ore_copper",
                     .Fresco = "expedition_prepare",
                     .InfoText = "quest_sinai_copper_info_text",
                     .HelpText = "quest_sinai_copper_help_text"})
    {
    }

    void Begin() override
    {
        // Regions already known are passed over; the others are revealed in the order of the road,
        // each as a queue step with its own pause.
        for (const std::string_view cellId : Road)
            if (!GC().GetCell(cellId).IsExplored())
                Reveal(cellId);
        Present();
    }

    // The two conditions may be met in either order, but neither is enough alone: copper brought
    // home does not end the quest while the people of the mines are independent.
    bool IsEnded() override { return IsRegionTaken(Place()) && Global::GlobalsEvent().SinaiCopperExpeditionCompleted; }

    void End() override
    {
        Resource("production").Add(Reward);
        if (!GC().WasEventRun("CivilWarTrial"))
            RewardAchieve("QUEST_7");
        Complete({.Header = "quest_sinai_copper_title_final",
                  .Message = LM("quest_sinai_copper_text_final", Reward),
                  .Fresco = "caravan-varnuian-1"});
    }

    std::vector<std::string> Next() override { return {"LowerNubiaConquest"}; }

private:
    static constexpr std::string_view Mines = "ES02", Road[] = {"EV04", "ES01", Mines};

    const CellContext* Place() const override { return &GC().GetCell(Mines); }
    std::string Task() const override { return LM("quest_sinai_copper_text", Reward); }

    void Reveal(std::string_view cellId)
    {
        // The step may run after Begin has returned, so the queue is given Shared(this) along with
        // it. The captured cellId is a view of a literal in Road and is still valid then.
        EffectQueue::Instance().Add(Shared(this), [this, cellId]() -> Routine {
            CellContext& cell = GC().GetCell(cellId);
            cell.Explore();
            GC().RunEvent("ExploreManager", &cell);
            // Nothing after the pause reads the captures. They belong to the lambda object and not
            // to the coroutine frame, so code added below must not rely on them unless the lambda
            // is kept alive.
            co_await Seconds{0.5};
        });
    }

    BOOST_DESCRIBE_CLASS(QuestSinaiCopper, (LandQuest), (), (), ())
};

/// No people beyond the cataract may stay free.
class LowerNubiaConquest : public LandQuest {
public:
    static constexpr int Reward = 50;

    LowerNubiaConquest()
        : LandQuest({.Title = "quest_lower_nubia_conquest_title",
                     .Icon = "icon_ore_gold",
                     .Fresco = "raid_nubian_2",
                     .TargetFresco = "expedition_prepare",
                     .InfoText = "quest_lower_nubia_conquest_info_text"})
    {
    }

    void Begin() override
    {
        // Each Step takes one off, and End still accepts 0. Five steps are therefore in time,
        // while the sixth leaves -1 and is too late.
        _rewardTurns = 5;
        Present();
    }
    void Step() override { --_rewardTurns; }
    // Place gives both the end of the quest and the target of the camera, so the player can be led
    // to a region for as long as the quest runs.
    bool IsEnded() override { return !Place(); }

    void End() override
    {
        // Stricter than the end of the quest: a region without a society counts as taken but not
        // as devoted, and a single such region rules out QUEST_8_1.
        const auto isDevoted = [](const CellContext* cell) {
            return cell->HasSociety() && cell->SocietyContext()->PlayerRelationship().Level() > 99;
        };
        if (std::ranges::all_of(GC().GetCells(Consts::Cells::Nubia), isDevoted))
            RewardAchieve("QUEST_8_1");
        if (_rewardTurns >= 0)
            RewardAchieve("QUEST_8_2");
        Resource("luxury").Add(Reward);
        Complete({.Header = "quest_lower_nubia_conquest_complete_title",
                  .Message = LM("quest_lower_nubia_conquest_complete_text", Reward),
                  .Fresco = "village_nubian"});
    }

    std::vector<std::string> Next() override { return {"SethKingdomConquest"}; }

private:
    const CellContext* Place() const override { return FirstFree(Consts::Cells::Nubia); }
    std::string Task() const override { return LM("quest_lower_nubia_conquest_text", Reward); }

    int _rewardTurns = 0; // left for the achievement of a swift conquest

    BOOST_DESCRIBE_CLASS(LowerNubiaConquest, (LandQuest), (), (), (_rewardTurns))
};

/// The last quest: most of the known world, the red earth as well as the black.
class SethKingdomConquest : public LandQuest {
public:
    // Targets lists 52 regions, so 12 may stay free. Before the goal at most 39 are taken, which
    // leaves Place at least 13 to choose from.
    static constexpr int Target = 40, Reward = 100, RewardCulture = 10000;
    static constexpr int LastTurnOfAchievement = 229;

    SethKingdomConquest()
        : LandQuest({.Title = "quest_seth_kingdom_conquest_title",
                     .Icon = "icon_fist",
                     .Fresco = Desert,
                     .Foreground = Soldiers,
                     .TargetFresco = "expedition_prepare",
                     .InfoText = "quest_seth_kingdom_conquest_info_text"})
    {
    }

    void Begin() override { Present(); }
    // Counted anew at each call, so a region that becomes independent again lowers the progress.
    bool IsEnded() override { return Progress() >= Target; }

    void End() override
    {
        for (const char* resourceId : {"food", "production", "luxury", "authority"})
            Resource(resourceId).Add(Reward);
        Resource("culture").Add(RewardCulture);
        Complete({.Header = "quest_seth_kingdom_conquest_complete_title",
                  .Message = LM("quest_seth_kingdom_conquest_complete_text", Progress(), Reward, RewardCulture),
                  .Fresco = Desert,
                  .Foreground = Soldiers});
        // Needs both the cult chosen at the start and an end by turn 229, that turn included.
        if (Global::GlobalsEvent().SelectedStartBonusCult == "Horus" && GC().Turn() <= LastTurnOfAchievement)
            RewardAchieve("QUEST_9");
    }

private:
    static constexpr auto Desert = "background_desert_half", Soldiers = "expedition_military_3";
    /// In the order in which the player is shown them.
    static constexpr std::string_view Targets[] = {
        "ED03", "ED01", "ED02", "ED04", "ED05", "ED06", "ED07", "ED08", "ED09", "ED10", "ED11", "ED12", "ED13",
        "ED14", "EV04", "EV03", "ES01", "ES02", "EZ02", "EZ04", "EV05", "EZ05", "EZ06", "EZ07", "EZ10", "EO01",
        "EO02", "EO03", "EO04", "EO05", "EV06", "EV07", "EV08", "EV09", "EZ01", "EZ03", "EV01", "EV02", "ES03",
        "ES04", "EZ08", "EZ09", "EV10", "EV12", "EV11", "EV13", "EZ13", "EZ12", "EO06", "EZ11", "EZ15", "EZ14"};

    int Progress() const { return CountTaken(Targets); }
    const CellContext* Place() const override { return FirstFree(Targets); }

    std::string Task() const override
    {
        return LM("quest_seth_kingdom_conquest_text", Progress(), Target, Reward, RewardCulture);
    }

    BOOST_DESCRIBE_CLASS(SethKingdomConquest, (LandQuest), (), (), ())
};

}

// LandQuest is abstract but has methods and a base of its own to describe, so it is instantiated
// along with the four quests.
template const ClassInfo& ClassOf<Events::LandQuest>();
template const ClassInfo& ClassOf<Events::QuestMemphisStone>();
template const ClassInfo& ClassOf<Events::QuestSinaiCopper>();
template const ClassInfo& ClassOf<Events::LowerNubiaConquest>();
template const ClassInfo& ClassOf<Events::SethKingdomConquest>();
