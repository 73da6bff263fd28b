#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// An offended god drains maat for some turns.
class GeneralWrathOfGods : public CountedEvent {
public:
    static constexpr int DebuffDuration = 5;
    /// The usual size: a fifth of what the dearest worship costs.
    static float GetMaatDebuff();
    /// Starts the wrath with that size, unless it is on already.
    static void Provoke(float maatDebuff);

    float MaatDebuff = 0; // set by whoever runs the event

    void Begin() override;
    void End() override;

    void ShowEffect();
    void ShowResult();

private:
    std::string _frescoHappy;
    float _maatDebuff = 0; // the one in force

    BOOST_DESCRIBE_CLASS(GeneralWrathOfGods, (CountedEvent), (MaatDebuff, ShowEffect, ShowResult), (),
                         (_frescoHappy, _maatDebuff))
};

/// More people than there is room for: a share of all yields is lost.
class GeneralOverpopulation : public GameEvent {
public:
    /// That share, as things are now or with more people.
    static float GetEffect(int newcomers = 0);
    /// The same as the player reads it. None while there is room for all.
    static int GetPercentLost(int newcomers = 0);

    bool CanWeStart() override;
    void Begin() override;
    void Update() override;
    bool IsEnded() override;
    void End() override;

    void ShowEffect();

    BOOST_DESCRIBE_CLASS(GeneralOverpopulation, (GameEvent), (ShowEffect), (), ())
};

}
