#include "core/base/log.h"
#include "core/base/random_state.h"
#include "core/game_controller.h"
#include "core/saved_game/game_model_provider.h"
#include "core/settings/localization_manager.h"
#include "game_driver.h"
#include "shell/game_scene.h"
#include "shell/saves/game_at_rest.h"
#include "shell/saves/game_state_controller.h"
#include "shell/saves/last_save.h"
#include "shell/saves/only_copy.h"

#include <gtest/gtest.h>

namespace {

/// A device on which the whole land is two cells, so that a game is saved and loaded in a moment.
class SmallDevice : public PlainPlatform {
public:
    SmallDevice()
    {
        const auto map = [](const std::string& name) {
            return R"({"Name":")" + name + R"(","BoundsX":9,"BoundsY":9,"ScaleX":1,"ScaleY":1,"Cells":[{"ID":")" + name
                   + R"(","LandTypeId":"e_halfdesert","LandscapeId":"h_highlands","Borders":[{"x":0},{"x":1},{"y":1}]}]})";
        };
        Files["maps/city"] = map("city");
        Files["maps/varnu"] = map("varnu");
        Files["config/cell_connections"] = R"([{"CellId":"city"},{"CellId":"varnu"}])";
        for (const std::string table :
             {"regions", "cults", "directions", "strategic_resources", "technologies", "task_assets", "travels",
              "wonders", "wonder_forms", "wonder_sizes", "wonder_galleries", "wonder_finishes", "architect_features",
              "improvements", "cult_resources", "cult_actions", "strategic_improvements",
              "strategic_improvement_upgrades", "gallery_concepts"})
            Files["config/" + table] = "[]";
    }
    ~SmallDevice() override { GameDriver::Device().Use(); }

    std::optional<std::string> LoadText(std::string_view path) override
    {
        const auto known = PlainPlatform::LoadText(path);
        return known ? known : GameDriver::Device().LoadText(path);
    }
};

struct Campaign {
    const char *Name, *Fate;
    bool HasWayBack() const { return std::string_view(Fate) == "start_random_freewill"; }
};

/// A game as it was once. Its number tells it from others of the same turn.
struct Moment {
    int Number = 0, Turn = 0;
    bool IsAlive = true;
};

/// What a player does, and the game that this is about or leads to.
struct Deed {
    enum Kind { Begin, Load, Play, Autosave, Quicksave, Save, SaveOver, Delete, Leave, Crash } What;
    Moment Game{};
};

/// Plays on a device of his own. Nothing is shown, and turns pass without their events.
class CampaignPlayer {
public:
    ~CampaignPlayer() { GameSession::End(); } // also when he has found a fault
    void Do(const Campaign& campaign, const Deed& deed);
    /// The numbers of all games that he can load, and their slots.
    std::multimap<int, std::string> Games() const;

private:
    static GameModel& Game() { return GameModelProvider::GetGameModel(); }
    void Begin(const Campaign& campaign);
    void Load(const std::string& slot);
    void Leave();

    SmallDevice _device;
};

std::multimap<int, std::string> CampaignPlayer::Games() const
{
    std::multimap<int, std::string> games;
    for (const auto& [key, value] : _device.Values)
        if (const std::string slot = key.substr(0, key.find('_'));
            key.ends_with("_game") && !OnlyCopy::IsHidden(slot)) {
            const std::string &text = std::get<std::string>(value), field = "\"Username\":\"";
            games.emplace(std::stoi(text.substr(text.find(field) + field.size(), 9)), slot);
        }
    return games;
}

void CampaignPlayer::Begin(const Campaign& campaign)
{
    Leave();
    GameModelProvider::InstantiateNewGame();
    for (const auto& card : Game().Bonuses)
        if (card->ID.starts_with("start_random_"))
            card->Selected = card->ID == campaign.Fate;
    const std::string text = GameModelProvider::SerializeGameModel();
    GameSession::End();
    GameModelProvider::IstantiateWith(text);
    LastSave::Instance().Remember();
}

void CampaignPlayer::Load(const std::string& slot)
{
    // Where he is asked whether the running game may be lost, he says yes.
    EXPECT_TRUE(GameStateController::MakeWayFor(slot) || !GameStateController::HasNoWayBack());
    ASSERT_TRUE(GameStateController::LoadGame(slot));
    GameSession::RunFrame(0);
    OnlyCopy::Instance().HideSource(std::exchange(GameScene::SlotToDelete, {}));
    GameController::Instance().SavedTurn = Game().Turn;
    LastSave::Instance().Remember();
}

