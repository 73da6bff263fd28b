#pragma once

#include "publisher/heroes/card_info.h"

#include <filesystem>
#include <functional>

class Publisher;

/// The player's diamonds and hero cards, and the file that holds them. Each change is one write: it happens whole,
/// or the player is told that nothing has.
class UserInfo {
public:
    static constexpr int SalePrice = 80;

    /// Makes the file when there is none. One that cannot be read is set aside first.
    explicit UserInfo(Publisher& publisher);

    int userDiamond() const { return _owned.Diamonds; }
    /// In the order in which they came.
    const std::vector<HeroInfo>& heroInfo() const { return _owned.Heroes; }
    const HeroInfo* FindHero(std::string_view stamp) const;

    /// Negative to spend.
    bool UpdateUserInfo(int dia);
    /// Adds a copy of that card and takes its price.
    bool WriteGetCardInfoXml(int cardID, int price = 0);
    /// Sells a copy, and calls it back when it is dispatched.
    bool DelectCardInnfoXml(const std::string& stamp);
    bool UpdateCardInfo(const std::string& stamp, int UpLevel, int UpStarLevel);

    const std::filesystem::path urlxml;

private:
    struct Belongings {
        int Diamonds = 0;
        std::vector<HeroInfo> Heroes;

        /// False when they do not suffice.
        bool AddDiamonds(int amount);
    };

    bool LoadGetCardInfo();
    bool Store(const Belongings& owned);
    /// Starts from the file, which a second program may have changed. The edit may refuse.
    bool Change(const std::function<bool(Belongings&)>& edit);

    Publisher& _publisher;
    Belongings _owned;
};
