/*
 * Converts between an image and its packed bytes: a border flag, a silhouette of one bit per 8 x 8
 * pixels, then the zstd-compressed mipmaps. Pack writes all three, Unpack reads only the mipmaps,
 * and IsOpaqueAt reads only the silhouette. The picture's size is not in the bytes, so it must be
 * kept beside them: it determines where the mipmaps start.
 */
#include "engine/render/pictures/PackedPicture.h"

#include "engine/core/Log.h"

#include <zstd.h>

#include <algorithm>
#include <cassert>

namespace engine {

namespace {

Image WithMargin(const Image& image)
{
    // A picture 10 wide gets a block of 24: columns 0 to 3 repeat its column 0, 4 to 13 are the
    // picture, and 14 to 23 repeat column 9.
    const auto inside = [](int at, int length) { return std::clamp(at - PackedPicture::kMargin, 0, length - 1); };
    Image block(PackedPicture::BlockLength(image.Width()), PackedPicture::BlockLength(image.Height()));
    for (int y = 0; y < block.Height(); ++y)
        for (int x = 0; x < block.Width(); ++x)
            block.At(x, y) = image.At(inside(x, image.Width()), inside(y, image.Height()));
    return block;
}

bool HasOutlineAtBorder(const Image& image)
{
    constexpr uint8_t faint = 64; // such as a shadow's edge
    const int right = image.Width() - 1, top = image.Height() - 1;
    for (int x = 0; x <= right; ++x)
        if (image.At(x, 0).a >= faint || image.At(x, top).a >= faint)
            return true;
    for (int y = 0; y <= top; ++y)
        if (image.At(0, y).a >= faint || image.At(right, y).a >= faint)
            return true;
    return false;
}

} // namespace

std::vector<char> PackedPicture::Pack(const Image& image)
{
    assert(!image.Pixels().empty() && image.Width() <= kLargest && image.Height() <= kLargest);
    const Mipmaps block(WithMargin(image));
    const std::span<const uint8_t> pixels = block.Bytes();
    const size_t start = PackedPicture{image.Width(), image.Height(), {}}.MipmapsStart();
    // Starts zeroed, so only the opaque bits need setting below. The space for the mipmaps is
    // zstd's worst case and is trimmed at the end.
    std::vector<char> packed(start + ZSTD_compressBound(pixels.size()));
    packed.front() = HasOutlineAtBorder(image);
    const Mipmaps::Level smallest = block.At(Mipmaps::kMostLevels - 1);
    // Pixel 13, for example, sets bit 5 of the silhouette's second byte.
    for (int i = 0; i < smallest.width * smallest.height; ++i)
        if (smallest.pixels[4 * i + 3] >= 128)
            packed[kSilhouetteStart + static_cast<size_t>(i / 8)] |= static_cast<char>(1 << i % 8);
    constexpr int effort = 6;
    const size_t size =
        ZSTD_compress(packed.data() + start, packed.size() - start, pixels.data(), pixels.size(), effort);
    assert(!ZSTD_isError(size));
    packed.resize(start + size);
    return packed;
}

Mipmaps PackedPicture::Unpack() const
{
    Mipmaps block(BlockLength(width), BlockLength(height));
    const std::span<uint8_t> pixels = block.Bytes();
    // Bytes that end too early leave an empty span, which then fails the size test below.
    const std::span<const char> packed = bytes.subspan(std::min(MipmapsStart(), bytes.size()));
    // zstd returns errors as huge sizes, so one comparison catches both errors and short output.
    if (ZSTD_decompress(pixels.data(), pixels.size(), packed.data(), packed.size()) != pixels.size()) {
        LogError("a packed picture of {} by {} pixels is corrupt", width, height);
        std::ranges::fill(pixels, 0);
    }
    return block;
}

bool PackedPicture::IsOpaqueAt(Vec2 uv) const
{
    // In a picture 100 wide, 0.5 is block pixel 4 + 50 = 54 and so cell 6 of 14. Clamping keeps
    // points outside the picture in the outermost cells.
    const auto at = [](float part, int length, int cells) {
        const int pixel = kMargin + static_cast<int>(part * static_cast<float>(length));
        return std::clamp(pixel / Mipmaps::kGrid, 0, cells - 1);
    };
    const int columns = SilhouetteColumns();
    const int cell = at(uv.y, height, SilhouetteRows()) * columns + at(uv.x, width, columns);
    const size_t byte = kSilhouetteStart + static_cast<size_t>(cell / 8);
    // Missing bytes count as not opaque.
    return byte < bytes.size() && (bytes[byte] >> cell % 8 & 1);
}

} // namespace engine
