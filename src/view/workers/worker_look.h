#pragma once

#include <QPointF>
#include <QUrl>
#include <QtQml/qqmlregistration.h>

/// The pictures that one card is painted from. Places are pixels of a frame of the sheet, 160 × 200.
struct WorkerLook {
    Q_GADGET
    QML_VALUE_TYPE(workerLook)
    Q_PROPERTY(QUrl background MEMBER Background)
    Q_PROPERTY(QUrl sheet MEMBER Sheet)
    Q_PROPERTY(QUrl head MEMBER Head)
    Q_PROPERTY(QPointF neck MEMBER Neck)
    Q_PROPERTY(qreal bow MEMBER Bow)
    Q_PROPERTY(QString relation MEMBER Relation)
    Q_PROPERTY(bool isNpc MEMBER IsNpc)
public:
    QUrl Background, Sheet, Head;
    QPointF Neck;
    qreal Bow = 0;                 // of the head, in degrees
    QString Relation = "friendly"; // names the border
    bool IsNpc = false;            // others face the player's people

    bool operator==(const WorkerLook&) const = default;
};
