/*
 * Turns the XML table of hero cards into a list of cardInfo and answers questions about a single
 * card. LoadCardInfo passes each row with an id to ReadDefinition, which splits packed fields into
 * lists. Bonus and MaterialsAfter look up those lists by level or stars, and an index outside a
 * list is held to its nearest end.
 */
#include "publisher/heroes/card_info.h"

#include "core/base/log.h"
#include "core/base/platform.h"
#include "core/settings/localization_manager.h"

#include <pugixml.hpp>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <sstream>

namespace {

// An empty text gives no entries and a separator at the end adds none, but an empty entry between
// two separators is kept.
std::vector<std::string> Entries(const std::string& list, char separator)
{
    std::vector<std::string> entries;
    std::istringstream text(list);
    for (std::string entry; std::getline(text, entry, separator);)
        entries.push_back(entry);
    return entries;
}

std::vector<double> Decimals(const std::string& list)
{
    std::vector<double> numbers;
    // An entry that is no number stays 0 and keeps its place, so later levels do not shift:
    // "1.5|x|3" gives 1.5, 0 and 3.
    for (const std::string& entry : Entries(list, '|'))
        std::from_chars(entry.data(), entry.data() + entry.size(), numbers.emplace_back());
    return numbers;
}

/// The player's file may hold any level.
template <class T>
T Nearest(const std::vector<T>& list, std::int64_t index)
{
    // The empty list is handled first, since clamp needs an upper end that is not below the lower
    // one.
    return list.empty() ? T() : list[std::size_t(std::clamp<std::int64_t>(index, 0, std::ssize(list) - 1))];
}

std::string Translated(const std::string& key, const std::string& written)
{
    return LocalizationManager::Has(key) ? LM(key) : written;
}

cardInfo ReadDefinition(pugi::xml_node data)
{
    cardInfo card;
    card.cardID = data.child("cardID").text().as_int();
    card.cardName = data.child_value("cardName");
    card.title = data.child_value("title");
    card.cardType = Entries(data.child_value("cardType"), '|');
    card.level = data.child("level").text().as_int();
    card.levelMax = data.child("levelMax").text().as_int();
    card.levelStar = data.child("levelStar").text().as_int();
    card.levelStarMax = data.child("levelStarMax").text().as_int();
    // "a,b|c" gives a and b for the first entry and c for the second.
    for (const std::string& materials : Entries(data.child_value("upMaterials"), '|'))
        card.upMaterials.push_back(Entries(materials, ','));
    card.upStarMaterials = Entries(data.child_value("upStarMaterials"), ',');
    card.upAddition = Decimals(data.child_value("upAddition"));
    card.upStarAddition = Decimals(data.child_value("upStarAddition"));
    return card;
}

}

std::string cardInfo::Name() const
{
    return Translated("hero_name_" + std::to_string(cardID), cardName);
}

std::string cardInfo::Title() const
{
    return Translated("hero_title_" + std::to_string(cardID), title);
}

float cardInfo::Bonus(int atLevel, int stars) const
{
    // Level 1 is entry 0, and so is no star. With 1.11 for the level and 1 for the stars, 0.3885 +
    // 0.65 = 1.0385 becomes 1.04. The level is widened before 1 is taken off, so even the lowest
    // int does not overflow.
    const double bonus = Nearest(upAddition, std::int64_t(atLevel) - 1) * 0.35 + Nearest(upStarAddition, stars) * 0.65;
    return float(std::round(bonus * 100) / 100);
}

std::vector<std::string> cardInfo::MaterialsAfter(int atLevel) const
{
    return Nearest(upMaterials, std::int64_t(atLevel) - 1);
}

std::vector<cardInfo> LoadCardInfo()
{
    const auto text = Platform::Current().Resources.LoadText("xml/cardinfo");
    pugi::xml_document file;
    if (!text || !file.load_buffer(text->data(), text->size())) {
        LogError("xmlFile loading failed");
        return {};
    }
    std::vector<cardInfo> cards;
    // The table inside the root has the same name as the root. Rows without an id are skipped.
    for (const pugi::xml_node data : file.child("cardinfo").child("cardinfo").children("Data"))
        if (*data.child_value("cardID"))
            cards.push_back(ReadDefinition(data));
    return cards;
}
