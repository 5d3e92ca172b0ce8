#pragma once

#include "engine/core/Vec.h"

#include <vector>

namespace VidorudIvode {

/// A grid of free or blocked cells.
/// Cells outside the grid count as free, as do all cells before CreateGrid.
class GridMap {
public:
    void Fields(engine::FieldVisitor& f);

    int Width() const { return width; }
    int Height() const { return height; }
    bool HasCells() const { return !cells.empty(); }
    void CreateGrid(); // all free
    void CreateGrid(int newWidth, int newHeight);
    void CopyGrid(const GridMap& other) { *this = other; } // including its size
    void ClearGrid();
    bool IsCellBlocked(int x, int y) const { return IsInside(x, y) && cells[Index(x, y)]; }
    void SetCellState(int x, int y, bool blocked);
    /// True if `length` cells along x are free, starting at the cell nearest to the point.
    bool IsPositionFree(engine::Vec2 startPosition, int length) const;
    /// Cells shifted out of the grid are lost.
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
