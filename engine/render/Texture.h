#pragma once

#include "engine/render/PageFormat.h"

#include <cstdint>
#include <span>
#include <vector>

namespace engine {

/// A GPU texture. The pixels are uploaded when it is first drawn.
class Texture {
public:
    enum class Look { Smooth, Pixels };

    explicit Texture(const Image& image, Look look = Look::Smooth);
    /// From a page in PageFormat. The bytes must stay valid until Forget.
    explicit Texture(std::span<const char> packedPage);
    /// An empty render target.
    Texture(int width, int height);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return width; }
    int Height() const { return height; }

    /// Overwrites the pixels from (x, y) on. In a smooth texture, position and size must be multiples of 8 or reach the
    /// edges, because the mipmaps are updated too.
    void Replace(const Image& image, int x = 0, int y = 0);
    Image Read() const;

    /// Call before the packed bytes are freed. A texture that is not uploaded by then stays blank.
    void Forget() { packed = {}; }

    /// The GL texture name. Creates the texture and uploads pending pixels if needed.
    uint32_t DeviceName() const;

    /// Frees the GPU memory of packed pages that were not drawn in the last second. They are uploaded again on their
    /// next use.
    static void FreeUnseen();

    /// Textures alive, for leak checks.
    static int Count();

private:
    void Create() const;
    void Upload() const;

    int width = 0;
    int height = 0;
    Look look = Look::Smooth;
    std::span<const char> packed;
    struct Part {
        PageFormat::Page pixels;
        int x, y;
    };
    mutable std::vector<Part> pending; // not yet uploaded
    mutable uint32_t name = 0;
    mutable double lastDrawn = 0;
};

} // namespace engine
