/*
 * Shows modal screens and captioned pictures as steps of the effect queue, and tells which kind of
 * screen is open. Screens enter a common list when they are made and leave it when they are
 * destroyed, so they can be found by name and asked for their state. A queued step holds the queue
 * until its screen is inactive or its picture has been replaced or hidden.
 */
#include "events/engine/interface/modal_screens.h"

#include "events/engine/interface/event_dialog.h"

#include <algorithm>

/// The screens of the program; they outlive its games.
static std::vector<IDialog*>& Screens()
{
    // Made on first use, so a screen that is itself a static object finds the list ready whatever
    // the order of initialization.
    static std::vector<IDialog*> screens;
    return screens;
}

IDialog::IDialog(std::string_view name) : _name(name)
{
    Screens().push_back(this);
}

IDialog::~IDialog()
{
    std::erase(Screens(), this);
}

IDialog* IDialog::Find(std::string_view name)
{
    const auto found = std::ranges::find(Screens(), name, &IDialog::_name);
    return found == Screens().end() ? nullptr : *found;
}

void DialogCoroutine::RunInSubqueue(EffectQueue::Locker locker, IDialog& screen)
{
    // The weak pointer lets a screen die while its step waits. A screen gone before its turn is
    // not shown, and one destroyed while open ends the wait.
    EffectQueue::Instance().Add(std::move(locker), [self = std::weak_ptr(screen._self)]() -> Routine {
        if (const auto queued = self.lock())
            (*queued)->Show();
        // One frame passes before IsActive is first asked, so a screen has that long to become
        // active after Show.
        do {
            co_await NextFrame{};
        } while (!self.expired() && (*self.lock())->IsActive());
    });
}

bool DialogCoroutine::isDialogShown()
{
    return EventDialogController::Instance().Shown() || FullScreenController::Instance().Shown()
           || std::ranges::any_of(Screens(), &IDialog::IsActive);
}

bool DialogCoroutine::IsPageShown()
{
    const auto isOpen = [](const IDialog* screen) { return screen->IsActive() && screen->IsPage(); };
    return EventDialogController::Instance().Shown() || std::ranges::any_of(Screens(), isOpen);
}

bool DialogCoroutine::AwaitsOnlyClosing()
{
    const auto isOpen = [](const IDialog* screen) { return screen->IsActive() && screen->ActsAtOnce(); };
    return EffectQueue::Instance().IsAtLastStep() && std::ranges::any_of(Screens(), isOpen);
}

std::string FullScreenController::Caption(std::string_view text, std::string color)
{
    // "FF0000" becomes "#FF0000", a colour with "#" stays as it is, and an empty one takes the
    // default.
    if (color.empty())
        color = DefaultColor;
    else if (color.find('#') == std::string::npos)
        color.insert(0, "#");
    return "<color=" + color + ">" + std::string(text) + "</color>";
}

void FullScreenController::Show(EffectQueue::Locker locker, std::string image, std::string_view text, std::string color)
{
    const auto picture = std::make_shared<const Picture>(Picture{std::move(image), Caption(text, std::move(color))});
    const auto show = [this, picture] {
        // With no listener nobody could hide the picture, so `_shown` is left alone and the queued
        // step below ends at once.
        if (OnChanged.HasListeners())
            _shown = picture;
        OnChanged();
    };
    if (!locker)
        return show();
    EffectQueue::Instance().Add(std::move(locker), [this, picture, show]() -> Routine {
        show();
        // Compares with its own picture, so another one shown at once without a locker also ends
        // this step.
        while (_shown == picture)
            co_await NextFrame{};
    });
}

void FullScreenController::Hide()
{
    _shown = nullptr;
    OnChanged();
}
