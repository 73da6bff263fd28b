/*
 * Defines what each god gives, on top of the timed and lasting blessings. Timed gods either raise
 * production by a factor, mirror what other events give or take, or change a global value that
 * Withdraw puts back. Lasting gods write into a ledger line that stays, or strengthen the cult
 * bonuses. Seth stands apart, for his gift ends when it is used up and not by turns. Values that
 * may change after the worship are read back from the line or kept in a saved field, so that texts
 * and undoing match what was really granted.
 */
#include "events/engine/event.h"
#include "events/societies/gods/blessing.h"
#include "societies/conquest/raid.h"
#include "societies/society_controller.h"
#include "world/task_names.h"

namespace Events {

/// Raises what the realm gains of some resources by a percent.
class FactorBlessing : public TimedBlessing {
protected:
    using TimedBlessing::TimedBlessing;

    // Percent becomes a factor: 20 gives 1.2. TimedBlessing::End removes the modifier again, so
    // derived gods need no Withdraw for it.
    void Raise(std::string_view resourceId, float percent)
    {
        Global::EventModBonusSet(*this, resourceId, 1 + percent / 100, "blessing");
    }
    /// By how many percent the blessing raises it, whatever the god would give today.
    std::string Raised(std::string_view resourceId) const
    {
        const SourceContext* line = Line(resourceId);
        // Turns the factor back into percent, 1.2 into 20. Without a line the text shows 0.
        return MathUtility::ToShortText(line ? (line->GlobalProdBuff() - 1) * 100 : 0);
    }

    BOOST_DESCRIBE_CLASS(FactorBlessing, (TimedBlessing), (), (), ())
};

class HorusCult : public FactorBlessing {
public:
    HorusCult() : FactorBlessing({"horus", "horus"}) {}

private:
    void Grant() override
    {
        Raise("culture", Global::HorusCultureBonus());
        Raise("army", Global::HorusArmyBonus());
    }
    std::string BonusText() const override { return LM("cult_horus_bonus_event", Raised("culture"), Raised("army")); }

    BOOST_DESCRIBE_CLASS(HorusCult, (FactorBlessing), (), (), ())
};

class HapiCult : public FactorBlessing {
public:
    HapiCult() : FactorBlessing({"hapi", "hapi"}) {}

private:
    void Grant() override { Raise("food", Global::HapiFoodBonus()); }
    std::string BonusText() const override { return LM("cult_hapi_bonus_event", Raised("food")); }

    BOOST_DESCRIBE_CLASS(HapiCult, (FactorBlessing), (), (), ())
};

class PtahCult : public FactorBlessing {
public:
    PtahCult() : FactorBlessing({"ptah", "ptah"}) {}

private:
    // Both resources get the same percent, which is why BonusText reads only the production line.
    // The stats are refreshed last, so that they see the new factors.
    void Grant() override
    {
        Raise("production", Global::PtahProductionBonus());
        Raise("luxury", Global::PtahProductionBonus());
        UpdateGlobalStats();
    }
    // End calls this after the lines are removed, so the sites are reckoned without the blessing.
    void Withdraw() override { UpdateGlobalStats(); }
    std::string BonusText() const override { return LM("cult_ptah_bonus_event", Raised("production")); }

    void UpdateGlobalStats()
    {
        // Building sites keep their own productivity and must be told to work it out again. Cells
        // with no improvement in progress are skipped.
        for (const auto& cell : GC().City->GetAllCells())
            if (const auto site = cell->FindTask(TaskNames::ImprovementProgress))
                site->UpdateProductivity(cell->WorkersCount());
    }

