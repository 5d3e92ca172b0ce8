#pragma once

#include "engine/render/Painter.h"

namespace VidorudIvode {

/// Finds the cells of a grid whose centers a renderer covers. Transparent parts cover nothing.
class CellPainter : public engine::Painter {
public:
    /// `columns` cells make a row; the first cell is at the bottom left of the area.
    CellPainter(const engine::Rect& area, float cellSize, int columns);

    void Quad(const engine::Texture& texture, const engine::Vertex (&corners)[4]) final;
    void Triangles(const engine::Texture& texture, std::span<const engine::Vertex> vertices,
                   std::span<const uint16_t> indices) final;
    const engine::Texture& White() const final;

protected:
    ~CellPainter() = default;

private:
    /// Only open cells are looked at.
    virtual bool IsOpen(size_t cell) const = 0;
    virtual void Cover(size_t cell) = 0;

    void Triangle(const engine::Texture& texture, const engine::Vertex& a, const engine::Vertex& b,
                  const engine::Vertex& c);

    engine::Rect area;
    float cellSize;
    int columns;
};

} // namespace VidorudIvode
