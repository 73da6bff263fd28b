/*
 * Reads and writes the XML file with the player's diamonds and hero copies, and mirrors it in
 * _owned. Later edits go through Change, which loads the file again, edits a duplicate and stores
 * that. Store replaces the file first and _owned after it, so a refused edit or a failed write
 * leaves both as they were loaded. The hero slots refer to copies by their stamps, which NewStamp
 * keeps unique within the list.
 */
#include "publisher/heroes/user_info.h"

#include "core/base/log.h"
#include "core/base/platform.h"
#include "core/base/player_folder.h"
#include "core/settings/localization_manager.h"
#include "publisher/publisher.h"

#include <pugixml.hpp>

#include <algorithm>
#include <charconv>
#include <sstream>

namespace {

// Accepts the text only as a whole: an empty field, "12a" and a number too large for the type all
// throw, and LoadGetCardInfo then refuses the entire file.
template <class Number>
Number WholeNumber(pugi::xml_node data, const char* name)
{
    const std::string_view text = data.child_value(name);
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size())
        throw std::runtime_error(std::string(name) + " is no whole number");
    return number;
}

std::int64_t NewStamp(const std::vector<HeroInfo>& heroes)
{
    const std::time_t epoch = 0;
    std::tm local{};
    localtime_r(&epoch, &local);
    const auto now = Platform::Current().Clock.Now().time_since_epoch() - std::chrono::seconds(local.tm_gmtoff);
    std::int64_t stamp = std::chrono::floor<std::chrono::milliseconds>(now).count();
    // Two cards may come in the same millisecond: with 1000 and 1001 taken, the new stamp is 1002.
    while (std::ranges::count(heroes, stamp, &HeroInfo::timeStamp))
        ++stamp;
    return stamp;
}

}

bool UserInfo::Belongings::AddDiamonds(int amount)
{
    // Added in 64 bits, so the sum of two ints cannot overflow. With 30 diamonds, -100 gives -70
    // and is refused; a gain beyond the largest int stops there.
    const std::int64_t sum = std::int64_t(Diamonds) + amount;
    if (amount < 0 && sum < 0)
        return false;
    Diamonds = int(std::min<std::int64_t>(sum, std::numeric_limits<int>::max()));
    return true;
}

// Runs while the publisher is still being built. Its Cards are declared after User, so nothing
// here may use them.
UserInfo::UserInfo(Publisher& publisher) : urlxml(PlayerFolder::Path / "File" / "CardNull.xml"), _publisher(publisher)
{
    std::error_code error;
    if (std::filesystem::exists(urlxml, error)) {
        if (LoadGetCardInfo())
            return;
        std::filesystem::rename(urlxml, PlayerFolder::Unused(urlxml.string() + ".damaged"), error);
    }
    // An error from exists or rename means that a file may still be there, and an empty one must
    // not replace it.
    if (!error)
        Store({});
}

// The pointer leads into _owned and must not be kept across a Change, which loads the list anew.
const HeroInfo* UserInfo::FindHero(std::string_view stamp) const
{
    const auto hero = std::ranges::find(_owned.Heroes, stamp, &HeroInfo::Stamp);
    return hero == _owned.Heroes.end() ? nullptr : &*hero;
}

bool UserInfo::UpdateUserInfo(int dia)
{
    return Change([&](Belongings& owned) { return owned.AddDiamonds(dia); });
}

bool UserInfo::WriteGetCardInfoXml(int cardID, int price)
{
    return Change([&](Belongings& owned) {
        const cardInfo* card = _publisher.Cards.Find(cardID);
        if (!card) {
            LogError("There is no hero card " + std::to_string(cardID));
            return false;
        }
        // If the price then cannot be paid, the new card goes too, since the edit works on a
        // duplicate that Change drops.
        owned.Heroes.push_back({cardID, NewStamp(owned.Heroes), card->level, card->levelStar});
        return owned.AddDiamonds(-price);
    });
}

