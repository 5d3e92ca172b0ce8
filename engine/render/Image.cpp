/*
 * Converts pictures between PNG bytes and straight RGBA pixels in memory, and measures, cuts,
 * pastes and resamples them. PNG rows run from top to bottom and the rows here from bottom to top,
 * so reading and writing both give libpng a negative row stride. Cropping is a paste into a new
 * transparent image, which leaves the clipping to Paste. Resizing takes two passes, columns and
 * then rows, with weights from SharesOf.
 */
#include "engine/render/Image.h"

#include <png.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <memory>

namespace engine {

// Negative sizes become 0. The pixel count must use `this->width` and `this->height`, since the
// bare names are the unclamped parameters.
Image::Image(int width, int height, Pixel fill)
    : width(std::max(width, 0)),
      height(std::max(height, 0)),
      pixels(static_cast<size_t>(this->width) * static_cast<size_t>(this->height), fill)
{
}

std::optional<Image> Image::FromPng(std::span<const char> bytes)
{
    constexpr uint32_t largest = 1 << 14; // a corrupt or hostile file may claim any size
    png_image png{.version = PNG_IMAGE_VERSION};
    std::optional<Image> image;
    // This call reads only the header, so the size is checked before memory for the pixels is
    // taken.
    if (png_image_begin_read_from_memory(&png, bytes.data(), bytes.size()) && png.width <= largest &&
        png.height <= largest) {
        png.format = PNG_FORMAT_RGBA;
        image.emplace(static_cast<int>(png.width), static_cast<int>(png.height));
        const auto upwards = -static_cast<png_int_32>(PNG_IMAGE_ROW_STRIDE(png));
        if (!png_image_finish_read(&png, nullptr, image->pixels.data(), upwards, nullptr))
            image.reset();
    }
    png_image_free(&png);
    return image;
}

std::vector<char> Image::ToPng(Alpha alpha) const
{
    png_image png{.version = PNG_IMAGE_VERSION};
    png.width = static_cast<uint32_t>(width);
    png.height = static_cast<uint32_t>(height);
    png.format = alpha == Alpha::Keep ? PNG_FORMAT_RGBA : PNG_FORMAT_RGB;
    png.flags = PNG_IMAGE_FLAG_FAST;

    std::vector<std::array<uint8_t, 3>> opaque;
    const void* from = pixels.data();
    if (alpha == Alpha::Drop) {
        opaque.resize(pixels.size()); // appending is ten times slower
        std::ranges::transform(pixels, opaque.begin(), [](const Pixel& p) { return std::array{p.r, p.g, p.b}; });
        from = opaque.data();
    }
    const auto upwards = -static_cast<png_int_32>(PNG_IMAGE_ROW_STRIDE(png));
    // An upper bound, so one call is enough; the write then sets `size` to the bytes really used.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
    const auto bytes = std::make_unique_for_overwrite<char[]>(size); // most of it is never touched
    if (!png_image_write_to_memory(&png, bytes.get(), &size, 0, from, upwards, nullptr))
        size = 0; // e.g. an empty image
    return {bytes.get(), bytes.get() + size};
}

Image::Part Image::Filled(uint8_t alpha) const
{
    // The box starts inside out, so if no pixel passes, `right > left` fails. A single pixel at
    // (3, 5) gives left 3, right 4, bottom 5, top 6, thus {3, 5, 1, 1}.
    int left = width, right = 0, bottom = height, top = 0;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            if (At(x, y).a > alpha) {
                left = std::min(left, x);
                right = std::max(right, x + 1);
                bottom = std::min(bottom, y);
                top = y + 1;
            }
    return right > left ? Part{left, bottom, right - left, top - bottom} : Part();
}

Image Image::Cropped(int x, int y, int newWidth, int newHeight) const
{
    Image cut(newWidth, newHeight);
    // Pixel (x, y) lands on (0, 0). With x = -2 the paste starts at column 2 and leaves two
    // transparent columns on the left.
    cut.Paste(*this, -x, -y);
    return cut;
}

void Image::Paste(const Image& other, int x, int y)
{
    // Clips in target coordinates: 10 columns pasted at x = -3 into a width of 5 give left 0 and
    // right 5, read from source column 3 on.
    const int left = std::max(x, 0), right = std::min(x + other.width, width);
    for (int row = std::max(y, 0); left < right && row < std::min(y + other.height, height); ++row)
        std::copy_n(&other.At(left - x, row - y), right - left, &At(left, row));
}

namespace {

/// Weights of the source pixels that contribute to one output pixel.
struct Share {
    int first;
    std::vector<float> weights;
};

// A source pixel weighs as much as it overlaps the window around the output pixel's centre. From 4
// to 2 pixels the reach is 1, so output 0 takes half of pixels 0 and 1 each. From 2 to 4 it is
// held at 0.5, so output 1, centred at 0.75, takes 0.75 of pixel 0 and 0.25 of pixel 1.
std::vector<Share> SharesOf(int oldSize, int newSize)
{
    const float step = static_cast<float>(oldSize) / static_cast<float>(newSize);
    const float reach = std::max(step, 1.0f) / 2; // filter radius in source pixels
    std::vector<Share> shares;
    for (int i = 0; i < newSize; ++i) {
        const float center = (static_cast<float>(i) + 0.5f) * step;
        Share share{std::max(static_cast<int>(std::floor(center - reach)), 0), {}};
        float sum = 0;
        for (int old = share.first; old < oldSize; ++old) {
            const float from = std::max(static_cast<float>(old), center - reach);
            const float to = std::min(static_cast<float>(old + 1), center + reach);
            if (to <= from)
                break;
            share.weights.push_back(to - from);
            sum += to - from;
        }
        // At the borders part of the window lies outside the image; dividing by the sum brings the
        // total back to 1, so edges do not fade.
        for (float& weight : share.weights)
            weight /= sum;
        shares.push_back(std::move(share));
    }
    return shares;
}

using Sum = std::array<float, 4>;

void Add(Sum& to, const Sum& from, float weight)
{
    for (size_t i = 0; i < 4; ++i)
        to[i] += from[i] * weight;
}

} // namespace

Image Image::Resized(int newWidth, int newHeight) const
{
    Image resized(newWidth, newHeight);
    // Keeps zero sizes away from the division in SharesOf; an empty source gives a transparent
    // picture.
    if (pixels.empty() || resized.pixels.empty())
        return resized;
    const std::vector<Share> columns = SharesOf(width, newWidth), rows = SharesOf(height, newHeight);

    // Weight colours by alpha, so that transparent pixels do not darken the edges.
    std::vector<Sum> narrow(static_cast<size_t>(newWidth) * static_cast<size_t>(height));
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < newWidth; ++x) {
            const Share& share = columns[static_cast<size_t>(x)];
            for (size_t i = 0; i < share.weights.size(); ++i) {
                const Pixel& p = At(share.first + static_cast<int>(i), y);
                Add(narrow[static_cast<size_t>(y * newWidth + x)],
                    {float(p.r) * float(p.a), float(p.g) * float(p.a), float(p.b) * float(p.a), float(p.a)},
                    share.weights[i]);
            }
        }
    const auto byte = [](float v) { return static_cast<uint8_t>(std::clamp(v + 0.5f, 0.0f, 255.0f)); };
    for (int y = 0; y < newHeight; ++y)
        for (int x = 0; x < newWidth; ++x) {
            const Share& share = rows[static_cast<size_t>(y)];
            Sum sum{};
            for (size_t i = 0; i < share.weights.size(); ++i)
                Add(sum, narrow[static_cast<size_t>((share.first + static_cast<int>(i)) * newWidth + x)],
                    share.weights[i]);
            // Dividing by the summed alpha undoes the weighting: opaque red and a transparent
            // pixel, half each, give 32512.5 / 127.5 = 255 red at alpha 128.
            if (const float alpha = sum[3]; alpha > 0)
                resized.At(x, y) = {byte(sum[0] / alpha), byte(sum[1] / alpha), byte(sum[2] / alpha), byte(alpha)};
        }
    return resized;
}

} // namespace engine
