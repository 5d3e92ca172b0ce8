/*
 * Pins the binary outfit format byte for byte in both directions and checks that damaged input is
 * refused.
 */
#include "game/people/outfits/records/DressUpDataBinarySerializer.h"

#include <gtest/gtest.h>

using namespace VidorudIvode;
using namespace std::string_literals;

TEST(OutfitFileTest, ReadsWhatItWrites)
{
    const std::string longId(200, 'x');
    // Numbers are little-endian and strings carry their length in front, seven bits per byte: C8
    // 01 is 72 + 1 * 128 = 200. The s suffix keeps the zero bytes.
    const std::string bytes =
        "\1\0\0\0\3hat\x11\0\0\0\2\0\0\0\4blue\0\0\0\x3F\0\0\0\0\xC8\1"s + longId + "\0\0\x80\x3F\1\0\0\0"s;
    const auto items = DressUpDataBinarySerializer::ReadAll(bytes);
    ASSERT_TRUE(items && items->size() == 1);
    const DressUpItemData& hat = items->front();
    EXPECT_EQ(hat.itemID, "hat");
    EXPECT_EQ(hat.category, Category::Hat);
    ASSERT_EQ(hat.palettesData.size(), 2u);
    EXPECT_EQ(hat.palettesData[0].value, 0.5f);
    EXPECT_EQ(hat.palettesData[1].paletteID, longId);
    EXPECT_EQ(hat.palettesData[1].colorID, 1);
    EXPECT_EQ(DressUpDataBinarySerializer::WriteAll(*items), bytes);

    EXPECT_TRUE(DressUpDataBinarySerializer::ReadAll("\0\0\0\0"s)->empty());
    // Every shorter prefix must fail, the empty one included.
    for (size_t length = 0; length < bytes.size(); ++length)
        EXPECT_FALSE(DressUpDataBinarySerializer::ReadAll(bytes.substr(0, length))) << length;
    // Claims 2147483647 records with none following.
    EXPECT_FALSE(DressUpDataBinarySerializer::ReadAll("\xFF\xFF\xFF\x7F"s));
}
