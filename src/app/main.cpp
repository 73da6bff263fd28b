/*
 * Brings the desktop program up: chooses OpenGL, creates the Qt application, points the static
 * folders and fonts at the data directory, loads the language and then the QML window. The
 * graphics settings come before the QGuiApplication, and the paths and language before Program and
 * the engine. Without an OpenGL context a software-rendered notice is shown instead, and the exit
 * code is 1. Once the window has loaded, screen saver and session end are taken care of, Program
 * is started and the event loop runs.
 */
#include "core/base/log.h"
#include "core/base/player_folder.h"
#include "core/settings/localization_manager.h"
#include "platform/data_folder.h"
#include "platform/desktop_platform.h"
#include "platform/graphics.h"
#include "shell/program.h"
#include "shell/common/sprite_provider.h"
#include "shell/common/texts.h"

#include <QDBusConnection>
#include <QDBusMessage>
#include <QDir>
#include <QFontDatabase>
#include <QGuiApplication>
#include <QIcon>
#include <QOpenGLContext>
#include <QQmlApplicationEngine>
#include <QQmlFileSelector>
#include <QQuickWindow>
#include <QStandardPaths>
#include <QTimer>

#include <csignal>

/// The player may think for long. This holds until the program ends.
static void KeepScreenOn()
{
    const char* const service = "org.freedesktop.ScreenSaver";
    // The interface has the same name as the service, so one constant fills both places.
    QDBusMessage call = QDBusMessage::createMethodCall(service, "/org/freedesktop/ScreenSaver", service, "Inhibit");
    call << QGuiApplication::applicationDisplayName() << "A game is being played";
    QDBusConnection::sessionBus().send(call);
}

/// The end of a session closes the window, so that the player's game is kept.
static void CloseWithTheSession(Program& program)
{
    QObject::connect(qGuiApp, &QGuiApplication::commitDataRequest, &program, &Program::EndWithTheSystem);
    // A signal handler may do very little, so it just sets this flag; the timer below does the
    // real work inside the event loop.
    static volatile std::sig_atomic_t isAsked = 0;
    // std::signal returns the former handler: a signal that was ignored at the start, as SIGHUP is
    // under nohup, is set back to ignored.
    for (const int signal : {SIGHUP, SIGINT, SIGTERM})
        if (std::signal(signal, [](int) { isAsked = 1; }) == SIG_IGN)
            std::signal(signal, SIG_IGN);
    auto* const watch = new QTimer(&program);
    QObject::connect(watch, &QTimer::timeout, [&program] {
        // Reads and clears in one go, so one request is handled once.
        if (!std::exchange(isAsked, 0))
            return;
        program.EndWithTheSystem();
        QGuiApplication::quit();
    });
    watch->start(100);
}

static int TellThatGraphicsAreMissing(QQmlApplicationEngine& engine)
{
    LogError(LM("ui_no_graphics"));
    // Replaces the OpenGL choice made in main, and must come before the first window is created.
    QQuickWindow::setGraphicsApi(QSGRendererInterface::Software);
    engine.load(QUrl("qrc:/Varnu/qml/NoGraphics.qml"));
    if (!engine.rootObjects().isEmpty())
        QGuiApplication::exec();
    return 1;
}

int main(int argc, char** argv)
{
    QQuickWindow::setGraphicsApi(QSGRendererInterface::OpenGL); // the terrain draws with it
    SetUpGraphics();
    // Pictures need no second copy in memory: the program has one window, whose graphics context is never lost.
    qputenv("QSG_TRANSIENT_IMAGES", "1");
    QGuiApplication application(argc, argv);
    QGuiApplication::setApplicationName("varnu");
    QGuiApplication::setApplicationDisplayName("Varnu");

    const QString data = DataFolder::Find();
    const DesktopPlatform platform(QStandardPaths::writableLocation(QStandardPaths::AppConfigLocation), data);
    PlayerFolder::Pictures = QStandardPaths::writableLocation(QStandardPaths::PicturesLocation).toStdString();
    SpriteProvider::Root = data + "/pictures";
    QGuiApplication::setWindowIcon(QIcon(data + "/pictures/logos/game_icon.webp"));
    for (const QFileInfo& font : QDir(data + "/fonts").entryInfoList(QDir::Files))
        QFontDatabase::addApplicationFont(font.filePath());
    Texts::LoadStoredLanguage();

    Program program(nullptr);
    QQmlApplicationEngine engine;
    engine.addImportPath("qrc:/");
    delete engine.findChild<QQmlFileSelector*>(); // it would look for variants of each picture on the disk
    if (!QOpenGLContext().create())
        return TellThatGraphicsAreMissing(engine);
    engine.load(QUrl("qrc:/Varnu/qml/Main.qml"));
    // load() returns nothing; a failure shows as an empty list of root objects.
    if (engine.rootObjects().isEmpty())
        return 1;
    KeepScreenOn();
    CloseWithTheSession(program);
    program.Start();
    return application.exec();
}