bool UserInfo::DelectCardInnfoXml(const std::string& stamp)
{
    std::size_t removed = 0;
    const bool isSold = Change([&](Belongings& owned) {
        removed = std::erase_if(owned.Heroes, [&](const HeroInfo& hero) { return hero.Stamp() == stamp; });
        if (!removed)
            LogWarning("未找到匹配数据");
        // Refusing an unknown stamp keeps a second sale of the same copy from paying again.
        return removed && owned.AddDiamonds(SalePrice);
    });
    if (!isSold)
        return false;
    // Comes after the sale is stored, so a failed sale leaves the copy in its slot.
    _publisher.Cards.Recall(stamp);
    _publisher.Tips.ShowTips(LM("hero_sold", SalePrice));
    LogMessage("已删除" + std::to_string(removed) + "条时间戳为" + stamp + "的数据");
    return true;
}

// The levels are stored as given and are not held to levelMax or levelStarMax. An unknown stamp
// changes no copy and still counts as done.
bool UserInfo::UpdateCardInfo(const std::string& stamp, int UpLevel, int UpStarLevel)
{
    return Change([&](Belongings& owned) {
        for (HeroInfo& hero : owned.Heroes)
            if (hero.Stamp() == stamp) {
                hero.level = UpLevel;
                hero.levelStar = UpStarLevel;
            }
        return true;
    });
}

bool UserInfo::Change(const std::function<bool(Belongings&)>& edit)
{
    // The file counts, not the memory: with 90 diamonds known here but 50 in the file, spending 80
    // is refused.
    const bool isRead = LoadGetCardInfo();
    Belongings changed = _owned;
    const bool isDone = isRead && edit(changed) && Store(changed);
    if (!isDone)
        _publisher.Tips.ShowTips(LM("hero_file_failed"));
    // Sent after a failure too, since loading may already have brought in what another program
    // wrote.
    _publisher.Changed();
    return isDone;
}

bool UserInfo::LoadGetCardInfo()
{
    pugi::xml_document file;
    // Trimming lets a number with spaces around it pass WholeNumber.
    const auto result = file.load_file(urlxml.c_str(), pugi::parse_default | pugi::parse_trim_pcdata);
    if (result.status == pugi::status_file_not_found) {
        LogError("XML file does not exist at path: " + urlxml.string());
        return false;
    }
    try {
        if (!result)
            throw std::runtime_error(result.description());
        const pugi::xml_node root = file.child("cardinfo");
        // Gathered apart from _owned, so that a bad field halfway through leaves the known cards
        // untouched.
        Belongings read{WholeNumber<int>(root.child("userinfo").child("Data"), "diamond"), {}};
        for (const pugi::xml_node data : root.child("cardinfo").children("Data"))
            if (*data.child_value("cardID"))
                read.Heroes.push_back({WholeNumber<int>(data, "cardID"), WholeNumber<std::int64_t>(data, "timeStamp"),
                                       WholeNumber<int>(data, "level"), WholeNumber<int>(data, "levelStar")});
        _owned = std::move(read);
        return true;
    } catch (const std::runtime_error& error) {
        LogError(std::string("Error loading XML file: ") + error.what());
        return false;
    }
}

bool UserInfo::Store(const Belongings& owned)
{
    // Builds the same tree that LoadGetCardInfo reads. A field that is added there with
    // WholeNumber must be written here too, and files stored before that would be refused.
    pugi::xml_document file;
    pugi::xml_node root = file.append_child("cardinfo");
    root.append_child("userinfo").append_child("Data").append_child("diamond").text() = owned.Diamonds;
    pugi::xml_node cards = root.append_child("cardinfo");
    for (const HeroInfo& hero : owned.Heroes) {
        pugi::xml_node data = cards.append_child("Data");
        data.append_child("cardID").text() = hero.cardID;
        data.append_child("timeStamp").text() = hero.Stamp().c_str();
        data.append_child("level").text() = hero.level;
        data.append_child("levelStar").text() = hero.levelStar;
    }
    std::ostringstream text;
    file.save(text, "  ", pugi::format_indent | pugi::format_no_declaration);
    if (!PlayerFolder::Replace(urlxml, text.str()))
        return false;
    _owned = owned;
    return true;
}
