/*
 * Shapes the game's window, remembers it between starts, and serves the graphics page with lists,
 * present choices and handlers. openWindow restores the kept state through Show, and keepWindow
 * writes the present one back. choose takes a name and an index and hands them to a window handler
 * here or to GraphicsSettings; Chosen reports under the same names. The window is looked up anew
 * each time, so one must exist before most of these calls.
 */
#include "shell/menu/graphics_view.h"

#include "core/settings/global_state.h"
#include "core/settings/info_wrapper.h"

#include <QGuiApplication>
#include <QScreen>

// Taken off the height alone; the width loses nothing.
static constexpr QSize TitleBar{0, 40};

/// A laptop with enlarged letters has less room than the game would like.
static QSize SmallestSize(QSize room)
{
    // A room of 1280 by 700 gives 1280 by 660; a large screen gives the full 1280 by 720.
    return QSize(1280, 720).boundedTo(room - TitleBar);
}

/// The kept size may be that of a larger screen, and "End turn" lies in the lowest corner.
static QSize SizeThatFits(QSize kept, QSize room)
{
    // A kept 2560 by 1440 does not fit a room of 1920 by 1040, so nine tenths of the room are
    // taken, 1728 by 936. A kept size of 0 by 0 does fit, and grows to the smallest size.
    return (kept.boundedTo(room - TitleBar) == kept ? kept : room * 0.9).expandedTo(SmallestSize(room));
}

QWindow& GraphicsView::Window()
{
    // The list must not be empty: first() needs an entry.
    return *QGuiApplication::topLevelWindows().first();
}

bool GraphicsView::IsWindowed()
{
    // A maximized window counts as windowed too.
    return Window().visibility() != QWindow::FullScreen;
}

bool GraphicsView::HasWindows()
{
    return !InfoWrapper::IsMobile();
}

void GraphicsView::openWindow()
{
    // The smallest size depends on the screen, so it is set again for the new one. The handler
    // captures nothing and needs no view to be alive.
    connect(&Window(), &QWindow::screenChanged, [](const QScreen* screen) { // the player carries it to another
        if (screen && IsWindowed())
            Window().setMinimumSize(SmallestSize(screen->availableSize()));
    });
    // Where there are no windows, 0 matches neither state below, so the game fills the screen.
    const int kept = HasWindows() ? GlobalState::Instance().getInt("window") : 0;
    const bool isWindow = kept == QWindow::Windowed || kept == QWindow::Maximized;
    Show(isWindow ? QWindow::Visibility(kept) : QWindow::FullScreen);
}

void GraphicsView::Show(QWindow::Visibility visibility)
{
    const bool fillsScreen = visibility == QWindow::FullScreen;
    const GlobalState& kept = GlobalState::Instance();
    const QSize room = Window().screen()->availableSize();
    // A full screen needs no lower limit, and the one set for a window would otherwise remain.
    Window().setMinimumSize(fillsScreen ? QSize() : SmallestSize(room));
    if (!fillsScreen)
        Window().resize(SizeThatFits({kept.getInt("windowWidth"), kept.getInt("windowHeight")}, room));
    Window().setVisibility(visibility);
}

void GraphicsView::keepWindow()
{
    GlobalState& kept = GlobalState::Instance();
    const QWindow::Visibility visibility = Window().visibility();
    const bool fillsScreen = visibility == QWindow::FullScreen || visibility == QWindow::Maximized;
    // Any other state, such as minimized, is kept as a plain window, so the next start does not
    // come up minimized.
    kept.setInt("window", fillsScreen ? visibility : QWindow::Windowed);
    // The size of a full or maximized window is that of the screen and would overwrite the one the
    // player chose.
    if (visibility == QWindow::Windowed) {
        kept.setInt("windowWidth", Window().width());
        kept.setInt("windowHeight", Window().height());
    }
}

