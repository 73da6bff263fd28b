/*
 * Seven watchers that tell the player while the realm runs short of something, most of them with a
 * penalty as long as it lasts. Their Update methods hand a flag and a condition to
 * Shortage::Follow, which calls RunBegin, RunUpdate or RunEnd. Luxury, production and maat raise
 * the chances of misfortunes there, hunger kills people in Step, and the other three only warn.
 * Those chances are global, so RunEnd has to take back what the earlier calls set. The luxury
 * warning also reads the state of the luxury shortage and gives way to it.
 */
#include "events/engine/event.h"
#include "events/world/economy/ancestors.h"
#include "events/world/economy/shortage.h"
#include "world/task_names.h"
#include "events/world/economy/consumption.h"

namespace Events {

namespace {

bool IsSpent(const ResourceContext& resource)
{
    // This looks one production ahead: a stock of 5 with a production of -5 already counts as
    // spent, while one of -4 does not.
    return resource.Count() + resource.Production() <= 0;
}

float PerHead(float amount)
{
    const int people = GameContext::Current().Population();
    // Without people the answer is 0, which also avoids a division by zero.
    return people == 0 ? 0 : amount / people;
}

/// The chance of the misfortune that the lack of the resource brings.
float DebuffOf(const ResourceContext& resource)
{
    // A production of -500 among 10 people gives 5 / 10 + 0.1 = 0.6. Without a loss or without
    // people the floor of 0.1 remains.
    return std::clamp(PerHead(-resource.Production() * 0.01f) + 0.1f, 0.1f, 1.0f);
}

std::string DangerText(const ResourceContext& resource)
{
    return MathUtility::ToShortText(DebuffOf(resource) * 100);
}

void RunLessonIfDue(std::string_view id)
{
    if (GameEventController::CanStart(id))
        GameContext::Current().RunEvent(id);
}

/// Whoever's it is; null when there is none.
const CellContext* CityCellWith(std::string_view taskName)
{
    const auto& cells = GameContext::Current().City->GetAllCells();
    const auto found = std::ranges::find_if(cells, [&](const auto& cell) { return cell->HasTask(taskName); });
    return found == cells.end() ? nullptr : found->get();
}

EventDialog LuxuryHelp()
{
    // Shared by the shortage and its early warning. SiteButton looks for a site as the page is
    // built, so the page is made anew for each showing.
    return {.Header = "lack_of_luxury_warning_help_title",
            .Message = "lack_of_luxury_warning_help_text",
            .Fresco = "workshop_jewelry",
            .Buttons = {SiteButton("lack_of_luxury_warning_help_target", {"ability_workshop_name"})}};
}

}

/// The army has not grown with the times.
class LackOfArmyWarning : public Shortage {
public:
    LackOfArmyWarning() : Shortage({"icon_sword", "lack_of_army_warning_title"}) {}

    // The need grows by one in four turns: at turn 100 an army of 24 is too small and one of 25 is
    // enough.
    void Update() override { Follow(_inRun, Resource("army").Count() < 0.25f * GC().Turn()); }

    void ShowEffect() { ShowWarning("lack_of_army_warning_text", "barracks"); }

    void ShowHelp() override
    {
        // The tech may not be found, and then the text gets an empty name.
        const TechContext* tech = FindIn(GC().Techs, "tech_primitive_army");
        ShowHelpPage({.Header = "lack_of_army_warning_help_title",
                      .Message = LM("lack_of_army_warning_help_text", tech ? LM(tech->Name()) : ""),
                      .Fresco = "barracks",
                      .Buttons = {SiteButton("lack_of_army_warning_help_target", {"ability_houses_name"})}});
    }

private:
    void RunBegin() override
    {
        Shortage::RunBegin();
        RunLessonIfDue("TutorialArmy");
    }

    // Follow compares this with the present state and overwrites it, so a change from elsewhere
    // would make it skip or repeat RunBegin or RunEnd.
    bool _inRun = false;

    BOOST_DESCRIBE_CLASS(LackOfArmyWarning, (Shortage), (ShowEffect), (), (_inRun))
};

/// Once there are kings, an empty chest breeds corruption.
class LackOfLuxury : public Shortage {
public:
    LackOfLuxury() : Shortage({"icon_luxury", "lack_of_luxury_title"}) {}

