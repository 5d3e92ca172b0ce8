/*
 * Stores a sprite as a fixed header followed by its packed picture, and reads it back. The header
 * is copied as raw memory, so the format depends on its field order, padding and byte order;
 * changing a field needs a new mark.
 */
#include "engine/render/pictures/StoredSprite.h"

#include <algorithm>
#include <cstdint>
#include <cstring>

namespace engine {

namespace {

/// The packed picture follows it.
struct SpriteHeader {
    static constexpr uint32_t kMark = 0x33525053; // "SPR3"

    uint32_t mark;
    int32_t width;
    int32_t height;
    Vec2 size;
    Vec2 pivot;
    Rect border;
};

} // namespace

std::vector<char> StoredSprite::Write() const
{
    const SpriteHeader header{SpriteHeader::kMark, picture.width, picture.height, size, pivot, border};
    std::vector<char> bytes(sizeof header + picture.bytes.size());
    std::memcpy(bytes.data(), &header, sizeof header);
    std::ranges::copy(picture.bytes, bytes.data() + sizeof header);
    return bytes;
}

std::optional<StoredSprite> StoredSprite::Read(std::span<const char> bytes)
{
    SpriteHeader header;
    if (bytes.size() < sizeof header)
        return {};
    // Copied out because the bytes may not be aligned for the header.
    std::memcpy(&header, bytes.data(), sizeof header);
    const auto isAllowed = [](int length) { return length > 0 && length <= PackedPicture::kLargest; };
    if (header.mark != SpriteHeader::kMark || !isAllowed(header.width) || !isAllowed(header.height))
        return {};
    // The packed bytes are not examined here; Unpack reports any corruption.
    return StoredSprite{
        header.size, header.pivot, header.border, {header.width, header.height, bytes.subspan(sizeof header)}};
}

} // namespace engine
