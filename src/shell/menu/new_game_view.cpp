/*
 * Shows the bonus screen of the main menu to QML and passes the player's input back to it.
 * Everything goes through Screen(), so when there is no menu, or its bonus screen is hidden,
 * getters give empty values and input is ignored. RunFrame reads the tabs and cards out of the
 * controller into the two row models; input changes the controller alone, and the rows follow at
 * the next RunFrame.
 */
#include "shell/menu/new_game_view.h"

#include "core/settings/localization_manager.h"
#include "shell/menu/main_menu_controller.h"
#include "shell/common/sprite_providers.h"
#include "shell/common/qt_text.h"

namespace {

/// None unless it is on screen.
StartBonusController* Screen()
{
    MainMenuController* menu = MainMenuController::Instance();
    return menu && menu->BonusController().IsShown() ? &menu->BonusController() : nullptr;
}

// A tab starts without choice and icon and gets them from the selected card of its column. A
// column with nothing selected keeps both empty.
QList<BonusTabRow> TabsOf(const StartBonusController& screen)
{
    QList<BonusTabRow> tabs;
    for (int column = 1; column <= StartBonusController::ColumnCount; ++column) {
        tabs << BonusTabRow{column, ToQt(screen.ColumnHeader(column)), {}, {}, column == screen.ShownColumn()};
        for (const auto& card : screen.CardsOf(column))
            if (card->Selected()) {
                tabs.last().choice = ToQt(LM(card->Bonus().Name));
                tabs.last().iconId = ToQt(card->Bonus().IconID);
            }
    }
    return tabs;
}

// Only the column on show is turned into rows, in the order the controller keeps its cards.
QList<BonusRow> CardsOf(const StartBonusController& screen)
{
    QList<BonusRow> cards;
    for (const auto& card : screen.CardsOf(screen.ShownColumn())) {
        const StartBonus& bonus = card->Bonus();
        cards << BonusRow{ToQt(bonus.ID),
                          ToQt(LM(bonus.Name)),
                          ToQt(StartBonusController::DescriptionOf(bonus)),
                          QUrl::fromLocalFile(BonusProvider::GetIcon(ToQt(bonus.ImageID))),
                          bonus.Selected,
                          card->Enabled};
    }
    return cards;
}

}

bool NewGameView::shown() const
{
    return Screen();
}

QString NewGameView::title() const
{
    return Screen() ? ToQt(Screen()->DialogHeader()) : QString();
}

QString NewGameView::playText() const
{
    return Screen() ? ToQt(Screen()->PlayButtonText()) : QString();
}

QString NewGameView::name() const
{
    return Screen() ? ToQt(Screen()->Username()) : QString();
}

void NewGameView::SetName(const QString& name)
{
    if (Screen())
        Screen()->OnUserNameChanged(name.toStdString());
}

double NewGameView::reminder() const
{
    return Screen() ? Screen()->Reminder() : 0;
}

void NewGameView::showColumn(int column)
{
    if (Screen())
        Screen()->ShowColumn(column);
}

void NewGameView::choose(const QString& id)
{
    if (!Screen())
        return;
    // Only the shown column is searched, which is where the rows came from. An id that is not in
    // it changes nothing.
    for (const auto& card : Screen()->CardsOf(Screen()->ShownColumn()))
        if (card->ID() == id.toStdString())
            Screen()->Selected(*card);
}

void NewGameView::play()
{
    if (Screen())
        Screen()->PressPlayButton();
}

void NewGameView::back()
{
    if (Screen())
        Screen()->PressBackButton();
}

void NewGameView::close()
{
    // Unlike back, this hides the screen from either page.
    if (Screen())
        Screen()->Show(false);
}

void NewGameView::RunFrame()
{
    // While the screen is hidden the rows stay as they were. Update is still called, since shown
    // and the texts change when the screen goes away.
    if (Screen()) {
        _tabs.SetRows(TabsOf(*Screen()));
        _cards.SetRows(CardsOf(*Screen()));
    }
    Update();
}
