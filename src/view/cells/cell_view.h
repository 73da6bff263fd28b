#pragma once

#include "view/context_view.h"

#include <QVector3D>

class CellContext;

/// One cell on screen.
class CellView : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("made by CellsView")
    Q_PROPERTY(QString cellId READ cellId CONSTANT)
    Q_PROPERTY(QVector3D world READ World CONSTANT)
    Q_PROPERTY(bool shown READ IsShown NOTIFY changed)
    Q_PROPERTY(bool selected READ IsSelected NOTIFY changed)
public:
    CellView(CellContext& cell, QObject* parent);

    CellContext& Cell() const { return _cell; }
    QString cellId() const;
    QVector3D World() const;
    /// Visible, and on the map that is shown.
    bool IsShown() const;
    bool IsSelected() const;

private:
    CellContext& _cell;
};
