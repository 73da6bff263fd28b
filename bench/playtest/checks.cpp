#include "playtest/checks.h"

#include "core/game_context.h"

#include <boost/json/parse.hpp>
#include <boost/json/serialize.hpp>

#include <cmath>
#include <set>

namespace {

namespace json = boost::json;

void Require(bool holds, const std::string& otherwise)
{
    if (!holds)
        throw std::runtime_error(otherwise);
}

/// Every load seeds the chance anew and has the ground drawn again.
bool MayDiffer(std::string_view key)
{
    return key == "RandomState" || key == "TerrainNotInSync";
}

void Compare(const json::value& before, const json::value& after, const std::string& path)
{
    if (before.is_object() && after.is_object() && before.get_object().size() == after.get_object().size()) {
        auto other = after.get_object().begin();
        for (const auto& [key, value] : before.get_object()) {
            Require(key == other->key(),
                    path + " has " + std::string(other->key()) + " in place of " + std::string(key));
            if (!MayDiffer(key))
                Compare(value, other->value(), path + '/' + std::string(key));
            ++other;
        }
    } else if (before.is_array() && after.is_array() && before.get_array().size() == after.get_array().size()) {
        for (std::size_t i = 0; i < before.get_array().size(); ++i)
            Compare(before.get_array()[i], after.get_array()[i], path + '/' + std::to_string(i));
    } else if (before != after) {
        throw std::runtime_error(path + " was saved as " + serialize(before).substr(0, 2000) + " and reads back as "
                                 + serialize(after).substr(0, 2000));
    }
}

}

void CheckRealm(const GameContext& game)
{
    for (const auto& resource : game.ResourcesContext.Resources())
        Require(std::isfinite(resource->Count()) && resource->Count() >= 0 && std::isfinite(resource->Production()),
                resource->ID() + " stands at " + std::to_string(resource->Count()));
    Require(game.Population() > 0, "nobody is left alive");
    Require(game.BusyWorkers() <= game.Population(), "more people are busy than there are");
    for (const CellContext* cell : game.AllCells()) {
        std::set<std::string> names;
        for (const auto& task : cell->AssignedTasks())
            Require(names.insert(task->Name()).second, cell->ID() + " holds " + task->Name() + " twice");
    }
}

void CheckChosen(const GameContext& game, const std::string& choiceId)
{
    const auto isIt = [&](const auto& card) { return card->ID == choiceId && card->Selected; };
    Require(std::ranges::any_of(game.Model().Bonuses, isIt) || std::ranges::any_of(game.Model().GameParams, isIt),
            "there is no choice " + choiceId);
}

void CheckSameSave(const std::string& before, const std::string& after)
{
    Compare(json::parse(before), json::parse(after), "");
}
