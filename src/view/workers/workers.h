#pragma once

#include "view/workers/cell_cards.h"

/// The beat that all figures work to. They work for a while after anything has happened, and then rest, so that a
/// game that is left alone draws nothing.
class Workers : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(int frame MEMBER _frame NOTIFY changed)
public:
    explicit Workers(QObject* parent = nullptr);

    /// The address of one picture of the sheet.
    Q_INVOKABLE QString pose(const QUrl& sheet, int pose) const;
    Q_INVOKABLE CellCards* cardsOf(CellView* cell) const { return cell ? &CellCards::Of(*cell) : nullptr; }

private:
    bool eventFilter(QObject* receiver, QEvent* event) override;
    void Step(double seconds) override;

    int _frame = 0;
    double _sinceFrame = 0, _sinceStir = 0;
};
