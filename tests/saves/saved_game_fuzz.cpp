#include "core/game_controller.h"
#include "core/json_fields.h"
#include "core/log.h"
#include "core/random_state.h"
#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

constexpr int Texts = 10000;

class Damage {
public:
    explicit Damage(std::uint32_t seed) : _random(seed) {}

    std::string operator()(std::string text)
    {
        for (int damages = _random.Range(1, 4); damages > 0; --damages)
            DamageOnce(text);
        return text;
    }

private:
    std::size_t Place(const std::string& text) { return _random.Range(0, static_cast<int>(text.size()) + 1); }

    /// The value at or after a random place: damage that leaves sound JSON gets farthest.
    std::pair<std::size_t, std::size_t> Value(const std::string& text)
    {
        const std::size_t colon = text.find(':', Place(text));
        if (colon == std::string::npos)
            return {text.size(), 0};
        std::size_t end = colon + 1;
        if (text[end] == '"')
            end = text.find('"', end + 1) + 1;
        else
            end = text.find_first_of(",}]", end);
        return {colon + 1, end - colon - 1};
    }

    void DamageOnce(std::string& text)
    {
        static const std::vector<std::string> values{
            "0", "-1", "1", "2147483647", "-2147483648", "1e38", "-1e38", "1e-40", "99999", "0.5", "null", "true",
            "\"\"", "\"food\"", "\"MH02\"", "\"ED03\"", "\"Globals\"", "[]", "{}", "{\"$type\":\"List\",\"$values\":[]}",
            "{\"$type\":\"List\",\"$values\":[null]}", "{\"$type\":\"Cell\"}", "\"\\u0000\"",
            "\"00000000-0000-0000-0000-000000000000\""};
        switch (_random.Range(0, 10)) {
        case 0:
            text.resize(Place(text));
            break;
        case 1:
            if (const std::size_t place = Place(text); place < text.size())
                text[place] ^= 1 << _random.Range(0, 8);
            break;
        case 2: // nested
            text.insert(Place(text), std::string(_random.Range(1, 100000), _random.Range(0, 2) ? '[' : '{'));
            break;
        case 3: // huge
            text.insert(Place(text), _random.Range(1, 1 << 22), '7');
            break;
        case 4: { // cut out
            const std::size_t place = Place(text);
            text.erase(place, _random.Range(1, 2000));
            break;
        }
        case 5: { // one value in the place of another
            const auto [from, fromSize] = Value(text);
            const std::string taken = text.substr(from, fromSize);
            const auto [to, toSize] = Value(text);
            text.replace(to, toSize, taken);
            break;
        }
        default: {
            const auto [place, size] = Value(text);
            text.replace(place, size, values[_random.Range(0, static_cast<int>(values.size()))]);
        }
        }
    }

    RandomState _random;
};

}

/// Nothing that a text holds may crash the game or touch the one that runs; a text that does load
/// can be played.
TEST(SavedGame, MayHoldAnything)
{
    GameDriver game;
    for (int turn = 0; turn < 5; ++turn) {
        game.PlaceWorker(game.Cell("MH02"));
        game.AnswerAll();
        game.EndTurn();
    }
    game.AnswerAll();
    const std::string sound = game.Save();
    int played = 0;
    for (int seed = 0; seed < Texts; ++seed) {
        SCOPED_TRACE(seed);
        const std::string text = Damage(seed)(sound);
        try {
            GameModelProvider::IstantiateWith(text);
        } catch (const FormatError&) {
            ASSERT_EQ(game.Save(), sound);
            continue;
        }
        ++played;
        GameSession::RunFrame(0);
        GameController::Instance().Start(true);
        game.EndTurn();
        game.Load(sound);
        GameDriver::TakeErrors();
    }
    EXPECT_GT(played, Texts / 20) << "the damage hardly ever gets past the reader";
}