QList<QSize> GraphicsView::Resolutions()
{
    const QSize whole = Window().screen()->size();
    QList<QSize> sizes{{1280, 720}, {1600, 900}, {1920, 1080}, {2560, 1440}};
    // On a screen of 1920 by 1080 the first two sizes stay; the third equals the screen and the
    // fourth is too large. The screen's own size is then added, so it is in the list once and
    // stands last.
    sizes.removeIf([&](QSize size) { return size == whole || size.boundedTo(whole) != size; });
    return sizes << whole;
}

QStringList GraphicsView::ResolutionNames() const
{
    QStringList names;
    for (const QSize size : Resolutions())
        names << QString("%1 × %2").arg(size.width()).arg(size.height());
    return names;
}

QStringList GraphicsView::DisplayNames() const
{
    QStringList names;
    // The names count from 1, but the index that choose receives counts from 0.
    for (int i = 1; i <= QGuiApplication::screens().size(); ++i)
        names << QString::number(i);
    return names;
}

QVariantMap GraphicsView::Chosen() const
{
    const QualitySettings& quality = _settings.Quality();
    const QList<QSize> sizes = Resolutions();
    return {{"windowed", int(IsWindowed())},
            {"resolution", int(sizes.contains(Window().size()) ? sizes.indexOf(Window().size()) : sizes.size() - 1)},
            {"display", int(QGuiApplication::screens().indexOf(Window().screen()))},
            {"quality", quality.Level},
            {"anti_aliasing", _settings.AntiAliasingIndex()},
            {"anisotropic", _settings.AnisotropicIndex()},
            {"textures", quality.TextureLimit},
            {"shadows", quality.Shadows},
            {"shadow_resolution", quality.ShadowResolution},
            {"vsync", quality.VSyncCount}};
}

void GraphicsView::choose(const QString& name, int index)
{
    // Binds a method of GraphicsSettings to this view's settings, so that it can be called with
    // the index alone.
    const auto ofQuality = [this](auto handler) { return std::bind_front(handler, &_settings); };
    const std::map<QString, std::function<void(int)>> handlers{
        {"windowed", WindowedChanged},
        {"resolution", ResolutionChanged},
        {"display", DisplayChanged},
        {"quality", ofQuality(&GraphicsSettings::OnQualityChanged)},
        {"anti_aliasing", ofQuality(&GraphicsSettings::OnAntiAliasingChanged)},
        {"anisotropic", ofQuality(&GraphicsSettings::OnAnisotropicChanged)},
        {"textures", ofQuality(&GraphicsSettings::OnTextureResChanged)},
        {"shadows", ofQuality(&GraphicsSettings::OnShadowQualityChanged)},
        {"shadow_resolution", ofQuality(&GraphicsSettings::OnShadowResolutionChanged)},
        {"vsync", ofQuality(&GraphicsSettings::VSyncChanged)}};
    // An unknown name throws here, before Update. For the two switches, windowed and vsync, the
    // index turns into a bool: 0 is off.
    handlers.at(name)(index);
    Update();
}

void GraphicsView::WindowedChanged(bool on)
{
    // The order matters: keepWindow stores the state that Show has just set.
    Show(on ? QWindow::Windowed : QWindow::FullScreen);
    keepWindow();
}

/// The interface follows the size of the window by itself. A full screen keeps the size of its display.
void GraphicsView::ResolutionChanged(int index)
{
    // The list is built again and may have become shorter since the page showed it, so the index
    // is clamped to its range.
    const QList<QSize> sizes = Resolutions();
    if (IsWindowed())
        Window().resize(sizes[std::clamp(index, 0, int(sizes.size()) - 1)]);
}

void GraphicsView::DisplayChanged(int index)
{
    // The index is stored even when no such display is connected; value() then gives null and the
    // window stays where it is.
    GlobalState::Instance().setInt("selectedMonitor", index);
    if (QScreen* screen = QGuiApplication::screens().value(index)) {
        Window().setScreen(screen);
        // On a desktop that spans several screens, setScreen alone does not move the window, so it
        // is placed at the new screen's corner.
        Window().setPosition(screen->geometry().topLeft());
    }
}