    void Update() override
    {
        const ResourceContext& luxury = Resource("luxury");
        // The production must be negative as well, since IsSpent also holds for an empty stock
        // that does not change. Below dynasty 1 the shortage does not begin, however empty the
        // chest.
        Follow(_activated, luxury.Production() < 0 && IsSpent(luxury) && GC().CurrentDynasty() >= 1);
    }
    bool IsActivated() const { return _activated; }

    void ShowEffect()
    {
        ++_dialogShowCounter;
        const ResourceContext& luxury = Resource("luxury");
        ShowCrisis(LM("lack_of_luxury_text", DangerText(luxury), "") + luxury.StoppedWorksText(), "workshop_jewelry");
    }
    void ShowHelp() override { ShowHelpPage(LuxuryHelp()); }

private:
    void RunBegin() override
    {
        Shortage::RunBegin();
        // ShowEffect counts each showing, whoever opens it, so the dialog comes up by itself only
        // if it has not been seen before.
        if (GC().IsTutorialOn() && _dialogShowCounter == 0) {
            PlaySoundInQueue(EventSoundType::Negative, true);
            ShowEffect();
        }
        RunLessonIfDue("Tutorial5Luxury");
        RunLessonIfDue("Tutorial5LuxuryNotification");
        // Follow calls only RunBegin on the first pass. Without this line the chance would stay
        // unset until the next one.
        RunUpdate();
    }

    // The chance is set, not added to, so calling this on each pass follows the present loss
    // without piling up.
    void RunUpdate() override { Global::SetExtraChanceToRunCorruption(DebuffOf(Resource("luxury"))); }

    void RunEnd() override
    {
        Shortage::RunEnd();
        Global::SetExtraChanceToRunCorruption(0);
    }

    bool _activated = false;
    int _dialogShowCounter = 0;

    BOOST_DESCRIBE_CLASS(LackOfLuxury, (Shortage), (ShowEffect), (), (_activated, _dialogShowCounter))
};

/// Luxury lasts two more turns at most. It gives way to the shortage itself.
class LackOfLuxuryWarning : public Shortage {
public:
    LackOfLuxuryWarning() : Shortage({"icon_luxury", "lack_of_luxury_warning_title"}) {}

    void Update() override
    {
        const ResourceContext& luxury = Resource("luxury");
        // With 10 in stock a production of -5 gives 0 and warns, while -4 leaves 2 and does not.
        // Below dynasty 1 the shortage cannot be active, so the warning stays even when nothing is
        // left.
        Follow(_inRun, luxury.Count() + 2 * luxury.Production() <= 0 && !GC().GetEvent<LackOfLuxury>()->IsActivated());
    }

    void ShowEffect()
    {
        ShowWarning(LM("lack_of_luxury_warning_text") + Resource("luxury").StoppedWorksText(), "workshop_jewelry");
    }
    void ShowHelp() override { ShowHelpPage(LuxuryHelp()); }

private:
    bool _inRun = false;

    BOOST_DESCRIBE_CLASS(LackOfLuxuryWarning, (Shortage), (ShowEffect), (), (_inRun))
};

/// Houses that are not mended burn. A realm without houses only hears that its building work stands still.
class LackOfProduction : public Shortage {
public:
    LackOfProduction() : Shortage({"icon_hammer", "lack_of_production_title"}) {}

    void Update() override
    {
        Follow(_activated, Resource("production").Production() < 0 && IsSpent(Resource("production")));
    }

    void Step() override
    {
        // Without houses there is no lasting icon, so the notification is repeated at each step.
        if (_activated && _onlyNotification)
            Notify();
    }

    void ShowEffect()
    {
        const ResourceContext& production = Resource("production");
        ShowCrisis(LM("lack_of_production_text", DangerText(production), "") + production.StoppedWorksText(),
                   "building_old");
    }

    void ShowHelp() override
    {
        ShowHelpPage({.Header = "lack_of_production_warning_help_title",
                      .Message = "lack_of_production_warning_help_text",
                      .Fresco = "workshop_furniture",
                      .Buttons = {SiteButton("lack_of_production_warning_help_houses", {"ability_workshop_name"}),
                                  SiteButton("lack_of_production_warning_help_fields", {"ability_field_flax_name"}),
                                  SiteButton("lack_of_production_warning_help_pasture", {"ability_pasture_name"})}});
    }

