/*
 * Random events that strike the wonder under construction: changes of its cost or bonus, of its
 * building time, and the death of the king whose tomb it is. CanWeStart goes through FindTarget,
 * which stores the ids of wonder and cell; the later steps look the site up again from these, so
 * Begin may only follow a CanWeStart that held. SiteNews fixes the course of an event, and its
 * subclasses supply the blow in Strike and the words for its size. Such news ends when Work no
 * longer finds the task.
 */
#include "events/campaign/wonders/wonder_quest.h"
#include "events/engine/event.h"
#include "tasks/framework/task_yield.h"
#include "tasks/improvements/wonders/wonder_construction.h"

namespace Events {

/// Base of what befalls the wonder that the dynasty is building.
class WonderSiteEvent : public GameEvent {
public:
    void MoveToTarget()
    {
        if (const CellContext* cell = TargetCell())
            UI().MoveCameraTo(*cell, 1.5f);
    }

protected:
    /// Takes aim at it, if so much work is left. Unless it `spares` time, the quest must not be in its last turn.
    std::shared_ptr<Wonder> FindTarget(int workLeft = 2, bool spares = false)
    {
        const auto quest = WonderQuest::InProgress();
        const auto wonder = quest && (spares || quest->Duration > 1) ? quest->CurrentWonder() : nullptr;
        if (!wonder)
            return nullptr;
        // Both ids must be set before Work is asked, as it reads them. They stay set even when too
        // little work is left and the result is null.
        _targetWonderId = wonder->Id;
        _targetCellId = quest->CurrentTaskCell();
        const auto work = Work();
        return work && work->TurnsLeft() >= workLeft ? wonder : nullptr;
    }

    CellContext* TargetCell() const { return GC().FindCell(_targetCellId); }
    std::string TargetTitle() const { return Wonders::Title(_targetWonderId); }
    /// Null once the wonder stands or is given up.
    CellContext::TaskPtr Work() const
    {
        const CellContext* cell = TargetCell();
        const auto work = cell ? cell->FindTask(WonderInProgressTaskTemplate::TaskName) : nullptr;
        // The cell may hold the task of another wonder, so the id is compared too.
        return work && work->Task().TargetImprovementId == _targetWonderId ? work : nullptr;
    }

private:
    std::string _targetCellId, _targetWonderId;

    BOOST_DESCRIBE_CLASS(WonderSiteEvent, (GameEvent), (MoveToTarget), (), (_targetCellId, _targetWonderId))
};

/// News from the site. Its icon stays for as long as the work lasts.
class SiteNews : public WonderSiteEvent {
public:
    void Begin() final
    {
        // Strikes before the news is announced, so the effect does not depend on the player
        // opening the dialog.
        Strike();
        UI().MoveCameraTo(*TargetCell());
        Announce({.Icon = "icon_pyramids",
                  .Background = IsWelcome() ? "menu_green" : "menu_red",
                  .Method = "ShowDialog",
                  .Tooltip = _key + "_title"},
                 IsWelcome() ? EventSoundType::Positive : EventSoundType::Negative);
    }

    void ShowDialog()
    {
        UI().ShowDialog(
            {.Header = _key + "_title",
             .Message = LM(_key + "_text", TargetTitle(), Extent()),
             .Fresco = _fresco,
             .Buttons = {{.Text = "button_move_text", .Tooltip = "find_wonder_tooltip", .Method = "MoveToTarget"}}});
    }

    // Also true when the site has passed to another wonder, since Work compares ids.
    bool IsEnded() final { return !Work(); }

protected:
    SiteNews(std::string key, std::string fresco) : _key(std::move(key)), _fresco(std::move(fresco)) {}

    virtual void Strike() = 0;
    virtual bool IsWelcome() const = 0;
    virtual std::string Extent() const = 0;

private:
    // The constructor supplies both each time, and they double as stems: _key + "_title" and _key
    // + "_text" must exist as texts.
    std::string _key, _fresco; // not saved

    BOOST_DESCRIBE_CLASS(SiteNews, (WonderSiteEvent), (ShowDialog), (), ())
};

/// Makes the wonder cheaper or dearer, better or worse.
class SiteFortune : public SiteNews {
public:
    enum Subject { Cost, Bonus };

    bool Good() override { return IsWelcome(); }

    bool CanWeStart() override
    {
        const auto wonder = FindTarget();
        if (!wonder)
            return false;
        // Only the size goes into the text, so 30 and -30 both give 0.3; the direction is left to
        // the message of the event.
        const float share = std::abs(_costModifier) * 0.01f;
        // Worked out here, before Strike changes the modifier, and kept, so the dialog names the
        // same amounts however late it is opened. Work() is not null once FindTarget has returned
        // a wonder.
        _costText = Wonders::AmountsText("improvement_cost_one", "improvement_cost_two",
                                         _subject == Cost ? TaskYield::CostsOf(Work()->Task()) : wonder->GetBonus(),
                                         _subject == Cost ? share : share * GC().WonderBonus());
        return !_costText.empty();
    }

