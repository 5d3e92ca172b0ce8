#include "game/placement/CellPainter.h"

#include "engine/core/PerRun.h"
#include "engine/render/Texture.h"

#include <algorithm>
#include <cmath>

using engine::Rect;
using engine::Vec2;

namespace VidorudIvode {

namespace {

struct SolidColor {
    engine::Texture texture{1, 1};
};
engine::PerRun<SolidColor> solidColor;

} // namespace

CellPainter::CellPainter(const Rect& area, float cellSize, int columns)
    : area(area), cellSize(cellSize), columns(columns)
{
}

void CellPainter::Quad(const engine::Texture& texture, const engine::Vertex (&corners)[4])
{
    Triangle(texture, corners[0], corners[1], corners[2]);
    Triangle(texture, corners[0], corners[2], corners[3]);
}

void CellPainter::Triangles(const engine::Texture& texture, std::span<const engine::Vertex> vertices,
                            std::span<const uint16_t> indices)
{
    for (size_t i = 0; i + 2 < indices.size(); i += 3)
        Triangle(texture, vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]);
}

const engine::Texture& CellPainter::White() const { return solidColor->texture; }

void CellPainter::Triangle(const engine::Texture& texture, const engine::Vertex& a, const engine::Vertex& b,
                           const engine::Vertex& c)
{
    constexpr uint32_t halfOpaque = 0x80000000;
    const Vec2 ab = b.position - a.position, ac = c.position - a.position;
    const float twice = ab.x * ac.y - ab.y * ac.x;
    if (a.color < halfOpaque || std::abs(twice) < 1e-6f)
        return;
    Rect box = Rect::Empty();
    for (const engine::Vertex* corner : {&a, &b, &c})
        box.Include(corner->position);
    const auto cellOf = [this](float distance) { return static_cast<int>(std::ceil(distance / cellSize - 0.5f)); };
    const int left = cellOf(std::max(box.min.x, area.min.x) - area.min.x);
    const int right = cellOf(std::min(box.max.x, area.max.x) - area.min.x);
    const int top = cellOf(std::min(box.max.y, area.max.y) - area.min.y);
    const engine::PackedPicture picture = texture.Packed();
    for (int y = cellOf(std::max(box.min.y, area.min.y) - area.min.y); y < top; ++y)
        for (int x = left; x < right; ++x) {
            const auto cell = static_cast<size_t>(y * columns + x);
            if (!IsOpen(cell))
                continue;
            const Vec2 point = Vec2{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f} * cellSize;
            const Vec2 ap = area.min + point - a.position;
            const float toB = (ap.x * ac.y - ap.y * ac.x) / twice, toC = (ab.x * ap.y - ab.y * ap.x) / twice;
            if (toB >= 0 && toC >= 0 && toB + toC <= 1 &&
                (!texture.IsPacked() || picture.IsOpaqueAt(a.uv + (b.uv - a.uv) * toB + (c.uv - a.uv) * toC)))
                Cover(cell);
        }
}

} // namespace VidorudIvode
