#pragma once

#include "events/campaign/wonders/wonder_quest.h"

// The quests that others ask about. Those of the other dynasties are found by their ids.

namespace Events {

/// The great pyramids. The trial of their age presents the quest and judges it.
class ForthDynastyPyramids : public WonderQuest {
public:
    /// Also where the visitors build all but two of them.
    static constexpr int PyramidsCount = 10;

    ForthDynastyPyramids();
    bool CanWeStart() override;

private:
    Places Pyramids() const override;
    int Budget() const override;
    void OnWonderBuilt() override;

    BOOST_DESCRIBE_CLASS(ForthDynastyPyramids, (WonderQuest), (), (), ())
};

/// King Sneferu's houses up and down the valley, for the same trial.
class SnofruPlaces : public WonderQuest {
public:
    static constexpr int PyramidsCount = 8;

    SnofruPlaces();
    void End() override { RemoveSite(); }

private:
    void CreatePyramidTask() override { PlaceSite(); }
    void OnWonderBuilt() override;

    BOOST_DESCRIBE_CLASS(SnofruPlaces, (WonderQuest), (), (), ())
};

/// The last pyramid of the old kingdom. It holds back the chaos of the last trial.
class IbiPyramid : public WonderQuest {
public:
    static constexpr auto WonderId = "Tomb_Ibi";
    static constexpr int ChaosRelief = 10;

    IbiPyramid();

private:
    std::string RewardPostscript() const override;

    BOOST_DESCRIBE_CLASS(IbiPyramid, (WonderQuest), (), (), ())
};

/// The great enclosure that ends the civil war. It is finished in time or not at all.
class KhasekhemwyProject : public WonderQuest {
public:
    KhasekhemwyProject();
    void End() override;

private:
    void CompleteCurrentWonder(bool isSilent) override;

    BOOST_DESCRIBE_CLASS(KhasekhemwyProject, (WonderQuest), (), (), ())
};

}
