/*
 * Sends a saved slot to an HTTP server on this machine through the publisher and fetches it back,
 * first in four damaged forms and then in a good one. Storage keeps the uploaded body, from which
 * the test makes the answers to the downloads. Damaged answers must leave the stored game as it
 * was, while the good one adds a second slot.
 */
#include "core/saved_game/game_model_provider.h"
#include "publisher/publisher.h"
#include "shell/saves/save_load_controller.h"
#include "shell_driver.h"

#include <QRegularExpression>
#include <QTcpServer>
#include <QTcpSocket>
#include <boost/algorithm/string/replace.hpp>

namespace {

/// A server on this machine that keeps the last request and answers what it is told to.
class Storage : public QTcpServer {
public:
    Storage()
    {
        // Without a port number the system picks a free one, which Host reads back, so parallel
        // runs do not collide.
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::newConnection, this, [this] {
            QTcpSocket* socket = nextPendingConnection();
            // One buffer serves all connections, so requests have to come one after another.
            _received.clear();
            connect(socket, &QTcpSocket::readyRead, socket, [this, socket] { Read(*socket); });
        });
    }

    std::string Host() const { return "http://127.0.0.1:" + std::to_string(serverPort()); }

    std::string Head, Body, Answer = "{}";

private:
    // Runs for each piece that arrives and returns until the request is whole. With the blank line
    // found at 100 and a content length of 50 it waits for 100 + 4 + 50 = 154 bytes; without a
    // content length the captured text is empty and counts as 0.
    void Read(QTcpSocket& socket)
    {
        _received += socket.readAll();
        const qsizetype end = _received.indexOf("\r\n\r\n");
        const QRegularExpression length("content-length: (\\d+)", QRegularExpression::CaseInsensitiveOption);
        if (end < 0 || _received.size() < end + 4 + length.match(_received.first(end)).captured(1).toInt())
            return;
        Head = _received.first(end).toStdString();
        Body = _received.sliced(end + 4).toStdString();
        socket.write("HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: " + QByteArray::number(Answer.size())
                     + "\r\n\r\n" + QByteArray::fromStdString(Answer));
        // Closes only after the pending answer has been written.
        socket.disconnectFromHost();
    }

    QByteArray _received;
};

}

TEST(SavesMonitor, CarriesASlotThereAndBackAndRefusesWhatIsNotOne)
{
    ShellDriver shell;
    Storage storage;
    Publisher& publisher = *Publisher::Instance();
    publisher.Settings.StorageHost = storage.Host();
    publisher.Settings.StorageToken = "secret";
    // The server lives in this thread, so the wait has to pump the event loop or no request would
    // be answered. It gives up after 20 seconds, and also checks that the token has not got into
    // the log.
    const auto waitFor = [](const std::string& log, const char* words) {
        const QDeadlineTimer deadline(20'000);
        while (log.find(words) == log.npos && !deadline.hasExpired())
            QCoreApplication::processEvents(QEventLoop::AllEvents, 10);
        EXPECT_NE(log.find(words), log.npos) << words;
        EXPECT_EQ(log.find("secret"), log.npos);
    };
    shell.RunTo("Menu Scene");
    MainMenuController::Instance()->StartNewGame();
    MainMenuController::Instance()->GoToGame();
    shell.RunTo("Game Scene");
    shell.Run(1);
    ASSERT_TRUE(GameStateController::SaveGame({.Filename = "quicksave"}));
    const Preferences& store = Platform::Current().Preferences;
    const auto game = store.GetString("quicksave_game");

    SaveLoadController screen;
    screen.ShowLoad();
    screen.Select("quicksave");
    publisher.Saves.UploadSelectedSave();
    waitFor(shell.Messages, "quicksave is uploaded");
    EXPECT_TRUE(storage.Head.starts_with("POST /2/files/upload ")) << storage.Head;
    EXPECT_NE(storage.Head.find("Bearer secret"), std::string::npos);
    EXPECT_NE(storage.Head.find(R"({"path":"/quicksave","mode":"add")"), std::string::npos);
    const std::string slot = storage.Body;

    // In turn: valid JSON that is no object, a slot cut in half, a slot whose name points out of
    // its folder, and one with an empty game model.
    for (const std::string& bad :
         {std::string("[1]"), slot.substr(0, slot.size() / 2), boost::replace_all_copy(slot, "quicksave", "../options"),
          slot.substr(0, slot.find("\"GameModel\"")) + R"("GameModel":"{}"})"}) {
        storage.Answer = bad;
        publisher.Saves.DownloadSaveFile();
        waitFor(shell.Errors, "is refused");
        // Otherwise the next wait would find the old refusal at once, and the driver's destructor
        // would fail the test over errors that were expected.
        shell.Errors.clear();
    }
    EXPECT_TRUE(store.GetString("quicksave_game") == game);

    // Renamed, the same slot comes in beside quicksave instead of over it, so the save map lists
    // both.
    storage.Answer = boost::replace_all_copy(slot, "quicksave", "20240315093005");
    shell.Messages.clear();
    publisher.Saves.DownloadSaveFile();
    waitFor(shell.Messages, "done");
    EXPECT_TRUE(store.GetString("20240315093005_game") == game);
    EXPECT_EQ(store.GetString("save_map"), "quicksave;20240315093005;");
}
