/*
 * Builds a picture's chain of smaller copies in one block of memory, the levels back to back. The
 * largest level is the premultiplied image, and each further one is halved from the level before,
 * so they must be made in order.
 */
#include "engine/render/pictures/Mipmaps.h"

#include <algorithm>
#include <bit>

namespace engine {

namespace {

int Halved(int size, int times) { return std::max(size >> times, 1); }

void Premultiply(const Image& image, uint8_t* out)
{
    // Adding 127 rounds to nearest: colour 200 at alpha 128 gives 25727 / 255 = 100.
    const auto part = [](int color, int alpha) { return static_cast<uint8_t>((color * alpha + 127) / 255); };
    for (const Pixel& p : image.Pixels()) {
        *out++ = part(p.r, p.a);
        *out++ = part(p.g, p.a);
        *out++ = part(p.b, p.a);
        *out++ = p.a;
    }
}

/// Downsamples with a 2x2 box filter.
void Halve(const Mipmaps::Level& from, const Mipmaps::Level& to)
{
    // A side of length 1 has no neighbour, so an offset of 0 counts the same pixel twice. With an
    // odd side the last column or row is left out: 5 columns become 2, made from the first 4.
    const int right = from.width > 1 ? 4 : 0, up = from.height > 1 ? from.width * 4 : 0;
    uint8_t* out = to.pixels;
    for (int y = 0; y < to.height; ++y)
        for (int x = 0; x < to.width; ++x) {
            const uint8_t* square = from.pixels + (y * 2 * from.width + x * 2) * 4;
            for (int part = 0; part < 4; ++part, ++square)
                *out++ = static_cast<uint8_t>((square[0] + square[right] + square[up] + square[up + right] + 2) / 4);
        }
}

} // namespace

Mipmaps::Mipmaps(int width, int height, int mostLevels)
    : width(width),
      height(height),
      levelCount(std::min<int>(mostLevels, std::bit_width(static_cast<unsigned>(std::max(width, height))))),
      memory(std::make_unique_for_overwrite<uint8_t[]>(BytesBefore(levelCount)))
{
}

Mipmaps::Mipmaps(const Image& image, int mostLevels) : Mipmaps(image.Width(), image.Height(), mostLevels)
{
    Premultiply(image, memory.get());
    for (int level = 1; level < levelCount; ++level)
        Halve(At(level - 1), At(level));
}

Mipmaps::Level Mipmaps::At(int level) const
{
    return {Halved(width, level), Halved(height, level), memory.get() + BytesBefore(level)};
}

size_t Mipmaps::BytesBefore(int level) const
{
    size_t sum = 0;
    for (int i = 0; i < level; ++i)
        sum += static_cast<size_t>(Halved(width, i)) * static_cast<size_t>(Halved(height, i)) * 4;
    return sum;
}

} // namespace engine
