/*
 * Brings a trouble onto a fresh game, saves it, loads that text and saves again, then compares the
 * two JSON texts. Whatever the save writes but the load drops or alters turns up as a path in the
 * failure message. The bringers share one signature, so the test can loop over them as plain
 * function pointers.
 */
#include "core/saved_game/state_comparer.h"
#include "societies/attacks/cell_under_society_attack.h"
#include "societies/dealings.h"
#include "tasks/task_kind.h"

#include <boost/json/parse.hpp>

namespace {

void LoseADistrict(Dealings& game)
{
    game.Build(game.Cell("MH03"), "houses");
    SocietyController::Instance().AddCellToSociety(game.Cell("MH03"), game.Nome());
}

void MarchOnBoth(Dealings& game)
{
    Global::GlobalsEvent().SelectedStartBonusCult = "Horus";
    EXPECT_TRUE(game.Order(game.Village(), SocietyAbilities::Raid));
    EXPECT_TRUE(game.Order(game.Region(), SocietyAbilities::Raid));
}

void BeatARaidWhileTheNextOneComes(Dealings& game)
{
    CellContext& home = game.Cell(Global::StartCell());
    game.Tribe().SetArmy(40);
    // The next raid stands on the home before the win is reported, so the handler runs with an
    // attack still pending there.
    TaskTemplate::CreateTaskFrom(std::make_shared<CellUnderSocietyAttack>(
                                     game.Tribe(), home, AiAbilities::SocietyRaidPlayer, "", "raid", "icon_fist"),
                                 home);
    AiAbilities::OnAiRaidCombatComplete(CombatResult::PlayerWin, game.Tribe(), home);
}

void ThinAnArmy(Dealings& game)
{
    // Integer division: 104 warriors lose 20, and fewer than five lose none.
    game.Nome().LoseWarriors(game.Nome().Army() / 5);
}

}

TEST(Troubles, ReadBackAsTheyWereSaved)
{
    using namespace ReflectionCompare;
    for (const auto bring : {LoseADistrict, MarchOnBoth, BeatARaidWhileTheNextOneComes, ThinAnArmy}) {
        Dealings game;
        game.Tribe().Record()->ImprovementProgress = 0.2f;
        game.Turns(1);
        bring(game);
        game.Settle();
        const std::string before = game.Save();
        game.Load(before);
        std::string differences;
        ObjectComparer([&](const Path& path) { differences += ToText(path) + '\n'; },
                       {"RandomState", "TerrainNotInSync", "SelectedStartBonusCult"}, 0)
            .AreEqual(boost::json::parse(before), boost::json::parse(game.Save()));
        EXPECT_EQ(differences, "");
    }
}
