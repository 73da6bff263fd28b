#pragma once

#include <QQuickItem>
#include <QQuickWindow>
#include <QTest>

#include <gtest/gtest.h>

class DesktopPlatform;
class Program;
class QQmlApplicationEngine;
class QTemporaryDir;

void PrintTo(const QString& text, std::ostream* to);

/// Drives the real window: clicks, touches and keys, with every clock stepped by hand. Runs under an X server
/// and, with Qt's own drawing, without any. An error of QML or in the game's log fails the test.
///
/// Items are found by their objectName; "MH02/explore" looks for the second inside the first.
class Window : public testing::Test {
protected:
    Window();
    ~Window() override;

    /// Starts the program for a player who has never played.
    void Open(const QString& language = DefaultLanguage(), QSize size = DefaultSize());
    /// Opens the program and plays it to the first turn of a new game, always the same one.
    void BeginGame(const QString& language = DefaultLanguage(), QSize size = DefaultSize());

    void Run(double seconds);
    /// Steps the clocks until it holds. Scenes and pictures load in real time.
    bool RunUntil(const std::function<bool()>& holds);
    /// Until the item can be pressed.
    bool RunTo(const QString& name);
    /// Lets the game play what it has to show, answers what it asks, and goes on until a turn can end.
    void Answer();

    /// Null when no such item is visible.
    QQuickItem* Item(const QString& name) const;
    /// It is there, enabled, and no button that only tells why it is locked.
    bool CanPress(const QString& name) const;
    QString Text(const QString& name) const;
    QPoint Centre(const QString& name) const;
    static QRectF OnScreen(const QQuickItem& item) { return item.mapRectToScene(item.boundingRect()); }
    void Click(const QString& name);
    /// The second click goes to the same place, whatever lies there by then.
    void DoubleClick(const QString& name, Qt::MouseButton button = Qt::LeftButton);
    void Tap(const QString& name);
    /// A drag by mouse in its two halves, and whole.
    void Carry(const QString& from, QPoint to);
    void Carry(QPoint start, QPoint to);
    void Drop(QPoint place);
    void Drag(const QString& from, QPoint to);
    void DragByFinger(const QString& from, QPoint to);

    /// Every text on screen has words and fits.
    void CheckTexts() const;
    /// Checks the texts, and keeps a picture of the window when tests/ui/pictures runs the test.
    void Picture(const QString& name);

    /// English at 1280 × 720, unless pictures are made.
    static QString DefaultLanguage();
    static QSize DefaultSize();
    static QPointingDevice* Finger();

    std::unique_ptr<QTemporaryDir> _player;
    std::unique_ptr<DesktopPlatform> _platform;
    std::unique_ptr<Program> _program;
    std::unique_ptr<QQmlApplicationEngine> _engine;
    QQuickWindow* _window = nullptr;

private:
    void Close();
};