    void GoToImprovement()
    {
        // The site is looked up again, as the work may have ended since the notification was put
        // up.
        if (const CellContext* site = CityCellWith(TaskNames::ImprovementProgress))
            UI().MoveCameraTo(*site);
    }

private:
    void RunBegin() override
    {
        // The choice holds until the shortage ends; houses built meanwhile count only from the
        // next one. Cells that are unexplored or have a society are passed over by FindOwnCell.
        _onlyNotification = !FindOwnCell([](const CellContext& cell) { return cell.HasTask("houses"); });
        if (_onlyNotification)
            return Notify();
        Shortage::RunBegin();
        RunUpdate();
    }

    void RunUpdate() override
    {
        if (!_onlyNotification)
            Global::SetExtraChanceToRunFire(DebuffOf(Resource("production")));
    }

    void RunEnd() override
    {
        // In this mode RunBegin set neither the icon nor the chance of fire, so there is nothing
        // to take back.
        if (_onlyNotification)
            return;
        Shortage::RunEnd();
        Global::SetExtraChanceToRunFire(0);
    }

    void Notify()
    {
        // When no improvement is under way, no work stands still and GoToImprovement would have no
        // cell to show.
        if (CityCellWith(TaskNames::ImprovementProgress))
            UI().AddNotification({.Icon = "icon_hammer",
                                  .Background = "menu_red",
                                  .Method = "GoToImprovement",
                                  .Tooltip = "lack_of_production_title"});
    }

    bool _onlyNotification = false; // decided as a shortage begins
    bool _activated = false;

    // The sign and the notification name ShowEffect and GoToImprovement as strings, so a renaming
    // has to change those too.
    BOOST_DESCRIBE_CLASS(LackOfProduction, (Shortage), (ShowEffect, GoToImprovement), (),
                         (_onlyNotification, _activated))
};

/// Without maat, evil comes more often.
class LackOfMaat : public Shortage {
public:
    LackOfMaat() : Shortage({"icon_maat", "lack_of_maat_title"}) {}

    // Unlike luxury and production, an empty stock counts here even when it is not shrinking.
    void Update() override { Follow(_active, IsSpent(Resource("authority"))); }

    void ShowEffect()
    {
        ++_dialogShowCounter;
        // All cells are walked for a wonder only if the city has no cemetery. The result merely
        // picks the picture.
        const bool hasTombs = CityCellWith("cemetery") || std::ranges::any_of(GC().AllCells(), [](CellContext* cell) {
                                  return cell->GetWonderTask() != nullptr;
                              });
        const std::string chance = "+" + MathUtility::ToShortText(GetEventsDebuff() * 100);
        ShowCrisis(LM("lack_of_maat_text", LM("bad_events_chance", chance), ""), hasTombs ? "unhappy-4" : "unhappy-5");
    }

    void ShowHelp() override
    {
        ShowHelpPage(MaatHelp([] { return FindBuildingSite({"ability_houses_name"}); }));
    }

    // The rites of the ancestors may be dropped, group by group: less duty, and less of everything else.
    void Discard() { DropRites(1); }
    void Recall() { DropRites(-1); }
    /// 0 is the button that drops them, 1 the one that takes them up again.
    bool IsButtonLocked(int index) const { return _ancestryTypeCount == (index == 0 ? AncestryTypes : 0); }
    // Two dropped groups cost 0.1 of the production, all four 0.2.
    float GetEffect() const { return std::clamp(ResourcesModifier * _ancestryTypeCount, 0.0f, 1.0f); }

