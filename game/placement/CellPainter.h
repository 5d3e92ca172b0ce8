#pragma once

#include "engine/render/CoverPainter.h"

namespace VidorudIvode {

/// Finds the cells of a grid whose centers a renderer covers.
class CellPainter : public engine::CoverPainter {
public:
    /// `columns` cells make a row; the first cell is at the bottom left of the area.
    CellPainter(const engine::Rect& area, float cellSize, int columns)
        : area(area), cellSize(cellSize), columns(columns)
    {
    }

protected:
    ~CellPainter() = default;

private:
    /// Only open cells are looked at.
    virtual bool IsOpen(size_t cell) const = 0;
    virtual void Cover(size_t cell) = 0;
    void Take(const Triangle& triangle) final;

    engine::Rect area;
    float cellSize;
    int columns;
};

} // namespace VidorudIvode
