/*
 * Makes the GameModel of a new game from the config tables, or reads one from a saved text, and
 * hands out the latest one. Both ways fill a fresh GameSession inside a Scope and pass it to
 * GameSession::Start as their last step, so an exception on the way starts nothing. Choices
 * carries the params, the bonuses and the tutorial switch from one game to the next. Maps come
 * with the new game or later, at once or over several frames, and _loadedMaps counts them up to 2.
 */
#include "core/saved_game/game_model_provider.h"

#include "core/settings/config.h"
#include "core/saved_game/game_check.h"
#include "core/game_context.h"
#include "core/settings/global_config.h"
#include "core/settings/global_state.h"
#include "core/settings/localization_manager.h"
#include "core/base/platform.h"
#include "core/base/random.h"
#include "events/engine/lazy_event_dictionary.h"
#include "events/progress/technologies/tech_event.h"
#include "societies/society.h"
#include "world/travel.h"

#include <boost/json/monotonic_resource.hpp>

namespace {

GameModelProvider& Latest()
{
    return GameSession::Latest().Part<GameModelProvider>();
}

template <class T>
void Load(Records<T>& records, std::string_view table)
{
    records = Config::Load<T>(table);
}

bool IsSelected(const Records<StartBonus>& choices, std::string_view id)
{
    return std::ranges::any_of(choices, [&](const auto& choice) { return choice->Selected && choice->ID == id; });
}

const char* ImprovementsTable(const GameModel& model)
{
    const bool isMicromanaged = IsSelected(model.GameParams, "micromanagement_construction");
    return isMicromanaged ? "improvements_micromanagement_construction" : "improvements";
}

const char* TechsTable(const GameModel& model)
{
    return IsSelected(model.GameParams, "mode_ufo") ? "technologies_alternative" : "technologies";
}

void ApplySettings(GameModel& model)
{
    const GlobalConfig& settings = GlobalConfig::Instance();
    model.CityName = LocalizationManager::Get(settings.CityName);
    model.Username = GlobalState::Instance().LastUsername();
    model.Turn = settings.StartTurn;
    model.Year = settings.StartYear;
    model.Nilometer = static_cast<float>(settings.NilometerLevel);
    model.PopulationLimit = settings.PopulationLimit;
    model.RiotChance = settings.RiotChance;
    model.RaidChance = settings.RaidChance;
    model.Population = settings.Population;
    model.SocialIcon = settings.DefaultSocialIcon;
    model.GameVersion = settings.Version;
}

/// The tables whose rows a game keeps from its first turn to its last.
void ForEachTable(GameModel& model, auto use)
{
    use(model.SocietyRelationships, "society_relationships");
    use(model.DefaultWonders, "wonders");
    use(model.WonderForms, "wonder_forms");
    use(model.WonderSizes, "wonder_sizes");
    use(model.WonderGalleries, "wonder_galleries");
    use(model.WonderFinishes, "wonder_finishes");
    use(model.ArchitectFeatures, "architect_features");
    use(model.Improvements, ImprovementsTable(model));
    use(model.StrategicResources, "strategic_resources");
    use(model.CultResources, "cult_resources");
    use(model.Techs, TechsTable(model));
    use(model.Cults, "cults");
    use(model.Directions, "directions");
    use(model.Regions, "regions");
    use(model.Travels, "travels");
    use(model.TaskAssets, "task_assets");
    use(model.CultActions, "cult_actions");
    use(model.StrategicImprovements, "strategic_improvements");
    use(model.StrategicImprovementUpgrades, "strategic_improvement_upgrades");
}

void LoadTables(GameModel& model)
{
    // These two stay out of ForEachTable, which also fills up loaded games: AddMissingRows would
    // bring back a society that now stands in RemovedSocieties, and a game that lacks a resource
    // is refused by CheckLoadedGame.
    Load(model.Resources, "resources");
    Load(model.Societies, "societies");
    ForEachTable(model, [](auto& records, const char* table) { Load(records, table); });
}

const std::string& KeyOf(const auto& row)
{
    // The key is picked at compile time: ID before Id before Name. The reference points into the
    // row, so the row must outlive it.
    if constexpr (requires { row.ID; })
        return row.ID;
    else if constexpr (requires { row.Id; })
        return row.Id;
    else
        return row.Name;
}

/// The rules name rows without asking whether they are there. A damaged game, or an older one, may lack some.
template <class T>
void AddMissingRows(Records<T>& records, std::string_view table)
{
    // Rows that the game has keep their state and place, and new ones go to the end: a game with A
    // and C and a table of A, B, C ends as A, C, B.
    for (const auto& row : Config::Load<T>(table))
        if (std::ranges::none_of(records, [&](const auto& known) { return KeyOf(*known) == KeyOf(*row); }))
            records.push_back(row);
}

/// What the player has unlocked in any game is kept in his options.
void LoadGallery(GameModel& model)
{
    Load(model.GalleryConcepts, "gallery_concepts");
    for (const auto& picture : model.GalleryConcepts) {
        picture->Unlocked = GlobalState::Instance().GetConcept(picture->Id);
        picture->Year = GlobalState::Instance().GetConceptYear(picture->Id);
    }
}

/// Every cell has a yield, if only of 0, of every resource.
void GenerateResources(const GameModel& model, const Map& map)
{
    // Yields that exist keep their amount, so a second run adds nothing. The map is const, but its
    // cells are reached through pointers and do change.
    for (const auto& cell : map.Cells)
        for (const auto& resource : model.Resources)
            if (std::ranges::none_of(cell->CellResources,
                                     [&](const auto& yield) { return yield->ResourceId == resource->ID; }))
                cell->CellResources.push_back(MakeRecord<CellResource>(resource->ID, 0.0f));
}

/// A game keeps some names as words. It may have been saved in another language than the player's.
void SayNamesAnew(GameModel& model)
{
    model.CityName = LocalizationManager::Get(GlobalConfig::Instance().CityName);
    for (const auto& travel : model.Travels)
        if (!travel->Name.empty())
            travel->Name = LM("travel_title_" + travel->Id);
    // DescribeAll is not given the model, so the caller first sets _gameModel and initializes
    // GameContext.
    Events::TechEvent::DescribeAll();
}

void FinishMaps(const GameModel& model)
{
    // The check goes first, as it throws on a null map, which GenerateResources would follow
    // without asking. Both maps and the resources have to be loaded by now.
    CheckMaps(model);
    GenerateResources(model, *model.City);
    GenerateResources(model, *model.Varnu);
}

}

