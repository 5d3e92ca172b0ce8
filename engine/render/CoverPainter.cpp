/*
 * Breaks quads and indexed meshes into single triangles and hands those that are opaque enough to
 * the subclass through Take.
 */
#include "engine/render/CoverPainter.h"

#include "engine/core/PerRun.h"

namespace engine {

namespace {

struct SolidTexture {
    Texture texture{1, 1};
};
PerRun<SolidTexture> solid;

} // namespace

void CoverPainter::Quad(const Texture& texture, const Vertex (&corners)[4])
{
    Pass({texture, corners[0], corners[1], corners[2]});
    Pass({texture, corners[0], corners[2], corners[3]});
}

void CoverPainter::Triangles(const Texture& texture, std::span<const Vertex> vertices,
                             std::span<const uint16_t> indices)
{
    // Leftover indices are dropped: seven make two triangles.
    for (size_t i = 0; i + 2 < indices.size(); i += 3)
        Pass({texture, vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]});
}

const Texture& CoverPainter::White() const { return solid->texture; }

void CoverPainter::Pass(const Triangle& triangle)
{
    // Alpha is the top byte, so 128 and above passes whatever the other bytes hold.
    constexpr uint32_t kHalfOpaque = 0x80000000;
    if (triangle.a.color >= kHalfOpaque)
        Take(triangle);
}

} // namespace engine
