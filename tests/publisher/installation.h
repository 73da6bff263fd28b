/*
 * Runs the publisher's services against a fake device: calls to the activity, opened pages and
 * requests are recorded, and a test answers them by hand through ActivitySays and Reply. The hooks
 * and the folder are in place before Restart builds the services, and the services go before
 * either is taken away.
 */
#pragma once

#include "core/base/player_folder.h"
#include "core/settings/global_state.h"
#include "game_driver.h"
#include "publisher/publisher.h"

#include <gtest/gtest.h>

#include <deque>

/// A game on a phone whose activity, servers and browser are the test.
class Installation : public testing::Test {
protected:
    struct Waiting {
        HttpRequest Request;
        std::function<void(const HttpReply&)> Reply;
    };

    Installation()
    {
        std::string folder = testing::TempDir() + "varnu-XXXXXX";
        PlayerFolder::Path = mkdtemp(folder.data());
        Device.CallActivity = [this](const std::string& method) { Calls.push_back(method); };
        Device.OpenUrl = [this](const std::string& url) { Pages.push_back(url); };
        Device.SendRequest = [this](const HttpRequest& request, auto reply) { Requests.push_back({request, reply}); };
        Restart();
    }
    ~Installation() override
    {
        Services.reset();
        // The platform object outlives this fixture, so hooks that capture it must not stay
        // behind.
        Device.CallActivity = Device.OpenUrl = [](const std::string&) {};
        Device.SendRequest = [](const auto&, const auto&) {};
        std::filesystem::remove_all(std::exchange(PlayerFolder::Path, {}));
    }

    void Restart()
    {
        // Routines end first, while the services they were started for still exist. Requests are
        // kept, so a reply can arrive after its sender is gone.
        Runner.EndAll();
        Services.emplace(Runner);
    }
    /// Answers the oldest request, and gives its address.
    std::string Reply(std::string body, int status = 200)
    {
        if (Requests.empty())
            return "none";
        // Copied and removed before the call, since the reply may queue another request.
        const Waiting waiting = Requests.front();
        Requests.pop_front();
        waiting.Reply({status, std::move(body), ""});
        return waiting.Request.Url;
    }
    void ActivitySays(const char* handler, const std::string& text) { Device.ActivityHandlers.at(handler)(text); }
    int Diamonds() const { return Services->User.userDiamond(); }
    const std::string& Tip() const { return Services->Tips.tipsText; }

    GameDriver Game;
    Platform& Device = Platform::Current();
    GlobalState& Options = GlobalState::Instance();
    RoutineRunner Runner;
    std::optional<Publisher> Services;
    std::vector<std::string> Calls, Pages;
    std::deque<Waiting> Requests;
};
