/*
 * Turns the running game into plain values for QML and passes the player's actions on to the
 * controllers. The properties are worked out anew at each read from the game, the effect queue and
 * the shown dialog; without a game they are empty or false. The icon list and pressIcon share
 * SideIcons, so an index from QML counts in the same order. Picture paths go through Address
 * before QML gets them.
 */
#include "shell/game_view.h"

#include "core/game_controller.h"
#include "core/localization_manager.h"
#include "core/math_utility.h"
#include "events/engine/event_dialog.h"
#include "events/engine/icons_context.h"
#include "shell/game_state_controller.h"
#include "shell/rich_text.h"
#include "shell/sprite_providers.h"

namespace {

/// Null before the first scene of a game and after its last.
const GameContext* Game()
{
    // The session is asked first, so the controller and the context are reached only while one is
    // running.
    return GameSession::IsRunning() && GameController::Instance().Initialized() ? &GameContext::Current() : nullptr;
}

std::vector<std::pair<IconsContext*, IconsContext::IconPtr>> SideIcons()
{
    // Events come first, then notifications. With two events and three notifications, index 3 is
    // the second notification. Each icon is kept with its list, because pressing goes through the
    // list that holds it.
    std::vector<std::pair<IconsContext*, IconsContext::IconPtr>> icons;
    if (const GameContext* game = Game())
        for (IconsContext* list : {&game->EventIcons(), &game->NotificationIcons()})
            for (const auto& icon : list->Icons())
                icons.emplace_back(list, icon);
    return icons;
}

QString Fresco(const std::string& name)
{
    const QString id = QString::fromStdString(name);
    const QString file = id.isEmpty() ? id : FrescProvider::GetIcon(id);
    // The wall paintings are searched first and the techs only when nothing was found there. An
    // empty name skips both lookups.
    return file.isEmpty() && !id.isEmpty() ? TechFrescProvider::GetIcon(id) : file;
}

QString Address(const QString& file)
{
    // QML resolves a bare path against its own file, so the path becomes a file URL. An empty path
    // stays empty and shows no picture.
    return file.isEmpty() ? file : QUrl::fromLocalFile(file).toString();
}

}

QString GameView::date() const
{
    const GameContext* game = Game();
    if (!game)
        return {};
    // Years below 1 lose their sign: -500 is shown as 500, and 0 stays 0.
    const int year = game->Year() < 1 ? -game->Year() : game->Year();
    return QString::fromStdString(LM("ui_turn_and_year",
                                     LocalizationManager::GetWithoutRounding("ui_turn", game->Turn()),
                                     LocalizationManager::GetWithoutRounding("ui_year", year)));
}

QVariantList GameView::stock() const
{
    const GameContext* game = Game();
    if (!game)
        return {};
    const auto icon = [](const std::string& id) {
        return Address(TextIconProvider::GetIcon(QString::fromStdString(id)));
    };
    // People lead the list. They show the count against its limit and have no change, unlike the
    // resources that follow.
    QVariantList stock{QVariantMap{{"icon", icon("population")},
                                   {"count", QString("%1/%2").arg(game->Population()).arg(game->PopulationLimit())},
                                   {"change", ""},
                                   {"falls", false}}};
    for (const auto& resource : game->ResourcesContext.Resources()) {
        if (!resource->IsUnlocked())
            continue;
        const float change = resource->Production();
        const auto text = [](float value) { return QString::fromStdString(LocalizationManager::GetRounded(value, 1)); };
        // A loss brings its own minus, so only the others get a sign put before them; zero gets
        // the plus as well.
        stock << QVariantMap{{"icon", icon(resource->IconId())},
                             {"count", text(resource->Count())},
                             {"change", (change < 0 ? "" : "+") + text(change)},
                             {"falls", change < 0}};
    }
    return stock;
}

QVariantList GameView::icons() const
{
    QVariantList icons;
    for (const auto& [list, icon] : SideIcons())
        icons << QVariantMap{
            {"icon", Address(IconProvider::GetIcon(QString::fromStdString(icon->Record()->IconId)))},
            {"ground", Address(ButtonProvider::GetRegular(QString::fromStdString(icon->Record()->BackgroundId)))},
            {"tooltip", RichText::Of(icon->Record()->Tooltip)}};
    return icons;
}

QString GameView::turnLabel() const
{
    const GameContext* game = Game();
    if (!game)
        return {};
    // An idle queue leaves the wording to the state of the interface. While effects play, the
    // label tells whether a dialog is open or the player just has to wait.
    if (!EffectQueue::Instance().IsRunning())
        return QString::fromStdString(LM(game->UIState().State().TurnButtonKey));
    return QString::fromStdString(
        LM(EventDialogController::Instance().Shown() ? "ui_button_end_unavailable" : "ui_bottom_end_turn_wait"));
}

bool GameView::canEndTurn() const
{
    const GameContext* game = Game();
    // A running queue bars the turn, just as the lock in the state of the interface does.
    return game && !EffectQueue::Instance().IsRunning() && !game->UIState().State().TurnButtonLocked;
}

QVariantMap GameView::dialog() const
{
    const EventDialog* dialog = Game() ? EventDialogController::Instance().Shown() : nullptr;
    if (!dialog)
        return {};
    QVariantList buttons;
    for (const DialogButton& button : dialog->Buttons)
        buttons << QVariantMap{{"text", RichText::Of(button.Text())},
                               {"tooltip", RichText::Of(button.Tooltip())},
                               {"isLocked", button.IsLocked()}};
    // The layout "no_fresc" hides the fresco even when one is named, but not the foreground. The
    // close button may be present and still be locked, so QML gets both facts.
    return {{"header", QString::fromStdString(dialog->Header())},
            {"message", RichText::Of(dialog->Message())},
            {"fresco", dialog->Layout == "no_fresc" ? QString() : Address(Fresco(dialog->Fresco))},
            {"foreground", Address(Fresco(dialog->Foreground))},
            {"buttons", buttons},
            {"hasCloseButton", dialog->HasCloseButton},
            {"canClose", !dialog->LockCloseButton}};
}

void GameView::endTurn()
{
    GameController::Instance().Turn();
}

void GameView::pressIcon(int index)
{
    const auto icons = SideIcons();
    // A negative index turns into a huge number in the cast and fails the range check like any
    // other that is too large. While effects play, presses are dropped.
    if (!EffectQueue::Instance().IsRunning() && std::size_t(index) < icons.size())
        icons[std::size_t(index)].first->Press(icons[std::size_t(index)].second);
}

void GameView::answer(int button)
{
    EventDialogController::Instance().Press(std::size_t(button));
}

void GameView::closeDialog()
{
    EventDialogController::Instance().PressRedCross();
}

void GameView::quicksave()
{
    // Without a game in progress the call is ignored.
    if (Game())
        GameController::Instance().Quicksave();
}

void GameView::quickload()
{
    if (Game())
        GameController::Instance().Quickload();
}

void GameView::leave()
{
    // Goes straight to the menu scene and saves nothing on the way.
    GameStateController::Exit();
}
