#pragma once

#include "shell/common/frame_view.h"
#include "shell/menu/graphics_settings.h"

#include <QWindow>
#include <QtQml/qqmlregistration.h>

/// The graphics page as QML sees it, and what it does to the window.
class GraphicsView : public FrameView {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    /// The chosen entry of each list, and 0 or 1 for each switch, by the names that `choose` takes.
    Q_PROPERTY(QVariantMap chosen READ Chosen NOTIFY changed)
    /// Else the game fills the screen.
    Q_PROPERTY(bool hasWindows READ HasWindows CONSTANT)
    Q_PROPERTY(QStringList resolutions READ ResolutionNames NOTIFY changed)
    Q_PROPERTY(QStringList displays READ DisplayNames NOTIFY changed)
public:
    using FrameView::FrameView;

    QVariantMap Chosen() const;
    QStringList ResolutionNames() const;
    QStringList DisplayNames() const;
    Q_INVOKABLE void choose(const QString& name, int index);

    static bool HasWindows();
    /// Opens the game as it was left.
    Q_INVOKABLE static void openWindow();
    Q_INVOKABLE static void keepWindow();

private:
    static QWindow& Window();
    /// The usual ones that fit on the display, and its own.
    static QList<QSize> Resolutions();
    static bool IsWindowed();
    static void Show(QWindow::Visibility visibility);

    static void WindowedChanged(bool on);
    static void ResolutionChanged(int index);
    static void DisplayChanged(int index);

    GraphicsSettings _settings;
};
