/*
 * Turns a building into the row that its card shows, with a tooltip made of its state, price,
 * description and bonus. For a building that cannot be started, the state text also tells what
 * stands in the way. All of it is read from the game context during the call, so a row does not
 * follow later changes and has to be made again.
 */
#include "view/hud/buildings/building_view.h"

#include "core/game_context.h"
#include "core/settings/localization_manager.h"
#include "shell/common/qt_text.h"
#include "shell/common/sprite_providers.h"

namespace {

/// What the regions say that hold such a cell of the level, each once.
QStringList RegionMessages(const BuildingLevel& level, bool (*isInTheWay)(const CellContext&),
                           const std::string& (DirectionContext::*message)() const)
{
    const GameContext& game = GameContext::Current();
    QStringList messages;
    // Cells and regions that are not found are passed over. Three matching cells in two regions
    // give three messages, of which the repeated one is removed below, by its translated text.
    for (const std::string& id : level.Cells)
        if (const CellContext* cell = game.FindCell(id); cell && isInTheWay(*cell))
            if (const DirectionContext* region = FindIn(game.Directions, cell->Direction()))
                messages << ToQt(LM((region->*message)()));
    messages.removeDuplicates();
    return messages;
}

/// Only the first kind of obstacle is told.
QStringList Obstacles(const BuildingLevel& level)
{
    // The order of the checks decides what the player reads: another building in progress, techs,
    // buildings, an event, unexplored cells, societies. Within one kind all that is lacking is
    // listed.
    const GameContext& game = GameContext::Current();
    if (game.CurrentBuilding())
        return {ToQt(LM("ui_build_another_building_on_progress"))};

    QStringList lacking;
    for (const std::string& id : level.RequiredTechs)
        if (const TechContext* tech = FindIn(game.Techs, id); tech && !tech->Explored())
            lacking << ToQt(LM("ui_techs_in_requirements") + " " + LM(tech->Name()));
    if (!lacking.isEmpty())
        return lacking;

    // The ids are those of levels, not of buildings: the owner is looked up first and then asked
    // for that level. An id without an owner is passed over.
    for (const std::string& id : level.RequiredBuildings)
        if (const BuildingContext* other = BuildingContext::GetBuildingForLevel(id);
            other && !other->FindLevel(id)->Builded)
            lacking << ToQt(LM("ui_buildings_in_requirements") + " " + LM(other->Record().Name));
    if (!lacking.isEmpty())
        return lacking;

    // Hides the obstacles on the cells for as long as the event is required.
    if (level.IsRequiredEvent)
        return {ToQt(LM(level.RequiredText))};
    lacking = RegionMessages(
        level, [](const CellContext& cell) { return !cell.IsExplored(); }, &DirectionContext::ExploreMessage);
    if (!lacking.isEmpty())
        return lacking;
    return RegionMessages(
        level, [](const CellContext& cell) { return cell.HasSociety(); }, &DirectionContext::ControlMessage);
}

std::string StateText(const BuildingContext& building)
{
    // A finished building is told apart first, as it shows no price.
    if (building.AllLevelsBuilded())
        return LM("ui_build_builded_all");
    const BuildingLevel& level = building.Level();
    // The price is rounded up, so 12.2 is shown as 13.
    const std::string prices = LM("ui_build_prices", std::ceil(level.Price), level.Complexity);
    if (building.IsOnProgress())
        return LM("ui_build_on_progress") + prices;
    if (building.CanBeBuilded())
        return LM("ui_build_can_be_build") + prices;
    return LM("ui_build_cant_build") + prices
           + LM("ui_build_required", Obstacles(level).join(ToQt(LocalizationManager::Mark(','))).toStdString());
}

std::string BuildingTooltip(const BuildingContext& building)
{
    const Building& record = building.Record();
    const BuildingLevel& level = building.Level();
    std::string text = "<color=blue>" + LM(record.Name);
    // A building with a single level shows no count. With three levels and CurrentLevel at 1 it
    // reads "1/3", and "3/3" once all are built, whatever CurrentLevel is then.
    if (const int count = int(record.Levels.size()); count > 1)
        text += " " + std::to_string(building.AllLevelsBuilded() ? count : record.CurrentLevel) + "/"
                + std::to_string(count);
    text += "</color>\n" + StateText(building) + "\n" + LM(record.Description) + "\n";
    if (level.Cells.size() > 1)
        text += LM("ui_build_count", int(level.Cells.size())) + "\n";
    return text + LM(level.BonusDescription);
}

}

BuildingView BuildingView::Of(const BuildingContext& building)
{
    const Building& record = building.Record();
    QStringList arrows;
    for (const std::string& arrow : record.Arrows)
        arrows << ToQt(arrow);
    // A building in progress counts as within reach, even when CanBeBuilded is false for it.
    return {.key = ToQt(record.ID),
            .Name = ToQt(LM(record.Name)),
            .Picture = QUrl::fromLocalFile(FrescProvider::GetIcon(ToQt(record.ImageId))),
            .Place = building.Index(),
            .Arrows = arrows,
            .IsBuilt = building.Level().Builded,
            .IsWithinReach = building.CanBeBuilded() || building.IsOnProgress(),
            .Tooltip = ToQt(BuildingTooltip(building))};
}
