/*
 * Checks the interface by pressing what a player would press: dialogs, language, settings, touch,
 * the layout of cards, and the replies to web requests. Each test opens a window of its own and
 * looks at what is on screen, in the preferences or in a reply. QML animations stand still unless
 * a helper such as Run steps them, which is why short runs stand between many of the presses.
 */
#include "core/settings/localization_manager.h"
#include "core/base/log.h"
#include "core/base/platform.h"
#include "events/engine/interface/event_dialog.h"
#include "events/engine/game_event_controller.h"
#include "shell/program.h"
#include "ui/window.h"

#include <QQmlApplicationEngine>
#include <QQmlComponent>
#include <QTcpServer>
#include <QTcpSocket>

TEST_F(Window, EventsAskAndAreAnswered)
{
    BeginGame();

    GameEventController::Instance().AddEventToQueue("RandomCaravan");
    ASSERT_TRUE(RunTo("icon0"));
    Answer();
    CheckTexts();
    Click("icon0");
    ASSERT_TRUE(RunTo("closeEvent"));
    CheckTexts();
    Click("closeEvent");
    Run(0.2);

    // Static, so that the actions can add to it without capturing it; cleared because a repeated
    // test would find the old text.
    static std::string answered;
    answered.clear();
    const std::string story = LM("explored_libyans_text", 5);
    const auto answer = [](const char* name) { return [name] { answered += name; }; };
    // Three kinds of answer: answer0 acts and closes the dialog, answer1 is locked, and answer2
    // acts but leaves the dialog open. Pressing answer2 and then answer0 therefore gives "31". The
    // story is doubled to give CheckTexts a long message.
    EventDialogController::Instance().Display(
        {.Header = "random_omen_title",
         .Message = story + "\n" + story,
         .Fresco = "varnuian_flee",
         .Buttons = {{.Text = "random_omen_button_title_1", .Tooltip = story, .Action = answer("1")},
                     {.Text = "ui_play", .Action = answer("2"), .IsLocked = [] { return true; }},
                     {.Text = "ui_next", .Tooltip = story, .Action = answer("3"), .Close = false}}});
    ASSERT_TRUE(RunTo("answer0"));
    ASSERT_TRUE(!CanPress("endTurn"));
    ASSERT_TRUE(!CanPress("answer1"));
    CheckTexts();
    Click("answer2");
    Run(0.2);
    Click("answer0");
    Run(0.2);
    ASSERT_TRUE(!Item("answer0"));
    EXPECT_EQ(answered, "31");

    // The second dialog waits for the first. A press 0.2 seconds after the first one adds nothing,
    // and after 0.4 seconds more the next press adds the 5.
    for (const char* name : {"4", "5"})
        EventDialogController::Instance().Display({.Buttons = {{.Text = "ui_play", .Action = answer(name)}}});
    ASSERT_TRUE(RunTo("answer0"));
    Click("answer0");
    Run(0.2);
    Click("answer0");
    EXPECT_EQ(answered, "314") << "the second press was still meant for the first of the two";
    Run(0.4);
    Click("answer0");
    EXPECT_EQ(answered, "3145");
}

TEST_F(Window, TheLanguageChangesWhileTheProgramRuns)
{
    Open();
    ASSERT_TRUE(RunTo("language"));
    Click("language");
    Click("en_us"); // chosen already
    Run(0.2);
    // Choosing the current language must leave the list open, or there would be nothing to press
    // next.
    ASSERT_TRUE(Item("zh_CN"));
    Click("zh_CN");
    ASSERT_TRUE(RunTo("newGame"));
    EXPECT_EQ(Text("newGame"), "新游戏");
    EXPECT_EQ(Platform::Current().Preferences.GetString("selectedLanguage"), "zh_CN");
}

TEST_F(Window, SettingsAreStoredAtOnce)
{
    Open();
    ASSERT_TRUE(RunTo("settings"));
    Click("settings");
    // Focus is given directly, so that the arrow key reaches the slider without a click that might
    // move it.
    Item("music")->forceActiveFocus();
    QTest::keyClick(_window, Qt::Key_Left);
    const QPoint handle = Centre("keyboardCamera"), right(400, 0);
    QTest::mousePress(_window, Qt::LeftButton, {}, handle);
    // Moved in two steps, so that the drag is under way before the last position arrives.
    QTest::mouseMove(_window, handle + right / 2);
    QTest::mouseMove(_window, handle + right);
    QTest::mouseRelease(_window, Qt::LeftButton, {}, handle + right);
    Click("tutorial");
    // Read while the settings are still open. redCross comes later, so the values cannot have been
    // stored by closing them.
    const Preferences& stored = Platform::Current().Preferences;
    EXPECT_EQ(stored.GetFloat("musicVolume"), 0.99f);
    EXPECT_EQ(stored.GetInt("keyboardSensitive"), 6);
    EXPECT_EQ(stored.GetInt("tutorialPassed"), 1);
    EXPECT_EQ(SettingsController::CameraKeyboardSensitiveLabel(), "Camera speed, joystick: 1.75");
    Click("redCross");
    ASSERT_TRUE(Item("newGame"));
}

