#pragma once

#include "view/hud/cell_actions_view_controller.h"

/// The developer's panel: its fixed buttons, and the keys that turn the action panel to a set of cheats and back.
class CheatController : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(CellActionsViewController* panel MEMBER _panel REQUIRED)
    /// Empty unless they are the set that is shown.
    Q_PROPERTY(QAbstractItemModel* buttons READ Buttons CONSTANT)
public:
    explicit CheatController(QObject* parent = nullptr);

    QAbstractItemModel* Buttons() { return &_buttons; }
    Q_INVOKABLE void press(const QString& key);

private:
    bool eventFilter(QObject* receiver, QEvent* event) override;
    void Step(double seconds) override;

    CellActionsViewController* _panel = nullptr;
    RowModel<ActionButtonView> _buttons;
};

/// The way into the cheats without keys: one long press, and from then on each tap shows the next set.
class MobileCheatModeController : public QObject {
    Q_OBJECT
    QML_ELEMENT
public:
    static constexpr int CheatsCount = 4;
    static constexpr double HoldTime = 3;

    Q_INVOKABLE void pointerDown();
    Q_INVOKABLE void pointerUp();

signals:
    void stepped(int cheatPanelIndex);

private:
    int _index = 0;
    bool _isEnabled = false;
    double _pressTime = 0;
};
