#pragma once

#include "events/engine/game_event.h"
#include "events/engine/interface/page_buttons.h"

namespace Events {

/// Watches for the whole game whether the realm lacks something. While it does, a red icon leads to an explanation,
/// and that to a page of help.
class Shortage : public GameEvent {
public:
    struct Sign {
        const char *Icon, *Title;
        const char* Method = "ShowEffect"; // shows the explanation
    };
    explicit Shortage(Sign sign) : _sign(sign) {}

    bool IsEnded() override { return false; }

    virtual void ShowHelp() {}
    void RunAncestorsOblivion();

protected:
    /// Runs one of the three below, as the saved flag and the present state say.
    void Follow(bool& wasShort, bool isShort);
    virtual void RunBegin();
    virtual void RunUpdate() {}
    virtual void RunEnd();

    /// The explanation. That of a crisis also offers to forget the ancestors.
    void ShowWarning(std::string message, std::string fresco);
    void ShowCrisis(std::string message, std::string fresco);
    /// Adds the button that leads back.
    void ShowHelpPage(EventDialog page);

private:
    EventDialog Explanation(std::string message, std::string fresco) const;

    Sign _sign; // not saved

    BOOST_DESCRIBE_CLASS(Shortage, (GameEvent), (ShowHelp, RunAncestorsOblivion), (), ())
};

// Parts of help pages

/// The first city cell of the player's own that fits, or null.
const CellContext* FindOwnCell(const std::function<bool(const CellContext&)>& fits);
/// The same for a cell whose build menu has one of the abilities.
const CellContext* FindBuildingSite(std::initializer_list<std::string_view> abilities);
/// A button that moves the camera to the cell, and is locked while there is none. Its texts are those of the key
/// with "_text" and "_tooltip".
DialogButton PlaceButton(const std::string& key, std::function<const CellContext*()> find);
DialogButton SiteButton(const std::string& key, std::initializer_list<std::string_view> abilities);

}
