#include "core/game_controller.h"
#include "core/json_fields.h"
#include "core/log.h"
#include "core/random_state.h"
#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

/// Ten thousand texts, in parts that may run side by side.
constexpr int Parts = 10, TextsInPart = 1000;

/// Where the fields of the game itself begin, so that a single number is hit as often as a whole map.
std::vector<std::size_t> FieldsOf(const std::string& text)
{
    std::vector<std::size_t> fields;
    int depth = 0;
    bool isText = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        isText ^= text[i] == '"' && text[i - 1] != '\\';
        if (!isText)
            depth += (text[i] == '{' || text[i] == '[') - (text[i] == '}' || text[i] == ']');
        if (!isText && depth == 1 && text[i] == ',')
            fields.push_back(i);
    }
    fields.push_back(text.size());
    return fields;
}

/// Breaks a text in one place or two. Damage that leaves it well written gets farthest, so most is of
/// that sort: one value in the place of another.
class Damage {
public:
    Damage(std::uint32_t seed, const std::vector<std::size_t>& fields) : _random(seed), _fields(fields) {}

    std::string operator()(std::string text)
    {
        for (int damages = _random.Range(1, 3); damages > 0; --damages)
            if (_random.Range(0, 5) == 0)
                Break(text);
            else
                Exchange(text);
        return text;
    }

private:
    std::size_t Place(const std::string& text)
    {
        const int field = _random.Range(0, static_cast<int>(_fields.size()) - 1);
        const int place = _random.Range(static_cast<int>(_fields[field]), static_cast<int>(_fields[field + 1]));
        return std::min<std::size_t>(place, text.size());
    }
    const std::string& OneOf(const std::vector<std::string>& values)
    {
        return values[_random.Range(0, static_cast<int>(values.size()))];
    }

    void Break(std::string& text)
    {
        const std::size_t place = Place(text);
        switch (_random.Range(0, 5)) {
        case 0:
            text.resize(place);
            break;
        case 1:
            if (place < text.size())
                text[place] ^= 1 << _random.Range(0, 8);
            break;
        case 2:
            text.erase(place, _random.Range(1, 2000));
            break;
        case 3: // nested
            text.insert(place, std::string(_random.Range(1, 100000), _random.Range(0, 2) ? '[' : '{'));
            break;
        default: // huge
            text.insert(place, _random.Range(1, 1 << 22), '7');
        }
    }

    struct Value {
        std::size_t Begin = 0, Size = 0;
    };
    /// The first simple value after a random place.
    Value Find(const std::string& text)
    {
        std::size_t begin = text.find(':', Place(text));
        while (begin != std::string::npos && (text[begin + 1] == '{' || text[begin + 1] == '['))
            begin = text.find(':', begin + 1);
        if (begin == std::string::npos)
            return {};
        ++begin;
        const std::size_t end = text[begin] == '"' ? text.find('"', begin + 1) + 1 : text.find_first_of(",}]", begin);
        return {begin, std::min(end, text.size()) - begin};
    }

    void Exchange(std::string& text)
    {
        static const std::vector<std::string> numbers{"0",     "-1",    "1",     "2147483647", "-2147483648", "1e38",
                                                      "-1e38", "1e-40", "99999", "0.5",        "7",           "-300"};
        static const std::vector<std::string> others{"null",
                                                     "true",
                                                     "\"\"",
                                                     "[]",
                                                     "{}",
                                                     "\"\\u0000\"",
                                                     "{\"$type\":\"Cell\"}",
                                                     "{\"$type\":\"List\",\"$values\":[null]}",
                                                     "\"00000000-0000-0000-0000-000000000000\""};
        const Value value = Find(text);
        if (value.Size == 0)
            return;
        std::string next = OneOf(others);
        if (_random.Range(0, 8) > 0) {
            if (text[value.Begin] == '"') {
                const Value other = Find(text);
                next = text.substr(other.Begin, other.Size);
            } else if (text[value.Begin] == 't' || text[value.Begin] == 'f') {
                next = text[value.Begin] == 't' ? "false" : "true";
            } else {
                next = OneOf(numbers);
            }
        }
        text.replace(value.Begin, value.Size, next);
    }

    RandomState _random;
    const std::vector<std::size_t>& _fields;
};

}

class SavedGame : public testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(Part, SavedGame, testing::Range(0, Parts));

/// Nothing that a text holds may crash the game or touch the one that runs; a text that does load
/// can be played.
TEST_P(SavedGame, MayHoldAnything)
{
    GameDriver game;
    for (int turn = 0; turn < 5; ++turn) {
        game.PlaceWorker(game.Cell("MH02"));
        game.AnswerAll();
        game.EndTurn();
    }
    game.AnswerAll();
    const std::string sound = game.Save();
    const auto fields = FieldsOf(sound);
    std::string running = sound;
    int played = 0;
    for (int seed = GetParam() * TextsInPart; seed < (GetParam() + 1) * TextsInPart; ++seed) {
        SCOPED_TRACE(seed);
        const std::string text = Damage(seed, fields)(sound);
        try {
            GameModelProvider::IstantiateWith(text);
        } catch (const FormatError&) {
            continue;
        }
        EXPECT_EQ(game.Save(), running) << "a refused text has changed the game";
        ++played;
        game.Load(text);
        game.EndTurn();
        GameDriver::TakeErrors();
        running = game.Save();
    }
    EXPECT_GT(played, TextsInPart / 5) << "the damage hardly ever gets past the reader";
}
