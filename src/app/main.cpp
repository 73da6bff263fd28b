#include "core/platform.h"
#include "platform/data_folder.h"
#include "platform/desktop_platform.h"
#include "shell/program.h"
#include "shell/texts.h"

#include <QGuiApplication>
#include <QQmlApplicationEngine>
#include <QQuickWindow>
#include <QStandardPaths>

int main(int argc, char** argv)
{
    QQuickWindow::setGraphicsApi(QSGRendererInterface::OpenGL); // the terrain draws with it
    QGuiApplication application(argc, argv);
    QGuiApplication::setApplicationName("varnu");
    QGuiApplication::setApplicationDisplayName("Varnu");

    const DesktopPlatform platform(QStandardPaths::writableLocation(QStandardPaths::AppConfigLocation),
                                   DataFolder::Find());
    Texts::LoadLanguage(Platform::Current().Preferences.GetString("selectedLanguage").value_or("zh_CN"));

    Program program(nullptr);
    QQmlApplicationEngine engine;
    engine.addImportPath("qrc:/");
    engine.load(QUrl("qrc:/Varnu/qml/Main.qml"));
    if (engine.rootObjects().isEmpty())
        return 1;
    program.Start();
    return application.exec();
}