TEST_F(Window, FingersPressButtons)
{
    Open();
    ASSERT_TRUE(RunTo("credits"));
    Tap("credits");
    Run(1);
    ASSERT_TRUE(!Item("newGame"));
    QTest::keyClick(_window, Qt::Key_Escape);
    Run(0.1);
    ASSERT_TRUE(Item("newGame"));
}

TEST_F(Window, RowsOfCardsFillTheirWidth)
{
    Open();
    QQmlComponent component(_engine.get());
    component.setData("import QtQuick; import Varnu; CenterAlignGroup { width: 500; verticalSpacing: 10;"
                      " Repeater { model: 8; Item { visible: index !== 3 } } }",
                      {});
    std::unique_ptr<QObject> made(component.create());
    auto* group = qobject_cast<QQuickItem*>(made.get());
    ASSERT_TRUE(group) << qPrintable(component.errorString());
    group->setParentItem(_window->contentItem());
    Run(0.1);
    // Seven cards are shown, five to a row of 500, which makes them 100 wide. Two rows of 100 and
    // a spacing of 10 give the height of 210.
    ASSERT_TRUE(QTest::qWaitFor([&] { return group->implicitHeight() == 210; }));
    QList<QPointF> places;
    // The Repeater is a child as well, but has no width; it is left out together with the hidden
    // card.
    for (const QQuickItem* child : group->childItems())
        if (child->isVisible() && child->width() > 0)
            places << child->position();
    // The last two cards leave 300 free, shared out as 75 on either side of each: the first stands
    // at 75, the second at 75 + 100 + 75 + 75 = 325.
    EXPECT_EQ(places, QList<QPointF>({{0, 0}, {100, 0}, {200, 0}, {300, 0}, {400, 0}, {75, 110}, {325, 110}}));
}

TEST_F(Window, RequestsBringTheirReplies)
{
    Open();
    QTcpServer server;
    ASSERT_TRUE(server.listen(QHostAddress::LocalHost));
    QByteArray received;
    QObject::connect(&server, &QTcpServer::newConnection, &server, [&] {
        QTcpSocket* socket = server.nextPendingConnection();
        QObject::connect(socket, &QTcpSocket::readyRead, socket, [&received, socket] {
            // A request may arrive in several pieces, so they are gathered, and the reply waits
            // until the body has come.
            received += socket->readAll();
            if (received.endsWith("a=1"))
                socket->write("HTTP/1.1 404 Not Found\r\nContent-Length: 2\r\n\r\nno");
        });
    });
    const std::string address = "http://127.0.0.1:" + std::to_string(server.serverPort()) + "/gameconf/";
    // Neither 404 nor 0, so that no wait below can succeed before a reply has come.
    HttpReply reply{-1, "", ""};
    Platform::Current().SendRequest({address, {{"Authorization", "Client-ID 7"}}, true, "a=1"},
                                    [&](const HttpReply& answer) { reply = answer; });
    ASSERT_TRUE(QTest::qWaitFor([&] { return reply.Status == 404; }));
    EXPECT_EQ(reply.Body, "no");
    // A refusal brings both its body and an error.
    ASSERT_TRUE(!reply.Error.empty());
    EXPECT_TRUE(received.startsWith("POST /gameconf/")) << received.toStdString();
    // Qt 6.8 writes the names of headers in small letters.
    EXPECT_TRUE(received.toLower().contains("authorization: client-id 7")) << received.toStdString();

    // Listening for a moment yields a free port, and closing it again leaves an address where
    // nobody answers. Such a request must still call back, with status 0 and an error.
    QTcpServer nobody;
    ASSERT_TRUE(nobody.listen(QHostAddress::LocalHost));
    const std::string silent = "http://127.0.0.1:" + std::to_string(nobody.serverPort());
    nobody.close();
    Platform::Current().SendRequest({silent, {}, false, ""}, [&](const HttpReply& answer) { reply = answer; });
    ASSERT_TRUE(QTest::qWaitFor([&] { return reply.Status == 0; }));
    ASSERT_TRUE(!reply.Error.empty());
}
