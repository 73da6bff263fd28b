// Drives the real window: clicks, touches and keys, with every clock stepped by hand. Runs under an
// X server and, with Qt's own drawing, without any.
#include "core/localization_manager.h"
#include "core/log.h"
#include "core/platform.h"
#include "events/engine/event_dialog.h"
#include "events/engine/game_event_controller.h"
#include "platform/data_folder.h"
#include "platform/desktop_platform.h"
#include "shell/program.h"
#include "shell/sprite_provider.h"
#include "shell/texts.h"

#include <QAnimationDriver>
#include <QQmlApplicationEngine>
#include <QQuickItem>
#include <QQuickWindow>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTemporaryDir>
#include <QTest>

/// All animations of QML run on this clock: nothing moves unless a test says so.
class StepDriver : public QAnimationDriver {
public:
    void Step(int milliseconds)
    {
        _now += milliseconds;
        advance();
    }
    qint64 elapsed() const override { return _now; }

private:
    qint64 _now = 0;
};

class UiTest : public QObject {
    Q_OBJECT

    static constexpr int FrameTime = 33;

    StepDriver _animations;
    std::unique_ptr<QTemporaryDir> _player;
    std::unique_ptr<DesktopPlatform> _platform;
    std::unique_ptr<Program> _program;
    std::unique_ptr<QQmlApplicationEngine> _engine;
    QQuickWindow* _window = nullptr;

    static void Fail(std::string_view message) { qWarning("qrc: %.*s", int(message.size()), message.data()); }
    static QQuickItem* Find(QQuickItem* in, const QString& name)
    {
        if (in->objectName() == name && in->isVisible())
            return in;
        for (QQuickItem* child : in->childItems())
            if (QQuickItem* found = Find(child, name))
                return found;
        return nullptr;
    }
    QQuickItem* Item(const QString& name) const { return Find(_window->contentItem(), name); }
    QString Text(const QString& name) const { return Item(name) ? Item(name)->property("text").toString() : "none"; }
    QPoint Centre(const QString& name) const
    {
        QQuickItem* item = Item(name);
        if (!item)
            qFatal("%s is not on screen", qPrintable(name));
        return item->mapToScene(QPointF(item->width() / 2, item->height() / 2)).toPoint();
    }
    void Click(const QString& name) { QTest::mouseClick(_window, Qt::LeftButton, {}, Centre(name)); }

