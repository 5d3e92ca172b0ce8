/*
 * Records what a renderer draws and stores it as vertices, indices and pieces, where a piece is a
 * run of indices with one texture and mask mode. Record resets the recorder, lets the renderer or
 * its round mask draw into it, and hands the result to Store. The recorder is reused, so its
 * contents last only until the next Begin.
 */
#include "engine/render/Meshes.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/render/RoundMask.h"
#include "engine/render/Texture.h"

#include <algorithm>

namespace engine {

namespace {

constexpr size_t kMostVertices = 1 << 16; // limit of 16-bit indices

struct WhiteTexture {
    Texture texture{Image(1, 1, {255, 255, 255, 255}), Texture::Look::Pixels};
};
PerRun<WhiteTexture> white;

// One counter serves all Meshes objects, so two of them do not get the same number until it wraps
// round.
unsigned NextVersion()
{
    static unsigned last = 0;
    return ++last;
}

} // namespace

void Recorder::Begin(const Renderer& renderer, MaskMode mask)
{
    vertices.clear();
    indices.clear();
    pieces.clear();
    state = {nullptr, mask};
    isMask = renderer.IsMask();
}

/// Fully transparent triangles are skipped: they cost the GPU as much as visible ones.
bool Recorder::IsUnseen(std::span<const Vertex> corners) const
{
    // The top byte of a packed colour is its alpha. The triangles of a mask are kept whatever
    // their alpha.
    return !isMask && std::ranges::all_of(corners, [](const Vertex& v) { return v.color >> 24 == 0; });
}

// Also counts the indices into the current piece, so after a true result the caller must append
// exactly `indexCount` of them. A refusal comes before any change and leaves the recording intact.
bool Recorder::MakeRoom(const Texture& texture, size_t vertexCount, size_t indexCount)
{
    if (vertices.size() + vertexCount > kMostVertices) {
        LogError("one thing to draw has more than {} corners; the rest is left out", kMostVertices);
        return false;
    }
    state.texture = &texture;
    if (pieces.empty() || pieces.back().state != state)
        pieces.push_back({state, 0});
    pieces.back().indexCount += static_cast<uint32_t>(indexCount);
    return true;
}

void Recorder::Quad(const Texture& texture, const Vertex (&corners)[4])
{
    // At 65536 vertices this wraps to 0, but MakeRoom then refuses the quad before the value is
    // used.
    const auto at = static_cast<uint16_t>(vertices.size());
    if (IsUnseen(corners) || !MakeRoom(texture, 4, 6))
        return;
    vertices.insert(vertices.end(), std::begin(corners), std::end(corners));
    const auto corner = [at](int number) { return static_cast<uint16_t>(at + number); };
    indices.insert(indices.end(), {at, corner(1), corner(2), at, corner(2), corner(3)});
}

void Recorder::Triangles(const Texture& texture, std::span<const Vertex> added, std::span<const uint16_t> order)
{
    const size_t at = vertices.size();
    if (order.empty() || IsUnseen(added) || !MakeRoom(texture, added.size(), order.size()))
        return;
    vertices.insert(vertices.end(), added.begin(), added.end());
    // The given indices count from the first added vertex: with 8 vertices already there, index 2
    // becomes 10.
    for (const uint16_t index : order)
        indices.push_back(static_cast<uint16_t>(at + index));
}

const Texture& Recorder::White() const { return white->texture; }

void Meshes::Record(Mesh& mesh, const Renderer& renderer)
{
    const RoundMask* ownMask = RoundMask::Of(renderer);
    // With a RoundMask on it, the renderer is recorded without its own mask mode.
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

void Meshes::Free(Mesh& mesh)
{
    vertices.Free(mesh.vertices);
    indices.Free(mesh.indices);
    pieces.Free(mesh.pieces);
}

} // namespace engine
