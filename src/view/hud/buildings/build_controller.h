#pragma once

#include "shell/common/modal_view.h"
#include "shell/common/row_model.h"
#include "view/hud/buildings/building_view.h"

class CellContext;

/// The screen of the capital's buildings: their tree, and starting or stopping the one that is selected. The game
/// comes without such buildings, so no button leads here.
class BuildController : public ModalView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QAbstractItemModel* cards READ Cards CONSTANT)
    Q_PROPERTY(int elementWidth READ ColumnWidth CONSTANT)
    Q_PROPERTY(int columns MEMBER _columns NOTIFY changed)
    Q_PROPERTY(int available MEMBER _available NOTIFY changed)
    Q_PROPERTY(QString selected READ SelectedId NOTIFY changed)
    Q_PROPERTY(bool canBuild READ CanBuild NOTIFY changed)
    Q_PROPERTY(QString buildLabel READ BuildLabel NOTIFY changed)
    Q_PROPERTY(bool canLook READ CanLook NOTIFY changed)
    /// How far the grid has moved to the left; kept while the screen is closed.
    Q_PROPERTY(qreal scroll MEMBER _scroll NOTIFY changed)
    Q_PROPERTY(qreal viewportWidth MEMBER _viewportWidth)
public:
    static constexpr int ElementWidth = 326;

    explicit BuildController(QObject* parent = nullptr);

    void Show() override;

    QAbstractItemModel* Cards() { return &_cards; }
    int ColumnWidth() const { return ElementWidth; }

    Q_INVOKABLE void select(const QString& id);
    QString SelectedId() const;

    bool CanBuild() const;
    QString BuildLabel() const;
    /// Starts the selected building, or stops it.
    Q_INVOKABLE void build();
    bool CanLook() const;
    Q_INVOKABLE void lookTo();

private:
    /// In the order of the grid.
    static std::vector<const BuildingContext*> Buildings();
    static int CountAvailable();
    const CellContext* SelectedCell() const;
    void UpdateState() override;
    /// To the first building that can be started.
    Routine ScrollToActual();

    RowModel<BuildingView> _cards;
    BuildingContext* SelectedBuilding = nullptr;
    int _columns = 0;
    int _available = 0; // for the badge
    qreal _scroll = 0, _viewportWidth = 0;
};
