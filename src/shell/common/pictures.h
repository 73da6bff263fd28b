#pragma once

#include "shell/common/sprite_provider.h"

#include <QObject>
#include <QUrl>
#include <QtQml/qqmlregistration.h>

/// The addresses of the game's pictures for QML.
class Pictures : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    /// By kind and key, such as "icons", "icon_ra". Empty when there is none.
    Q_INVOKABLE QUrl get(const QString& folder, const QString& key) const
    {
        return Address(key.isEmpty() ? QString() : SpriteProvider::Of(folder).Get(key));
    }
    /// The painted parts of the interface itself: frames, buttons, bands.
    Q_INVOKABLE QUrl part(const QString& name) const { return file("interface/" + name); }
    /// Any other picture by its place.
    Q_INVOKABLE QUrl file(const QString& name) const { return Address(SpriteProvider::Root + '/' + name + ".webp"); }

private:
    static QUrl Address(const QString& file) { return file.isEmpty() ? QUrl() : QUrl::fromLocalFile(file); }
};
