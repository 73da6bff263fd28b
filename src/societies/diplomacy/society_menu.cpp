/*
 * Builds the standing task of a society's cell, whose abilities are the orders the player can give
 * there. Each row of a table becomes one button with a text, a test for being shown, a test for
 * being enabled and an effect. The tests rest on the predicates further down, which combine the
 * society's state with global events. They are asked again through closures, so the menu follows
 * the game without being rebuilt.
 */
#include "societies/diplomacy/society_menu.h"

#include "events/engine/globals.h"
#include "societies/conquest/raid.h"
#include "societies/diplomacy/colonization.h"
#include "societies/diplomacy/envoys.h"
#include "societies/diplomacy/scouts_report.h"
#include "societies/diplomacy/society_effects.h"
#include "societies/diplomacy/talks.h"
#include "societies/society_controller.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<CreateSocietyTaskTemplate>();

namespace {

/// The tutorial waits for the first of these.
Effect::Create Dealing(Effect::Create effect)
{
    // Gifts, trade, war and patronage are wrapped in this; exploring, region info and settlers are
    // not and leave the flag as it was.
    const auto remember = [](CellContext&) { Global::GlobalsEvent().InteractedPlayerWithSociety = true; };
    return CompoundEffect({std::move(effect), ActionOnResolveEffect(remember)});
}

void OfferPatronage(CellContext& cell)
{
    const SocietyContext& society = *cell.SocietyContext();
    // The price is worked out at the press and given to the new task. The cell must have a
    // society, since the pointer is followed at once.
    Envoys::Send(std::make_shared<PatronizeSocietyTaskTemplate>(society, cell), cell,
                 PatronizeSocietyTaskTemplate::GetLuxuryCost(society, cell));
}

void SendSettlers(CellContext& cell)
{
    TaskTemplate::CreateTaskFrom(std::make_shared<ColonizeSocietyTaskTemplate>(*cell.SocietyContext(), cell), cell);
}

void ShowRegionInfo(CellContext& cell)
{
    GameContext::Current().RunEvent("SocietyRegionInfo", &cell);
}

}

// The flags sort the cell for the predicates below. A cell in the Varnu list heeds the new
// kingdom's ban and may fight in the civil war, unless it is Hierakonpolis; one outside the list
// does the reverse.
CreateSocietyTaskTemplate::CreateSocietyTaskTemplate(const SocietyContext& society, const CellContext& cell)
    : SocietyKind(society, cell), _ignoreNewKingdomEvent(!IsOneOf(cell.ID(), Consts::Cells::Varnu)),
      _availableAtCivilWarEvent(IsOneOf(cell.ID(), Consts::Cells::Varnu)),
      _civilWarEventUpperVarnuOrigin(cell.ID() == Consts::Cells::Hierakonpolis),
      _ignoreMenesProjectRelationImproveBlock(society.OriginCultId() != SocietyContext::UpperVarnuCult)
{
}

