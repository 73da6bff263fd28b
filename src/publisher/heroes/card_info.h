#pragma once

#include <cstdint>
#include <string>
#include <vector>

/// A copy of a card that the player owns.
struct HeroInfo {
    int cardID = 0;
    /// When it came, in milliseconds. No two copies have the same.
    std::int64_t timeStamp = 0;
    int level = 0, levelStar = 0;

    std::string Stamp() const { return std::to_string(timeStamp); }
};

/// A kind of hero card.
struct cardInfo {
    int cardID = 0;
    std::string cardName, title;
    /// The resources that its bonus goes to.
    std::vector<std::string> cardType;
    /// Of a new copy, and the highest.
    int level = 0, levelMax = 0, levelStar = 0, levelStarMax = 0;
    /// The pictures of what the next level needs, by level; and of what the next star needs.
    std::vector<std::vector<std::string>> upMaterials;
    std::vector<std::string> upStarMaterials;
    /// The two parts of the bonus, from level 1 and from no star on.
    std::vector<double> upAddition, upStarAddition;

    /// In the player's language.
    std::string Name() const;
    std::string Title() const;
    /// What such a copy brings in a turn, to two decimals.
    float Bonus(int atLevel, int stars) const;
    std::vector<std::string> MaterialsAfter(int atLevel) const;
};

/// All kinds, in the order of their file.
std::vector<cardInfo> LoadCardInfo();
