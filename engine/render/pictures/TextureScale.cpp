/*
 * Resizes images on the CPU. Point and Bilinear each supply a function that computes one target
 * pixel from the source, and Resample runs it over all rows, split among threads. The source is
 * replaced only when every row is done, because the samplers read it by reference.
 */
#include "engine/render/pictures/TextureScale.h"

#include "engine/core/Color.h"
#include "engine/render/Image.h"

#include <algorithm>
#include <cmath>
#include <thread>
#include <utility>
#include <vector>

namespace engine {

namespace {

/// Replaces the image by one whose pixels are `sample(x, y)`.
template <class Sample>
void Resample(Image& image, int newWidth, int newHeight, const Sample& sample)
{
    Image scaled(newWidth, newHeight);
    const auto fillRows = [&](int start, int end) {
        for (int y = start; y < end; ++y)
            for (int x = 0; x < newWidth; ++x)
                scaled.At(x, y) = sample(float(x), float(y));
    };
    if (!image.Pixels().empty() && !scaled.Pixels().empty()) {
        // The core count may be reported as 0. The test above keeps newHeight at least 1, which
        // clamp needs as its upper bound.
        const int cores = std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, newHeight);
        const int slice = newHeight / cores;
        std::vector<std::jthread> workers;
        for (int i = 0; i < cores - 1; ++i)
            workers.emplace_back(fillRows, slice * i, slice * (i + 1));
        // This thread takes the last slice and the remainder: 10 rows on 4 cores give the workers
        // 2 each and leave it 4. Leaving the block then joins the workers.
        fillRows(slice * (cores - 1), newHeight);
    }
    image = std::move(scaled);
}

/// Beyond the last column or row the edge pixel is read.
Pixel Clamped(const Image& image, int x, int y)
{
    return image.At(std::min(x, image.Width() - 1), std::min(y, image.Height() - 1));
}

} // namespace

void TextureScale::Point(Image& image, int newWidth, int newHeight)
{
    const float ratioX = float(image.Width()) / float(newWidth), ratioY = float(image.Height()) / float(newHeight);
    Resample(image, newWidth, newHeight,
             [&](float x, float y) { return Clamped(image, int(x * ratioX), int(y * ratioY)); });
}

void TextureScale::Bilinear(Image& image, int newWidth, int newHeight)
{
    // Counts the steps between pixels: from 4 to 8 columns the ratio is 0.375, so column 7 falls
    // at 2.625, a mix of columns 2 and 3.
    const float ratioX = float(image.Width() - 1) / float(newWidth);
    const float ratioY = float(image.Height() - 1) / float(newHeight);
    const auto color = [&](int x, int y) {
        const Pixel p = Clamped(image, x, y);
        // Channels stay in the range 0 to 255 here, so the mixed result only needs rounding.
        return Color{float(p.r), float(p.g), float(p.b), float(p.a)};
    };
    const auto byte = [](float value) { return static_cast<uint8_t>(std::lround(value)); };
    Resample(image, newWidth, newHeight, [&](float x, float y) {
        const int column = int(x * ratioX), row = int(y * ratioY);
        const float across = x * ratioX - float(column), up = y * ratioY - float(row);
        const Color mixed = Lerp(Lerp(color(column, row), color(column + 1, row), across),
                                 Lerp(color(column, row + 1), color(column + 1, row + 1), across), up);
        return Pixel{byte(mixed.r), byte(mixed.g), byte(mixed.b), byte(mixed.a)};
    });
}

} // namespace engine
