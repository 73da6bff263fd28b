/*
 * Hands out cells to the first peoples: tribes around the player's village, and the societies of
 * the land map. On the land map the cells with a people of their own come first, then the free dry
 * cells in random order, and those still without a society may join one nearby. The later steps go
 * by whether a cell has a society yet, so the order of the steps must stay.
 */
#include "events/world/generation/start_societies.h"

#include "core/base/math_utility.h"
#include "core/base/random.h"
#include "core/rules/global.h"
#include "societies/society_controller.h"

namespace {

using CellIds = std::vector<std::string_view>;

constexpr float EasyModePopulationLimitDebuff = 0.7f;
constexpr float ShareOfSavages = 0.2f; // of the number of cults
constexpr std::string_view IndividualSocietiesCells[] = {"EV04", "EV03", "ES01", "ES02"};

/// One cell is drawn from each group.
struct StartCellsHelper {
    std::string_view StartCell;
    std::vector<CellIds> Groups;
};

// With MH12 as the start cell this gives MH02, MH04 and either MS08 or MH16. The groups of a row
// share no cell, so no cell comes twice. A start cell without a row gives an empty list, and
// InitStartSocieties then makes no tribe.
CellIds DrawCellsOfTribes()
{
    const StartCellsHelper places[] = {
        {"MH12", {{"MH02"}, {"MH04"}, {"MS08", "MH16"}}},
        {"MH14", {{"MH02"}, {"MH04"}, {"MS03", "MS08", "MH12", "MH16"}}},
        {"MH16", {{"MH02"}, {"MH04"}, {"MS03", "MH12"}}},
        {"MH02", {{"MH14"}, {"MH12", "MS03"}, {"MH16", "MS08"}}},
        {"MH04", {{"MH14"}, {"MH12", "MS03"}, {"MH16", "MS08"}}},
    };
    CellIds cells;
    for (const auto& [startCell, groups] : places)
        if (startCell == Global::StartCell())
            for (const CellIds& group : groups)
                cells.push_back(RandomElement(group));
    return cells;
}

// Multiplies what the record already holds, so a society may pass here only once: a second time
// would leave 0.49 of the increment instead of 0.7.
void SlowDownInParadise(const SocietyContext& society)
{
    if (Global::BonusSelected("start_land_paradise"))
        society.Record()->PopulationLimitIncrement *= EasyModePopulationLimitDebuff;
}

/// The cell gets its people also when no cult is left for a society of their own.
SocietyContext* SettleRegion(CellContext& cell, std::string_view cultId = {})
{
    SocietyContext* society = SocietyController::Instance().CreateSocietyAtVarnuMap(cell.ID(), cultId);
    if (!society) {
        const int people = Global::GetRegionPopulation(cell.ID());
        // Whole numbers: 1234 people become 123, and fewer than ten become none.
        cell.SetPopulation(Global::GameParamSelected("mode_mummy") ? people / 10 : people);
        return nullptr;
    }
    cell.SetPopulation(society->Population());
    if (IsOneOf(cell.ID(), {"ES01", "ES02", "EV04"}))
        society->PlayerRelationship().SetLevelSilent(static_cast<float>(Global::Random(0, 60)));
    SlowDownInParadise(*society);
    return society;
}

void SettleUpperVarnu()
{
    const std::vector<CellContext*> valley = GameContext::Current().GetCells(Consts::Cells::UpperVarnu);
    // The first cell founds the society and the others join it, so the order of the list decides
    // which is the founder.
    SocietyContext& society = *SettleRegion(*valley.front(), SocietyContext::UpperVarnuCult);
    society.PlayerRelationship().SetLevelSilent(70);
    for (CellContext* cell : std::span(valley).subspan(1)) {
        SocietyController::Instance().AddCellToSociety(*cell, society, true);
        cell->SetPopulation(Global::GetRegionPopulation(cell->ID()));
    }
}

void SettleOrdinaryPeoples(const std::vector<CellContext*>& cells)
{
    const auto cults = static_cast<float>(GameContext::Current().SocietyCults.size());
    // Twelve cults give 2.4, so two peoples of savages.
    int savages = MathUtility::RoundHalfToEven(cults * ShareOfSavages);
    for (CellContext* cell : cells) {
        const SocietyContext* society = SettleRegion(*cell);
        // A cell passed over here uses up none of the savages, who go to later cells instead. The
        // caller has shuffled the cells, so chance decides where they live.
        if (!society || savages < 1 || cell->ID().starts_with("ED") || IsOneOf(cell->ID(), {"EV01", "EZ02"}))
            continue;
        society->Record()->NonColonized = true;
        society->PlayerRelationship().SetLevelSilent(80);
        --savages;
    }
}

void JoinPeopleInReach(CellContext& cell)
{
    const GameContext& game = GameContext::Current();
    // The first ordinary society in the order of the connected cells is taken. With none in reach
    // the cell stays without.
    for (const auto& [id, ring] : game.GetConnectedCells(cell.ID(), 3))
        if (SocietyContext* society = SocietyContext::Of(game.GetCell(id)); society && society->IsOrdinary())
            return SocietyController::Instance().AddCellToSociety(cell, *society);
}

}

void InitStartSocieties()
{
    CellIds cells = DrawCellsOfTribes();
    while (!cells.empty()) {
        // A view of its own, since a reference into the list could change while std::erase moves
        // the elements.
        const std::string_view id = RandomElement(cells);
        std::erase(cells, id);
        if (auto* tribe = SocietyController::Instance().CreateSociety(Consts::SocietyTemplate::Libyans, id, false)) {
            SlowDownInParadise(*tribe);
            tribe->SetArmy(tribe->ArmyLimit());
        }
    }
}

void GenerateSocietiesOnVarnuMap()
{
    const GameContext& game = GameContext::Current();
    if (!Global::GameParamSelected("company_sandbox"))
        SettleUpperVarnu();
    SettleRegion(game.GetCell("ED01"), "ed01_chiefdom");
    SettleRegion(game.GetCell("ED02"), "ed02_chiefdom");
    SettleRegion(game.GetCell(Consts::Cells::Capital), Consts::Cults::Horus);
    for (CellContext* cell : game.GetCells(IndividualSocietiesCells))
        SettleRegion(*cell);

    // Gathered only now, as the cells settled above must not be among them. In a sandbox game
    // Upper Varnu has not been settled, so its dry cells can be.
    std::vector<CellContext*> rest = game.Varnu->CellsWhere(
        [](const CellContext& cell) { return !cell.HasSociety() && cell.LandscapeId() != Consts::LandscapeType::Sea; });
    Shuffle(rest);
    SettleOrdinaryPeoples(rest);
    for (CellContext* cell : rest)
        if (!cell->HasSociety())
            SocietyController::Instance().AddSocietyFromNearCell(*cell);
    for (CellContext* cell : rest)
        if (!cell->HasSociety())
            JoinPeopleInReach(*cell);
}
