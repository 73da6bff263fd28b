/*
 * Checks that a map keeps its entries in the order of adding and that references to them stay
 * valid as it grows.
 */
#include "core/base/ordered_map.h"

#include <gtest/gtest.h>

TEST(OrderedMap, KeepsItsEntriesInPlaceWhileOthersAreAdded)
{
    OrderedMap<std::string, std::string> map;
    map["grain"] = "a text that is long enough for the heap";
    // The right side is evaluated first, so its reference must survive the adding of "bread".
    map["bread"] = map["grain"];
    EXPECT_EQ(map["bread"], map["grain"]);
    EXPECT_EQ(map.begin()->first, "grain");
}

/// The same for a map that is looked through and for one with an index.
TEST(OrderedMap, FindsEveryKeyInTheOrderOfItsAdding)
{
    for (const int size : {10, 40}) {
        OrderedMap<std::string, int> map;
        for (int i = size; i > 0; --i)
            map[std::to_string(i)] = i;
        const auto copy = map;
        EXPECT_TRUE(map.erase("7"));
        EXPECT_FALSE(map.erase("7"));
        // An erased key comes back at the end, which leaves "6" right behind "8".
        map["7"] = -7;

        EXPECT_EQ(map.size(), size);
        EXPECT_EQ((map.end() - 1)->first, "7");
        EXPECT_EQ(map.find("6") - map.find("8"), 1);
        EXPECT_FALSE(map.contains("0"));
        EXPECT_EQ(copy.find("7")->second, 7);
        EXPECT_EQ(copy.find("6") - copy.find("7"), 1);
    }
}
