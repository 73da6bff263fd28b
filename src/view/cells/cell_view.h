#pragma once

#include "view/cells/cell_rows.h"
#include "shell/common/context_view.h"
#include "shell/common/row_model.h"

#include <QSet>
#include <QVector3D>

class CellContext;
class CellIcons;
class CellsView;

/// One cell on screen: its icons, and what a tap on them does.
class CellView : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by CellsView")
    Q_PROPERTY(QString cellId READ cellId CONSTANT)
    Q_PROPERTY(QVector3D world READ World CONSTANT)
    Q_PROPERTY(bool shown READ IsShown NOTIFY changed)
    Q_PROPERTY(bool hasMarker MEMBER _hasMarker NOTIFY changed)
    Q_PROPERTY(bool selected READ IsSelected NOTIFY changed)
    Q_PROPERTY(qreal zoom MEMBER _zoom NOTIFY zoomed)
    Q_PROPERTY(QAbstractListModel* yields READ Yields CONSTANT)
    Q_PROPERTY(QAbstractListModel* leftColumn READ LeftColumn CONSTANT)
    Q_PROPERTY(QAbstractListModel* rightColumn READ RightColumn CONSTANT)
    Q_PROPERTY(QAbstractListModel* centralRow READ CentralRow CONSTANT)
    Q_PROPERTY(QAbstractListModel* abilities READ Abilities CONSTANT)
    Q_PROPERTY(QString opened READ Opened NOTIFY changed)
    Q_PROPERTY(QString tappedAbility READ TappedAbility NOTIFY changed)
    Q_PROPERTY(QString tutorialTooltip READ TutorialTooltip NOTIFY changed)
    Q_PROPERTY(bool holdsTurn READ HoldsTurn NOTIFY changed)
    Q_PROPERTY(QString caption MEMBER _caption NOTIFY changed)
    Q_PROPERTY(bool explored READ IsExplored NOTIFY changed)
    Q_PROPERTY(qreal slide MEMBER Slide)
public:
    /// Of the selected cell against the others.
    static constexpr qreal ZoomedScale = 35.0 / 25;

    CellView(CellContext& cell, CellsView& cells);

    CellContext& Cell() const { return _cell; }
    QString cellId() const;
    QVector3D World() const;
    /// So many pixels below its place the marker stands, to stay in sight.
    qreal Slide = 0;
    bool IsExplored() const;
    /// Visible, and on the map that is shown.
    bool IsShown() const;
    /// Makes the marker of a cell on the other map, where it will be kept from then on. False when it is there.
    bool PrepareMarker();
    bool IsSelected() const;

    RowModel<YieldRow>* Yields() { return &_yields; }
    RowModel<EffectRow>* LeftColumn() { return &_leftColumn; }
    RowModel<EffectRow>* RightColumn() { return &_rightColumn; }
    /// The work under way comes first.
    RowModel<EffectRow>* CentralRow() { return &_centralRow; }
    /// Of the opened icon.
    RowModel<AbilityRow>* Abilities() { return &_abilities; }
    /// Keys of rows; empty for none.
    QString Opened() const;
    QString TappedAbility() const;
    QString TutorialTooltip() const;
    /// The turn waits, and a hint here tells for what.
    bool HoldsTurn() const;

    Q_INVOKABLE void tapYield(const QString& key);
    Q_INVOKABLE void tapIcon(const QString& key);
    /// The first tap tells what it does, the second does it.
    Q_INVOKABLE void tapAbility(const QString& key);

    /// Grows and draws the camera near, or shrinks back.
    void Scale(bool up);

signals:
    void zoomed();

private:
    void UpdateState() override;
    void ShowIcons(const CellIcons& icons);
    void ClearIcons();
    bool ShowsIcon(const QString& key) const;
    bool ShowsYield(const QString& key) const;

    void RevealNewTasks();
    Routine FadeIn(std::string taskName);
    void MarkVisible(const std::string& taskName);

    void TapActiveEffect(const QString& key);
    void OnExploreIconClick();
    Routine Zoom(bool up);

    CellContext& _cell;
    CellsView& _cells;
    RowModel<YieldRow> _yields{this};
    RowModel<EffectRow> _leftColumn{this}, _rightColumn{this}, _centralRow{this};
    RowModel<AbilityRow> _abilities{this};
    QString _activeEffect, _caption;
    bool _hasMarker = false;
    QSet<QString> _fading;
    std::optional<double> _firstClick;
    double _effectTappedAt = 0;
    qreal _zoom = 1;
    std::weak_ptr<RunningRoutine> _zooming;
};
