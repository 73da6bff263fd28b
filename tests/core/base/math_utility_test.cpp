/*
 * Pins down the number rules of the game: how values are cut, rounded, written for players and
 * read back, and how resources are sorted.
 */
#include "core/base/math_utility.h"

#include "core/base/json_fields.h"

#include <gtest/gtest.h>

TEST(MathUtility, CutsAndRoundsAsTheRulesDo)
{
    // Cutting goes towards zero on both sides: 12.37 * 10 is 123.7, cut to 123, which gives 12.3,
    // and the negative value gives -12.3, not -12.4.
    EXPECT_EQ(MathUtility::UnsignedToFloor(12.37f, 10), 12.3f);
    EXPECT_EQ(MathUtility::UnsignedToFloor(-12.37f, 10), -12.3f);
    EXPECT_EQ(MathUtility::UnsignedToFloor(0.99f, 10), 0.9f);
    EXPECT_EQ(MathUtility::UnsignedToFloor(5, 10), 5);
    EXPECT_EQ(MathUtility::RoundInt(-17, 5), -15);
    EXPECT_EQ(MathUtility::RoundInt(17, 0), 0);
    EXPECT_EQ(MathUtility::RoundHalfToEven(2.5f), 2);
    EXPECT_EQ(MathUtility::Floor(-0.5f), -1);
}

TEST(MathUtility, WritesNumbersAsPlayersReadThem)
{
    EXPECT_EQ(MathUtility::ToShortText(2), "2");
    EXPECT_EQ(MathUtility::ToShortText(2.46f), "2.5");
    // As a float, 0.35 lies just below 0.35, so rounding its exact value would give 0.3. The same
    // holds for 1.255 below.
    EXPECT_EQ(MathUtility::ToShortText(0.35f), "0.4");
    EXPECT_EQ(MathUtility::ToShortText(-0.04f), "0");
    EXPECT_EQ(MathUtility::ToShortText(1.255f, 2), "1.26");
    EXPECT_EQ(MathUtility::ToPlainText(2.46f), "2.46");
    EXPECT_EQ(MathUtility::ToPlainText(0.3f * 3), "0.9");
    // The result is limited to 2^96 - 1, the largest size of a 96-bit decimal.
    EXPECT_EQ(MathUtility::ToDecimalSafe(-1e30), "-79228162514264337593543950335");
    EXPECT_EQ(MathUtility::ToDecimalSafe(12.5), "12.5");
}

TEST(MathUtility, ReadsBothDecimalMarks)
{
    EXPECT_EQ(MathUtility::Parse("2,5"), 2.5f);
    EXPECT_EQ(MathUtility::Parse(" +2.5"), 2.5f);
    for (const char* text : {"2.5 spears", "1 2", "1+2", " ", ""})
        EXPECT_THROW(MathUtility::Parse(text), FormatError);
}

TEST(ResourceOrder, PutsUnknownResourcesFirst)
{
    std::vector<std::string> ids{"authority", "food", "gold"};
    std::ranges::sort(ids, ResourceOrder());
    EXPECT_EQ(ids, (std::vector<std::string>{"gold", "food", "authority"}));
}
