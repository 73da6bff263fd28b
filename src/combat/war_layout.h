#pragma once

#include "combat/combat_args.h"
#include "events/engine/interface/event_dialog.h"

/// The dialog of one battle, through its three pages. Each page is a dialog that holds the layout; the window paints
/// what stands here.
class WarLayout : public DialogExtras, public std::enable_shared_from_this<WarLayout> {
public:
    enum class Page { Preparation, Combat, Result };
    struct Side {
        std::string Name, IconId, FrescoId;
        float StartStrength = 0, Strength = 0;
        int Figure = 0; // its warriors; on the result page those that it has lost
        ArmyBearing Bearing;
    };

    /// The land and the two sides before the fight.
    explicit WarLayout(const CombatArgs& args);

    /// Null when no battle is on screen.
    static const WarLayout* Shown();

    /// `postpone` is offered when the player attacks.
    EventDialog Preparation(const CombatArgs& args, const CombatAction& postpone);
    /// The actions are attack, defend and retreat.
    EventDialog StartBattle(const CombatArgs& args);
    void ShowRound(const CombatArgs& round);
    EventDialog ShowResult(const CombatArgs& args);
    /// Takes the dialog and its noise away.
    static void Hide();

    Page ShownPage = Page::Preparation;
    Side Player, Enemy;
    std::string Fresc;
    std::string ForegroundFresc; // in place of the sides' own
    std::vector<CombatFeature> Features;
    /// The player's share of the strength; on the result page, of the losses.
    float ChanceMeter = 0;
    std::string ChanceLabel;
    int Round = 0;
    bool IsAttacking = false; // else the player's men hold the line
    bool IsNewsBad = false;

private:
    EventDialog Turn(Page page, const CombatArgs& args);
    DialogButton StanceButton(const CombatAction& action, bool attacks);
    void UpdateBalance();
    void ShowLosses();

    std::string _message;
    bool _areOrdersBlocked = false;
    std::string _blockedReason;
};
