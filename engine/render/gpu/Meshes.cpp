/*
 * Records what renderers draw and stores it in pools shared by many meshes. Record starts the
 * recorder, lets the renderer or its round mask paint into it, and has Store copy the result into
 * the mesh's slots. Each piece is a run of indices with one texture page and one mask mode. Store
 * also takes a new version, which tells the vertex buffer to upload again. The recorder is reused,
 * so its content lasts until the next Begin.
 */
#include "engine/render/gpu/Meshes.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/render/RoundMask.h"
#include "engine/render/Texture.h"
#include "engine/render/pictures/Atlas.h"

#include <algorithm>

namespace engine {

namespace {

constexpr size_t kMostVertices = 1 << 16; // limit of 16-bit indices

struct WhiteTexture {
    Texture texture{Image(1, 1, {255, 255, 255, 255}), Texture::Look::Pixels};
};
PerRun<WhiteTexture> white;

unsigned NextVersion()
{
    static unsigned last = 0;
    // The first version is 1, so it differs from the 0 that a vertex buffer starts with.
    return ++last;
}

} // namespace

void Recorder::Begin(const Renderer& renderer, MaskMode mask)
{
    vertices.clear();
    indices.clear();
    pieces.clear();
    // The mask mode holds for the whole recording; Triangles fills in the texture.
    state = {nullptr, mask};
    isMask = renderer.IsMask();
}

/// Fully transparent triangles are skipped: they cost the GPU as much as visible ones.
bool Recorder::IsUnseen(std::span<const Vertex> corners) const
{
    // Masks are kept whatever their colour, because they are drawn for the stencil buffer.
    return !isMask && std::ranges::all_of(corners, [](const Vertex& v) { return v.color >> 24 == 0; });
}

void Recorder::Quad(const Texture& texture, const Vertex (&corners)[4])
{
    static constexpr uint16_t order[] = {0, 1, 2, 0, 2, 3};
    Triangles(texture, corners, order);
}

void Recorder::Triangles(const Texture& texture, std::span<const Vertex> added, std::span<const uint16_t> order)
{
    if (order.empty() || IsUnseen(added))
        return;
    const size_t at = vertices.size();
    // With 65536 vertices the last index is 65535, the largest that fits 16 bits. The whole call
    // is dropped, and triangles recorded before it stay.
    if (at + added.size() > kMostVertices)
        return LogError("a mesh has more than {} vertices; the rest is not drawn", kMostVertices);

    // Squeezes a packed picture's UVs into its place on the page: in a place from 0.5 to 0.75, u =
    // 0.5 becomes 0.625. Pictures on the same page share a state and can share a piece.
    const auto [page, uv] = texture.IsPacked() ? Atlas::PlaceOf(texture) : Atlas::Place{&texture, {{0, 0}, {1, 1}}};
    for (const Vertex& corner : added)
        vertices.push_back({corner.position, uv.min + corner.uv * uv.Size(), corner.color});
    for (const uint16_t index : order)
        indices.push_back(static_cast<uint16_t>(at + index));

    state.texture = page;
    if (pieces.empty() || pieces.back().state != state)
        pieces.push_back({state, 0});
    pieces.back().indexCount += static_cast<uint32_t>(order.size());
}

const Texture& Recorder::White() const { return white->texture; }

void Meshes::Record(Mesh& mesh, const Renderer& renderer)
{
    const RoundMask* ownMask = RoundMask::Of(renderer);
    // A round mask of its own replaces the renderer's mask mode, so these pieces are drawn without
    // the stencil test.
    recorder.Begin(renderer, ownMask ? MaskMode::None : renderer.GetMaskMode());
    if (ownMask)
        ownMask->DrawInside(renderer, recorder);
    else
        renderer.Draw(recorder);
    Store(mesh, recorder);
}

void Meshes::Store(Mesh& mesh, const Recorder& recorded)
{
    vertices.Set(mesh.vertices, recorded.vertices);
    indices.Set(mesh.indices, recorded.indices);
    pieces.Set(mesh.pieces, recorded.pieces);
    version = NextVersion();
}

// Leaves the version alone, since the vertices in the pool do not change. The handles are reset,
// so the mesh can be recorded again.
void Meshes::Free(Mesh& mesh)
{
    vertices.Free(mesh.vertices);
    indices.Free(mesh.indices);
    pieces.Free(mesh.pieces);
}

} // namespace engine