GameModelProvider::~GameModelProvider()
{
    // _previousChoices outlives the session, so a new game that begins while none is running still
    // finds the last choices.
    if (_gameModel)
        _previousChoices = ChoicesOf(*_gameModel);
}

GameModelProvider::Choices GameModelProvider::ChoicesOf(const GameModel& game)
{
    // The rows are copied one by one. With shared pointers, a bonus changed in the next game would
    // change in the old one too.
    Choices choices{{}, {}, game.IsTutorialOn};
    for (const auto& bonus : game.Bonuses)
        choices.Bonuses.push_back(std::make_shared<StartBonus>(*bonus));
    for (const auto& parameter : game.GameParams)
        choices.GameParams.push_back(std::make_shared<StartBonus>(*parameter));
    return choices;
}

std::shared_ptr<GameModel> GameModelProvider::Model()
{
    if (!GameSession::IsRunning() || !Latest()._gameModel)
        InstantiateNewGame();
    return Latest()._gameModel;
}

void GameModelProvider::InstantiateNewGame(bool loadMaps)
{
    const bool wasPlaying = GameSession::IsRunning() && Latest()._gameModel;
    const Choices previous = wasPlaying ? ChoicesOf(*Latest()._gameModel) : _previousChoices;

    auto session = std::make_unique<GameSession>();
    {
        const GameSession::Scope making(*session);
        const auto model = MakeRecord<GameModel>();
        ApplySettings(*model);
        Load(model->GameParams, "game_params");
        // Params come fresh from the table and take over just the Selected flag, matched by ID.
        // Bonuses are taken over as whole rows, and the table is read when there are none.
        for (const auto& parameter : model->GameParams)
            for (const auto& known : previous.GameParams)
                if (known->ID == parameter->ID)
                    parameter->Selected = known->Selected;
        if (previous.Bonuses.empty())
            Load(model->Bonuses, "bonuses");
        else
            model->Bonuses = previous.Bonuses;
        model->IsTutorialOn = previous.IsTutorialOn;
        // Has to come after GameParams, whose Selected flags decide which tables of improvements
        // and technologies are read.
        LoadTables(*model);
        LoadGallery(*model);
        model->populationConsumption = MakeRecord<Source>(model->ModelID(), "workers");
        model->populationConsumption->Consumption = static_cast<float>(model->Population);
        // Must be set before InitializeMaps, which gets the model through GetGameModel.
        Instance()._gameModel = model;
        if (loadMaps)
            InitializeMaps();
    }
    GameSession::Start(std::move(session));
}

