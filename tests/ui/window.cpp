/*
 * Runs the whole program in a window and plays it with simulated mouse and touch events. Open
 * builds the platform, the program and the QML engine on an empty player folder. From then on Run
 * moves the game and the QML animations frame by frame and draws the result, and RunUntil, RunTo
 * and Answer wait by calling it. Items are found by object name, and presses go to their centres.
 * The animation driver must be installed in main before a test calls Run, which reaches it through
 * a global pointer.
 */
#include "ui/window.h"

#include "core/base/log.h"
#include "core/base/platform.h"
#include "core/saved_game/game_model_provider.h"
#include "events/engine/interface/event_dialog.h"
#include "platform/data_folder.h"
#include "platform/desktop_platform.h"
#include "platform/graphics.h"
#include "shell/program.h"
#include "shell/common/sprite_provider.h"
#include "shell/common/texts.h"
#include "tasks/framework/effect_queue.h"

#include <QAnimationDriver>
#include <QDir>
#include <QFontDatabase>
#include <QQmlApplicationEngine>
#include <QQmlFileSelector>
#include <QQmlIncubationController>
#include <QTemporaryDir>
#include <QThread>

namespace {

// In milliseconds, about 30 frames a second. The program is given the same step in seconds, so
// game and animations keep pace.
constexpr int FrameTime = 33;

/// All animations of QML run on this clock: nothing moves unless a test says so.
class StepDriver : public QAnimationDriver {
public:
    void Step(int milliseconds)
    {
        // Moved on first, because advance() reads the time from elapsed().
        _now += milliseconds;
        advance();
    }
    qint64 elapsed() const override { return _now; }

protected:
    /// Qt counts from here each time the first animation begins.
    void start() override
    {
        _now = 0;
        QAnimationDriver::start();
    }

private:
    qint64 _now = 0;
};

// Set in main to a driver that lives on its stack for as long as the tests run.
StepDriver* animations = nullptr;

class StoppedClock : public Clock {
    std::chrono::system_clock::time_point Now() const override
    {
        // The same day in each run, so that what depends on this clock comes out alike.
        return std::chrono::sys_days(std::chrono::year(2026) / 3 / 1);
    }
} stoppedClock;

/// A key that comes up and goes down again in the same millisecond would count as held.
class PauseAfterKeys : public QObject {
    bool eventFilter(QObject*, QEvent* event) override
    {
        if (event->type() == QEvent::KeyRelease)
            QThread::msleep(1);
        // The event still goes on to its receiver; it is merely held up.
        return false;
    }
};

// As Qt's message handler it fails whichever test is running, even when no assertion looks at the
// faulty item.
void FailOnQmlErrors(QtMsgType, const QMessageLogContext&, const QString& message)
{
    if (message.contains("qrc:") || message.startsWith(":/")) // the latter of a picture that cannot be drawn in full
        ADD_FAILURE() << qPrintable(message);
    else
        PrintLine(message.toStdString());
}

// Searches depth first and skips hidden branches, so a name counts just while it is visible, and
// the first of several equals wins. A null start is allowed, which lets Item go on after a step
// that found nothing.
QQuickItem* Find(QQuickItem* in, const QString& name)
{
    if (!in || !in->isVisible())
        return nullptr;
    if (in->objectName() == name)
        return in;
    for (QQuickItem* child : in->childItems())
        if (QQuickItem* found = Find(child, name))
            return found;
    return nullptr;
}

void CheckTextsIn(QQuickItem* item, const QRectF& window)
{
    if (!item->isVisible())
        return;
    // Tags are removed, so that their letters are not taken for text the player reads.
    const QString text =
        item->inherits("QQuickText") ? item->property("text").toString().remove(QRegularExpression("<[^>]*>")) : "";
    if (!text.isEmpty()) {
        const QSizeF size(item->property("contentWidth").toDouble(), item->property("contentHeight").toDouble());
        // An underscore suggests that the key of a text is shown instead of its translation.
        EXPECT_FALSE(text.contains('_') || text.contains("ERROR")) << qPrintable(text);
        // One pixel is allowed for rounding, here and in the heights below.
        EXPECT_LE(size.width(), item->width() + 1) << qPrintable(text) << " is cut off";
        // A mode other than 0 lets the letters shrink to fit, so text that is still truncated has
        // no room even then. Text of fixed size may be shortened.
        EXPECT_FALSE(item->property("truncated").toBool() && item->property("fontSizeMode").toInt() != 0)
            << qPrintable(text) << " is too long even in the smallest letters";
        if (item->parentItem()->inherits("QQuickAbstractButton")) {
            EXPECT_LE(size.height(), item->parentItem()->height() + 1) << qPrintable(text) << " leaves its button";
        }
        if (item->parentItem()->inherits("QQuickColumn")) {
            EXPECT_LE(size.height(), item->height() + 1) << qPrintable(text) << " is printed over what follows";
        }
        if (window.isValid()) {
            EXPECT_TRUE(window.contains(item->mapRectToScene({{}, size}))) << qPrintable(text) << " leaves the window";
        }
    }
    // What scrolls may rightly reach beyond the window. Its children get an empty rectangle, which
    // is not valid and switches off that one check while the others go on.
    const bool scrolls = item->inherits("QQuickFlickable") || item->inherits("AnchorLayer");
    for (QQuickItem* child : item->childItems())
        CheckTextsIn(child, scrolls ? QRectF() : window);
}

}

