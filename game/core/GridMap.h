#pragma once

#include "engine/core/Vec.h"

#include <vector>

namespace VidorudIvode {

/// Cells that are free or blocked. Those beyond its edges count as free, and so do all before
/// CreateGrid.
class GridMap {
public:
    void Fields(engine::FieldVisitor& f);

    int Width() const { return width; }
    int Height() const { return height; }
    void CreateGrid(); // all free
    void CreateGrid(int newWidth, int newHeight);
    void CopyGrid(const GridMap& other) { *this = other; } // its size, too
    void ClearGrid();
    bool IsCellBlocked(int x, int y) const { return IsInside(x, y) && cells[Index(x, y)]; }
    void SetCellState(int x, int y, bool blocked);
    /// The cells from the one nearest to the point along x.
    bool IsPositionFree(engine::Vec2 startPosition, int length) const;
    /// What leaves the grid is gone.
    void ShiftGridBy(int dx, int dy);

private:
    bool IsInside(int x, int y) const { return x >= 0 && y >= 0 && x < width && y < height && !cells.empty(); }
    size_t Index(int x, int y) const
    {
        return static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x);
    }

    int width = 0;
    int height = 0;
    std::vector<char> cells; // row by row
};

} // namespace VidorudIvode
