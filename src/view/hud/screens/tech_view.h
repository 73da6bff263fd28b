#pragma once

#include <QObject>
#include <QUrl>

class TechContext;

/// The card of one technology.
struct TechView {
    Q_GADGET
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(int column MEMBER Column)
    Q_PROPERTY(int row MEMBER Row)
    Q_PROPERTY(QString name MEMBER Name)
    Q_PROPERTY(QUrl picture MEMBER Picture)
    Q_PROPERTY(QString price MEMBER Price)
    Q_PROPERTY(bool isExplored MEMBER IsExplored)
    Q_PROPERTY(bool canBeExplored MEMBER CanBeExplored)
    Q_PROPERTY(bool isWithinReach MEMBER IsWithinReach)
public:
    static TechView Of(const TechContext& tech);
    static std::vector<const TechContext*> Requirements(const TechContext& tech);
    /// Its state, what it needs, what it costs and what it brings.
    static std::string TooltipText(const TechContext& tech);

    QString key;
    int Column = 0, Row = 0; // from 0
    QString Name;
    QUrl Picture;
    QString Price;
    bool IsExplored = false, CanBeExplored = false;
    bool IsWithinReach = false; // all that it needs is known

    bool operator==(const TechView&) const = default;
};