// GoogleTest finds this by its name and argument when it prints a QString in a failed comparison,
// which is why it stands outside the unnamed namespace.
void PrintTo(const QString& text, std::ostream* to)
{
    *to << '"' << text.toStdString() << '"';
}

Window::Window()
{
    // An error the program merely logs fails the test as well.
    LogError = [](std::string_view message) { ADD_FAILURE() << message; };
}

Window::~Window()
{
    Close();
}

// Takes things down in the reverse of the order in which Open made them, so the QML items go
// before the program and the platform they may use. It may be called with nothing open, as the
// first Open does.
void Window::Close()
{
    _engine.reset();
    _program.reset();
    _platform.reset();
}

void Window::Open(const QString& language, QSize size)
{
    Close();
    // A new folder each time, so that no settings or saved games pass from one opening to the
    // next. The old one is replaced after Close, when no platform uses it any more.
    _player = std::make_unique<QTemporaryDir>();
    const QString data = DataFolder::Find();
    _platform = std::make_unique<DesktopPlatform>(_player->path(), data, &stoppedClock);
    // Must be stored before LoadStoredLanguage, and that before the QML is loaded, so that the
    // first texts already appear in this language.
    Platform::Current().Preferences.SetString("selectedLanguage", language.toStdString());
    SpriteProvider::Root = data + "/pictures";
    Texts::LoadStoredLanguage();
    StartLogoAnimation::WasPlayed = true;

    _program = std::make_unique<Program>(nullptr);
    _engine = std::make_unique<QQmlApplicationEngine>();
    _engine->addImportPath("qrc:/");
    delete _engine->findChild<QQmlFileSelector*>(); // as the game does
    _engine->load(QUrl("qrc:/Varnu/qml/Main.qml"));
    if (_engine->rootObjects().isEmpty())
        throw std::runtime_error("the window does not open");
    _window = qobject_cast<QQuickWindow*>(_engine->rootObjects().first());
    _window->showNormal();
    _window->resize(size);
    ASSERT_TRUE(QTest::qWaitForWindowExposed(_window));
    // The window system may take a while to resize, and the places for later presses depend on the
    // final size.
    ASSERT_TRUE(QTest::qWaitFor([&] { return _window->size() == size; }));
}

void Window::BeginGame(const QString& language, QSize size)
{
    Open(language, size);
    ASSERT_TRUE(RunTo("newGame"));
    MainMenuController::Instance()->StartNewGame();
    GameModelProvider::GetGameModel().IsTutorialOn = false; // a new game inherits it from the last test
    MainMenuController::Instance()->GoToGame();
    ASSERT_TRUE(RunTo("begin"));
    Click("begin");
    Answer();
}