    std::string GetButtonTooltip(int index) const
    {
        const std::string key =
            index == 0 ? "lack_of_maat_button_discard_tooltip" : "lack_of_maat_button_recall_tooltip";
        if (IsButtonLocked(index))
            return LM(key + "_locked");
        // The figures are for one group, not for the sum: -25 for maat and -5 for resources when
        // dropping, +25 and 5 when taking up again.
        return LM(key, LM("ancestry_cost", (index == 0 ? "-" : "+") + MathUtility::ToShortText(MaatModifier * 100)),
                  index == 0 ? LM("lack_of_maat_resources_debuff", ResourcesModifier * -100)
                             : LM("lack_of_maat_resources_buff", ResourcesModifier * 100));
    }

private:
    static constexpr int AncestryTypes = 4;
    // Dropping all four groups makes up 4 * 0.25, the whole duty, at the price of 4 * 0.05, a
    // fifth of the other productions.
    static constexpr float ResourcesModifier = 0.05f, MaatModifier = 0.25f; // for each group

    void DropRites(int groups)
    {
        // RunEnd undoes the choice, so a dialog still open after the shortage must not drop rites
        // again.
        if (!_active)
            return;
        _ancestryTypeCount = std::clamp(_ancestryTypeCount + groups, 0, AncestryTypes);
        ReckonRites();
        // The refresh comes last, so that the open dialog is drawn from the new count.
        EventDialogController::Instance().Refresh();
    }

    void ReckonRites()
    {
        for (const auto& resource : GC().ResourcesContext.Resources()) {
            const std::string& id = resource->ID();
            // With no group dropped the modifiers are removed; otherwise the line of each resource
            // is reused or created. Authority gets none, since its relief comes through the duty
            // below. The consumption is set, not added: two groups and a positive production of 50
            // give 5, however often this runs.
            if (_ancestryTypeCount == 0)
                Global::EventModifierBonusRemove(*this, id);
            else if (id != "authority")
                (Line(id) ? *Line(id) : AddLine(id, "events"))
                    .SetConsumption(GetEffect() * resource->PositiveProduction());
        }
        // A duty of 8 with three groups dropped gets 0.25 * 24 = 6 back. With none it gets 0,
        // which clears an earlier relief.
        if (SourceContext* duty = GC().GetEvent<Consumption>()->MaatConsumption())
            duty->SetProduction(MaatModifier * (duty->Consumption() * _ancestryTypeCount));
    }

    // A production of -30 among 20 people gives 1.5 / 3 = 0.5. The result does not fall below 0.1,
    // even when maat is no longer being lost.
    float GetEventsDebuff() const { return std::clamp(PerHead(-Resource("authority").Production()) / 3, 0.1f, 1.0f); }

    void RunBegin() override
    {
        Shortage::RunBegin();
        if (GC().IsTutorialOn() && _dialogShowCounter == 0) {
            PlaySoundInQueue(EventSoundType::Negative);
            ShowEffect();
        }
    }

    void RunUpdate() override
    {
        // Productions and the duty may have changed since the last pass, so the amounts that
        // depend on them are set again.
        if (_ancestryTypeCount > 0)
            ReckonRites();
        Contribute(GetEventsDebuff());
    }

    void RunEnd() override
    {
        Shortage::RunEnd();
        Contribute(0);
        // The count becomes 0 before ReckonRites runs, which makes it remove the modifiers and
        // clear the relief. In the other order they would outlast the shortage.
        if (std::exchange(_ancestryTypeCount, 0) > 0)
            ReckonRites();
    }

    /// Other rules add to the same chance.
    void Contribute(float debuff)
    {
        if (debuff == _prevDebuff)
            return;
        // A rise from 0.2 to 0.5 first adds -0.2 and then 0.5, so what other rules have put into
        // the sum stays as it was.
        Global::AddExtraChanceToRunEvilEvents(-std::exchange(_prevDebuff, debuff));
        Global::AddExtraChanceToRunEvilEvents(debuff);
    }

    int _dialogShowCounter = 0;
    int _ancestryTypeCount = 0;
    // The part of the shared chance that this event holds now. It has to match what was added, or
    // taking it back would leave a remainder.
    float _prevDebuff = 0;
    bool _active = false;

    BOOST_DESCRIBE_CLASS(LackOfMaat, (Shortage),
                         (ShowEffect, Discard, Recall, IsButtonLocked, GetEffect, GetButtonTooltip), (),
                         (_dialogShowCounter, _ancestryTypeCount, _prevDebuff, _active))
};

/// People die every turn while the food does not suffice.
class GeneralStarving : public Shortage {
public:
    // The explanation is called ShowDialog here, so the sign has to name it. The back button of
    // the help page uses the same name.
    GeneralStarving() : Shortage({"icon_varnuian_man", "general_starving_title", "ShowDialog"}) {}

