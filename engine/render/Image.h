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

/// A picture in memory that code can read and change. Its colours are straight (not
/// premultiplied), its rows run from bottom to top.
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

    /// None when the bytes are no PNG file.
    static std::optional<Image> FromPng(std::span<const char> bytes);
    enum class Alpha { Keep, Drop };
    std::vector<char> ToPng(Alpha alpha = Alpha::Keep) const;

    struct Part {
        int x = 0;
        int y = 0;
        int width = 0;
        int height = 0;
    };
    /// The smallest part with all that has more than this alpha.
    Part Filled(uint8_t alpha = 0) const;

    /// What lies outside the picture comes back clear.
    Image Cropped(int x, int y, int newWidth, int newHeight) const;
    /// Each new pixel is the mean of those that it covers, or lies between its neighbours.
    Image Resized(int newWidth, int newHeight) const;
    /// Puts the other picture's pixels in place of those here, as far as they meet.
    void Paste(const Image& other, int x, int y);

private:
    int width = 0;
    int height = 0;
    std::vector<Pixel> pixels;
};

} // namespace engine