    void Run(double seconds)
    {
        for (double time = 0; time < seconds; time += FrameTime / 1000.0) {
            _program->RunFrame(FrameTime / 1000.0);
            _animations.Step(FrameTime);
            QCoreApplication::processEvents();
        }
    }
    /// Steps the clocks until the item is there. Scenes and pictures load in real time.
    bool RunTo(const QString& name)
    {
        return QTest::qWaitFor(
            [&] {
                Run(0.1);
                return Item(name) && Item(name)->isEnabled();
            },
            30'000);
    }

    void Open(const QString& language, QSize size = {1280, 720})
    {
        _player = std::make_unique<QTemporaryDir>();
        const QString data = DataFolder::Find();
        _platform = std::make_unique<DesktopPlatform>(_player->path(), data);
        Platform::Current().Preferences.SetString("selectedLanguage", language.toStdString());
        SpriteProvider::Root = data + "/pictures";
        Texts::LoadStoredLanguage();
        StartLogoAnimation::WasPlayed = true;

        _program = std::make_unique<Program>(nullptr);
        _engine = std::make_unique<QQmlApplicationEngine>();
        _engine->addImportPath("qrc:/");
        _engine->load(QUrl("qrc:/Varnu/qml/Main.qml"));
        QVERIFY(!_engine->rootObjects().isEmpty());
        _window = qobject_cast<QQuickWindow*>(_engine->rootObjects().first());
        _window->showNormal();
        _window->resize(size);
        QVERIFY(QTest::qWaitForWindowExposed(_window));
        QTRY_COMPARE(_window->size(), size);
    }

private slots:
    void initTestCase() { _animations.install(); }
    void init()
    {
        LogError = Fail;
        QTest::failOnWarning(QRegularExpression("qrc:"));
    }
    void cleanup()
    {
        _engine.reset();
        _program.reset();
        _platform.reset();
    }

    void aGameBeginsAndGoesOnAfterALoad()
    {
        Open("en_us");
        QVERIFY(RunTo("newGame"));
        QVERIFY(!Item("load")->isEnabled());
        LogError = PrintLine; // the rules have tests of their own
        Click("newGame");
        QVERIFY(RunTo("begin"));
        QCOMPARE(Text("loadingLabel"), "100%");
        Click("begin");
        Answer();
        QCOMPARE(Text("date"), "Turn 1, 3500 BCE");
        CheckTexts(_window->contentItem());
        Click("endTurn");
        Answer();
        QCOMPARE(Text("date"), "Turn 2, 3496 BCE");

        QTest::keyClick(_window, Qt::Key_F5);
        Click("leave");
        QVERIFY(RunTo("load"));
        Click("load");
        QVERIFY(RunTo("quicksave"));
        Click("quicksave");
        QVERIFY(RunTo("begin"));
        QTest::keyClick(_window, Qt::Key_F9);
        QCOMPARE(MainController::CurrentScene(), "Game Scene"); // keys wait for the player to begin
        Click("begin");
        Answer();
        QCOMPARE(Text("date"), "Turn 2, 3496 BCE");
    }

    void eventsAskAndAreAnswered()
    {
        Open("en_us");
        QVERIFY(RunTo("newGame"));
        LogError = PrintLine;
        Click("newGame");
        QVERIFY(RunTo("begin"));
        Click("begin");
        Answer();

        GameEventController::Instance().AddEventToQueue("RandomCaravan");
        QVERIFY(RunTo("icon0"));
        Answer();
        CheckTexts(_window->contentItem());
        Click("icon0");
        QVERIFY(RunTo("closeEvent"));
        CheckTexts(_window->contentItem());
        Click("closeEvent");
        Run(0.2);

        static std::string answered;
        answered.clear();
        const std::string story = LM("explored_libyans_text", 5);
        const auto answer = [](const char* name) { return [name] { answered += name; }; };
        EventDialogController::Instance().Display(
            {.Header = "random_omen_title",
             .Message = story + "\n" + story,
             .Fresco = "varnuian_flee",
             .Buttons = {{.Text = "random_omen_button_title_1", .Tooltip = story, .Action = answer("1")},
                         {.Text = "ui_play", .Action = answer("2"), .IsLocked = [] { return true; }},
                         {.Text = "ui_next", .Tooltip = story, .Action = answer("3"), .Close = false}}});
        QVERIFY(RunTo("answer0"));
        QVERIFY(!Item("endTurn")->isEnabled());
        QVERIFY(!Item("answer1")->isEnabled());
        CheckTexts(_window->contentItem());
        Click("answer2");
        Run(0.2);
        Click("answer0");
        Run(0.2);
        QVERIFY(!Item("answer0"));
        QCOMPARE(answered, "31");
    }

    void savedGamesAreLoadedAndDamagedOnesExplained()
    {
        Open("en_us");
        GameModelProvider::InstantiateNewGame();
        GameModelProvider::GetGameModel().Turn = 2;
        const std::string game = GameModelProvider::SerializeGameModel();
        GameSession::End();
        Preferences& saves = Platform::Current().Preferences;
        saves.SetString("save_map", "autosave;20260102030405;deleted;");
        saves.SetString("autosave_save",
                        R"({"IsUsed": true, "Name": "ui_autosave", "Turn": 2, "SaveDateTime": "20260102030405"})");
        saves.SetString("autosave_game", game);
        saves.SetString("20260102030405_save",
                        R"({"IsUsed": true, "Name": "Narmer", "Turn": 9, "SaveDateTime": "20260102030406"})");
        saves.SetString("20260102030405_game", game.substr(0, game.size() / 2));

        QVERIFY(RunTo("load"));
        Click("load");
        QVERIFY(RunTo("autosave"));
        QVERIFY(Centre("20260102030405").y() < Centre("autosave").y());
        QCOMPARE(Text("20260102030405"), "Narmer. Turn 9");

        static int errors;
        errors = 0;
        LogError = [](std::string_view) { ++errors; };
        Click("20260102030405");
        Run(0.1);
        LogError = PrintLine;
        QCOMPARE(errors, 1);
        QVERIFY(Text("notice").contains("damaged"));
        Click("close");
        QVERIFY(RunTo("autosave"));
        Click("autosave");
        QVERIFY(RunTo("begin"));
        Click("begin");
        QVERIFY(RunTo("endTurn"));
        QVERIFY(Text("date").startsWith("Turn 2,"));
    }

    void theLanguageChangesWhileTheProgramRuns()
    {
        Open("en_us");
        QVERIFY(RunTo("language"));
        Click("language");
        Click("en_us"); // chosen already
        Run(0.2);
        QVERIFY(Item("zh_CN"));
        Click("zh_CN");
        QVERIFY(RunTo("newGame"));
        QCOMPARE(Text("newGame"), "新游戏");
        QCOMPARE(Platform::Current().Preferences.GetString("selectedLanguage"), "zh_CN");
    }

    void settingsAreStoredAtOnce()
    {
        Open("en_us");
        QVERIFY(RunTo("settings"));
        Click("settings");
        Item("music")->forceActiveFocus();
        QTest::keyClick(_window, Qt::Key_Left);
        const QPoint handle = Centre("keyboardCamera"), right(400, 0);
        QTest::mousePress(_window, Qt::LeftButton, {}, handle);
        QTest::mouseMove(_window, handle + right / 2);
        QTest::mouseMove(_window, handle + right);
        QTest::mouseRelease(_window, Qt::LeftButton, {}, handle + right);
        Click("tutorial");
        const Preferences& stored = Platform::Current().Preferences;
        QCOMPARE(stored.GetFloat("musicVolume"), 0.99f);
        QCOMPARE(stored.GetInt("keyboardSensitive"), 6);
        QCOMPARE(stored.GetInt("tutorialPassed"), 1);
        QCOMPARE(SettingsController::CameraKeyboardSensitiveLabel(), "Camera speed, keys: 1.75");
        Click("close");
        QVERIFY(Item("newGame"));
    }

    void fingersPressButtons()
    {
        static QPointingDevice* finger = QTest::createTouchDevice();
        Open("en_us");
        QVERIFY(RunTo("credits"));
        QTest::touchEvent(_window, finger).press(0, Centre("credits"), _window);
        QTest::touchEvent(_window, finger).release(0, Centre("credits"), _window);
        Run(1);
        QVERIFY(!Item("newGame"));
        QTest::keyClick(_window, Qt::Key_Escape);
        Run(0.1);
        QVERIFY(Item("newGame"));
    }

    void rowsOfCardsFillTheirWidth()
    {
        Open("en_us");
        QQmlComponent component(_engine.get());
        component.setData("import QtQuick; import Varnu; CenterAlignGroup { width: 500; verticalSpacing: 10;"
                          " Repeater { model: 8; Item { visible: index !== 3 } } }",
                          {});
        std::unique_ptr<QObject> made(component.create());
        auto* group = qobject_cast<QQuickItem*>(made.get());
        QVERIFY2(group, qPrintable(component.errorString()));
        group->setParentItem(_window->contentItem());
        Run(0.1);
        QTRY_COMPARE(group->implicitHeight(), 210);
        QList<QPointF> places;
        for (const QQuickItem* child : group->childItems())
            if (child->isVisible() && child->width() > 0)
                places << child->position();
        QCOMPARE(places, QList<QPointF>({{0, 0}, {100, 0}, {200, 0}, {300, 0}, {400, 0}, {75, 110}, {325, 110}}));
    }

    void requestsBringTheirReplies()
    {
        Open("en_us");
        QTcpServer server;
        QVERIFY(server.listen(QHostAddress::LocalHost));
        QByteArray received;
        connect(&server, &QTcpServer::newConnection, &server, [&] {
            QTcpSocket* socket = server.nextPendingConnection();
            connect(socket, &QTcpSocket::readyRead, socket, [&received, socket] {
                received += socket->readAll();
                if (received.endsWith("a=1"))
                    socket->write("HTTP/1.1 404 Not Found\r\nContent-Length: 2\r\n\r\nno");
            });
        });
        const std::string address = "http://127.0.0.1:" + std::to_string(server.serverPort()) + "/gameconf/";
        HttpReply reply{-1, "", ""};
        Platform::Current().SendRequest({address, {{"Authorization", "Client-ID 7"}}, true, "a=1"},
                                        [&](const HttpReply& answer) { reply = answer; });
        QTRY_COMPARE(reply.Status, 404);
        QCOMPARE(reply.Body, "no");
        QVERIFY(!reply.Error.empty());
        QVERIFY(received.startsWith("POST /gameconf/") && received.contains("Authorization: Client-ID 7"));

        QTcpServer nobody;
        QVERIFY(nobody.listen(QHostAddress::LocalHost));
        const std::string silent = "http://127.0.0.1:" + std::to_string(nobody.serverPort());
        nobody.close();
        Platform::Current().SendRequest({silent, {}, false, ""}, [&](const HttpReply& answer) { reply = answer; });
        QTRY_COMPARE(reply.Status, 0);
        QVERIFY(!reply.Error.empty());
    }

    void everyTextFitsAndHasWords_data()
    {
        QTest::addColumn<QString>("language");
        QTest::addColumn<QSize>("size");
        for (const char* language : {"en_us", "zh_CN"})
            for (const QSize size : {QSize(1280, 720), QSize(1024, 768), QSize(2560, 1440)})
                QTest::newRow(qPrintable(QString("%1 %2").arg(language).arg(size.height()))) << language << size;
    }
    void everyTextFitsAndHasWords()
    {
        QFETCH(QString, language);
        QFETCH(QSize, size);
        Open(language, size);
        QVERIFY(RunTo("newGame"));
        for (const char* page : {"", "settings", "language"}) {
            if (*page)
                Click(page);
            Run(0.1);
            CheckTexts(_window->contentItem());
            if (*page)
                Click("close");
        }
    }

private:
    /// Lets the game play what it has to show, answers what it asks, and goes on until a turn can end.
    void Answer()
    {
        QVERIFY(QTest::qWaitFor(
            [&] {
                Run(3); // turns keep their distance
                for (const char* button : {"answer0", "closeEvent"})
                    if (Item(button) && Item(button)->isEnabled()) {
                        Click(button);
                        return false;
                    }
                return Item("endTurn") && Item("endTurn")->isEnabled();
            },
            30'000));
    }
    void CheckTexts(QQuickItem* item)
    {
        if (!item->isVisible())
            return;
        if (item->inherits("QQuickText")) {
            const QString text = item->property("text").toString().remove(QRegularExpression("<[^>]*>"));
            if (text.isEmpty())
                return;
            QVERIFY2(!text.contains('_') && !text.contains("ERROR"), qPrintable(text));
            const QRectF place = item->mapRectToScene(
                QRectF(0, 0, item->property("contentWidth").toDouble(), item->property("contentHeight").toDouble()));
            const QRectF window(QPointF(), QSizeF(_window->size()));
            QVERIFY2(window.contains(place), qPrintable(text + " leaves the window"));
            QVERIFY2(item->property("contentWidth").toDouble() <= item->width() + 1, qPrintable(text + " is cut off"));
        }
        for (QQuickItem* child : item->childItems())
            CheckTexts(child);
    }
};

int main(int argc, char** argv)
{
    qputenv("QSG_RENDER_LOOP", "basic"); // one thread: a step is a step
    QQuickWindow::setGraphicsApi(QSGRendererInterface::OpenGL);
    QGuiApplication application(argc, argv);
    UiTest test;
    return QTest::qExec(&test, argc, argv);
}

#include "ui_test.moc"
