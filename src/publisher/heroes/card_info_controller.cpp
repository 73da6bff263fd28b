/*
 * Draws new hero cards for diamonds and keeps up to two of the owned copies in service. A slot is
 * an option that holds the stamp of a copy, not the copy itself, and Dispatched looks that stamp
 * up among the player's cards. Slots are filled and cleared through SetSlot, and their bonuses are
 * read through ForEachBonus.
 */
#include "publisher/heroes/card_info_controller.h"

#include "core/base/log.h"
#include "core/game_controller.h"
#include "core/settings/global_state.h"
#include "core/settings/localization_manager.h"
#include "publisher/publisher.h"

const cardInfo* CardInfoController::Find(int cardID) const
{
    // Searches from the end, so of two definitions with the same id the later one counts.
    const auto card = std::ranges::find(_definitions.rbegin(), _definitions.rend(), cardID, &cardInfo::cardID);
    return card == _definitions.rend() ? nullptr : &*card;
}

std::vector<HeroInfo> CardInfoController::Hall() const
{
    std::vector<HeroInfo> heroes = _publisher.User.heroInfo();
    std::erase_if(heroes, [this](const HeroInfo& hero) { return !Find(hero.cardID); });
    // Stable, so copies with equal stars stay in the order in which they came.
    std::ranges::stable_sort(heroes, std::greater(), &HeroInfo::levelStar);
    return heroes;
}

std::size_t CardInfoController::PoolOf(int draw)
{
    // Takes off the chance of each pool that the draw passes: 95 - 50 - 44 leaves 1, which is
    // below 5, so pool 2. The last pool takes whatever remains.
    std::size_t pool = 0;
    while (pool + 1 < PoolChances.size() && draw >= PoolChances[pool])
        draw -= PoolChances[pool++];
    return pool;
}

int CardInfoController::StartBasicSummoning()
{
    if (_publisher.User.userDiamond() < RecruitPrice) {
        _publisher.Tips.ShowTips(LM("hero_lacks_diamonds"));
        return 0;
    }
    const int draw = _publisher.Chance.Range(0, 100);
    LogMessage("probability__" + std::to_string(draw));
    const std::vector<int>& pool = _publisher.Settings.summoning.at(PoolOf(draw)).cardId;
    // Here at throws when the pool is empty, as it does above when the settings hold too few
    // pools.
    const int cardID = pool.at(std::size_t(_publisher.Chance.Range(0, int(pool.size()))));
    // The price is checked again against the file, where the diamonds may have fallen since, so
    // this can still give 0.
    return _publisher.User.WriteGetCardInfoXml(cardID, RecruitPrice) ? cardID : 0;
}

const HeroInfo* CardInfoController::Dispatched(std::size_t slot) const
{
    const HeroInfo* hero = _publisher.User.FindHero(GlobalState::Instance().getString(Slots.at(slot)));
    return hero && Find(hero->cardID) ? hero : nullptr;
}

void CardInfoController::AddRoleInfo(const std::string& stamp)
{
    const HeroInfo* hero = _publisher.User.FindHero(stamp);
    // The pointers lead into the same list of owned copies, so equal addresses mean the same copy.
    if (!hero || hero == Dispatched(0) || hero == Dispatched(1))
        return;
    for (std::size_t slot = 0; slot < Slots.size(); ++slot)
        if (!Dispatched(slot))
            return SetSlot(slot, stamp);
    _publisher.Tips.ShowTips(LM("hero_slots_taken"));
}

void CardInfoController::Recall(const std::string& stamp)
{
    // Compares the stored stamps instead of asking Dispatched, which gives null for a copy that
    // has just been sold.
    for (std::size_t slot = 0; slot < Slots.size(); ++slot)
        if (GlobalState::Instance().getString(Slots[slot]) == stamp)
            SetSlot(slot, "");
}

void CardInfoController::SetSlot(std::size_t slot, const std::string& stamp)
{
    GlobalState::Instance().setString(Slots[slot], stamp);
    if (GameSession::IsRunning() && GameController::Instance().Initialized())
        GameContext::Current().MaterialConsumption();
    _publisher.Changed();
}

void CardInfoController::ForEachBonus(auto use) const
{
    for (std::size_t slot = 0; slot < Slots.size(); ++slot)
        if (const HeroInfo* hero = Dispatched(slot)) {
            // Dispatched has already made sure that the kind is known.
            const cardInfo& card = *Find(hero->cardID);
            use(card.Bonus(hero->level, hero->levelStar), card.cardType);
        }
}

float CardInfoController::BonusFor(std::string_view resourceId) const
{
    float sum = 0;
    // A card that names the resource twice still adds its bonus once.
    ForEachBonus([&](float bonus, const auto& ids) { sum += std::ranges::count(ids, resourceId) ? bonus : 0; });
    return sum;
}

void CardInfoController::materialConsumptionAdd(ResourcesContext& resources) const
{
    ForEachBonus([&](float bonus, const auto& ids) { resources.CollectResourcesMaterial(bonus, ids); });
}
