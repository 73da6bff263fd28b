#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// A page of the old chief's teaching.
struct Lesson {
    enum class WayOut { WhileTaught, Always, Never };

    const char *Title = "", *Text = "";
    /// When the page has the button that turns the tutorial off.
    WayOut Leaving = WayOut::WhileTaught;
    /// Who leaves here gets the buttons of knowledge and of the gods at once.
    bool OpensScreens = false;
    /// Under this name the leaving is reported, if it has one.
    std::string_view Source{};
};

/// Base of all that the tutorial shows. By itself it is a notice: an icon that leads to the lesson.
class TutorialEvent : public GameEvent {
public:
    explicit TutorialEvent(const Lesson& lesson = {}) : _lesson(lesson) {}

    void Begin() override;
    /// Comes in its turn among what the player is shown.
    virtual void Begin2() { AddIcon(); }
    void Step() final { --Duration; }

    void ShowDialog() { Teach(_lesson); }
    virtual void DisableTutorial();

protected:
    static bool IsTaught();
    /// The first that the player is told to explore; null on a map that names none.
    CellContext* ExploringCell() const;
    void ExploreAroundStart();

    static SideIcon IconOf(const Lesson& lesson, const char* method = "ShowDialog");
    void AddIcon() { UI().AddNotification(IconOf(_lesson)); }
    /// The icon stands among those of the running events, for this turn.
    void AddIconForOneTurn();
    void Teach(const Lesson& lesson);
    virtual std::string Words(const char* key) const { return LM(key); }

private:
    Lesson _lesson; // not saved

    BOOST_DESCRIBE_CLASS(TutorialEvent, (GameEvent), (Begin2, ShowDialog, DisableTutorial), (), ())
};

}
