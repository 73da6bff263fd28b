#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// Base of the notes that tell a moment of history. A notice leads to the page; a note without an icon opens it at
/// once.
class HistoryNote : public GameEvent {
public:
    struct Page {
        std::string_view Key; // of its texts, before "_title" and "_text"
        std::string_view Icon, Fresco, Layout = "top";
        EventSoundType Sound = EventSoundType::Popup; // when it opens at once
    };
    explicit HistoryNote(const Page& page) : _page(page) {}

    void End() final;
    void ShowDialog();

protected:
    /// What the moment changes in the game.
    virtual void Happen() {}
    /// What its text tells of that.
    virtual TextArgument Value() const { return ""; }

private:
    Page _page; // not saved

    BOOST_DESCRIBE_CLASS(HistoryNote, (GameEvent), (ShowDialog), (), ())
};

}