void CampaignPlayer::Leave()
{
    EXPECT_TRUE(GameStateController::MayLeave({}));
    GameSession::End();
}

void CampaignPlayer::Do(const Campaign& campaign, const Deed& deed)
{
    _device.Use();
    _device.Time += std::chrono::minutes(1);
    const auto games = Games();
    const auto [first, last] = games.equal_range(deed.Game.Number);
    switch (deed.What) {
    case Deed::Begin:
        Begin(campaign);
        [[fallthrough]];
    case Deed::Play:
        Game().Username = std::to_string(deed.Game.Number);
        Game().Turn = deed.Game.Turn;
        Game().Population = deed.Game.IsAlive;
        return GameAtRest::Instance().Remember();
    case Deed::Load:
        Load(first->second);
        EXPECT_EQ(Game().Username, std::to_string(deed.Game.Number)) << "the player has chosen another game";
        return GameAtRest::Instance().Remember();
    case Deed::Autosave:
        return GameStateController::Autosave();
    case Deed::Quicksave:
        GameStateController::Quicksave();
        return;
    case Deed::Save:
        EXPECT_TRUE(GameStateController::SaveGame({}));
        return;
    case Deed::SaveOver:
        EXPECT_TRUE(GameStateController::SaveGame({.Filename = first->second}));
        return;
    case Deed::Delete:
        for (auto game = first; game != last; ++game)
            EXPECT_TRUE(GameStateController::DeleteSave(game->second));
        return;
    case Deed::Leave:
        return Leave();
    case Deed::Crash:
        return GameSession::End();
    }
}

/// From one start of a campaign to the next time that the player leaves it.
struct Sitting {
    std::vector<Deed> Deeds;
    std::vector<Moment> Kept; // what he can load afterwards, whatever else he plays
};

/// Plays as chance will have it, on a device that knows no other campaign.
class LonelyCampaign {
public:
    LonelyCampaign(const Campaign& campaign, RandomState& chance, int& number)
        : _campaign(campaign), _chance(chance), _number(number)
    {
        for (int sittings = _chance.Range(1, 6); sittings > 0; --sittings) {
            if (Sittings.empty())
                Play(Deed::Begin, 1);
            else if (!Sittings.back().Kept.empty())
                LoadOneOf(Sittings.back().Kept);
            else
                break;
            for (int deeds = _chance.Range(0, 16); deeds > 0; --deeds)
                DoSomething();
            Do(_chance.Range(0, 4) ? Deed::Leave : Deed::Crash, _now);
            Sittings.push_back({std::exchange(_deeds, {}), Kept()});
        }
    }

    std::vector<Sitting> Sittings;

private:
    void Do(Deed::Kind what, const Moment& game)
    {
        _deeds.push_back({what, game});
        _player.Do(_campaign, _deeds.back());
    }
    void Play(Deed::Kind what, int turn)
    {
        ++_number;
        _now = _moments[_number] = {_number, turn, !_campaign.HasWayBack() || _chance.Range(0, 20) > 0};
        Do(what, _now);
    }
    const Moment& OneOf(const std::vector<Moment>& games)
    {
        return games[_chance.Range(0, static_cast<int>(games.size()))];
    }
    void LoadOneOf(const std::vector<Moment>& games)
    {
        _now = OneOf(games);
        Do(Deed::Load, _now);
    }
    void DoSomething();
    std::vector<Moment> Kept(bool onlyByHand = false) const;

    const Campaign& _campaign;
    RandomState& _chance;
    int& _number;
    CampaignPlayer _player;
    std::map<int, Moment> _moments;
    std::vector<Deed> _deeds;
    Moment _now;
};

/// Of the autosave and the quick save, another campaign may write over what was given up early, and over a people that
/// has died.
std::vector<Moment> LonelyCampaign::Kept(bool onlyByHand) const
{
    std::vector<Moment> games;
    for (const auto& [number, slot] : _player.Games())
        if (const Moment& game = _moments.at(number);
            std::isdigit(slot.front())
            || (!onlyByHand && (!_campaign.HasWayBack() || (game.Turn >= 10 && game.IsAlive))))
            games.push_back(game);
    return games;
}