TaskTemplate CreateSocietyTaskTemplate::CreateTemplate()
{
    using enum SocietyControlType;
    using Attack = Consts::SocietyAttackType;
    using Name = SocietyAbilities;
    using Menu = CreateSocietyTaskTemplate;
    using Test = bool (*)(const Menu&);

    // Tests are plain function pointers, so the lambdas in the table cannot capture anything and
    // get the menu as their argument.
    const Test always = [](const Menu&) { return true; };
    // A button can be shown and still be disabled. Gifts are enabled while goodwill is below 100,
    // joining and patronage from 100 on, so the first leads up to the others; joining needs the
    // chiefdoms as well.
    const struct {
        std::string_view Name, Title;
        std::string (Menu::*Text)() const;
        Test IsShown, IsEnabled;
        std::optional<Effect::Create> Press{}; // else it starts the task that its name stands for
        // False for the two buttons that only show something: exploring and region info.
        bool BeginsWork = true;
    } buttons[] = {
        {Name::Explore, "society_order_explore", &Menu::ExploreText,
         [](const Menu& m) { return !m.Neighbour().NonColonized(); }, always, ExploreSocietyEffect(), false},
        {Name::ImproveRelation, "society_order_gifts", &Menu::GiftsText,
         [](const Menu& m) { return m.IsApproachable(); },
         [](const Menu& m) { return m.AdmitsEnvoys() && !m.IsRelationshipMaxPossible(); }},
        {Name::Trade, Name::Trade, &Menu::TradeText,
         [](const Menu& m) { return m.IsApproachable() && m.Is(Independent); },
         [](const Menu& m) { return m.IsRelationshipNeutralOrBetter() && m.AdmitsEnvoys(); }},
        {Name::Raid, "society_order_raid", &Menu::RaidText,
         [](const Menu& m) { return m.CanBeAttacked() && !m.Is(Dependent); },
         [](const Menu& m) { return m.CanMarch(Attack::Raid); }},
        {Name::Subjugation, Name::Subjugation, &Menu::SubjugationText,
         [](const Menu& m) { return m.CanBeAttacked() && m.Cell().CityCell() && m.Is(Independent); },
         [](const Menu& m) { return CanBeSubjugated(m.Cell()) && m.CanMarch(Attack::Subjugation); }},
        {Name::Annexation, "society_order_annexation", &Menu::AnnexationText,
         [](const Menu& m) { return m.CanBeAttacked(); },
         [](const Menu& m) { return AreChiefdomsKnown() && m.CanMarch(Attack::Annexation); }},
        {Name::Join, "society_order_join", &Menu::JoinText,
         [](const Menu& m) { return m.IsApproachable() && !m.Is(Controlled); },
         [](const Menu& m) { return m.IsRelationshipMaxPossible() && AreChiefdomsKnown(); }},
        {Name::Patronize, Name::Patronize, &Menu::PatronageText,
         [](const Menu& m) { return m.Cell().CityCell() && m.Is(Independent) && m.MemphisNomControlled(); },
         [](const Menu& m) { return m.IsRelationshipMaxPossible(); }, Dealing(ActionOnResolveEffect(OfferPatronage))},
        {Name::SethCurse, "society_order_curse", &Menu::CurseText,
         [](const Menu& m) { return m.IsApproachable() && Global::GlobalsEvent().SelectedStartBonusCult == "Seth"; },
         always},
        {Name::RegionInfo, Name::RegionInfo, &Menu::RegionInfoText, [](const Menu& m) { return m.Is(Controlled); },
         always, ActionOnResolveEffect(ShowRegionInfo), false},
        {Name::Colonize, Name::Colonize, &Menu::ColonizeText,
         [](const Menu& m) { return m.Neighbour().NonColonized() && m.MemphisNomControlled(); }, always,
         ActionOnResolveEffect(SendSettlers)},
    };

    const auto menu = Shared(this);
    const SocietyContext& society = Neighbour();
    // The task needs no worker and has no end of its own. It books the cell's yield again when its
    // source changes, so a new control type reaches the dues.
    TaskTemplate task;
    task.Name(TaskName)
        .DynamicText([menu](CellTaskContext&, CellContext&) { return menu->Description(); })
        .WithParameters(
            {.Endless = true, .TaskIconId = society.CultIconId(), .TaskBackgroundId = society.BackgroundId()})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(), .Effect = UpdateSocietyTaxesEffect()})
        .RemovedRule({.Effect = ActionOnResolveEffect(&CellContext::KeepDuesModifiers)});
    // The closures copy title, text and tests out of the row, because the table is gone once this
    // method returns while the task lives on.
    for (const auto& button : buttons)
        task.ActivatedAbility(
            {.Name = std::string(button.Name),
             .DynamicText =
                 [menu, title = button.Title, text = button.Text](const IEffectSource&) {
                     // The dereference binds before the member pointer, so this calls the row's
                     // text method on the menu, anew for each request.
                     return "<color=blue>" + LM(title) + "</color>\n" + (*menu.*text)();
                 },
             .Condition = [menu, test = button.IsEnabled](CellContext&) { return test(*menu); },
             .VisibleCondition = [menu, test = button.IsShown](CellContext&) { return test(*menu); },
             .Effect = button.Press.value_or(Dealing(SocietyActiveAbilitiesEffect(society, button.Name))),
             .BeginsWork = button.BeginsWork});
    return task;
}

