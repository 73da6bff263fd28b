/*
 * Gives a cell to the cult of ptah and takes it back. The gift lowers the cost of worship and the
 * cell's productivity together, both survive a load, and the refusal restores both but starts an
 * event of divine wrath.
 */
#include "tasks/improvements/wonders/temple_lands.h"

#include "events/random/realm/temple_lands_request.h"
#include "tasks/land/wilderness.h"

TEST(TempleLands, MakeWorshipCheaperUntilTheyAreTakenBack)
{
    Wilderness game;
    const auto ptah = [&] { return FindIn(game.Game().Cults, "ptah"); };
    // Makes a new selection task each time and reports whether its button could be pressed; before
    // the technologies are explored it can't.
    const auto give = [&] {
        TaskTemplate::CreateTaskFrom<SelectTempleLandsTemplate>(game.Land());
        return game.Press(game.Land(), SelectTempleLandsTemplate::TaskName, "ability_temple_lands_ptah_name");
    };
    EXPECT_FALSE(give());
    for (const auto& tech : game.Game().Model().Techs)
        tech->Explored = true;
    EXPECT_TRUE(give());
    EXPECT_TRUE(give()) << "the same land counts once";
    EXPECT_TRUE(game.Game().GetEvent<Events::RandomTempleLands>()->Selected);
    game.SaveAndLoad();
    EXPECT_FLOAT_EQ(ptah()->WorshipDiscount().MultiplyModifier, 0.95f);
    EXPECT_FLOAT_EQ(game.Land().ProductivityModifier(), 0.8f);

    ASSERT_TRUE(game.Press(game.Land(), TempleLandsTaskTemplate::TaskName, "ability_temple_lands_refuse_name"));

    EXPECT_FLOAT_EQ(ptah()->WorshipDiscount().MultiplyModifier, 1);
    EXPECT_FLOAT_EQ(game.Land().ProductivityModifier(), 1);
    EXPECT_TRUE(game.Events().IsEventActive("GeneralWrathOfGods"));
}
