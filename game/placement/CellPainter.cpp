/*
 * Tests the centers of grid cells against each triangle it is given and reports the open ones that
 * are covered. The triangle's box, cut to the area, limits the cells visited.
 */
#include "game/placement/CellPainter.h"

#include <algorithm>
#include <cmath>

using engine::Rect;
using engine::Vec2;

namespace VidorudIvode {

void CellPainter::Take(const Triangle& triangle)
{
    Rect box = Rect::Empty();
    for (const engine::Vertex* corner : {&triangle.a, &triangle.b, &triangle.c})
        box.Include(corner->position);
    // Gives the first cell whose center is at or past the distance. With cells of 1, a span from
    // 0.6 to 2.5 gives 1 and 2; as the end is exclusive, only cell 1 is visited.
    const auto cellOf = [this](float distance) { return static_cast<int>(std::ceil(distance / cellSize - 0.5f)); };
    const int left = cellOf(std::max(box.min.x, area.min.x) - area.min.x);
    const int right = cellOf(std::min(box.max.x, area.max.x) - area.min.x);
    const int top = cellOf(std::min(box.max.y, area.max.y) - area.min.y);
    for (int y = cellOf(std::max(box.min.y, area.min.y) - area.min.y); y < top; ++y)
        for (int x = left; x < right; ++x) {
            // The area must be no wider than its columns, or x would run into the next row.
            const auto cell = static_cast<size_t>(y * columns + x);
            const Vec2 middle = Vec2{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f} * cellSize;
            if (IsOpen(cell) && triangle.Covers(area.min + middle))
                Cover(cell);
        }
}

} // namespace VidorudIvode
