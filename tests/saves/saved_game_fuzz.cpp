/*
 * Loads thousands of damaged saves to show that a bad text is either refused without a trace or
 * gives a game that can be played on. A prepared game is saved once as the sound text; Damage
 * changes a copy of it according to a seed, and TryDamaged loads the result and plays a turn.
 * TryDamagedSideBySide forks processes that share out the seeds and report through shared memory,
 * and the parent then judges their exit codes and how many texts were loaded.
 */
#include "core/settings/config.h"
#include "core/base/random_state.h"
#include "events/engine/globals.h"
#include "game_driver.h"
#include "playtest/sensible/player.h"
#include "societies/society.h"
#include "societies/society_context.h"
#include "tasks/framework/task_template.h"
#include "tasks/land/nature/cell_features.h"
#include "tasks/land/nature/vegetation.h"
#include "world/building.h"
#include "world/strategic_improvement.h"

#include <boost/json/serialize.hpp>
#include <gtest/gtest.h>

#include <thread>

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

// The number of damaged texts for each of the three tests; the uncut games, which take longer to
// read, get far fewer.
constexpr int SmallTexts = 10000, FullTexts = 400, LateTexts = 160;

// Play uses MH02, MH04, ED03 and ED04, so these must stay in the list for the game that CutDown
// shortens.
constexpr const char* KeptCells[] = {"MH02", "MH04", "MS02", "MS04", "ED03", "ED04", "ED05", "EZ01"};

bool IsKept(std::string_view cellId)
{
    return std::ranges::find(KeptCells, cellId) != std::end(KeptCells);
}

/// A game in which something of every sort goes on.
void Play(GameDriver& game)
{
    for (int turn = 0; turn < 5; ++turn) {
        game.PlaceWorker(game.Cell("MH02"));
        game.AnswerAll();
        game.EndTurn();
    }
    game.AnswerAll();
    game.Cell("ED03").AddStrategicImprovement(*FindIn(game.Game().StrategicImprovements, "pastures"));
    for (const char* id : {"MH02", "MH04", "ED04"}) {
        CellContext& cell = game.Cell(id);
        TaskTemplate::CreateTaskFrom<AcaciaTaskTemplate>(cell);
        TaskTemplate::CreateTaskFrom<HapiTaskTemplate>(cell);
        for (const char* event : {"RandomHardTime", "RandomBadOmen"})
            game.Events().AddClonedEventToQueue(event, &cell);
    }
    game.Settle();
    game.AnswerAll();
}

/// A realm full of tombs, with a wonder under way, neighbours that break away, and a war.
void PlayIntoTheLastTrial(GameDriver& game)
{
    Player player(game);
    // Questions are answered before each move and once more at the end. The game may also stop
    // before turn 294 if no turn can be ended, and the checks below then tell whether the wanted
    // events were reached.
    for (player.Answer(); game.Game().Turn() < 294 && game.CanEndTurn(); player.Answer()) {
        player.Move();
        game.EndTurn();
    }
    game.Cell("ED07").SocietyContext()->PlayerRelationship().SetLevel(0);
    game.Game().ResourcesContext["army"].SetCount(0); // or nobody dares
    game.Game().RunEvent("WarEvent");
    game.Settle();
    player.Answer();
    for (const char* id : {"FirstIntermediatePeriod", "IbiPyramid", "WarEvent"})
        EXPECT_TRUE(game.Events().IsEventActive(id)) << id;
}

/// Records that an early game lacks.
void AddRareRecords(GameDriver& game)
{
    GameModel& model = game.Game().Model();
    const auto wonder = game.Game().GetUserWonder(model.DefaultWonders.front()->Id);
    wonder->BuildedWonder = std::make_shared<WonderSettings>();
    Global::GlobalsEvent().Sandbox_CompletedWonders.push_back(std::make_shared<CompletedWonder>());
    model.CurrentBuilding = MakeRecord<BuildingTask>();
    // The source is made from the model ID of the building, so the building has to exist first.
    model.CurrentBuilding->source = MakeRecord<Source>(model.CurrentBuilding->ModelID(), "builds");
    model.Societies.front()->Relationships.push_back(MakeRecord<SocietyRelationship>());
    game.Game().GetImprovementModifiers("houses");
}

