#pragma once

#include "events/engine/game_event.h"

class Improvement;

namespace Events {

/// What the buttons of the developer's panel do, and what the shop hands out. It runs for the whole game.
class Cheats : public GameEvent {
public:
    static constexpr int ResourcesAdded = 10, TurnsBack = 1, TurnsForward = 10;

    void Begin() override { UnlockAll(); }
    bool IsEnded() override { return false; }

    /// Runs it, or tells that it cannot start now.
    void RunEvent(std::string eventId);

    // Stores
    void AddResources();
    bool AddProduction(int value);
    /// Always by the same step.
    bool AddDecentralization(int);
    void DecreaseMaatConsumption();
    void CreateWorkers();

    // The shop
    void AddShopResourcesOne() { Give({"food", "authority", "culture"}, 1); }
    void AddShopResourcesTwo() { Give({"production", "army", "luxury"}, 1); }
    void AddResourcesFoods() { Give({"food"}, ShopOffer); }
    void AddResourcesProductions() { Give({"production"}, ShopOffer); }
    void AddResourcesLuxurys() { Give({"luxury"}, ShopOffer); }
    void AddResourcesArmys() { Give({"army"}, ShopOffer); }
    void AddResourcesCultures() { Give({"culture"}, ShopOffer); }
    void AddResourcesAuthoritys() { Give({"authority"}, ShopOffer); }

    // Knowledge, gods and time. Of the turns between nothing is played.
    void ExploreAllTechs();
    void ChangeSelectedMainCult();
    void RewindTurnBack();
    void RewindTurnForward();

    // The city map
    void ExploreAll();
    void RemoveSocietiesFromCity();
    void BuildAllRandom();
    /// What BuildAllRandom may put there next.
    std::vector<const Improvement*> GetImprovements(const CellContext& cell) const;
    void ShowPyramids();
    void SwitchBuildingMode();
    void DisableAnimations();

private:
    static constexpr float ShopOffer = 3;

    void UnlockAll();
    void Give(std::initializer_list<std::string_view> resourceIds, float amount);
    void BuildRandom(CellContext& cell);

    BOOST_DESCRIBE_CLASS(Cheats, (GameEvent),
                         (RunEvent, AddResources, AddProduction, AddDecentralization, DecreaseMaatConsumption,
                          CreateWorkers, AddShopResourcesOne, AddShopResourcesTwo, AddResourcesFoods,
                          AddResourcesProductions, AddResourcesLuxurys, AddResourcesArmys, AddResourcesCultures,
                          AddResourcesAuthoritys, ExploreAllTechs, ChangeSelectedMainCult, RewindTurnBack,
                          RewindTurnForward, ExploreAll, RemoveSocietiesFromCity, BuildAllRandom, ShowPyramids,
                          SwitchBuildingMode, DisableAnimations),
                         (), ())
};

}
