/*
 * Draws a picture as one quad, or as a grid of three by three quads when a tilted edge would show
 * steps. The grid's outer lines lie half a pixel outside the picture with zero alpha, the inner
 * ones half a pixel inside in full colour, so interpolation fades the edge over one pixel.
 */
#include "engine/render/WholePicture.h"

#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace engine {

namespace {

constexpr float kHalfPixel = 0.5f / Sprite::kAuthoredPixelsPerUnit;

/// A side that leaves its row or column of pixels shows steps.
bool IsTilted(Vec2 side) { return std::min(std::abs(side.x), std::abs(side.y)) > kHalfPixel; }

/// A line across the picture.
struct Stop {
    float place; // 0 to 1 across
    bool isSeen;
};

std::array<Stop, 4> StopsAlong(Vec2 side)
{
    // A side of 100 pixels gives 0.005, so its lines lie at -0.005, 0.005, 0.995 and 1.005. The
    // limit keeps the inner lines of a side shorter than a pixel from crossing.
    const float half = std::min(kHalfPixel / side.Length(), 0.5f);
    return {{{-half, false}, {half, true}, {1 - half, true}, {1 + half, false}}};
}

} // namespace

void DrawWhole(Painter& painter, const Texture& texture, const Vertex (&corners)[4])
{
    const Vec2 across = corners[1].position - corners[0].position, up = corners[3].position - corners[0].position;
    if (!texture.ReachesBorder() || !(IsTilted(across) || IsTilted(up)))
        return painter.Quad(texture, corners);

    // Clamped UVs repeat the border pixels in the outer half pixel.
    const auto at = [&](Stop column, Stop row) {
        constexpr uint32_t withoutAlpha = 0x00FFFFFF;
        const uint32_t color = corners[0].color;
        return Vertex{corners[0].position + across * column.place + up * row.place,
                      {Clamp01(column.place), Clamp01(row.place)},
                      column.isSeen && row.isSeen ? color : color & withoutAlpha};
    };
    const auto columns = StopsAlong(across), rows = StopsAlong(up);
    for (size_t y = 0; y + 1 < rows.size(); ++y)
        for (size_t x = 0; x + 1 < columns.size(); ++x)
            painter.Quad(texture, {at(columns[x], rows[y]), at(columns[x + 1], rows[y]),
                                   at(columns[x + 1], rows[y + 1]), at(columns[x], rows[y + 1])});
}

} // namespace engine