/// Leaves a few cells and a few definitions of each sort: such a text is read many times faster. The game is to
/// be loaded anew from what it saves afterwards.
void CutDown(GameModel& game)
{
    auto connections = Config::Load<CellConnection>("cell_connections");
    std::erase_if(connections, [](const auto& cell) { return !IsKept(cell->CellId); });
    // Kept cells must also forget their removed neighbours, or a connection would name a cell that
    // is no longer on the map.
    for (const auto& cell : connections)
        std::erase_if(cell->ConnectedCellIds, [](const std::string& id) { return !IsKept(id); });
    // Stands in for the config file from here on, so that the next load finds the same few cells.
    GameDriver::Device().Files["config/cell_connections"] = boost::json::serialize(ToJson(connections));

    static constexpr std::size_t Few = 3;
    for (const std::string table : // or every load would bring their rows back
         {"regions", "cults", "directions", "strategic_resources", "technologies", "task_assets", "travels", "wonders",
          "architect_features", "improvements", "cult_actions", "strategic_improvement_upgrades"}) {
        auto rows = Config::LoadObject<Json>(table).as_array();
        rows.resize(std::min(rows.size(), Few));
        GameDriver::Device().Files["config/" + table] = boost::json::serialize(rows);
    }

    // The smaller of the two sizes is taken because resize would otherwise fill a shorter list up
    // with empty entries.
    const auto shorten = [](auto&... lists) { (lists.resize(std::min(lists.size(), Few)), ...); };
    for (const auto& map : {game.City, game.Varnu}) {
        std::erase_if(map->Cells, [](const auto& cell) { return !IsKept(cell->ID); });
        for (const auto& cell : map->Cells)
            shorten(cell->Borders);
        shorten(map->MapObjects);
    }
    for (const auto& resource : game.Resources)
        shorten(resource->Sources);
    shorten(game.Regions, game.Cults, game.Directions, game.CultResources, game.StrategicResources, game.Techs,
            game.Bonuses, game.GameParams, game.TaskAssets, game.Travels, game.DefaultWonders, game.WonderForms,
            game.WonderSizes, game.WonderGalleries, game.WonderFinishes, game.ArchitectFeatures, game.Improvements,
            game.CultActions, game.StrategicImprovements, game.StrategicImprovementUpgrades, game.GalleryConcepts);
}

/// Where the fields of the game itself begin, so that a single number is hit as often as a whole map.
std::vector<std::size_t> FieldsOf(const std::string& text)
{
    std::vector<std::size_t> fields;
    // Depth 1 is the inside of the outermost object, so commas of nested lists and objects do not
    // count, nor do those within quotes. For {"a":1,"b":[2,3],"c":4} the result is 6, 16 and the
    // length 23; the comma at 13 lies at depth 2.
    int depth = 0;
    bool isText = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        isText ^= text[i] == '"' && text[i - 1] != '\\';
        if (!isText)
            depth += (text[i] == '{' || text[i] == '[') - (text[i] == '}' || text[i] == ']');
        if (!isText && depth == 1 && text[i] == ',')
            fields.push_back(i);
    }
    // The end of the text closes the last field, as Place needs a following entry for the field it
    // picks.
    fields.push_back(text.size());
    return fields;
}

