/*
 * Checks how a CharacteristicCollection turns numbers into named states, and how it changes and
 * copies them. Each case uses a collection of its own.
 */
#include "tasks/framework/characteristics.h"

#include <gtest/gtest.h>

using Type = CharacteristicType;
using C = Characteristic;

TEST(Characteristics, AreReadByNamedStates)
{
    // The pairs 32 and 33, 66 and 67, and 49 and 50 stand on both sides of a border, so moving a
    // border by one breaks a case.
    const struct {
        CharacteristicType OfType;
        float Value;
        std::string_view State;
    } cases[] = {
        {Type::Relationship, 32, C::Aggressive},
        {Type::Relationship, 33, C::Distrustful},
        {Type::Relationship, 66, C::Distrustful},
        {Type::Relationship, 67, C::Friendly},
        {Type::Relationship, 100, C::Friendly},
        {Type::Danger, 0, C::DangerWeak},
        {Type::Danger, 80, C::DangerVeryStrong},
        {Type::Lethality, 40, C::LethalityStrong},
        {Type::Infectiousness, 10, C::InfectiousnessWeak},
        {Type::Domesticated, 49, C::DomesticatedFalse},
        {Type::Domesticated, 50, C::DomesticatedTrue},
        {Type::CityBinded, 100, C::CityBindedTrue},
    };
    for (const auto& [type, value, state] : cases) {
        CharacteristicCollection collection;
        collection.Add({type, value});
        EXPECT_TRUE(collection.StateIn(type, state)) << state << " at " << value;
    }
}

TEST(Characteristics, StayWithinTheirRangeAndNeverAppearByThemselves)
{
    CharacteristicCollection animal, other;
    animal.Add({Type::Relationship, 98});
    // 98 + 3 would be 101 and is held at 100; the -5 below is held at 0.
    animal.Change(Type::Relationship, 3);
    EXPECT_EQ(animal.Get(Type::Relationship), 100);
    animal.Set(Type::Relationship, -5);
    EXPECT_EQ(animal.Get(Type::Relationship), 0);
    // Changing a characteristic that was never added does not create it, and reading it gives -1.
    animal.Change(Type::Danger, 10);
    EXPECT_FALSE(animal.Has(Type::Danger));
    EXPECT_EQ(animal.Get(Type::Danger), -1);

    other.Add({Type::Danger, 70});
    other.Add({Type::Relationship, 55});
    // Copying overwrites what the target already has: Relationship becomes 55, while Danger is not
    // taken over.
    animal.CopyFrom(other);
    EXPECT_EQ(animal.Get(Type::Relationship), 55);
    EXPECT_FALSE(animal.Has(Type::Danger));
}
