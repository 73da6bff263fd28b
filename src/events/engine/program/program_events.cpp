/*
 * Events about the program rather than the realm: a request for a rating, a notice that a restart
 * is needed, and the transfer of saves. Each starts its work in Begin. The rating dialog names its
 * methods as strings that match those in the class description, so a method must be renamed in
 * both places.
 */
#include "core/settings/info_wrapper.h"
#include "events/engine/event.h"
#include "publisher/publisher.h"

namespace Events {

/// Asks for a rating in the store, once for each version.
class RateUs : public GameEvent {
public:
    void Begin() override
    {
        if (InfoWrapper::WasRated())
            return;
        // Chooses only the wording; whether to ask at all was settled by WasRated.
        const bool isAgain = InfoWrapper::WasEverRated();
        UI().ShowDialog({.Header = isAgain ? "general_rate_title2" : "general_rate_title1",
                         .Message = isAgain ? "general_rate_descr2" : "general_rate_descr1",
                         .Fresco = "happy-4",
                         .Buttons = {{.Text = "general_rate_choice_1", .Method = "Close"},
                                     {.Text = "general_rate_choice_2", .Method = "Rate"},
                                     {.Text = "general_rate_choice_3", .Method = "Report"}},
                         .HasCloseButton = false});
    }

    // Leaves the rated mark alone, unlike Rate, so declining does not count as a rating.
    void Close() {}

    void Rate()
    {
        // Marked before the address is looked at, so the press counts even where AppUrl is empty
        // and no page opens.
        UI().SetRated();
        if (!InfoWrapper::AppUrl().empty())
            UI().OpenURL(InfoWrapper::AppUrl());
    }

    void Report() { UI().OpenURL(LM("troubleshooting_url")); }

    BOOST_DESCRIBE_CLASS(RateUs, (GameEvent), (Close, Rate, Report), (), ())
};

/// A setting was changed that the running game does not follow.
class RestartRequired : public GameEvent {
public:
    void Begin() override
    {
        // Stays false until the step queued behind the dialog sets it, so IsEnded keeps the event
        // running while the notice waits or is open.
        _isRead = false;
        UI().ShowDialog(
            {.Header = "settings_restart_1", .Message = "settings_restart_2", .Fresco = "nile", .Layout = "no_fresc"});
        UI().ExecuteInQueue([this] { _isRead = true; });
    }
    /// Until then a further change needs no notice of its own.
    bool IsEnded() override { return _isRead; }

private:
    bool _isRead = true; // not saved: what waits to be shown is not saved either

    BOOST_DESCRIBE_CLASS(RestartRequired, (GameEvent), (), (), ())
};

// Passes without effect where there is no publisher.
class UploadSaves : public GameEvent {
public:
    void Begin() override
    {
        if (Publisher* publisher = Publisher::Instance())
            publisher->Saves.UploadSelectedSave();
    }

    BOOST_DESCRIBE_CLASS(UploadSaves, (GameEvent), (), (), ())
};

class DownloadSave : public GameEvent {
public:
    void Begin() override
    {
        if (Publisher* publisher = Publisher::Instance())
            publisher->Saves.DownloadSaveFile();
    }

    BOOST_DESCRIBE_CLASS(DownloadSave, (GameEvent), (), (), ())
};

}

// These classes are defined only in this file, so their ClassOf is instantiated here, where they
// are complete.
template const ClassInfo& ClassOf<Events::RateUs>();
template const ClassInfo& ClassOf<Events::RestartRequired>();
template const ClassInfo& ClassOf<Events::UploadSaves>();
template const ClassInfo& ClassOf<Events::DownloadSave>();