/// What a text may name, in quotes: types, cells, events, resources.
std::vector<std::string> Names()
{
    std::vector<std::string> names{"Globals", "RandomHardTime", "NoSuchEvent", "food", "army", "MH99"};
    names.insert(names.end(), std::begin(KeptCells), std::end(KeptCells));
    for (const ClassList& folder : AllClassLists())
        for (const auto& classOf : folder)
            names.push_back(classOf().Name);
    // Quoted here, so that a name can replace a string value together with its quotes.
    for (std::string& name : names)
        name = '"' + name + '"';
    return names;
}

/// Breaks a text in one place or two. Damage that leaves it well written gets farthest, so most is of
/// that sort: one value in the place of another.
class Damage {
public:
    // The same seed gives the same damage, so a text can be made again from its number. The fields
    // are held by reference and must outlive this object.
    Damage(std::uint32_t seed, const std::vector<std::size_t>& fields) : _random(seed), _fields(fields) {}

    std::string operator()(std::string text)
    {
        // The upper bound of Range is not included: this gives one or two damages, and one in five
        // of them goes to Break.
        for (int damages = _random.Range(1, 3); damages > 0; --damages)
            if (_random.Range(0, 5) == 0)
                Break(text);
            else
                Exchange(text);
        return text;
    }

private:
    // Picks a field first and then a place in it, which gives a short field the same chance as a
    // long one. The fields were measured on the sound text, and an earlier damage may have
    // shortened this one, hence the limit at its present size.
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
            // The place may be the very end, where there is no character to change; otherwise one
            // of its eight bits is flipped.
            if (place < text.size())
                text[place] ^= 1 << _random.Range(0, 8);
            break;
        case 2:
            text.erase(place, _random.Range(1, 2000));
            break;
        case 3: // nested
            text.insert(place, std::string(_random.Range(1, 100000), _random.Range(0, 2) ? '[' : '{'));
            break;
        default: // huge, now and then larger than any game
            // Up to 4095 digits as a rule, and in one case of twenty up to 16777215.
            text.insert(place, _random.Range(1, _random.Range(0, 20) ? 1 << 12 : 1 << 24), '7');
        }
    }

    // A Size of 0 says that no value was found.
    struct Value {
        std::size_t Begin = 0, Size = 0;
    };
    /// The first simple value after a random place, in a field or in a list.
    Value Find(const std::string& text)
    {
        // A value follows a colon, a comma or an opening bracket. In {"a":12}, searched from the
        // start, the colon is at 4, so the value begins at 5 and ends before the brace at 7, with
        // size 2. Where a list, an object or a key follows, the search goes on from the next such
        // sign.
        for (std::size_t before = Place(text); (before = text.find_first_of(":,[", before)) != text.npos; ++before) {
            const std::size_t begin = before + 1;
            if (begin == text.size() || std::string_view("{[]").find(text[begin]) != std::string_view::npos)
                continue;
            const bool isText = text[begin] == '"';
            // Without a closing quote, find returns npos, and adding 1 wraps it to 0; the test
            // that end lies beyond begin then rejects it.
            const std::size_t end = isText ? text.find('"', begin + 1) + 1 : text.find_first_of(",]}", begin);
            if (end != text.npos && end > begin && text[end] != ':') // no key
                return {begin, end - begin};
        }
        return {};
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
        static const std::vector<std::string> names = Names();
        const Value value = Find(text);
        if (value.Size == 0)
            return;
        std::string next = OneOf(others);
        // In seven cases of eight the new value suits the old one: a truth value is reversed, and
        // a number or null becomes a number. A string becomes, three times in four, another simple
        // value from the same text, and otherwise a known name. The eighth case takes a value of
        // any other sort.
        if (_random.Range(0, 8) > 0) {
            if (text[value.Begin] == '"') {
                const Value other = Find(text);
                next = _random.Range(0, 4) ? text.substr(other.Begin, other.Size) : OneOf(names);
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

/// How far a process has come.
struct Progress {
    // Plain numbers, as they lie in memory shared between processes. Seed is the text in hand, so
    // it still names the right one after a process has died.
    int Seed = 0, Played = 0;
};

/// Nothing that a text holds may crash the game or touch the one that runs; a text that does load
/// can be played.
void TryDamaged(GameDriver& game, Progress& progress, int step, int limit)
{
    AddRareRecords(game);
    const std::string sound = game.Save();
    const auto fields = FieldsOf(sound);
    // What the game in memory should save as: the sound text at first, later the state after the
    // last text that was loaded.
    std::string running = sound;
    // With 16 processes, the one that starts at 3 takes 3, 19, 35 and so on, so no text is tried
    // twice.
    for (; progress.Seed < limit; progress.Seed += step) {
        SCOPED_TRACE(progress.Seed);
        try {
            game.Load(Damage(progress.Seed, fields)(sound));
            ++progress.Played;
            if (game.CanEndTurn()) // it may have ended
                game.EndTurn();
            running = game.Save();
        } catch (const FormatError&) {
            EXPECT_EQ(game.Save(), running) << "a refused text has changed the game";
        }
        // Errors reported about a damaged text are expected and must not be counted against the
        // next one.
        GameDriver::TakeErrors();
    }
}

/// Shares the texts out among processes, one for each core: a process holds only one game.
void TryDamagedSideBySide(int texts, void (*prepare)(GameDriver& game))
{
    // hardware_concurrency may return 0 when the number is unknown, so at least one process is
    // used, and at most 16.
    const int parts = static_cast<int>(std::clamp(std::thread::hardware_concurrency(), 1u, 16u));
    void* memory = mmap(nullptr, parts * sizeof(Progress), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    ASSERT_NE(memory, MAP_FAILED);
    Progress* const progress = static_cast<Progress*>(memory);
    // Output still in the buffers would be copied by fork and printed again by the children.
    std::fflush(nullptr);
    std::vector<pid_t> children;
    for (int part = 0; part < parts; ++part) {
        // Written before the fork, so that the child finds its first seed and the parent has a
        // number even if the child dies at once.
        progress[part] = {part, 0};
        children.push_back(fork());
        ASSERT_GE(children.back(), 0);
        if (children.back() > 0)
            continue;
        {
            // The braces end the game's life before std::exit, which does not destroy local
            // objects.
            GameDriver game({.Alive = true});
            prepare(game);
            TryDamaged(game, progress[part], parts, texts);
        }
        // The child must leave here, or it would go on with the parent's loop. A failed
        // expectation becomes exit code 1, which the parent sees as a status other than 0.
        std::exit(testing::Test::HasFailure()); // looks for leaks too
    }
    int played = 0;
    for (int part = 0; part < parts; ++part) {
        int status = -1;
        EXPECT_EQ(waitpid(children[part], &status, 0), children[part]);
        EXPECT_EQ(status, 0) << "see above; this process came to text " << progress[part].Seed << " of " << texts;
        played += progress[part].Played;
    }
    munmap(memory, parts * sizeof(Progress));
    // Guards the test itself: of 10000 texts more than 2000 must load, and at least one must not.
    EXPECT_GT(played, texts / 5) << "the damage hardly ever gets past the reader";
    EXPECT_LT(played, texts) << "nothing is refused";
}

}

TEST(SavedGame, MayHoldAnything)
{
    TryDamagedSideBySide(SmallTexts, [](GameDriver& game) {
        Play(game);
        CutDown(game.Game().Model());
        // The lists were cut in memory, so the game is built again from its own save before it
        // serves as the sound text.
        game.SaveAndLoad();
        GameDriver::TakeErrors();
    });
}

TEST(SavedGame, OfFullSizeMayHoldAnything)
{
    // Nothing is cut here, so the damage falls on the whole map and the full tables.
    TryDamagedSideBySide(FullTexts, Play);
}

TEST(SavedGame, OfALateRealmMayHoldAnything)
{
    TryDamagedSideBySide(LateTexts, PlayIntoTheLastTrial);
}
