#pragma once

#include "engine/render/Painter.h"
#include "engine/render/Renderer.h"
#include "engine/render/gpu/ArrayPool.h"

#include <vector>

namespace engine {

/// Render state that triangles must share to be batched into one draw call.
struct DrawState {
    const Texture* texture = nullptr;
    MaskMode mask = MaskMode::None;
    bool operator==(const DrawState&) const = default;
};

/// A run of triangles with the same state.
struct Piece {
    DrawState state;
    uint32_t indexCount = 0;
};

/// The triangles of one renderer.
struct Mesh {
    ArrayPool<Vertex>::Array vertices;
    ArrayPool<uint16_t>::Array indices; // relative to the mesh's first vertex
    ArrayPool<Piece>::Array pieces;
};

/// Painter that records a renderer's triangles.
class Recorder final : public Painter {
public:
    void Begin(const Renderer& renderer, MaskMode mask);

    void Quad(const Texture& texture, const Vertex (&corners)[4]) override;
    void Triangles(const Texture& texture, std::span<const Vertex> added, std::span<const uint16_t> order) override;
    const Texture& White() const override;

    std::vector<Vertex> vertices;
    std::vector<uint16_t> indices;
    std::vector<Piece> pieces;

private:
    bool IsUnseen(std::span<const Vertex> corners) const;

    DrawState state;
    bool isMask = false;
};

/// The triangles of all renderers, kept until they change.
class Meshes {
public:
    void Record(Mesh& mesh, const Renderer& renderer);
    void Store(Mesh& mesh, const Recorder& recorded);
    void Free(Mesh& mesh);

    ArrayPool<Vertex> vertices;
    ArrayPool<uint16_t> indices;
    ArrayPool<Piece> pieces;
    unsigned version = 0; // changes with every vertex update; unique across runs

private:
    Recorder recorder;
};

} // namespace engine