    // Must take off exactly what Strike put on; both use the same subject and percent.
    void End() override { Global::RemoveModifier(Modifier(), _costModifier); }

protected:
    /// The percent is above 0 for what the player gains.
    SiteFortune(std::string key, Subject subject, float percent)
        : SiteNews(std::move(key), percent > 0 ? "pyramids_building" : "build_flee"), _subject(subject),
          _costModifier(percent)
    {
    }

private:
    const Global::Modifier& Modifier() const
    {
        return _subject == Cost ? Global::WonderDiscountModifier : Global::WonderBonusModifier;
    }
    void Strike() override { Global::AddModifier(Modifier(), _costModifier); }
    bool IsWelcome() const override { return _costModifier > 0; }
    std::string Extent() const override { return _costText; }

    Subject _subject;    // not saved
    float _costModifier; // not saved
    std::string _costText;

    BOOST_DESCRIBE_CLASS(SiteFortune, (SiteNews), (), (), (_costText))
};

/// Shortens or lengthens the work. Even a good omen is drawn among the bad news.
class SiteOmen : public SiteNews {
public:
    bool CanWeStart() override
    {
        // A good omen of -2 asks for 1 + 2 = 3 turns of work, so that one is left after the cut.
        // It may also come in the quest's last turn, which a bad omen may not.
        return (IsWelcome() ? FindTarget(1 - _extraDuration, true) : FindTarget()) != nullptr;
    }

protected:
    SiteOmen(std::string key, int turns)
        : SiteNews(std::move(key), turns < 0 ? "build_happy" : "build_flee"), _extraDuration(turns)
    {
    }

private:
    void Strike() override
    {
        // The floor of Progress + 1 keeps the omen from finishing the work: complexity 10 and
        // progress 7 with -2 give 8. The change is written into the task itself, so there is
        // nothing for End to undo.
        if (const auto work = Work())
            work->SetComplexity(std::max(work->Task().Complexity + _extraDuration, work->Task().Progress + 1));
    }
    bool IsWelcome() const override { return _extraDuration < 0; }
    std::string Extent() const override { return std::to_string(std::abs(_extraDuration)); }

    int _extraDuration; // not saved

    BOOST_DESCRIBE_CLASS(SiteOmen, (SiteNews), (), (), ())
};

/// The king dies before his tomb is finished. It stays as it is, and the quest goes on with the next.
class RandomPharaohDeath : public WonderSiteEvent {
public:
    bool CanWeStart() override
    {
        const auto wonder = FindTarget();
        // Of the tombs, the one named by LongestReign is exempt.
        return wonder && Wonders::IsTomb(*wonder) && wonder->Id != LongestReign;
    }

    void Begin() override
    {
        const auto quest = WonderQuest::InProgress();
        // Work and wonder are fetched before the site is removed and the quest moves on, because
        // the calls below still need this task and this wonder.
        const auto work = Work();
        if (!quest || !work)
            return;
        const auto wonder = quest->CurrentWonder();
        Resource("authority").Add(-MaatPenalty);
        UI().MoveCameraTo(*TargetCell());
        UI().AddNotification(WonderAbortedNotice(*wonder, "MoveToTarget"));

        // Set before the site is touched and switched off through the UI queue, so it still holds
        // for what was queued ahead of that.
        Global::Switches().SilentBuildingMode = true;
        wonder->Incompleted = true;
        quest->RemoveSite();
        // The level comes from the task as far as it got, so the tomb is closed at its present
        // stage.
        quest->CompleteCurrentWonderBase(*TargetCell(), WonderInProgressTaskTemplate::Level(work->Task()));
        UI().ExecuteInQueue([] { Global::Switches().SilentBuildingMode = false; });

        PlaySoundInQueue(EventSoundType::Negative, true);
        // TargetTitle goes by the stored id, so it names the abandoned tomb even though the quest
        // may have moved on.
        UI().ShowDialog({.Header = "random_event_pharaoh_death_title",
                         .Message = LM("random_event_pharaoh_death_text", MaatPenalty, TargetTitle()),
                         .Fresco = "priests_funeral"});
    }

private:
    static constexpr int MaatPenalty = 5;
    static constexpr auto LongestReign = "Tomb_Pepi_2";

    BOOST_DESCRIBE_CLASS(RandomPharaohDeath, (WonderSiteEvent), (), (), ())
};

}

// Explicit instantiations make the compiler emit ClassOf for these classes here; each needs its
// class to be complete and described above.
template const ClassInfo& ClassOf<Events::WonderSiteEvent>();
template const ClassInfo& ClassOf<Events::SiteNews>();
template const ClassInfo& ClassOf<Events::SiteFortune>();
template const ClassInfo& ClassOf<Events::SiteOmen>();
template const ClassInfo& ClassOf<Events::RandomPharaohDeath>();

// After the base come its constructor's arguments: text key, subject, percent. The percent is
// signed by the player's gain, so -30 on Cost lowers the discount and makes the wonder dearer.
ROW_EVENT(RandomGoodPlan, SiteFortune, "random_event_good_plan", Cost, 30);
ROW_EVENT(RandomRockfall, SiteFortune, "random_event_rockfall", Cost, -30);
ROW_EVENT(RandomNewApproach, SiteFortune, "random_event_new_approach", Bonus, 20);
ROW_EVENT(RandomFlowage, SiteFortune, "random_event_flowage", Bonus, -10);
// Here the number is in turns and the sign is reversed: below 0 shortens the work and counts as
// welcome.
ROW_EVENT(RandomWonderGoodOmen, SiteOmen, "random_event_wonder_good_omen", -2);
ROW_EVENT(RandomWonderBadOmen, SiteOmen, "random_event_wonder_bad_omen", 2);