// Peace

bool CreateSocietyTaskTemplate::MemphisNomControlled() const
{
    // Societies on the city map can be dealt with from the start; the others wait until the player
    // controls the nome of Memphis.
    return Neighbour().IsOnCityMap() || SocietyController::Instance().MemphisNomControlledByPlayer();
}

bool CreateSocietyTaskTemplate::IsApproachable() const
{
    return !Neighbour().NonColonized() && MemphisNomControlled();
}

bool CreateSocietyTaskTemplate::IsRelationshipNeutralOrBetter() const
{
    return !Neighbour().PlayerRelationship().IsHostile();
}

bool CreateSocietyTaskTemplate::IsRelationshipMaxPossible() const
{
    return Goodwill() >= BestGoodwill;
}

bool CreateSocietyTaskTemplate::ImproveRelationshipAvailable() const
{
    // The flag of the civil war stops envoys only to societies whose original cult is that of
    // Upper Varnu.
    return _ignoreMenesProjectRelationImproveBlock || !Global::GlobalsEvent().CivilWar_DisableWarActions;
}

bool CreateSocietyTaskTemplate::AdmitsEnvoys() const
{
    return !Neighbour().DiplomacyBlocked() && ImproveRelationshipAvailable();
}

// War

bool CreateSocietyTaskTemplate::CanBeAttacked() const
{
    // An attack already under way on this cell hides the buttons for raid, subjugation and
    // annexation together.
    return IsApproachable() && !Is(SocietyControlType::Controlled) && !Cell().HasTask(TaskNames::UnderAttack);
}

bool CreateSocietyTaskTemplate::CanMarch(std::string_view attackType) const
{
    return !IsVarnuUnionRun() && WarActionsAvailable(attackType) && !IsSocietyAlreadyAttacked();
}

bool CreateSocietyTaskTemplate::CanBeSubjugated(const CellContext& cell)
{
    // Outside city cells this holds for any cell. The menu shows subjugation on city cells only,
    // so there it comes down to the society's origin.
    return !cell.CityCell() || cell.IsSocietyOrigin();
}

bool CreateSocietyTaskTemplate::IsVarnuUnionRun() const
{
    // Cells whose id begins with "ED" stay open to attack while the union runs.
    return !_cellId.starts_with("ED") && SocietyController::Instance().IsVarnuUnionRun();
}

bool CreateSocietyTaskTemplate::WarActionsAvailable(std::string_view attackType) const
{
    const Events::Globals& globals = Global::GlobalsEvent();
    // The new king's peace holds in the valley only, and the civil war is fought nowhere else.
    if (globals.NewKingdom_DisableWarActions && _ignoreNewKingdomEvent)
        return true;
    // In the civil war, a Varnu cell other than Hierakonpolis allows raid and annexation but not
    // subjugation, and cells outside the list allow nothing. This test comes before the last one,
    // so with both bans set the civil war decides for the Varnu cells.
    if (globals.CivilWar_DisableWarActions)
        return _availableAtCivilWarEvent && !_civilWarEventUpperVarnuOrigin
               && attackType != Consts::SocietyAttackType::Subjugation;
    return !globals.NewKingdom_DisableWarActions;
}

bool CreateSocietyTaskTemplate::IsSocietyAlreadyRaidByPlayer() const
{
    // A raid on one cell counts for the whole society, so all of its cells are searched.
    return std::ranges::any_of(GameContext::Current().FindCellsWithSociety(_societyId), [](const CellContext* cell) {
        return cell->HasTask(RaidSocietyTaskTemplate::TaskName);
    });
}

bool CreateSocietyTaskTemplate::IsSocietyAlreadyAttacked()
{
    // The count covers the player's marches as a whole, not those against this society. With the
    // usual limit of 1, a single march disables the war buttons everywhere; with the Horus bonus a
    // second may set out, but no third.
    const int marchesAtOnce = Global::GlobalsEvent().SelectedStartBonusCult == "Horus" ? 2 : 1;
    return MarchKind::CountMarches() >= marchesAtOnce;
}
