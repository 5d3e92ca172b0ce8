/*
 * Scales small colour ramps on the processor and on the graphics device and compares single pixels
 * with values that can be worked out by hand.
 */
#include "engine/render/pictures/TextureScale.h"
#include "engine/core/PerRun.h"
#include "engine/render/pictures/GPUTextureScaler.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

/// Red grows by 40 to the right, green upwards.
Image Ramp(int width, int height)
{
    Image image(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            image.At(x, y) = {uint8_t(40 * x), uint8_t(40 * y), 0, 255};
    return image;
}

} // namespace

TEST(TextureScaleTest, PointSamplingMakesBlocks)
{
    const engine::Run run;
    const Image source = Ramp(4, 4);
    Image onProcessor = source;
    TextureScale::Point(onProcessor, 8, 100); // rows that do not divide evenly among the threads
    const Image onDevice = GPUTextureScaler::GetScaledTexture(source, 8, 100, FilterMode::Point);
    for (int y = 0; y < 100; ++y)
        for (int x = 0; x < 8; ++x) {
            // Each source pixel becomes a block 2 wide and 25 high.
            ASSERT_EQ(onProcessor.At(x, y), source.At(x / 2, y / 25)) << x << " " << y;
            ASSERT_EQ(onDevice.At(x, y), source.At(x / 2, y / 25)) << x << " " << y;
        }
}

TEST(TextureScaleTest, BilinearSamplingBlendsNeighboursAndStopsAtTheEdge)
{
    const engine::Run run;
    Image square = Ramp(4, 4), column = Ramp(1, 3);
    // The device blends columns 2 and 3 here, (80 + 120) / 2 = 100, while the processor's 60 below
    // is halfway between columns 1 and 2, (40 + 80) / 2. The processor scales in place, so the
    // device must go first.
    EXPECT_NEAR(GPUTextureScaler::GetScaledTexture(square, 2, 2, FilterMode::Bilinear).At(1, 0).r, 100, 1);
    TextureScale::Bilinear(square, 2, 2);
    EXPECT_EQ(square.At(1, 1), (Pixel{60, 60, 0, 255}));
    TextureScale::Bilinear(column, 3, 4);
    EXPECT_EQ(column.At(2, 3), (Pixel{0, 60, 0, 255}));
}