    BOOST_DESCRIBE_CLASS(PtahCult, (FactorBlessing), (), (), ())
};

/// Answers what other events give or take each turn with a gift of its own.
class MirrorBlessing : public TimedBlessing {
public:
    // Works out the gift from what the other events bring. With Ra at 50 percent, others at 10 and
    // both buffs at 1, the line becomes 5. On the next call the sum is 15, the own 5 is taken off,
    // and the gift stays 5 instead of growing on itself.
    void Update() override
    {
        // The own line is worked out of the sum, not set to 0 and back: the screen would follow each change.
        constexpr float RoundingError = 0.0001f;
        const SourceType& events = *SourceType::GetByID("events");
        for (const auto& resource : GC().ResourcesContext.Resources()) {
            SourceContext* line = Line(resource->ID());
            if (!line)
                continue;
            const auto& sums = resource->GetSourceMap()[events.Index];
            // The sum holds the line with the source's buffs applied, so the same buffs must be
            // applied to the line before it is subtracted.
            const float own = line->Production() * sums.ProdBuff * sums.GlobalProdBuff;
            // The clamp decides the direction: Ra gives nothing when the others take more than
            // they give, Bastet nothing when they give more.
            const float gift = std::max(GiftFor(resource->GetProductivityForSource(events) - own), 0.0f);
            // Differences up to the rounding error are not written, since each write would stir
            // the screen. A gift that small is stored as a plain 0.
            if (std::abs(gift - line->Production()) > RoundingError)
                line->SetProduction(gift > RoundingError ? gift : 0);
        }
    }

protected:
    using TimedBlessing::TimedBlessing;

    /// Nothing is given when it is below 0.
    virtual float GiftFor(float perTurn) const = 0;

private:
    // The lines go into the same "events" source that Update measures, one for each resource, for
    // a resource that gains nothing today may do so later. Update passes over resources without a
    // line.
    void Grant() override
    {
        for (const auto& resource : GC().ResourcesContext.Resources())
            AddLine(resource->ID(), "events");
    }

    BOOST_DESCRIBE_CLASS(MirrorBlessing, (TimedBlessing), (), (), ())
};

class BastetCult : public MirrorBlessing {
public:
    // The third value names the fresco, as the picture is not called after the word "bastet".
    BastetCult() : MirrorBlessing({"bastet", "bastet", "cult_sekhmet"}) {}

private:
    // The sign is turned: at 50 percent a loss of 10 per turn gives back 5, and a gain of 10
    // yields -5, which Update cuts to 0.
    float GiftFor(float perTurn) const override { return Global::BastetBonus() / 100.0f * -perTurn; }
    std::string BonusText() const override { return Global::GetCultBonusText("bastet", true); }

    BOOST_DESCRIBE_CLASS(BastetCult, (MirrorBlessing), (), (), ())
};

class RaCult : public MirrorBlessing {
public:
    RaCult() : MirrorBlessing({"ra", "ra"}) {}

private:
    float GiftFor(float perTurn) const override { return Global::RaBonus() / 100.0f * perTurn; }
    std::string BonusText() const override { return Global::GetCultBonusText("ra", true); }

    BOOST_DESCRIBE_CLASS(RaCult, (MirrorBlessing), (), (), ())
};

/// Weakens the armies of neighbours, and the mummies.
class NeithCult : public TimedBlessing {
public:
    NeithCult() : TimedBlessing({"neith", "neith"}) {}

private:
    void Grant() override { SetEnemyStrength(1 - Global::NeithArmyBonus() / 100); }
    void Withdraw() override { SetEnemyStrength(1); }
    std::string BonusText() const override
    {
        // Read from the modifier in force, not from today's bonus: 0.75 shows as 25 percent.
        const float weaker = (1 - Global::GlobalsEvent().LibyanArmyModifier) * 100;
        return LM("cult_neith_bonus_event", MathUtility::ToShortText(weaker), LM("cult_neith_bonus_view_neighborns"));
    }

    void SetEnemyStrength(float factor)
    {
        // The factor is set outright and not multiplied, so repeated worship does not compound it
        // and 1 restores full strength.
        Global::GlobalsEvent().LibyanArmyModifier = factor;
        SocietyController::Instance().UpdateAllSocietiesCells();
        // Mummies belong to no society, so their cells have to be notified separately from the
        // societies' cells.
        for (CellContext* cell : GC().AllCells())
            if (cell->Record().MummiesCount > 0)
                cell->NotifySubscribers();
    }

