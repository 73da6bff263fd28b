/*
 * Turns the state of the menu, its notice and its tutorial question into properties for QML, and
 * passes the player's answers back. It keeps no state: each getter asks the current menu or the
 * static notice anew. The getters report false when there is no menu, while the calls that start a
 * game or deal with the tutorial need one to exist. Notices work either way.
 */
#pragma once

#include "shell/common/frame_view.h"
#include "shell/menu/main_menu_controller.h"
#include "shell/common/qt_text.h"

#include <QStringList>
#include <QtQml/qqmlregistration.h>

/// The main menu as QML sees it.
class MenuView : public FrameView {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by Program")
    Q_PROPERTY(bool shown READ shown NOTIFY changed)
    Q_PROPERTY(QString notice READ notice NOTIFY changed)
    Q_PROPERTY(QString noticeTitle READ noticeTitle NOTIFY changed)
    Q_PROPERTY(QStringList noticeButtons READ noticeButtons NOTIFY changed)
    Q_PROPERTY(bool asksTutorial READ asksTutorial NOTIFY changed)
    Q_PROPERTY(bool confirmsNoTutorial READ confirmsNoTutorial NOTIFY changed)
    Q_PROPERTY(bool canLoad READ canLoad NOTIFY changed)
public:
    bool shown() const { return Menu() && Menu()->IsContentShown(); }
    QString notice() const { return ToQt(MainMenuController::Notice().Message); }
    QString noticeTitle() const { return ToQt(MainMenuController::Notice().Header); }
    // The texts keep the order of the notice's buttons, because answerNotice takes a position in
    // this list.
    QStringList noticeButtons() const
    {
        QStringList texts;
        for (const auto& button : MainMenuController::Notice().Buttons)
            texts << ToQt(button.Text);
        return texts;
    }
    // One panel is held at a time, so this and confirmsNoTutorial are never true together.
    bool asksTutorial() const { return Shows(TutorialModeController::Panel::TutorialHardMode); }
    bool confirmsNoTutorial() const { return Shows(TutorialModeController::Panel::TutorialConfirm); }
    // This is the answer kept from the last UpdateButtons, not a fresh look at the saved games.
    bool canLoad() const { return Menu() && Menu()->IsLoadInteractable(); }

    Q_INVOKABLE void newGame() { Menu()->StartNewGame(); }
    Q_INVOKABLE void answerTutorial(bool isWanted) { Menu()->TutorialAnswer(isWanted); }
    // Declining settles nothing yet. It only moves on to the second panel, and the game starts
    // once answerTutorial is called.
    Q_INVOKABLE void declineTutorial() { Menu()->TutorialQuestion().ShowConfrimDialog(); }
    Q_INVOKABLE void askTutorialAgain() { Menu()->TutorialQuestion().ShowHardModeDialog(); }
    Q_INVOKABLE void changeStart() { Menu()->TutorialRestart(); }
    /// The last saved game may have been deleted.
    Q_INVOKABLE void updateButtons()
    {
        if (Menu())
            Menu()->UpdateButtons();
    }
    Q_INVOKABLE void answerNotice(int button)
    {
        // The list is copied on purpose: an action such as HideNotification replaces the notice,
        // and would otherwise destroy the function while it runs. A negative index turns into a
        // huge unsigned number and is refused by the same test as one past the end.
        if (const auto buttons = MainMenuController::Notice().Buttons; std::size_t(button) < buttons.size())
            buttons[std::size_t(button)].Action();
    }

private:
    static MainMenuController* Menu() { return MainMenuController::Instance(); }
    static bool Shows(TutorialModeController::Panel panel)
    {
        return Menu() && Menu()->TutorialQuestion().Shown() == panel;
    }
};
