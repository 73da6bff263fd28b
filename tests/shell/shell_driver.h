/*
 * Hosts the shell's scenes for tests and moves them on in steps of a thirtieth of a second. Run
 * and RunUntil repeat Frame, which first lets in a scene loaded in the background, then runs the
 * game session if there is one, and then the program. Scene requests come in through LoadScene,
 * which enters at once, or LoadSceneAsync, which leaves the entering to a later Frame. Errors and
 * messages gather in static strings that tests can read.
 */
#pragma once

#include "core/base/log.h"
#include "platform/desktop_platform.h"
#include "shell/menu/main_menu_controller.h"
#include "shell/shell.h"
#include "project_path.h"

#include <QCoreApplication>
#include <QTemporaryDir>
#include <QThread>
#include <gtest/gtest.h>

/// Runs the program's scenes without a window: the test moves the clock and loads the scenes.
class ShellDriver : public SceneHost {
public:
    /// Whoever names the folder finds there what an earlier run has left.
    explicit ShellDriver(const QString& playerFolder = {})
        : _platform(playerFolder.isEmpty() ? _folder.path() : playerFolder, QString::fromStdString(ProjectPath("data")))
    {
        Errors.clear();
        LogError = [](std::string_view message) { Errors.append(message) += '\n'; };
        LogMessage = [](std::string_view message) { Messages.append(message) += '\n'; };
        StartLogoAnimation::WasPlayed = false;
    }
    ~ShellDriver() override
    {
        GameSession::End();
        // A test that provokes an error on purpose has to take it out of Errors before the driver
        // goes, or it fails here.
        EXPECT_EQ(std::exchange(Errors, {}), "");
    }

    void Frame(float seconds = FrameTime)
    {
        if (Loading && Loading->AllowSceneActivation && IsLoaded) {
            Loading->Progress = 1;
            Loading->IsDone = true;
            // Cleared before Enter, since the entered scene may ask for another load, which must
            // not be wiped out.
            Loading = nullptr;
            Enter(LoadingName);
        }
        if (GameSession::IsRunning())
            GameSession::RunFrame(seconds);
        Program.RunFrame(seconds);
    }
    void Run(float seconds)
    {
        // Rounds up to whole frames: Run(0.05f) makes two.
        for (float time = 0; time < seconds; time += FrameTime)
            Frame();
    }
    // The condition is checked before the first frame, so a state already reached costs none.
    // After 10,000 frames the assertion fails and returns to the caller, which goes on.
    void RunUntil(const std::function<bool()>& isReached)
    {
        for (int frames = 0; !isReached(); ++frames) {
            ASSERT_LT(frames, 10'000);
            Frame();
            if (MainController::LoadMapAsync) // files are read in real time
                QThread::msleep(1);
            QCoreApplication::processEvents();
        }
    }
    /// Runs until the scene has come up.
    void RunTo(const std::string& scene)
    {
        RunUntil([&scene] { return MainController::CurrentScene() == scene; });
    }

    QString PlayerFolder() const { return _folder.path(); }

    void LoadScene(const std::string& name) override { Enter(name); }
    std::shared_ptr<SceneLoadTask> LoadSceneAsync(const std::string& name) override
    {
        LoadingName = name;
        Loading = std::make_shared<SceneLoadTask>();
        // Stays at 0.9 until Frame finds both the permission to activate and IsLoaded; a test can
        // clear IsLoaded to hold the scene back.
        Loading->Progress = 0.9f;
        return Loading;
    }

    static constexpr float FrameTime = 1.f / 30;
    static inline std::string Errors, Messages;

    std::vector<std::string> Entered;
    std::shared_ptr<SceneLoadTask> Loading;
    std::string LoadingName;
    bool IsLoaded = true; // the scene in the background only waits for its permission

private:
    void Enter(const std::string& name)
    {
        Entered.push_back(name);
        Program.EnterScene(name);
    }

    QTemporaryDir _folder;
    DesktopPlatform _platform;

public:
    // Declared last so that the folder and the platform exist before the shell is built and
    // outlive it.
    Shell Program{*this};
};