    BOOST_DESCRIBE_CLASS(NeithCult, (TimedBlessing), (), (), ())
};

/// Lowers the upkeep of cemeteries and wonders.
class SekerCult : public TimedBlessing {
public:
    SekerCult() : TimedBlessing({"sokar", "seker"}) {}

    float RentFactor() const { return 1 - _rentBonus / 100; }

private:
    void Grant() override
    {
        constexpr float Highest = 99; // an upkeep of 0 could not be brought back
        // Capped before use, so the factor never falls below 0.01 and Withdraw can divide by it.
        _rentBonus = std::min(Global::SekerWonderRentBonus(), Highest);
        Global::ModifyWonderRent(RentFactor());
        GC().ChangeBuildingsConsumptions(true, RentFactor(), OnlyCemetery);
    }
    void Withdraw() override
    {
        if (RentFactor() <= 0) // a damaged save
            return;
        // Undoes the multiplication: a bonus of 20 percent gave 0.8, and 1 / 0.8 = 1.25 brings the
        // rent back.
        Global::ModifyWonderRent(1 / RentFactor());
        // The same factor as in Grant is passed here, with false in place of true to undo it. It
        // must not be inverted like the one above.
        GC().ChangeBuildingsConsumptions(false, RentFactor(), OnlyCemetery);
    }
    std::string BonusText() const override
    {
        return LM("cult_seker_bonus_event", MathUtility::ToShortText(_rentBonus));
    }

    static bool OnlyCemetery(const Improvement& improvement) { return improvement.Id == Consts::Builds::Cemetery; }

    // Saved, because Withdraw must undo exactly the percent that was granted, even if the god's
    // bonus has changed since.
    float _rentBonus = 0; // percent

    BOOST_DESCRIBE_CLASS(SekerCult, (TimedBlessing), (RentFactor), (), (_rentBonus))
};

/// Turns a number of evil events away, and lasts until it has.
class SethCult : public Blessing {
public:
    SethCult() : Blessing({"seth", "seth"}) {}

    // There is no Duration here. The protections are added to a count kept in the game context,
    // and IsEnded looks at that count.
    void Begin() override
    {
        Global::AddSethProtects(Global::SethProtectBonus());
        AddIcon();
    }
    bool IsEnded() override { return GC().SethProtectAmount() <= 0; }

    void ShowEffect()
    {
        // The text shows both what one worship gives now and how many protections are left, and
        // the two can differ.
        Tell(LM("cult_seth_event_text", LM(Cult().LongDescription()),
                LM("cult_seth_bonus_view_2", Global::SethProtectBonus()), GC().SethProtectAmount()));
    }

    BOOST_DESCRIBE_CLASS(SethCult, (Blessing), (ShowEffect), (), ())
};

class HathorCult : public LastingBlessing {
public:
    HathorCult() : LastingBlessing({"hathor", "hathor"}) {}

private:
    std::string Grant() override
    {
        AddPerTurn("food", Global::HathorFoodBonus());
        // The base version is named outright, since a plain call would reach the override below
        // and return the old text.
        _bonus = LastingBlessing::BonusText();
        return LM("cult_hathor_bonus_view_notification", MathUtility::ToShortText(Global::HathorFoodBonus()));
    }
    std::string BonusText() const override { return _bonus; }

    // A kept copy, so the dialog goes on showing the text made at the worship, even if the bonus
    // grows later.
    std::string _bonus; // of the last worship

    BOOST_DESCRIBE_CLASS(HathorCult, (LastingBlessing), (), (), (_bonus))
};

class SeshatCult : public LastingBlessing {
public:
    SeshatCult() : LastingBlessing({"seshat", "seshat"}) {}

private:
    std::string Grant() override
    {
        // Each bonus is read once, so the ledger and the notice show the same amounts.
        const float production = Global::SeshatProductionBonus(), luxury = Global::SeshatLuxuryBonus();
        AddPerTurn("production", production);
        AddPerTurn("luxury", luxury);
        _bonus = LastingBlessing::BonusText();
        return LM("cult_seshat_bonus_view_notification", MathUtility::ToShortText(production),
                  MathUtility::ToShortText(luxury));
    }
    std::string BonusText() const override { return _bonus; }

