#pragma once

#include "shell/common/context_view.h"
#include "shell/common/row_model.h"

struct ActionButtonView {
    Q_GADGET
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(QString iconId MEMBER iconId)
    Q_PROPERTY(QString words MEMBER words)
    Q_PROPERTY(bool canPress MEMBER canPress)
public:
    QString key; // the id of the action, or of the button in its table
    QString iconId, words;
    bool canPress = true;

    bool operator==(const ActionButtonView&) const = default;
};

/// The two deeds of the player's god, and beside them one row of buttons from the table: the works of the endless game,
/// or a set of cheats.
class CellActionsViewController : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QAbstractItemModel* cultActions READ CultActions CONSTANT)
    Q_PROPERTY(QAbstractItemModel* tableButtons READ TableButtons CONSTANT)
    /// 0 for players; 1 is the fixed cheats, which bring their own buttons, and 2 to 4 are the rows of the table.
    Q_PROPERTY(int cheatPanelIndex READ CheatPanelIndex WRITE SetCheatPanelIndex NOTIFY changed)
public:
    explicit CellActionsViewController(QObject* parent = nullptr);

    QAbstractItemModel* CultActions() { return &_cultActions; }
    QAbstractItemModel* TableButtons() { return &_tableButtons; }
    int CheatPanelIndex() const { return _cheatPanelIndex; }
    void SetCheatPanelIndex(int index);

    Q_INVOKABLE void execute(const QString& actionId);
    Q_INVOKABLE void press(const QString& buttonId);

protected:
    void UpdateState() override;

private:
    /// Whenever the player's god is another one.
    void InitializeSelectedCultActions();
    QList<ActionButtonView> CultActionRows() const;
    QList<ActionButtonView> TableRows() const;

    RowModel<ActionButtonView> _cultActions, _tableButtons;
    std::string _cultId;
    std::vector<class CultActionContext*> _actions;
    int _cheatPanelIndex = 0;
};
