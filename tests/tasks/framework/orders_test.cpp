/*
 * Leads one cell through the states that decide whether an order can be given, and compares what
 * Orders::LockOn reports with what the button does. The steps build on each other: the worker
 * placed first stays while the owner and then the exploration change.
 */
#include "tasks/framework/orders.h"

#include "../../world/small_world.h"
#include "societies/society_context.h"

#include <gtest/gtest.h>

TEST(Orders, AreTakenOnlyByOwnPeopleOnKnownLand)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    const auto task = world.Assign(cell, "task_menu");
    task->SetActivatedAbilities({{.Name = "ability_default"}});
    const auto button = task->Task().ActivatedAbilities.front();
    const auto lock = [&] { return Orders::LockOn(cell, &task->Task()); };

    EXPECT_EQ(lock(), OrderLock::NoWorker);
    EXPECT_FALSE(button->Press());
    ASSERT_TRUE(Orders::PlaceWorker(cell));
    EXPECT_TRUE(button->CanPress());

    const auto people = MakeRecord<Society>();
    people->Id = "neighbours";
    people->ControlType = SocietyControlType::Dependent;
    people->Relationships.emplace_back(MakeRecord<SocietyRelationship>())->TargetSocietyId = "player";
    world.Game().Societies().Set(people->Id, std::make_shared<SocietyContext>(people));
    cell.SetSocietyId(people->Id);
    EXPECT_EQ(lock(), OrderLock::Strangers);
    EXPECT_FALSE(button->Press());
    // The society context shares this record, so the change counts at once without setting the
    // society again.
    people->ControlType = SocietyControlType::Controlled;
    EXPECT_EQ(lock(), OrderLock::None);

    cell.SetIsExplored(false);
    EXPECT_EQ(lock(), OrderLock::NotOffered);
}
