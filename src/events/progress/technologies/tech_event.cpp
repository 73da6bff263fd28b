/*
 * Turns the rows of the technology table into what the player gets. At the start of a game
 * TechesInit stores the values of each row in its technology as Bonus1, Bonus2 and so on, and only
 * then builds the texts from these stored numbers. When a TechEvent ends, it looks its row up by
 * techId, applies the gains, posts a notification and runs the follow-ups that belong to single
 * technologies. With ShowInfoOnly set it shows the dialog and grants nothing. DescribeAll writes
 * the texts again and leaves the values alone.
 */
#include "events/progress/technologies/tech_event.h"

#include "core/base/log.h"
#include "events/campaign/wonders/wonder_quest.h"
#include "events/engine/event.h"
#include "events/progress/technologies/tech_classes.h"
#include "events/world/economy/decentralization.h"

namespace Events {

/// Gives the technologies of a new game their values, for good, and their texts.
class TechesInit : public GameEvent {
public:
    void Begin() override;

private:
    static void GiveValues(TechContext& tech, const TechRow& row);

    BOOST_DESCRIBE_CLASS(TechesInit, (GameEvent), (), (), ())
};

namespace {

/// Without a campaign it is knowledge that brings the first great works.
constexpr struct {
    std::string_view TechId, CellId, WonderId;
} SandboxWonders[] = {
    {"tech_mastabas", "MS02", "Tomb_Aha"},
    {"tech_administration", "MH03", "white_wall"},
    {"tech_administration", "MH04", "main_temple"},
    {"tech_stonework", "MS05", "great_enclosure"},
};

std::string Title(const TechContext& tech)
{
    return LM("ui_tech_explored_title") + tech.Name();
}

// A share is taken of the first price alone and rounded down: 0.05 of a price of 130 is 6.5 and
// gives 6. With no price at all the share is 0.
float AmountOf(TechRow::Value value, const TechContext& tech)
{
    if (!value.IsShareOfPrice)
        return value.Amount;
    const auto prices = tech.Prices();
    return prices.empty() ? 0 : static_cast<float>(MathUtility::Floor(prices.begin()->second * value.Amount));
}

std::string BonusText(const std::string& id, std::string_view postfix, const LocalizationManager::Arguments& values)
{
    // Where gardens are a building, knowing of them does what medicine does.
    const bool isMedicine = id == "tech_gardens" && !postfix.empty();
    // The key is put together from id, "_bonus" and postfix, so that tech_tombs with "_mummy"
    // reads "tech_tombs_bonus_mummy". The gardens borrow the medicine key without any postfix.
    std::string text = LocalizationManager::GetFormatted(
        isMedicine ? "tech_medicine_bonus" : id + "_bonus" + std::string(postfix), values);
    if (id == "tech_local_cult_development" && Global::GameParamSelected("mode_mummy"))
        text += LM("tooltip_bonus_versus_mummies", Global::MummyKillBonusLocalCult);
    if (TechEvent::OpensEndlessMode(id))
        text += LM("tech_administration_unlock_endless_menu_actions");
    return text;
}

}

void TechesInit::Begin()
{
    // A row without its technology is logged and passed over, and the rest still get their values.
    for (const TechRow& row : TechRow::All())
        if (TechContext* tech = FindIn(GC().Techs, row.Id))
            GiveValues(*tech, row);
        else
            LogError("The tree of technologies lacks " + std::string(row.Id));
}

void TechesInit::GiveValues(TechContext& tech, const TechRow& row)
{
    tech.Set("techId", Json(tech.ID()));
    std::size_t count = 0;
    // The values of a variant replace the usual ones as a whole, so a variant has to repeat those
    // that stay the same. Counting starts at 1, and the event has fields for no more than four.
    for (const TechRow::Value value : row.IsVariant() ? row.Otherwise.Values : row.Values)
        tech.Set(TechRow::BonusName(++count), ToJson(AmountOf(value, tech)));
    // This has to come last, because the texts are filled from the values that the loop has just
    // stored.
    row.Describe(tech);
}

bool TechRow::IsVariant() const
{
    return Global::GameParamSelected(Otherwise.GameParam);
}

void TechRow::Describe(TechContext& tech) const
{
    const std::string& id = tech.ID();
    tech.SetName(LM(id + "_name"));
    tech.SetShortDescription(LM(id + "_short"));
    if (!tech.IsRepeatable())
        tech.SetLongDescription(LM(id + "_long"));

    const auto& given = tech.InitializationMap();
    LocalizationManager::Arguments shown;
    // Reads Bonus1, Bonus2 and so on up to the first number that is missing. Each value found
    // lengthens the list, so its size plus one is the next number to look for.
    for (auto bonus = given.find(BonusName(1)); bonus != given.end(); bonus = given.find(BonusName(shown.size() + 1)))
        shown.emplace_back(MathUtility::ToShortText(FromJson<float>(bonus->second)));
    tech.SetBonusText(BonusText(id, IsVariant() ? Otherwise.Postfix : "", shown));
}

void TechEvent::DescribeAll()
{
    for (const TechRow& row : TechRow::All())
        if (TechContext* tech = FindIn(GameContext::Current().Techs, row.Id))
            row.Describe(*tech);
}

void TechEvent::Begin()
{
    if (!ShowInfoOnly)
        return;
    ShowDialog();
    UI().OpenTechs(); // where the player has come from
}

void TechEvent::End()
{
    // A run that only shows the dialog ends here too. Without this test it would grant the gains a
    // second time.
    if (!ShowInfoOnly)
        Research();
}

void TechEvent::ShowDialog()
{
    const TechContext* tech = FindIn(GC().Techs, techId);
    if (!tech)
        return LogError("Failed to ShowDialog for null techId");
    UI().ShowDialog({.Header = Title(*tech),
                     .Message = LM(tech->LongDescription()) + "\n\n" + tech->BonusText(),
                     .Fresco = tech->ImageId() + "_learnt",
                     .Layout = "tech"});
}

void TechEvent::Research()
{
    const TechContext* tech = FindIn(GC().Techs, techId);
    const auto row = std::ranges::find(TechRow::All(), techId, &TechRow::Id);
    // Both must be found before the first gain runs, so an unknown id changes nothing.
    if (!tech || row == TechRow::All().end())
        return LogWarning(ID + " has been handed no technology");
    // The gains run in the order of the row and take their amounts from this event's Bonus fields,
    // not from the table.
    for (const TechRow::Gain& gain : row->Gains)
        gain(*this);

    // The notification calls ShowDialog by its name, so the two must be renamed together.
    // Repeatable technologies get no long description, and theirs opens no dialog.
    UI().AddNotification({.Icon = "icon_ankh",
                          .Background = "menu_gray",
                          .Method = tech->IsRepeatable() ? "" : "ShowDialog",
                          .Tooltip = Title(*tech)});
    SoundController::PlayImmediately("ui_tech_buy", true);
    AfterTech();
}

bool TechEvent::OpensEndlessMode(std::string_view techId)
{
    if (techId == "tech_social_elevator")
        return Global::GameParamSelected("company_sandbox") || Global::GameParamSelected("company_no_trials");
    return techId == "tech_administration" && Global::GameParamSelected("micromanagement_large_scale_works");
}

void TechEvent::AfterTech()
{
    auto& events = GameEventController::Instance();
    // This flag is what ends the lesson Tutorial7LearnTech.
    if (IsOneOf(techId, FirstTechs))
        Global::GlobalsEvent().tutorial_tech_learnt = true;
    if (techId == "tech_social_elevator" && OpensEndlessMode(techId))
        GC().GetEvent<Decentralization>()->Unlock();
    // One technology may have several entries: tech_administration brings two sites, in MH03 and
    // in MH04.
    for (const auto& [openedBy, cellId, wonderId] : SandboxWonders)
        if (openedBy == techId && Global::GameParamSelected("company_sandbox"))
            CreatePyramidTask(wonderId, GC().GetCell(cellId));
    if (OpensEndlessMode(techId))
        events.AddEventToQueue("ActivateEndlessMode");
}

void TechEvent::CreatePyramidTask(std::string_view pyramidId, CellContext& targetCell)
{
    // The site is placed in either case, but the camera does not go to a cell that is still
    // unexplored.
    if (targetCell.IsExplored())
        UI().MoveCameraTo(targetCell);
    PlaceWonderSite(*this, *GC().GetUserWonder(pyramidId), targetCell);
}

}

// TechesInit is declared in this source alone, so its description can be instantiated nowhere
// else.
template const ClassInfo& ClassOf<Events::TechesInit>();
template const ClassInfo& ClassOf<Events::TechEvent>();

#define DEFINE_TECH_EVENT(Name) ROW_EVENT(Name, TechEvent);
FOR_EACH_TECH_EVENT(DEFINE_TECH_EVENT)
