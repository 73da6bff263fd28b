#pragma once

#include <QKeyEvent>

/// Tells a key that is pressed from one that is held. Under X a held key comes up and goes down again in the same
/// moment, over and over, and Qt often takes that for new presses.
class KeyStrokes {
public:
    bool IsNew(const QKeyEvent& key)
    {
        const bool comesUp = key.type() == QEvent::KeyRelease;
        const bool isHeld = key.isAutoRepeat() || (!comesUp && key.timestamp() == _upAt);
        if (comesUp)
            _upAt = key.timestamp();
        return !isHeld;
    }

private:
    quint64 _upAt = 0; // milliseconds
};
