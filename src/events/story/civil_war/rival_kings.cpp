/*
 * Adds men to the separatists and announces a new king in the south. RivalKing does the shared
 * work in Begin, which is final, and leaves only the dialog to the two kings below. The 200 men it
 * adds are the same constant that both texts quote, so the number told is the number added.
 */
#include "events/story/civil_war/civil_war_trial.h"
#include "events/story/civil_war/separatists.h"

namespace Events {

/// The south crowns a king, and more men join the separatists.
class RivalKing : public GameEvent {
public:
    static constexpr int SeparatistBonus = 200;

    void Begin() final
    {
        // The check waits in the queue with the rest, so a trial that ends before this dialog's
        // turn brings neither men nor news.
        UI().ExecuteInQueue([this] {
            if (GC().GetEvent<CivilWarTrial>()->IsEnded())
                return;
            Separatists::Add(SeparatistBonus);
            PlaySoundInQueue(EventSoundType::Popup, true);
            ShowDialog();
        });
    }

    virtual void ShowDialog() = 0;

    BOOST_DESCRIBE_CLASS(RivalKing, (GameEvent), (ShowDialog), (), ())
};

class KingPeribsen : public RivalKing {
public:
    void ShowDialog() override { Show(LM("trial_civil_war_king_peribsen_text", SeparatistBonus), MeaningButton()); }
    // Shows the history text with a way back. It does not go through Begin and so adds no men.
    void ShowInfo() { Show(LM("history_event_peribsen_apostasy_text"), BackButton()); }

private:
    void Show(std::string text, DialogButton button)
    {
        UI().ShowDialog({.Header = "trial_civil_war_king_peribsen_title",
                         .Message = std::move(text),
                         .Fresco = "king_peribsen",
                         .Layout = "left",
                         .Buttons = {std::move(button)}});
    }

    BOOST_DESCRIBE_CLASS(KingPeribsen, (RivalKing), (ShowInfo), (), ())
};

class KingKhasekhem : public RivalKing {
public:
    void ShowDialog() override
    {
        UI().ShowDialog({.Header = "trial_civil_war_khasekhem_title",
                         .Message = LM("trial_civil_war_khasekhem_text", SeparatistBonus),
                         .Fresco = Global::GetFrescoByLand(&GC().GetCell(Consts::Cells::Hierakonpolis)),
                         .Foreground = "expedition_military_5"});
    }

    BOOST_DESCRIBE_CLASS(KingKhasekhem, (RivalKing), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::KingKhasekhem>();
template const ClassInfo& ClassOf<Events::KingPeribsen>();
template const ClassInfo& ClassOf<Events::RivalKing>();