void LonelyCampaign::DoSomething()
{
    const int what = _chance.Range(0, 12);
    const auto games = Kept(), byHand = Kept(true);
    if (what < 4 && _now.IsAlive)
        Play(Deed::Play, _now.Turn + std::max(0, _chance.Range(-10, 20))); // or he only gives orders
    else if (what < 7)
        Do(Deed::Autosave, _now);
    else if (what == 7 && !games.empty())
        LoadOneOf(games);
    else if (what == 8 && !games.empty())
        Do(Deed::Delete, OneOf(games));
    else if (!_campaign.HasWayBack() || !_now.IsAlive)
        return;
    else if (what == 9)
        Do(Deed::Quicksave, _now);
    else if (what == 10 && !byHand.empty())
        Do(Deed::SaveOver, OneOf(byHand));
    else
        Do(Deed::Save, _now);
}

std::string Tell(const Deed& deed)
{
    constexpr const char* Words[] = {"begins", "loads",      "plays to", "autosaves", "presses F5 at",
                                     "saves",  "saves over", "deletes",  "leaves",    "loses power at"};
    return std::string(" ") + Words[deed.What] + " turn " + std::to_string(deed.Game.Turn) + " (game "
           + std::to_string(deed.Game.Number) + (deed.Game.IsAlive ? ");" : ", all dead);");
}

/// Does the same once more on one device, a sitting of this campaign and a sitting of that.
void PlaySideBySide(int seed)
{
    static constexpr Campaign Campaigns[] = {{"Narmer", "start_random_freewill"},
                                             {"Menes", "start_random_freewill"},
                                             {"Djer", "start_random_lastjudgment"},
                                             {"Djet", "start_random_predetermination"}};
    RandomState chance(seed);
    int number = 0;
    std::map<const Campaign*, std::vector<Sitting>> ahead;
    for (const Campaign& campaign : Campaigns)
        if (chance.Range(0, 3) > 0)
            ahead[&campaign] = LonelyCampaign(campaign, chance, number).Sittings;

    CampaignPlayer player;
    const Campaign* running = nullptr;
    std::map<const Campaign*, std::vector<Moment>> kept;
    std::string story;
    const auto isAllThere = [&] {
        const auto games = player.Games();
        for (const auto& [campaign, moments] : kept)
            for (const Moment& game : moments)
                if (campaign != running && !games.contains(game.Number)) {
                    ADD_FAILURE() << "Turn " << game.Turn << " of " << campaign->Name << " (game " << game.Number
                                  << ") is gone. It would be there had he played nothing else. Seed " << seed << ':'
                                  << story;
                    return false;
                }
        return true;
    };
    while (!ahead.empty()) {
        const auto next = std::next(ahead.begin(), chance.Range(0, static_cast<int>(ahead.size())));
        const Campaign* campaign = next->first;
        const Sitting sitting = next->second.front();
        next->second.erase(next->second.begin());
        if (next->second.empty())
            ahead.erase(next);
        if (running == campaign || chance.Range(0, 2)) { // or he goes straight from one game to the other
            player.Do(*campaign, {Deed::Leave});
            running = nullptr;
        }
        if (!isAllThere())
            return;
        story += std::string("\n") + campaign->Name;
        for (const Deed& deed : sitting.Deeds) {
            story += Tell(deed);
            if (deed.What != Deed::Leave)
                player.Do(*campaign, deed);
        }
        running = campaign;
        kept[campaign] = sitting.Kept;
    }
    player.Do(Campaigns[0], {Deed::Leave});
    running = nullptr;
    isAllThere();
}

}

/// Each run of the tests plays the same ones, in which a rule that compares slots by their turns loses a game. With
/// --gtest_repeat each repetition plays others.
TEST(Campaigns, AreKeptSideBySideAsIfEachWereTheOnlyOne)
{
    LogError = [](std::string_view message) { ADD_FAILURE() << message; };
    GameDriver::Device().Use();
    LocalizationManager::LoadLanguage("en_us");
    constexpr int Count = 20;
    static int seed = 26;
    for (const int last = seed + Count; seed < last && !HasFailure();)
        PlaySideBySide(++seed);
}
