/*
 * Gathers the triangles of a view into one index list and submits them batch by batch. Add makes a
 * mesh's indices absolute and extends the last batch while the state stays the same. All passes
 * share one vertex buffer, uploaded again when the version of the meshes differs, while each pass
 * owns its index buffer. DrawMasks writes the stencil values that Draw tests, so it has to run
 * first.
 */
#include "engine/render/gpu/DrawPass.h"

#include "engine/render/Texture.h"
#include "engine/render/gpu/Shader.h"

#include <epoxy/gl.h>

#include <cstddef>

namespace engine {

namespace {

/// GPU copy of the vertices of all renderers.
struct VertexBuffer {
    GLuint array = 0;
    GLuint buffer = 0;
    unsigned version = 0;

    void Make()
    {
        glGenVertexArrays(1, &array);
        glBindVertexArray(array);
        glGenBuffers(1, &buffer);
        glBindBuffer(GL_ARRAY_BUFFER, buffer);
        const auto attribute = [](GLuint index, GLint size, GLenum type, GLboolean normalized, size_t offset) {
            glEnableVertexAttribArray(index);
            // Takes the buffer bound to GL_ARRAY_BUFFER at this moment, so Make has to bind it
            // before.
            glVertexAttribPointer(index, size, type, normalized, sizeof(Vertex), reinterpret_cast<const void*>(offset));
        };
        attribute(Shader::Position, 2, GL_FLOAT, GL_FALSE, offsetof(Vertex, position));
        attribute(Shader::Uv, 2, GL_FLOAT, GL_FALSE, offsetof(Vertex, uv));
        attribute(Shader::VertexColor, 4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(Vertex, color));
    }
    void Use(const Meshes& meshes)
    {
        if (array == 0)
            Make();
        glBindVertexArray(array);
        // Meshes::Store takes its versions from one counter, so a change in any Meshes object
        // shows up as a different number here.
        if (version == meshes.version)
            return;
        version = meshes.version;
        const std::vector<Vertex>& all = meshes.vertices.Memory();
        glBindBuffer(GL_ARRAY_BUFFER, buffer);
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(all.size() * sizeof(Vertex)), all.data(), GL_STREAM_DRAW);
    }
};
VertexBuffer vertexBuffer; // lives as long as the GL context

constexpr GLint kMasked = 1; // stencil value under a mask

void UseMask(MaskMode mode)
{
    if (mode == MaskMode::None)
        return glDisable(GL_STENCIL_TEST);
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(mode == MaskMode::Inside ? GL_EQUAL : GL_NOTEQUAL, kMasked, ~0u);
}

} // namespace

DrawPass::~DrawPass()
{
    if (buffer != 0)
        glDeleteBuffers(1, &buffer);
}

void DrawPass::Clear()
{
    indices.clear();
    batches.clear();
    isUploaded = false;
    hasMasked = false;
}

void DrawPass::Add(const Meshes& meshes, const Mesh& mesh)
{
    const uint16_t* from = meshes.indices[mesh.indices].data();
    for (const Piece& piece : meshes.pieces[mesh.pieces]) {
        // Compares with the last batch alone, since joining an earlier one would change the draw
        // order. States A, A, B, A make three batches.
        if (batches.empty() || batches.back().state != piece.state)
            batches.push_back({piece.state, static_cast<uint32_t>(indices.size()), 0});
        hasMasked |= piece.state.mask != MaskMode::None;
        batches.back().indexCount += piece.indexCount;
        // Pieces follow one another in the mesh's indices, so the pointer runs on across them.
        // Indices count from the mesh's first vertex: 0, 1, 2 of a mesh at offset 1000 become
        // 1000, 1001, 1002. If the mesh moves in the pool, the pass must be collected again.
        for (uint32_t i = 0; i < piece.indexCount; ++i)
            indices.push_back(mesh.vertices.first + *from++);
    }
}

void DrawPass::Draw(const Meshes& meshes, const Rect& view)
{
    glEnable(GL_BLEND);
    // Expects colours already multiplied by alpha; colour with zero alpha is simply added.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    Submit(meshes, Shader::Plain(), view);
}

void DrawPass::DrawMasks(const Meshes& meshes, const Rect& view)
{
    glDisable(GL_BLEND);
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(GL_ALWAYS, kMasked, ~0u);
    // Whatever the mask shader draws puts kMasked into the stencil buffer, while the colour mask
    // below leaves the picture untouched.
    glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    Submit(meshes, Shader::Mask(), view);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    // Later passes test the stencil values and must not change them.
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    glDisable(GL_STENCIL_TEST);
}

void DrawPass::Submit(const Meshes& meshes, const Shader& shader, const Rect& view)
{
    if (batches.empty())
        return;
    for (const Batch& batch : batches)
        batch.state.texture->DeviceName(); // upload new textures before binding anything
    // Has to come before the index buffer is bound, because a vertex array remembers its
    // GL_ELEMENT_ARRAY_BUFFER. The other way round, the binding would go to whichever array was
    // bound before.
    vertexBuffer.Use(meshes);
    if (buffer == 0)
        glGenBuffers(1, &buffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffer);
    if (!isUploaded)
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(uint32_t)),
                     indices.data(), GL_STREAM_DRAW);
    isUploaded = true;

    shader.Use(view);
    MaskMode mask = MaskMode::None;
    for (const Batch& batch : batches) {
        if (batch.state.mask != mask)
            UseMask(mask = batch.state.mask);
        glBindTexture(GL_TEXTURE_2D, batch.state.texture->DeviceName());
        // With an index buffer bound, the last argument is an offset in bytes: first index 6 means
        // 24.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(size_t{batch.firstIndex} * sizeof(uint32_t)));
    }
    // The next pass starts from MaskMode::None and relies on the stencil test being off.
    if (mask != MaskMode::None)
        UseMask(MaskMode::None);
}

} // namespace engine
