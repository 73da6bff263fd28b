#pragma once

#include "view/cells/cell_view.h"

#include <QVariantList>

/// The views of all cells of both maps, and which of them the player has selected.
class CellsView : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList cells READ cells CONSTANT)
    Q_PROPERTY(CellView* selected READ SelectedCell NOTIFY changed)
public:
    explicit CellsView(QObject* parent = nullptr);
    ~CellsView() override;
    static CellsView* Instance() { return _instance; }

    /// In map order, the city's first.
    const QList<CellView*>& Cells() const { return _cells; }
    QVariantList cells() const;
    CellView* SelectedCell() const { return _selectedCell; }
    /// The selected cell once more, or null, leaves none selected.
    void SetSelectedCell(CellView* cell);

private:
    void UpdateState() override;

    static inline CellsView* _instance = nullptr;

    QList<CellView*> _cells;
    CellView* _selectedCell = nullptr;
    bool _showsCity = true;
};
