#pragma once

#include <QObject>
#include <QStringList>
#include <QUrl>

class BuildingContext;

/// The card of one building of the capital in their tree.
struct BuildingView {
    Q_GADGET
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(QString name MEMBER Name)
    Q_PROPERTY(QUrl picture MEMBER Picture)
    Q_PROPERTY(int place MEMBER Place)
    Q_PROPERTY(QStringList arrows MEMBER Arrows)
    Q_PROPERTY(bool isBuilt MEMBER IsBuilt)
    Q_PROPERTY(bool isWithinReach MEMBER IsWithinReach)
    Q_PROPERTY(QString words MEMBER Tooltip)
public:
    static BuildingView Of(const BuildingContext& building);

    QString key, Name;
    QUrl Picture;
    int Place = 0;      // in the grid, three to a column
    QStringList Arrows; // "from_top", "from_left", "from_down"
    bool IsBuilt = false;
    bool IsWithinReach = false; // it can be built, or is being built
    QString Tooltip;

    bool operator==(const BuildingView&) const = default;
};
