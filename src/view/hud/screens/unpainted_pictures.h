#pragma once

#include <QObject>
#include <QUrl>
#include <QtQml/qqmlregistration.h>

/// Paintings as bare stone, for what the people do not have yet.
class UnpaintedPictures : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    Q_INVOKABLE QUrl of(const QUrl& picture) const;
};