GameModel& GameModelProvider::ReloadConfigsByGameParams()
{
    GameModel& model = GetGameModel();
    const GameSession::Scope changing(GameSession::Latest());
    // Both lists are replaced, along with whatever state their rows had. The names of the other
    // tables do not depend on the params.
    Load(model.Improvements, ImprovementsTable(model));
    Load(model.Techs, TechsTable(model));
    return model;
}

std::string GameModelProvider::SerializeGameModel()
{
    GameModel& model = *Instance()._gameModel;
    // The generator lives outside the model, so its state is copied in to be saved.
    model.RandomState = Random::Instance().Rules;
    // This and the release below change the running game, not a copy. They come before ToGameText
    // so that the text is written without those events.
    model.AllEvents->CollectDeadEvents();
    model.AllEvents->Release("MapGenerator"); // large, and its work is done
    return ToGameText(model);
}

void GameModelProvider::IstantiateWith(std::string_view text)
{
    auto session = std::make_unique<GameSession>();
    try {
        const GameSession::Scope reading(*session);
        boost::json::monotonic_resource memory;
        const auto model = FromJson<std::shared_ptr<GameModel>>(ParseGameText(text, &memory));
        if (!model)
            throw FormatError("the text holds no game");
        // The steps below follow the map pointers and cells without asking, so they have to wait
        // for this check.
        CheckLoadedGame(*model);
        // Goes before ForEachTable: a params row that the text lacks brings its own Selected flag,
        // and that can decide which tables are read.
        AddMissingRows(model->GameParams, "game_params");
        AddMissingRows(model->Bonuses, "bonuses");
        ForEachTable(*model, [](auto& records, const char* table) { AddMissingRows(records, table); });
        for (const auto& map : {model->City, model->Varnu}) {
            for (const auto& cell : map->Cells)
                cell->TerrainNotInSync = !cell->TerrainId.empty();
            GenerateResources(*model, *map);
        }
        Instance()._gameModel = model;
        Instance()._loadedMaps = 2;
        GameContext::Current().Init();
        SayNamesAnew(*model);
    } catch (const FormatError&) {
        // Goes on unchanged, as its message already names the fault. Other standard exceptions are
        // turned into a FormatError below, so callers have one type to catch.
        throw;
    } catch (const std::exception& error) {
        throw FormatError(std::string("the saved game cannot be played: ") + error.what());
    }
    // Reached when all steps have gone through. After an exception the unfinished session is
    // dropped with its unique_ptr.
    GameSession::Start(std::move(session));
}

void GameModelProvider::InitializeMaps()
{
    GameModel& model = GetGameModel();
    const GameSession::Scope changing(GameSession::Latest());
    model.City = Config::LoadMap<Map>(GlobalConfig::Instance().CityMap);
    model.Varnu = Config::LoadMap<Map>(GlobalConfig::Instance().VarnuMap);
    FinishMaps(model);
    Instance()._loadedMaps = 2;
}

Routine GameModelProvider::InitializeMapsAsync()
{
    // Set back to 0 so that LoadedMaps can show the progress: 0, 1, 2.
    Latest()._loadedMaps = 0;
    for (const auto& [file, field] :
         {std::pair(&GlobalConfig::CityMap, &GameModel::City), std::pair(&GlobalConfig::VarnuMap, &GameModel::Varnu)}) {
        const std::string path = "maps/" + GlobalConfig::Instance().*file;
        // Shared, as the text may still arrive when the player has left.
        const auto text = std::make_shared<std::optional<std::optional<std::string>>>();
        // Two optionals tell three states apart: the outer one is empty until the answer arrives,
        // and the inner one is empty if the file is missing.
        Platform::Current().Resources.LoadTextInBackground(
            path, [text](std::optional<std::string> loaded) { *text = std::move(loaded); });
        while (!*text)
            co_await NextFrame{};
        if (!**text)
            throw FormatError(path + ": the file is missing");
        // Fetched after the wait, as the game may have been replaced meanwhile. The Scope is
        // opened after it too, so it is not held across a co_await.
        GameModel& model = GetGameModel();
        const GameSession::Scope changing(GameSession::Latest());
        model.*field = Config::Parse<std::shared_ptr<Map>>(path, ***text);
        ++Instance()._loadedMaps;
    }
    const GameSession::Scope changing(GameSession::Latest());
    // Has to wait for both maps, since CheckMaps holds the cells of City and Varnu together
    // against one table of connections.
    FinishMaps(GetGameModel());
}

int GameModelProvider::LoadedMaps()
{
    return Latest()._loadedMaps;
}
