#pragma once

#include "engine/render/PageFormat.h"

#include <cstdint>
#include <span>
#include <vector>

namespace engine {

/// A picture as the graphics device has it. It is handed over when it is first drawn.
class Texture {
public:
    enum class Look { Smooth, Pixels };

    explicit Texture(const Image& image, Look look = Look::Smooth);
    /// A page of PageFormat, whose bytes must stay where they are until Forget.
    explicit Texture(std::span<const char> packedPage);
    /// Empty, to be drawn into.
    Texture(int width, int height);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return width; }
    int Height() const { return height; }

    /// Puts other pixels in place of those there, from (x, y) on. In a smooth texture the place and
    /// the size must be multiples of 8, or reach its edges: its smaller copies follow.
    void Replace(const Image& image, int x = 0, int y = 0);
    Image Read() const;

    /// The packed bytes are going. What was not drawn until now stays clear.
    void Forget() { packed = {}; }

    /// By which the graphics device knows it; hands it over where need be.
    uint32_t DeviceName() const;

    /// The device forgets the packed pages that were not drawn in the last second. Drawn again, they
    /// are handed over anew.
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
    mutable std::vector<Part> pending; // what the device does not have yet
    mutable uint32_t name = 0;
    mutable double lastDrawn = 0;
};

} // namespace engine
