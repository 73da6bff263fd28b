#pragma once

#include "view/cells/cell_view.h"

#include <QVariantList>

/// The views of all cells of both maps, and what the player has selected or opened on them.
class CellsView : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList cells READ cells CONSTANT)
    Q_PROPERTY(CellView* selected READ SelectedCell NOTIFY changed)
    Q_PROPERTY(bool hasOpened READ HasOpened NOTIFY openedChanged)
    Q_PROPERTY(bool farOut READ IsFarOut WRITE SetFarOut NOTIFY changed)
public:
    /// An icon or a button by its name, so that it stays the same one over a redraw.
    struct Mark {
        CellView* Cell = nullptr;
        QString Key{};

        QString KeyOn(const CellView& cell) const { return &cell == Cell ? Key : ""; }
    };

    explicit CellsView(QObject* parent = nullptr);
    ~CellsView() override;
    static CellsView* Instance() { return _instance; }

    /// In map order, the city's first.
    const QList<CellView*>& Cells() const { return _cells; }
    QVariantList cells() const;

    /// The one whose marks are open. GameContext has another, where the player last gave an order.
    CellView* SelectedCell() const { return _selectedCell; }
    /// The selected cell once more, or null, leaves none selected.
    void SetSelectedCell(CellView* cell);

    /// On the whole map one icon at most has its tooltip and its buttons open.
    const Mark& OpenedIcon() const { return _openedIcon; }
    bool HasOpened() const { return _openedIcon.Cell != nullptr; }
    void Open(Mark icon);
    /// Closes it, or else lets go of the selected cell; false when there is neither.
    Q_INVOKABLE bool stepBack();
    /// Tapped once, and not yet run.
    Mark ClickedAbilityIcon;

    /// From far out the cells show only what matters most.
    bool IsFarOut() const { return _isFarOut; }
    void SetFarOut(bool value);
    /// But for the selected one, and for the one that the player was last led to, until he selects another or the turn
    /// ends.
    bool ShowsAllOf(const CellView& cell) const;
    void LeadTo(const CellContext& cell);

signals:
    void openedChanged();

private:
    void UpdateState() override;
    void Step(double seconds) override;

    static inline CellsView* _instance = nullptr;

    QList<CellView*> _cells;
    CellView* _selectedCell = nullptr;
    Mark _openedIcon;
    bool _isFarOut = false;
    std::string _ledToId;
    int _ledOnTurn = 0;
};
