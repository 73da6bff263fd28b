#pragma once

#include "core/sound/sound_system.h"

#include <QObject>
#include <QtQml/qqmlregistration.h>

/// What a button in QML needs to be heard.
class Sounds : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    Q_INVOKABLE void click() const { SoundController::ButtonClick(); }
};
