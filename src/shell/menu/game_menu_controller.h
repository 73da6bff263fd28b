#pragma once

#include "shell/common/modal_view.h"
#include "shell/saves/game_state_controller.h"

/// The menu within a game. Its button is locked while anything plays, so the game may be saved while it is open.
class GameMenuController : public ModalView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool canSave MEMBER _canSave NOTIFY changed)
    Q_PROPERTY(bool canLoad MEMBER _canLoad NOTIFY changed)
    Q_PROPERTY(QString saveTooltip MEMBER _saveTooltip NOTIFY changed)
public:
    explicit GameMenuController(QObject* parent = nullptr) : ModalView("menu", parent) {}

    void Show() override;
    bool ActsAtOnce() const override { return true; }
    Q_INVOKABLE void UpdateButtons();
    /// The player has saved here: back to the game, with a word that it is done.
    Q_INVOKABLE void OnSaved();

    /// Both ways out lead over the scores.
    Q_INVOKABLE void ShowScoresWhenRestart();
    Q_INVOKABLE void ShowScoresWhenExit();

private:
    bool _canSave = false, _canLoad = false;
    QString _saveTooltip;
    decltype(GameStateController::OnStored)::Subscription _onStored =
        GameStateController::OnStored.Subscribe([this](const std::string&) { // F5 works here too
            if (IsActive())
                UpdateButtons();
        });
};
