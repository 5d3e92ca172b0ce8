/*
 * Keeps a grid of blocked cells in one array, row by row, and answers whether a run of cells is
 * free.
 */
#include "game/core/GridMap.h"

#include "engine/reflection/Fields.h"

#include <algorithm>
#include <cmath>

namespace VidorudIvode {

// Only the size is listed here, not the cells, so CreateGrid has to run before cells can be
// blocked.
void GridMap::Fields(engine::FieldVisitor& f)
{
    f("Width", width);
    f("Height", height);
}

void GridMap::CreateGrid() { CreateGrid(width, height); }

void GridMap::CreateGrid(int newWidth, int newHeight)
{
    width = std::max(newWidth, 0);
    height = std::max(newHeight, 0);
    // Index reads the new width, so both sizes must be set first. For 4 by 3 cells, Index(0, 3) is
    // 12, the full count.
    cells.assign(Index(0, height), false);
}

void GridMap::ClearGrid() { std::ranges::fill(cells, false); }

void GridMap::SetCellState(int x, int y, bool blocked)
{
    if (IsInside(x, y))
        cells[Index(x, y)] = blocked;
}

bool GridMap::IsPositionFree(engine::Vec2 startPosition, int length) const
{
    const int x = static_cast<int>(std::nearbyint(startPosition.x)); // rounds halves to even
    const int y = static_cast<int>(std::nearbyint(startPosition.y));
    for (int i = 0; i < length; ++i)
        if (IsCellBlocked(x + i, y))
            return false;
    return true;
}

void GridMap::ShiftGridBy(int dx, int dy)
{
    // Reading from a copy keeps a cell that was just moved from being moved again.
    const GridMap old = *this;
    ClearGrid();
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            if (old.IsCellBlocked(x, y))
                SetCellState(x + dx, y + dy, true);
}

} // namespace VidorudIvode
