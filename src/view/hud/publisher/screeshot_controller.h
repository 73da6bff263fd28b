#pragma once

#include <QQuickItem>

/// The keys for clean pictures of the game. They rest while the player types.
class ScreeshotController : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isCanvasShown READ IsCanvasShown NOTIFY changed)
    Q_PROPERTY(bool hidesSomething READ HidesSomething NOTIFY changed)
public:
    /// The whole window, into the folder "screenshots".
    Q_INVOKABLE void capture();

    // These need a running game.
    /// Hides one more of tooltips, bars, icons and workers; after the last it shows all again.
    Q_INVOKABLE void nextHudMode();
    Q_INVOKABLE void showAll() { SetHudMode(Everything); }
    /// Lets the tree of knowledge glide to one of its ends, or stops it while it glides.
    Q_INVOKABLE void scrollTechs(bool toLastColumn);

    bool IsCanvasShown() const { return _hudMode < NoCanvas; }
    bool HidesSomething() const { return _hudMode != Everything; }

signals:
    void changed();

private:
    enum HudMode { Everything, NoTooltips, NoCanvas, NoIcons, NoWorkers, HudModeCount };

    bool IsTyping() const;
    void SetHudMode(int mode);

    int _hudMode = Everything;
};
