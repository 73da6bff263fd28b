/*
 * Lets QML show and work the save and load screen. Properties read straight from the controller,
 * while the slots are copied into a row model. Calls from QML pass through Do, which runs the
 * controller's method and then Update, so that the rows and properties are read anew.
 */
#pragma once

#include "shell/saves/save_load_controller.h"
#include "shell/common/row_model.h"

#include <QtQml/qqmlregistration.h>

// One slot as the list shows it, with numbers and date already made into text. Equality covers
// each field, so a new one is compared without further work.
struct SlotRow {
    Q_GADGET
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(bool isUsed MEMBER isUsed)
    Q_PROPERTY(bool isSelected MEMBER isSelected)
    Q_PROPERTY(QString name MEMBER name)
    Q_PROPERTY(QString date MEMBER date)
    Q_PROPERTY(QString turn MEMBER turn)
    Q_PROPERTY(QString population MEMBER population)
    Q_PROPERTY(QString socialIcon MEMBER socialIcon)
    Q_PROPERTY(QStringList choiceIcons MEMBER choiceIcons)
    Q_PROPERTY(QString tooltip MEMBER tooltip)
public:
    // The file name, which select hands back to the controller; empty for the empty slot.
    QString key;
    bool isUsed, isSelected;
    QString name, date, turn, population, socialIcon;
    QStringList choiceIcons;
    QString tooltip;
    bool operator==(const SlotRow&) const = default;
};

/// The save and load screen as QML sees it, in the main menu and in a game.
class SaveLoadView : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool shown READ shown NOTIFY changed)
    Q_PROPERTY(bool isSaving READ isSaving NOTIFY changed)
    Q_PROPERTY(QAbstractItemModel* saves READ saves CONSTANT)
    Q_PROPERTY(bool canSaveLoad READ canSaveLoad NOTIFY changed)
    Q_PROPERTY(bool canDelete READ canDelete NOTIFY changed)
    Q_PROPERTY(QString question READ question NOTIFY changed)
    Q_PROPERTY(QString notice READ notice NOTIFY changed)
public:
    explicit SaveLoadView(QObject* parent = nullptr);

    bool shown() const { return _screen.IsShown(); }
    bool isSaving() const { return _screen.State() == SaveLoadController::SaveLoadState::Save; }
    // Constant is only the pointer: the same model stays for the life of the view, and its rows
    // change.
    QAbstractItemModel* saves() { return &_saves; }
    bool canSaveLoad() const { return _screen.CanSaveLoad(); }
    bool canDelete() const { return _screen.CanDelete(); }
    /// One wants a yes or no, the other only to be read.
    QString question() const { return Asked(true); }
    QString notice() const { return Asked(false); }

    Q_INVOKABLE void showSave() { Do(&SaveLoadController::ShowSave); }
    Q_INVOKABLE void showLoad() { Do(&SaveLoadController::ShowLoad); }
    Q_INVOKABLE void hide() { Do(&SaveLoadController::Hide); }
    // A key that is no longer among the slots leaves the choice as it was.
    Q_INVOKABLE void select(const QString& key) { Do(&SaveLoadController::Select, key.toStdString()); }
    Q_INVOKABLE void saveLoad() { Do(&SaveLoadController::SaveLoadButtonClicked); }
    Q_INVOKABLE void remove() { Do(&SaveLoadController::DeleteButtonClicked); }
    // Also puts away a notice; without a Yes, either answer does the same.
    Q_INVOKABLE void answer(bool yes) { Do(&SaveLoadController::Answer, yes); }

signals:
    // Serves all properties that can change, since one action may touch several, as a save both
    // hides the screen and drops a question.
    void changed();
    void saved();

private:
    // An action that went past this would change the controller without QML hearing of it.
    template <class Action, class... Arguments>
    void Do(Action action, const Arguments&... arguments)
    {
        (_screen.*action)(arguments...);
        Update();
    }
    void Update();
    QString Asked(bool hasAnswer) const;

    SaveLoadController _screen;
    RowModel<SlotRow> _saves;
};
