#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

namespace engine {

struct Pixel {
    uint8_t r = 0;
    uint8_t g = 0;
    uint8_t b = 0;
    uint8_t a = 0;
    bool operator==(const Pixel&) const = default;
};

/// An RGBA image in CPU memory.
/// Alpha is straight (not premultiplied); rows run from bottom to top.
class Image {
public:
    Image() = default;
    Image(int width, int height, Pixel fill = {});

    int Width() const { return width; }
    int Height() const { return height; }
    Pixel& At(int x, int y)
    {
        return pixels[static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)];
    }
    const Pixel& At(int x, int y) const { return const_cast<Image*>(this)->At(x, y); }
    std::span<Pixel> Pixels() { return pixels; }
    std::span<const Pixel> Pixels() const { return pixels; }

    /// Empty if the bytes are not a valid PNG.
    static std::optional<Image> FromPng(std::span<const char> bytes);
    enum class Alpha { Keep, Drop };
    std::vector<char> ToPng(Alpha alpha = Alpha::Keep) const;

    struct Part {
        int x = 0;
        int y = 0;
        int width = 0;
        int height = 0;
    };
    /// Bounding box of the pixels whose alpha is above the given value.
    Part Filled(uint8_t alpha = 0) const;

    /// Pixels outside the source image are transparent.
    Image Cropped(int x, int y, int newWidth, int newHeight) const;
    /// Averages when shrinking and interpolates linearly when enlarging.
    Image Resized(int newWidth, int newHeight) const;
    /// Copies `other` to (x, y), clipped and without blending.
    void Paste(const Image& other, int x, int y);

private:
    int width = 0;
    int height = 0;
    std::vector<Pixel> pixels;
};

} // namespace engine
