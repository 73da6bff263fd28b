#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// King Menes founds the capital: a white wall and a temple, without a deadline. When both stand the valley is one
/// realm, and the dynasties begin to order their tombs.
class MenesProjects : public GameEvent {
public:
    static constexpr auto WhiteWallId = "white_wall", TempleId = "main_temple";

    /// Founds it without building.
    bool StartedByCheat = false;

    void Begin() override;
    void Step() override;
    bool IsEnded() override { return (_whiteWallCompleted && _templeCompleted) || StartedByCheat; }
    void End() override;

    /// For the event of each of the two wonders, when it has had its say.
    void CompeteWonder(std::string_view wonderId);

    void ShowDialog();
    void ShowMeaning();
    void ShowResult();
    void ShowResultMeaning();

private:
    void Begin2();
    void CreatePyramidTask(std::string_view wonderId, std::string_view cellId);
    void Help();
    void ControlSocieties();
    void End2();

    bool _whiteWallCompleted = false, _templeCompleted = false;
    int _palaceTurn = 0, _templeTurn = 0;
    int _toNextHelpTurns = 0;
    std::string _cultureBonusText;

    BOOST_DESCRIBE_CLASS(MenesProjects, (GameEvent),
                         (StartedByCheat, ShowDialog, ShowMeaning, ShowResult, ShowResultMeaning), (),
                         (Begin2, End2, _whiteWallCompleted, _templeCompleted, _palaceTurn, _templeTurn,
                          _toNextHelpTurns, _cultureBonusText))
};

}
