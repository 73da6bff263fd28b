#pragma once

#include "core/base/signal.h"
#include "tasks/framework/effect_queue.h"

#include <string_view>

/// A screen of the interface that takes the whole attention, shown as one step of the effect queue.
class IDialog {
public:
    /// Rules open "techs", "cults", "buildings", "menu" and "quiz" by name while such a screen lives.
    explicit IDialog(std::string_view name = {});
    IDialog(const IDialog&) = delete;
    virtual ~IDialog();
    static IDialog* Find(std::string_view name);

    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual bool IsActive() const = 0;
    /// What is pressed there changes the game at once, and closing it changes nothing more.
    virtual bool ActsAtOnce() const { return false; }
    /// What is answered there goes into the game, unlike the answer to whether to leave it.
    virtual bool IsPage() const { return !ActsAtOnce(); }
    /// What the quiz ends with.
    std::function<void()> FinalAction;

private:
    friend class DialogCoroutine;
    std::string_view _name;
    std::shared_ptr<IDialog*> _self = std::make_shared<IDialog*>(this); // ends with the screen
};

/// Queues modal screens.
class DialogCoroutine {
public:
    static void Run(IDialog& screen) { RunInSubqueue(nullptr, screen); }
    static void RunInSubqueue(EffectQueue::Locker locker, IDialog& screen);
    /// Whether such a screen or an event's dialog is on.
    static bool isDialogShown();
    /// Whether the game has something for the player to answer or to read, unlike on a screen that acts at once.
    static bool IsPageShown();
    /// The queue waits only until the player closes a screen that acts at once.
    static bool AwaitsOnlyClosing();
};

/// A picture over the whole screen with a caption. Without a window it passes at once.
class FullScreenController : public SessionPart<FullScreenController> {
public:
    static constexpr std::string_view DefaultColor = "#653000FF";

    struct Picture {
        std::string Image, Caption;
    };

    /// The text in that colour, which needs no "#" in front; an empty one is the default.
    static std::string Caption(std::string_view text, std::string color);
    /// Queued under the locker; at once without one.
    void Show(EffectQueue::Locker locker, std::string image, std::string_view text, std::string color = {});
    const Picture* Shown() const { return _shown.get(); }
    void Hide();
    Signal OnChanged;

private:
    std::shared_ptr<const Picture> _shown;
};
