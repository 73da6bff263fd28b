#pragma once

#include <QKeyEvent>

/// The key by the Latin letter printed on it, also while it types one of another alphabet. Knows those that do
/// something in the game.
inline int PrintedKey(const QKeyEvent& key)
{
#ifdef Q_OS_LINUX // elsewhere the places of the keys have other numbers
    if (QChar::script(char32_t(key.key())) > QChar::Script_Latin)
        switch (key.nativeScanCode()) {
        case 29:
            return key.key() == u'З' ? Qt::Key_Z : Qt::Key_Y; // Serbian keyboards have Z there
        case 30:
            return Qt::Key_U;
        case 31:
            return Qt::Key_I;
        case 33:
            return Qt::Key_P;
        }
#endif
    return key.key();
}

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
