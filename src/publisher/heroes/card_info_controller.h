#pragma once

#include "publisher/heroes/card_info.h"

#include <array>

class Publisher;
class ResourcesContext;

/// The kinds of hero cards, the call for a new one, and the two slots from which heroes serve in every game.
class CardInfoController {
public:
    static constexpr int RecruitPrice = 100;
    /// In percent, from the common pool to the rarest.
    static constexpr std::array PoolChances{50, 44, 5, 1};
    /// The options that hold the stamps of the dispatched copies.
    static constexpr std::array Slots{"AttackRoleOne", "AttackRoleTwo"};

    explicit CardInfoController(Publisher& publisher) : _publisher(publisher) {}

    const std::vector<cardInfo>& Definitions() const { return _definitions; }
    const cardInfo* Find(int cardID) const;
    /// The owned copies of known kinds, most stars first.
    std::vector<HeroInfo> Hall() const;

    /// Pays for a card by chance and gives its id, or 0.
    int StartBasicSummoning();
    /// For a draw from 0 to 99.
    static std::size_t PoolOf(int draw);

    /// Null for an empty slot.
    const HeroInfo* Dispatched(std::size_t slot) const;
    /// Into the first empty slot, unless the copy serves already. The player is told when there is none.
    void AddRoleInfo(const std::string& stamp);
    void Recall(const std::string& stamp);

    /// What the dispatched heroes bring of that resource, as the bar shows it.
    float BonusFor(std::string_view resourceId) const;
    /// Their step at the end of a turn.
    void materialConsumptionAdd(ResourcesContext& resources) const;

private:
    void SetSlot(std::size_t slot, const std::string& stamp);
    void ForEachBonus(auto use) const;

    Publisher& _publisher;
    std::vector<cardInfo> _definitions = LoadCardInfo();
};
