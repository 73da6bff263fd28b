/*
 * Checks that terrain survives being written and read, and that damaged bytes end in TerrainError.
 * WriteTerrain and ReadTerrain are used as a pair for whole records; bytes put together by hand,
 * in the form of MessagePack, pin down the layout and the cases a writer would not produce.
 */
#include "view/map/terrain/terrain_patch.h"

#include <gtest/gtest.h>

namespace {

TerrainInfo Field()
{
    // The numbers differ in sign and size, so they take different integer forms in MessagePack.
    TerrainInfo field{"field_grain", -2, 40000, 6, 4};
    field.AlphaMap = SampleGrid<float>(2, 3, 7);
    field.AlphaMap.At(1, 2, 6) = 0.5f;
    field.HeightMap = SampleGrid<float>(2, 3);
    field.HeightMap.At(1, 0) = 0.25f;
    field.Trees = {{3, 0.1f, 0.2f, 0.3f, 1, 2}};
    field.Details = {SampleGrid<int>(2, 3), SampleGrid<int>(2, 3)};
    field.Details[1].At(0, 2) = 200;
    return field;
}

// Built from a list because a string literal turned into a string would end at its first zero
// byte.
std::string Bytes(std::initializer_list<int> bytes)
{
    return {bytes.begin(), bytes.end()};
}

}

TEST(TerrainPatch, ComesBackAsItWasWritten)
{
    const std::vector looks{Field(), TerrainInfo{"Base"}};
    const std::string file = WriteTerrain(looks);
    EXPECT_EQ(ReadTerrain(file), looks);
    EXPECT_EQ(file.substr(0, 1), "\xc9");
    // Byte 0 marks an extension, bytes 1 to 4 hold its length, and byte 5 its type.
    EXPECT_EQ(file[5], 99);
}

TEST(TerrainPatch, IsCompressedFrom64BytesOn)
{
    TerrainInfo look{std::string(44, 'a')};
    // With 44 letters the result has 63 bytes, so one letter more reaches the limit of 64.
    EXPECT_EQ(WriteTerrain({&look, 1}).size(), 63u);
    look.TerrainId += 'a';
    const std::string compressed = WriteTerrain({&look, 1});
    // After the type comes a 32-bit integer, high byte first, with the unpacked size of 64.
    EXPECT_EQ(compressed.substr(5, 6), Bytes({99, 0xd2, 0, 0, 0, 64}));
    EXPECT_EQ(ReadTerrain(compressed).front(), look);
}

TEST(TerrainPatch, ReadsShorterAndLongerRecords)
{
    // [nil, ["A", 1, 2, 3, 4]]
    const auto looks = ReadTerrain(Bytes({0x92, 0xc0, 0x95, 0xa1, 'A', 1, 2, 3, 4}));
    ASSERT_EQ(looks.size(), 1u);
    // The nil record is left out, and fields missing at the end of a short one keep their
    // defaults.
    EXPECT_EQ(looks[0], (TerrainInfo{"A", 1, 2, 3, 4}));

    // ["A", 0, 0, 0, 0, nil, [2, 3, [0 .. 5]], nil, nil, {[1]: "x"}]: a tenth element of any form
    const auto longer = ReadTerrain(Bytes({0x91, 0x9a, 0xa1, 'A', 0, 0, 0, 0, 0xc0, 0xc0, 0xc0, 0x91, 0x93, 2,
                                           3,    0x96, 0,    1,   2, 3, 4, 5, 0x81, 0x91, 1,    0xa1, 'x'}));
    // Samples lie row by row: in a grid of 2 x 3, (1, 0) is 1 * 3 + 0 = 3 and (0, 2) is 2.
    EXPECT_EQ(longer[0].Details[0].At(1, 0), 3);
    EXPECT_EQ(longer[0].Details[0].At(0, 2), 2);
}

TEST(TerrainPatch, DamageIsAnError)
{
    const std::string file = WriteTerrain(std::vector{Field()});
    // Every shorter beginning must fail, the empty one included.
    for (std::size_t size = 0; size < file.size(); ++size)
        EXPECT_THROW(ReadTerrain(file.substr(0, size)), TerrainError) << size;

    const std::string broken[] = {
        Bytes({0xdd, 0xff, 0xff, 0xff, 0xff}),                                  // more records than bytes
        Bytes({0x91, 0x99, 0xc0, 0, 0, 0, 0, 0x93, 1, 1, 0x90}),                // two dimensions of three
        Bytes({0x91, 0x99, 0xc0, 0, 0, 0, 0, 0xc0, 0x93, 0xff, 0xff, 0x91, 0}), // -1 x -1 samples
        Bytes({0x91, 0x99, 0xc0, 0xce, 0xff, 0xff, 0xff, 0xff}),                // a number beyond 31 bits
        Bytes({0xc9, 0, 0, 0, 6, 99, 0xd2, 0x7f, 0xff, 0xff, 0xff, 0}),         // 2 GB in one byte
        Bytes({0x91, 0x9a, 0xc0, 0, 0, 0, 0, 0xc0, 0xc0, 0xc0, 0xc0, 0xdf, 0xff, 0xff, 0xff, 0xff}),
    };
    for (const std::string& bytes : broken)
        EXPECT_THROW(ReadTerrain(bytes), TerrainError) << testing::PrintToString(bytes);

    // Whatever a single wrong byte makes of it, reading ends.
    for (std::size_t place = 0; place < file.size(); ++place)
        for (const int change : {1, 0x80, 0xff}) {
            std::string changed = file;
            // Flips the lowest bit, the highest, or all eight. A changed file may still be
            // readable, so both a result and a TerrainError are accepted.
            changed[place] ^= char(change);
            try {
                ReadTerrain(changed);
            } catch (const TerrainError&) {
            }
        }
}