    std::string _bonus; // of the last worship

    BOOST_DESCRIBE_CLASS(SeshatCult, (LastingBlessing), (), (), (_bonus))
};

class ThothCult : public LastingBlessing {
public:
    ThothCult() : LastingBlessing({"thoth", "thoth"}) {}

private:
    std::string Grant() override
    {
        SourceContext& line = LastingLine("culture");
        // Each worship multiplies the factor instead of adding to it: two at 1.1 give 1.21, not
        // 1.2.
        line.SetGlobalProdBuff(line.GlobalProdBuff() * (1 + Global::ThothCultureBonus() / 100));
        return Global::GetCultBonusText("thoth", true);
    }

    BOOST_DESCRIBE_CLASS(ThothCult, (LastingBlessing), (), (), ())
};

/// Strengthens all later blessings.
class OsirisCult : public LastingBlessing {
public:
    OsirisCult() : LastingBlessing({"osiris", "osiris"}) {}

    bool CanBeUnloaded() override { return true; } // he has no line

private:
    std::string Grant() override
    {
        // The gift goes into a global cult power bonus and not into a ledger line, so nothing here
        // has to be found again by record.
        Global::AddCultPowerBonusFromOsiris();
        return Global::GetCultBonusText("osiris", true);
    }

    BOOST_DESCRIBE_CLASS(OsirisCult, (LastingBlessing), (), (), ())
};

/// Seth's favour after a sandstorm: for as long as one raid takes, raids bring double.
class SethInspiration : public CountedEvent {
public:
    void Begin() override
    {
        // One turn more than a raid takes: with raids of 5 turns the favour lasts 6. The class
        // itself only keeps time and tells the player.
        Duration = RaidSocietyTaskTemplate::RaidDuration() + 1;
        Announce({.Icon = "icon_sword",
                  .Background = "menu_green",
                  .Method = "ShowDialog",
                  .Tooltip = "random_sandstorm_title_seth"},
                 EventSoundType::Positive);
    }

    void ShowDialog()
    {
        UI().ShowDialog({.Header = "random_sandstorm_title_seth",
                         .Message = LM("random_sandstorm_text_seth", Duration),
                         .Fresco = "expedition_military_1"});
    }

    // The notice opens ShowResult by name, so the closing text is still reached through this event
    // after it has ended.
    void End() override
    {
        UI().AddNotification({.Icon = "icon_sword",
                              .Background = "menu_red",
                              .Method = "ShowResult",
                              .Tooltip = "random_sandstorm_result_title_seth"});
    }

    void ShowResult()
    {
        UI().ShowDialog({.Header = "random_sandstorm_result_title_seth",
                         .Message = "random_sandstorm_result_text_seth",
                         .Fresco = "expedition_military_1"});
    }

    BOOST_DESCRIBE_CLASS(SethInspiration, (CountedEvent), (ShowDialog, ShowResult), (), ())
};

}

// The classes are defined only in this source, so their records are instantiated here, where the
// types are complete. The list of society events refers to the gods among them.
template const ClassInfo& ClassOf<Events::FactorBlessing>();
template const ClassInfo& ClassOf<Events::HorusCult>();
template const ClassInfo& ClassOf<Events::HapiCult>();
template const ClassInfo& ClassOf<Events::PtahCult>();
template const ClassInfo& ClassOf<Events::MirrorBlessing>();
template const ClassInfo& ClassOf<Events::BastetCult>();
template const ClassInfo& ClassOf<Events::RaCult>();
template const ClassInfo& ClassOf<Events::NeithCult>();
template const ClassInfo& ClassOf<Events::SekerCult>();
template const ClassInfo& ClassOf<Events::SethCult>();
template const ClassInfo& ClassOf<Events::HathorCult>();
template const ClassInfo& ClassOf<Events::SeshatCult>();
template const ClassInfo& ClassOf<Events::ThothCult>();
template const ClassInfo& ClassOf<Events::OsirisCult>();
template const ClassInfo& ClassOf<Events::SethInspiration>();