// Whole frames are run, so the time is rounded up: 0.1 seconds take four frames of 33
// milliseconds, 132 in all. With 0 no frame runs, but the window is still drawn.
void Window::Run(double seconds)
{
    for (double time = 0; time < seconds; time += FrameTime / 1000.0) {
        _program->RunFrame(FrameTime / 1000.0);
        animations->Step(FrameTime);
        // Sent by hand, so that what was given to deleteLater is gone before the next frame.
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }
    // One picture for all these frames: drawing is what takes the time.
    bool isDrawn = false;
    // The connection ends with this object, so nothing writes to isDrawn after Run has returned.
    QObject listener;
    QObject::connect(_window, &QQuickWindow::frameSwapped, &listener, [&] { isDrawn = true; });
    QCoreApplication::processEvents();
    QEvent draw(QEvent::UpdateRequest);
    // Sent when the events above have drawn nothing, so that the window is up to date in either
    // case.
    if (!isDrawn)
        QCoreApplication::sendEvent(_window, &draw);
}

bool Window::RunUntil(const std::function<bool()>& holds)
{
    // A minute of real time, however much game time passes in it. At least one step is run before
    // the condition is asked.
    const QDeadlineTimer deadline(60'000);
    do
        Run(0.3);
    while (!holds() && !deadline.hasExpired());
    // Asks the condition once more, so it must bear another call even after it has held. The one
    // in Answer then runs three seconds more and may press again.
    return holds();
}

bool Window::RunTo(const QString& name)
{
    return RunUntil([&] { return CanPress(name); });
}

// Clears the way for the next step of a test. Each round presses one button at most and looks
// again, and the rounds end when nothing is left to press and the effect queue is idle.
void Window::Answer()
{
    ASSERT_TRUE(RunUntil([&] {
        Run(3); // turns keep their distance
        // The pages of a quest lead back to each other.
        const EventDialog* dialog = EventDialogController::Instance().Shown();
        const bool turnsAPage = dialog && !dialog->Buttons.empty() && dialog->Buttons[0].Method.starts_with("Show");
        // The preferred button comes first; the two after it catch a dialog that offers just the
        // other one.
        for (const char* button : {turnsAPage ? "closeEvent" : "answer0", "closeEvent", "answer0"})
            if (CanPress(button)) {
                Click(button);
                return false;
            }
        return EffectQueue::Instance().IsIdle();
    }));
}

// A name may be a path: "notifications/icon0" finds the notifications and then icon0 within them.
// A step that is missing or hidden makes the result null.
QQuickItem* Window::Item(const QString& name) const
{
    QQuickItem* item = _window->contentItem();
    for (const QString& step : name.split('/'))
        item = Find(item, step);
    return item;
}

bool Window::CanPress(const QString& name) const
{
    const QQuickItem* item = Item(name);
    // An item without the property "interactable" counts as pressable, because a missing value
    // does not equal false.
    return item && item->isEnabled() && item->property("interactable") != false;
}

QString Window::Text(const QString& name) const
{
    return Item(name) ? Item(name)->property("text").toString() : "none";
}

QPoint Window::Centre(const QString& name) const
{
    const QQuickItem* item = Item(name);
    // Throws rather than asserts, since ASSERT works just in functions that return nothing.
    // GoogleTest reports the exception as a failure of the test.
    if (!item)
        throw std::runtime_error(name.toStdString() + " is not on screen");
    return item->mapToScene(item->boundingRect().center()).toPoint();
}

void Window::Click(const QString& name)
{
    const QPoint place = Centre(name);
    // The pointer arrives before it presses, so that hovering begins as it would by hand.
    QTest::mouseMove(_window, place);
    QTest::mouseClick(_window, Qt::LeftButton, {}, place);
}

void Window::DoubleClick(const QString& name, Qt::MouseButton button)
{
    const QPoint place = Centre(name);
    QTest::mouseMove(_window, place);
    QTest::mouseClick(_window, button, {}, place);
    Run(0.1);
    // Of the 500 milliseconds about 100 remain, short enough for a double click.
    QTest::lastMouseTimestamp -= 400; // the clock of the mouse, which stands half a second after the last click
    QTest::mouseClick(_window, button, {}, place);
}

// Each touchEvent is sent when its temporary dies at the end of the statement, so press and
// release arrive as two events.
void Window::Tap(const QString& name)
{
    const QPoint place = Centre(name);
    QTest::touchEvent(_window, Finger()).press(0, place, _window);
    QTest::touchEvent(_window, Finger()).release(0, place, _window);
}

void Window::Carry(const QString& from, QPoint to)
{
    Carry(Centre(from), to);
}

// Leaves the button held down, so that a test can look at the drag midway; Drop must follow to let
// go. The stop halfway makes it a movement rather than a jump.
void Window::Carry(QPoint start, QPoint to)
{
    QTest::mouseMove(_window, start);
    QTest::mousePress(_window, Qt::LeftButton, {}, start);
    QTest::mouseMove(_window, (start + to) / 2);
    QTest::mouseMove(_window, to);
    Run(0.1);
}

void Window::Drop(QPoint place)
{
    QTest::mouseRelease(_window, Qt::LeftButton, {}, place);
    Run(0.4);
}

void Window::Drag(const QString& from, QPoint to)
{
    Carry(from, to);
    Drop(to);
}

void Window::DragByFinger(const QString& from, QPoint to)
{
    const QPoint start = Centre(from);
    QTest::touchEvent(_window, Finger()).press(0, start, _window);
    for (const QPoint place : {(start + to) / 2, to}) {
        QTest::touchEvent(_window, Finger()).move(0, place, _window);
        // One frame after each move, so that the program sees the finger on its way.
        Run(0.03);
    }
    QTest::touchEvent(_window, Finger()).release(0, to, _window);
    Run(0.4);
}

void Window::CheckTexts() const
{
    // A list makes what lies beyond its edge bit by bit, and an unfinished text has no width yet.
    QQmlIncubationController& making = *_window->incubationController();
    // Worked off in slices of 10 milliseconds until none is left, since an item just made may ask
    // for more.
    while (making.incubatingObjectCount() > 0)
        making.incubateFor(10);
    CheckTextsIn(_window->contentItem(), QRectF(QPointF(), _window->size()));
}

void Window::Picture(const QString& name)
{
    SCOPED_TRACE(qPrintable(name));
    // Texts are checked even when no folder is set, so a run without pictures still finds those
    // that do not fit.
    CheckTexts();
    const QString folder = qEnvironmentVariable("VARNU_PICTURES");
    if (folder.isEmpty())
        return;
    QTest::qWait(200); // pictures load in the background
    Run(0.03);
    ASSERT_TRUE(_window->grabWindow().save(folder + '/' + name + ".png"));
}

QString Window::DefaultLanguage()
{
    return qEnvironmentVariable("VARNU_LANGUAGE", "en_us");
}

QSize Window::DefaultSize()
{
    // "800x1280" gives 800 by 1280. A single number is both first and last, and so makes a square.
    const QStringList size = qEnvironmentVariable("VARNU_SIZE", "1280x720").split('x');
    return {size.first().toInt(), size.last().toInt()};
}

QPointingDevice* Window::Finger()
{
    // Made at the first touch and kept, so that all touches come from one device.
    static QPointingDevice* finger = QTest::createTouchDevice();
    return finger;
}

int main(int argc, char** argv)
{
    // This and the choice of OpenGL must come before the first window, which is drawn accordingly.
    qputenv("QSG_RENDER_LOOP", "basic"); // one thread: a step is a step
    QQuickWindow::setGraphicsApi(QSGRendererInterface::OpenGL);
    SetUpGraphics();
    // Takes GoogleTest's own flags out of the arguments before Qt sees them.
    testing::InitGoogleTest(&argc, argv);
    QGuiApplication application(argc, argv);
    // Declared after the application, so it is destroyed first and removes itself as a filter
    // while the application still exists.
    PauseAfterKeys pause;
    application.installEventFilter(&pause);
    qInstallMessageHandler(FailOnQmlErrors);
    // Fonts can be added just once the application exists.
    for (const QFileInfo& font : QDir(DataFolder::Find() + "/fonts").entryInfoList(QDir::Files))
        QFontDatabase::addApplicationFont(font.filePath());
    StepDriver driver;
    driver.install();
    animations = &driver;
    return RUN_ALL_TESTS();
}
