#pragma once

#include "engine/render/pictures/Mipmaps.h"
#include "engine/render/pictures/PackedPicture.h"

#include <cstdint>
#include <vector>

namespace engine {

/// Pixels to draw with, uploaded when they are first drawn. A packed picture goes into the Atlas; every other texture
/// has its own GPU texture, and so needs its own draw call.
class Texture {
public:
    enum class Look { Smooth, Pixels };

    explicit Texture(const Image& image, Look look = Look::Smooth);
    /// The picture's bytes must stay valid until Forget.
    explicit Texture(const PackedPicture& picture);
    /// Without pixels yet, such as a render target.
    Texture(int width, int height, int levels = 1);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return width; }
    int Height() const { return height; }
    Image Read() const;

    bool IsPacked() const { return !packedBytes.empty(); }
    PackedPicture Packed() const { return {width, height, packedBytes}; }
    /// See PackedPicture::ReachesBorder. True for pictures made at run time.
    bool ReachesBorder() const { return reachesBorder; }
    /// Call before the packed bytes are freed. The texture is blank from then on.
    void Forget();

    // Not for packed textures:

    /// Overwrites the pixels from (x, y) on. In a smooth texture, position and size must be multiples of Mipmaps::kGrid
    /// or reach the edges.
    void Replace(const Image& image, int x = 0, int y = 0);
    /// The same, but at once. Needs the device.
    void Upload(const Mipmaps& pixels, int x, int y) const;
    /// The GL texture name. Creates the texture and uploads pending pixels if needed.
    uint32_t DeviceName() const;

    /// Textures alive, for leak checks.
    static int Count();

private:
    void Bind() const;
    Image ReadPremultiplied() const;

    int width = 0;
    int height = 0;
    int levels = 1;
    Look look = Look::Smooth;
    std::span<const char> packedBytes;
    bool reachesBorder = true;
    struct Part {
        Mipmaps pixels;
        int x, y;
    };
    mutable std::vector<Part> pending; // not yet uploaded
    mutable uint32_t name = 0;
};

} // namespace engine
