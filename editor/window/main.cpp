/*
 * Opens a map in the editor window, or with the export option writes its picture and ends. The
 * exit code is 1 if the picture is not written or an exception arrives here.
 */
#include "core/base/log.h"
#include "editor/window/editor_window.h"
#include "platform/data_folder.h"
#include "platform/desktop_platform.h"
#include "shell/common/sprite_provider.h"

#include <QCommandLineParser>
#include <QGuiApplication>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QDir>

int main(int argc, char** argv)
try {
    // This and the render loop below are read when the first window starts to draw, so both are
    // set before there is one.
    QQuickWindow::setGraphicsApi(QSGRendererInterface::OpenGL);
    qputenv("QSG_RENDER_LOOP", "basic"); // the layers paint straight from the tools
    QGuiApplication application(argc, argv);
    QGuiApplication::setApplicationName("varnu");
    QFont font = QGuiApplication::font();
    font.setPixelSize(12);
    QGuiApplication::setFont(font);

    QCommandLineParser options;
    options.addHelpOption();
    options.addPositionalArgument("map", "city or varnu");
    options.addOption({"export", "Write the picture of the map into that folder, and end.", "folder"});
    options.process(application);

    const QString data = DataFolder::Find();
    const QTemporaryDir nobody; // the player's options and games stay untouched
    const DesktopPlatform platform(nobody.path(), data);
    SpriteProvider::Root = data + "/pictures";

    const bool onlyExports = options.isSet("export");
    const QString folder =
        onlyExports ? options.value("export") : QStandardPaths::writableLocation(QStandardPaths::AppDataLocation);
    // Saving an image does not create its folder.
    QDir().mkpath(folder);
    EditorScene scene(data.toStdString(), options.positionalArguments().value(0, "city").toStdString());
    EditorWindow window(scene, folder);
    // Waits for the first frame. Queued, the export grabs the window from the event loop and not
    // amid that frame; single-shot, later frames don't start it again.
    if (onlyExports)
        QObject::connect(
            &window, &QQuickWindow::frameSwapped, &window, [&] { QGuiApplication::exit(window.Export() ? 0 : 1); },
            Qt::ConnectionType(Qt::QueuedConnection | Qt::SingleShotConnection));
    window.show();
    return application.exec();
} catch (const std::exception& error) {
    LogError(error.what());
    return 1;
}
