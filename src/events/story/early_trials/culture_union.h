#pragma once

#include "events/story/trial.h"

class SocietyContext;

namespace Events {

/// The first trial: the largest tribe beside the city doubts our ways, and must be talked or bought out of its doubts.
class CultureUnion : public Trial {
public:
    /// How often the tribe has set out to drive our people off their land.
    int ExileCount = 0;

    CultureUnion();

    /// The tribe that the trial would take now; null when no free one is left.
    static SocietyContext* ChooseSociety();
    /// The tribe of the running trial; null while it does not run.
    static SocietyContext* Rival();
    /// Null before the start, and when the tribe is gone.
    SocietyContext* GetTargetSociety() const;
    bool IsWin() const;

    void Argue();
    void Bribe();

    void Update() override;
    bool IsEnded() override { return Duration < 1 || IsDecided() || IsWin(); }
    void End() override;

private:
    void Start() override;
    void EachTurn() override;
    std::string Progress() override;
    std::vector<DialogButton> Actions() override;

    /// Each way to win by its name in the log, and whether it holds.
    std::vector<std::pair<const char*, bool>> WinReasons() const;
    std::string TargetName() const;
    void Challenge(SocietyContext& target);
    void UpdateProgress();
    void Tell(const char* header, std::string message, std::vector<DialogButton> buttons = {});

    void GenerateEvent();
    void Bless();
    void StartExileEvent();
    void RecallPlayer();

    void Succeed();
    void Fail();
    void MakePeace();
    void CancelExile();

    std::string _societyContextId;
    int _currentDoubt = 0;
    int ArgueCost = 0, BribeCost = 0;
    bool _recallPlayer = false; // nobody has spoken to them yet
    bool _isAutoWin = false;
    bool _isTimeUp = false;

    BOOST_DESCRIBE_CLASS(CultureUnion, (Trial), (ExileCount, Argue, Bribe), (),
                         (_societyContextId, _currentDoubt, ArgueCost, BribeCost, _recallPlayer, _isAutoWin, _isTimeUp))
};

}
