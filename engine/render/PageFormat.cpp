/*
 * Builds, packs and unpacks texture pages: premultiplied pixels with their mipmaps in one block of
 * memory, largest level first. Prepare fills such a block from an image, Write compresses it
 * behind a small header, and Read checks the header and restores the block. The sizes of the
 * levels are not stored but worked out again from the page size, so Write and Read must agree on
 * LevelsOf, LevelBytes and Strip. A change to one of these makes existing pages unreadable.
 */
#include "engine/render/PageFormat.h"

#include "engine/reflection/Fields.h"

#include <zstd.h>

#include <algorithm>
#include <array>
#include <bit>
#include <cassert>
#include <cstring>
#include <functional>
#include <thread>

namespace engine {

namespace {

constexpr uint32_t kMark = 0x31474150; // "PAG1"

// Copied to and from the file byte for byte, so the order and size of the fields are part of the
// format.
struct Header {
    uint32_t mark;
    uint16_t width;
    uint16_t height;
};

// Strips are compressed separately so that they can be decompressed in parallel.
constexpr int kStrips = 4;

// Strips split the bytes without regard to rows or levels. The last one runs to the end, so
// nothing is lost if the length does not divide evenly.
std::span<uint8_t> Strip(std::span<uint8_t> pixels, int index)
{
    const size_t length = pixels.size() / kStrips;
    const size_t start = length * static_cast<size_t>(index);
    return pixels.subspan(start, index + 1 < kStrips ? length : pixels.size() - start);
}

int Halved(int size, int times) { return std::max(size >> times, 1); }

size_t LevelBytes(PageFormat::Size page, int level)
{
    return static_cast<size_t>(Halved(page.width, level)) * static_cast<size_t>(Halved(page.height, level)) * 4;
}

// Counts the halvings down to a single pixel, up to the limit: 5 by 3 has bit width 3 and gives
// the levels 5x3, 2x1 and 1x1.
int LevelsOf(PageFormat::Size page)
{
    return std::min<int>(PageFormat::kLevels, std::bit_width(static_cast<unsigned>(std::max(page.width, page.height))));
}

size_t AllBytes(PageFormat::Size page, int levels)
{
    size_t sum = 0;
    for (int level = 0; level < levels; ++level)
        sum += LevelBytes(page, level);
    return sum;
}

// The levels point into `memory`, so they are valid only as long as the page owns it. The pixels
// are uninitialised until the caller fills them.
PageFormat::Page Allocate(PageFormat::Size size, int levels)
{
    PageFormat::Page page;
    page.memory = std::make_unique_for_overwrite<uint8_t[]>(AllBytes(size, levels));
    const uint8_t* pixels = page.memory.get();
    for (int i = 0; i < levels; ++i) {
        page.levels.push_back({Halved(size.width, i), Halved(size.height, i), pixels});
        pixels += LevelBytes(size, i);
    }
    return page;
}

void Premultiply(const Image& image, uint8_t* out)
{
    // Adding 127 rounds to the nearest: 200 at alpha 128 gives 25727 / 255 = 100.
    const auto part = [](int color, int alpha) { return static_cast<uint8_t>((color * alpha + 127) / 255); };
    for (const Pixel& p : image.Pixels()) {
        *out++ = part(p.r, p.a);
        *out++ = part(p.g, p.a);
        *out++ = part(p.b, p.a);
        *out++ = p.a;
    }
}

/// Downsamples with a 2x2 box filter.
void Halve(const uint8_t* from, int width, int height, uint8_t* to)
{
    // A side of one pixel has no neighbour, so the offset 0 reads the same pixel twice. With an
    // odd size the last column or row is left out: width 5 becomes 2 and uses columns 0 to 3.
    const int right = width > 1 ? 4 : 0, up = height > 1 ? width * 4 : 0;
    for (int y = 0; y < Halved(height, 1); ++y)
        for (int x = 0; x < Halved(width, 1); ++x) {
            const uint8_t* square = from + (y * 2 * width + x * 2) * 4;
            for (int part = 0; part < 4; ++part, ++square)
                *to++ = static_cast<uint8_t>((square[0] + square[right] + square[up] + square[up + right] + 2) / 4);
        }
}

bool Unpack(std::span<const char> packed, std::span<uint8_t> pixels)
{
    // Each worker writes only its own element. The array stands outside the block because the
    // threads are joined at the block's end, also on an early return, and the results may be read
    // only after that.
    std::array<bool, kStrips> done{};
    {
        std::array<std::jthread, kStrips> workers;
        for (size_t i = 0; i < kStrips; ++i) {
            // The strips lie one after another as zstd frames without stored lengths, so each
            // frame is measured to find the next.
            const size_t length = ZSTD_findFrameCompressedSize(packed.data(), packed.size());
            if (ZSTD_isError(length))
                return false;
            workers[i] = std::jthread([&done, i, from = packed.first(length), to = Strip(pixels, static_cast<int>(i))] {
                done[i] = ZSTD_decompress(to.data(), to.size(), from.data(), from.size()) == to.size();
            });
            packed = packed.subspan(length);
        }
    }
    return std::ranges::all_of(done, std::identity());
}

} // namespace

PageFormat::Page PageFormat::Prepare(const Image& image, int maxLevels)
{
    const Size size{image.Width(), image.Height()};
    Page page = Allocate(size, std::min(LevelsOf(size), maxLevels));
    uint8_t* pixels = page.memory.get();
    Premultiply(image, pixels);
    // Each level is made from the one before it, so they must be filled in order.
    for (int i = 0; i + 1 < std::ssize(page.levels); ++i) {
        uint8_t* next = pixels + LevelBytes(size, i);
        Halve(pixels, Halved(size.width, i), Halved(size.height, i), next);
        pixels = next;
    }
    return page;
}

std::vector<char> PageFormat::Write(const Image& image)
{
    const Size size{image.Width(), image.Height()};
    // ReadSize refuses sizes outside this range, so such a page could not be read back.
    assert(size.width > 0 && size.height > 0 && size.width <= kMaxSize && size.height <= kMaxSize);
    const Page page = Prepare(image);
    const std::span<uint8_t> pixels{page.memory.get(), AllBytes(size, LevelsOf(size))};

    const Header header{kMark, static_cast<uint16_t>(size.width), static_cast<uint16_t>(size.height)};
    std::vector<char> bytes(sizeof header);
    std::memcpy(bytes.data(), &header, sizeof header);
    for (int i = 0; i < kStrips; ++i) {
        const std::span<uint8_t> strip = Strip(pixels, i);
        const size_t end = bytes.size();
        // Grows to the worst case for this strip; the resize after compressing cuts off what was
        // not used.
        bytes.resize(end + ZSTD_compressBound(strip.size()));
        constexpr int effort = 6;
        const size_t packed = ZSTD_compress(bytes.data() + end, bytes.size() - end, strip.data(), strip.size(), effort);
        assert(!ZSTD_isError(packed));
        bytes.resize(end + packed);
    }
    return bytes;
}

std::optional<PageFormat::Size> PageFormat::ReadSize(std::span<const char> bytes)
{
    Header header;
    if (bytes.size() < sizeof header)
        return {};
    std::memcpy(&header, bytes.data(), sizeof header);
    // Read allocates by this size, so the limits must be checked first.
    if (header.mark != kMark || header.width == 0 || header.height == 0 || header.width > kMaxSize ||
        header.height > kMaxSize)
        return {};
    return Size{header.width, header.height};
}

std::optional<PageFormat::Page> PageFormat::Read(std::span<const char> bytes)
{
    const auto size = ReadSize(bytes);
    if (!size)
        return {};
    Page page = Allocate(*size, LevelsOf(*size));
    if (!Unpack(bytes.subspan(sizeof(Header)), {page.memory.get(), AllBytes(*size, LevelsOf(*size))}))
        return {};
    return page;
}

void StoredSprite::Fields(FieldVisitor& f)
{
    f("page", page);
    f("uv", uv);
    f("size", size);
    f("pivot", pivot);
    f("border", border);
}

} // namespace engine