    // Food that just suffices is enough: 5 in stock with a production of -5 comes to 0 and nobody
    // starves, though IsSpent would hold.
    void Update() override { Follow(_starving, Resource("food").Count() + Resource("food").Production() < 0); }

    void Step() override
    {
        if (!_starving)
            return;
        GC().SetPopulation(GC().Population() - DeadPerTurn());
        UI().AddNotification(
            {.Icon = "icon_varnuian_man", .Background = "menu_red", .Tooltip = "general_starving_title"});
    }

    void ShowDialog()
    {
        ShowCrisis(LM("general_starving_descr", -DeadPerTurn()), std::string(Global::GetUnhappyFresco()));
    }

    void ShowHelp() override
    {
        ShowHelpPage({.Header = "lack_of_food_warning_help_title",
                      .Message = "lack_of_food_warning_help_text",
                      .Fresco = "harvest",
                      .Buttons = {SiteButton("lack_of_food_warning_help_garden",
                                             {"ability_field_grain_name", "ability_field_flax_name"}),
                                  SiteButton("lack_of_food_warning_help_pasture", {"ability_pasture_name"})}});
    }

private:
    // The division drops the fraction, so one dies a turn up to turn 99, two from turn 100 and
    // three at turn 250.
    int DeadPerTurn() const { return GC().Turn() / 100 + 1; }

    bool _starving = false;

    BOOST_DESCRIBE_CLASS(GeneralStarving, (Shortage), (ShowDialog), (), (_starving))
};

/// The people have grown to their limit. Kings need not be told.
class OverpopulationWarning : public Shortage {
public:
    OverpopulationWarning() : Shortage({"icon_varnuian_man", "overpopulation_warning_title"}) {}

    void Update() override
    {
        // This has to be read before the two fields take the present values.
        const bool wasCrowded = _oldPopulation > _oldPopulationLimit;
        _oldPopulation = GC().Population();
        _oldPopulationLimit = GC().PopulationLimit();
        // If 12 people under a limit of 10 shrink to 10, this pass stays silent. The next one
        // remembers 10 of 10 and warns.
        Follow(_inRun, GC().Population() == GC().PopulationLimit() && !wasCrowded);
    }

    void ShowEffect() { ShowWarning("overpopulation_warning_text", "village_varnuian"); }

    void ShowHelp() override
    {
        ShowHelpPage({.Header = "overpopulation_warning_help_title",
                      .Message = "overpopulation_warning_help_text",
                      .Fresco = "village_varnuian",
                      .Buttons = {SiteButton("overpopulation_warning_help_target",
                                             {"ability_houses_name", "ability_advanced_planning_name"})}});
    }

private:
    void RunBegin() override
    {
        if (GC().CurrentDynasty() > 0)
            return;
        Shortage::RunBegin();
        // The icon is up by now in either case; the dialog opens by itself only in the tutorial,
        // once the first limit is reached.
        if (Global::GlobalsEvent().is_first_limit_reached && Global::GlobalsEvent().tutorial_mode)
            ShowEffect();
    }

    bool _inRun = false;
    int _oldPopulation = 0, _oldPopulationLimit = 0; // at the last pass

    BOOST_DESCRIBE_CLASS(OverpopulationWarning, (Shortage), (ShowEffect), (),
                         (_inRun, _oldPopulation, _oldPopulationLimit))
};

}

// These classes are defined in this file alone, so their ClassInfo has to be instantiated here,
// after the full definitions.
template const ClassInfo& ClassOf<Events::LackOfArmyWarning>();
template const ClassInfo& ClassOf<Events::LackOfLuxury>();
template const ClassInfo& ClassOf<Events::LackOfLuxuryWarning>();
template const ClassInfo& ClassOf<Events::LackOfProduction>();
template const ClassInfo& ClassOf<Events::LackOfMaat>();
template const ClassInfo& ClassOf<Events::GeneralStarving>();
template const ClassInfo& ClassOf<Events::OverpopulationWarning>();
