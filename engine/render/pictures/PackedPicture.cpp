#include "engine/render/pictures/PackedPicture.h"

#include "engine/core/Log.h"

#include <zstd.h>

#include <algorithm>
#include <cassert>

namespace engine {

namespace {

Image WithMargin(const Image& image)
{
    const auto inside = [](int at, int length) { return std::clamp(at - PackedPicture::kMargin, 0, length - 1); };
    Image block(PackedPicture::BlockLength(image.Width()), PackedPicture::BlockLength(image.Height()));
    for (int y = 0; y < block.Height(); ++y)
        for (int x = 0; x < block.Width(); ++x)
            block.At(x, y) = image.At(inside(x, image.Width()), inside(y, image.Height()));
    return block;
}

} // namespace

std::vector<char> PackedPicture::Pack(const Image& image)
{
    assert(!image.Pixels().empty() && image.Width() <= kLargest && image.Height() <= kLargest);
    const Mipmaps block(WithMargin(image));
    const std::span<const uint8_t> pixels = block.Bytes();
    std::vector<char> packed(ZSTD_compressBound(pixels.size()));
    constexpr int effort = 6;
    const size_t size = ZSTD_compress(packed.data(), packed.size(), pixels.data(), pixels.size(), effort);
    assert(!ZSTD_isError(size));
    packed.resize(size);
    return packed;
}

Mipmaps PackedPicture::Unpack() const
{
    Mipmaps block(BlockLength(width), BlockLength(height));
    const std::span<uint8_t> pixels = block.Bytes();
    if (ZSTD_decompress(pixels.data(), pixels.size(), bytes.data(), bytes.size()) != pixels.size()) {
        LogError("a packed picture of {} by {} pixels is corrupt", width, height);
        std::ranges::fill(pixels, 0);
    }
    return block;
}

} // namespace engine
