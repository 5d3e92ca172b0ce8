/*
 * Checks pictures by their exact pixels: storing them as PNG, scaling and cropping them, and
 * deriving smaller levels from them. Pixels are listed row by row from the bottom, and images keep
 * straight alpha while the levels hold premultiplied bytes.
 */
#include "engine/render/Image.h"
#include "engine/render/pictures/Mipmaps.h"
#include "tests/engine/Pixels.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

Image TwoRows() // red bottom row, half-transparent blue top row
{
    Image image(2, 2, kRed);
    image.At(0, 1) = image.At(1, 1) = kHalfBlue;
    return image;
}

} // namespace

TEST(ImageTest, SurvivesAPngRoundTrip)
{
    const Image image = TwoRows();
    const auto read = Image::FromPng(image.ToPng());
    ASSERT_TRUE(read);
    EXPECT_THAT(read->Pixels(), ElementsAre(kRed, kRed, kHalfBlue, kHalfBlue));
    EXPECT_EQ(Image::FromPng(image.ToPng(Image::Alpha::Drop))->At(0, 1), (Pixel{0, 0, 255, 255}));

    std::vector<char> broken = image.ToPng();
    broken.resize(broken.size() / 2);
    EXPECT_FALSE(Image::FromPng(broken));
}

TEST(ImageTest, ResizingKeepsClearPixelsOutOfTheColours)
{
    Image image(4, 2, kNothing);
    image.At(0, 0) = image.At(2, 0) = image.At(3, 0) = image.At(2, 1) = image.At(3, 1) = kRed;
    // The left half averages one red and three clear pixels: alpha 255 / 4 rounds to 64, the
    // colour stays pure red.
    EXPECT_THAT(image.Resized(2, 1).Pixels(), ElementsAre(Pixel{255, 0, 0, 64}, kRed));
    EXPECT_THAT(image.Cropped(3, 0, 2, 1).Pixels(), ElementsAre(kRed, kNothing));
}

TEST(MipmapsTest, ArePremultipliedAndAveraged)
{
    const Mipmaps mipmaps(TwoRows());
    const Mipmaps::Level large = mipmaps.At(0), small = mipmaps.At(1);
    EXPECT_THAT(std::span(large.pixels, 16),
                ElementsAre(255, 0, 0, 255, 255, 0, 0, 255, 0, 0, 128, 128, 0, 0, 128, 128));
    // Red (255 + 0) / 2, blue (0 + 128) / 2 and alpha (255 + 128) / 2, rounded up.
    EXPECT_THAT(std::span(small.pixels, 4), ElementsAre(128, 0, 64, 192));
}
