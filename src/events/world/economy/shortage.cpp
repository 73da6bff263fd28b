/*
 * Runs the common course of a shortage and builds its dialogs. Follow turns the condition of a
 * derived class into calls of RunBegin, RunUpdate and RunEnd, whose base versions handle the icon.
 * The icon opens the explanation, and a help page leads back to it through the method named in the
 * sign. The free functions find city cells and make buttons that move the camera there.
 */
#include "events/world/economy/shortage.h"

#include "events/engine/event.h"
#include "events/world/economy/ancestors.h"

template const ClassInfo& ClassOf<Events::Shortage>();

namespace Events {

void Shortage::Follow(bool& wasShort, bool isShort)
{
    // The exchange stores the new state and yields the old one, so the flag is already up to date
    // when the hooks run. A first pass gets RunBegin alone, without RunUpdate.
    if (std::exchange(wasShort, isShort))
        isShort ? RunUpdate() : RunEnd();
    else if (isShort)
        RunBegin();
}

void Shortage::RunBegin()
{
    UI().AddEffect({.Icon = _sign.Icon, .Background = "menu_red", .Method = _sign.Method, .Tooltip = _sign.Title});
}

void Shortage::RunEnd()
{
    UI().DeleteEffect();
}

void Shortage::RunAncestorsOblivion()
{
    GC().RunEvent("AncestorsOblivion");
}

EventDialog Shortage::Explanation(std::string message, std::string fresco) const
{
    return {
        .Header = _sign.Title, .Message = std::move(message), .Fresco = std::move(fresco), .Buttons = {HelpButton()}};
}

void Shortage::ShowWarning(std::string message, std::string fresco)
{
    UI().ShowDialog(Explanation(std::move(message), std::move(fresco)));
}

void Shortage::ShowCrisis(std::string message, std::string fresco)
{
    const auto oblivion = GC().GetEvent<AncestorsOblivion>();
    EventDialog dialog = Explanation(std::move(message), std::move(fresco));
    // The tooltip is fixed as the dialog is built, while the lock asks the event again each time
    // it is evaluated.
    dialog.Buttons.push_back({.Text = "event_ancestors_oblivion_button_start_text",
                              .Tooltip = oblivion->GetButtonTooltipText(),
                              .Method = "RunAncestorsOblivion",
                              .IsLocked = [oblivion] { return !oblivion->CanWeStart(); }});
    UI().ShowDialog(std::move(dialog));
}

void Shortage::ShowHelpPage(EventDialog page)
{
    page.Buttons.push_back(BackButton(_sign.Method));
    UI().ShowDialog(std::move(page));
}

const CellContext* FindOwnCell(const std::function<bool(const CellContext&)>& fits)
{
    for (const auto& cell : GameContext::Current().City->GetAllCells())
        if (cell->IsExplored() && !cell->HasSociety() && fits(*cell))
            return cell.get();
    return nullptr;
}

const CellContext* FindBuildingSite(std::initializer_list<std::string_view> abilities)
{
    return FindOwnCell([&](const CellContext& cell) {
        const auto menu = cell.GetTask(TaskNames::BuildMenu);
        return menu && std::ranges::any_of(menu->ActivatedAbilities, [&](const auto& ability) {
                   return IsOneOf(ability->Name(), abilities);
               });
    });
}

DialogButton PlaceButton(const std::string& key, std::function<const CellContext*()> find)
{
    // The search runs anew for the lock and for the click. The click uses the result unchecked and
    // so relies on the lock.
    return {.Text = key + "_text",
            .Tooltip = find() ? key + "_tooltip" : "lack_of_luxury_warning_help_target_locked",
            .Action = [find] { MapDragController::Instance().LookTo(nullptr, *find()); },
            .IsLocked = [find] { return !find(); }};
}

DialogButton SiteButton(const std::string& key, std::initializer_list<std::string_view> abilities)
{
    const CellContext* site = FindBuildingSite(abilities);
    // The button keeps the ID and not the list of abilities, whose elements may be gone once this
    // call is over.
    return PlaceButton(key, [id = site ? site->ID() : ""] { return GameContext::Current().FindCell(id); });
}

}
