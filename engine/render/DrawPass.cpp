/*
 * Gathers the meshes of one view into batches and draws them with OpenGL. All passes share one
 * vertex buffer, uploaded again when the version of the meshes differs, while each pass has its
 * own index buffer. Call Clear, then Add from back to front, then Draw, which may be repeated
 * without uploading the indices again. Drawing needs a current context.
 */
#include "engine/render/DrawPass.h"

#include "engine/render/Shader.h"
#include "engine/render/Texture.h"

#include <epoxy/gl.h>

#include <cstddef>

namespace engine {

namespace {

/// The vertices of all renderers, as the device has them.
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
        // The vertex array remembers the buffer bound at this moment for each attribute, so later
        // draws need only bind the array.
        const auto attribute = [](GLuint index, GLint size, GLenum type, GLboolean normalized, size_t offset) {
            glEnableVertexAttribArray(index);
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
        if (version == meshes.version)
            return;
        version = meshes.version;
        const std::vector<Vertex>& all = meshes.vertices.Memory();
        // The vertex array does not restore this binding, so it is set again before the upload.
        glBindBuffer(GL_ARRAY_BUFFER, buffer);
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(all.size() * sizeof(Vertex)), all.data(), GL_STREAM_DRAW);
    }
};
VertexBuffer vertexBuffer; // as long as the device

} // namespace

DrawPass::~DrawPass()
{
    if (buffer != 0)
        glDeleteBuffers(1, &buffer);
}

// Needed before adding again after a Draw, since it alone makes the next Draw upload. The device
// buffer is kept for reuse.
void DrawPass::Clear()
{
    indices.clear();
    batches.clear();
    isUploaded = false;
}

void DrawPass::Add(const Meshes& meshes, const Mesh& mesh)
{
    const uint16_t* from = meshes.indices[mesh.indices].data();
    for (const Piece& piece : meshes.pieces[mesh.pieces]) {
        // Joins only the last batch, as joining an earlier one would change the draw order. Pieces
        // of 6, 6 and 3 indices, the first two with equal state, give batches of 12 and 3.
        if (batches.empty() || batches.back().state != piece.state)
            batches.push_back({piece.state, static_cast<uint32_t>(indices.size()), 0});
        batches.back().indexCount += piece.indexCount;
        const size_t end = indices.size();
        indices.resize(end + piece.indexCount);
        // Mesh indices count from the mesh's own first vertex: with first at 300, index 2 becomes
        // 302.
        for (uint32_t i = 0; i < piece.indexCount; ++i)
            indices[end + i] = mesh.vertices.first + *from++;
    }
}

void DrawPass::Draw(const Meshes& meshes, const Rect& view)
{
    if (batches.empty())
        return;
    for (const Batch& batch : batches)
        batch.state.texture->DeviceName(); // what is new goes over before anything is bound
    vertexBuffer.Use(meshes);
    if (buffer == 0)
        glGenBuffers(1, &buffer);
    // This binding belongs to the vertex array, so it must follow Use. It is repeated in each Draw
    // because another pass may have left its own buffer there.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffer);
    if (!isUploaded)
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(uint32_t)),
                     indices.data(), GL_STREAM_DRAW);
    isUploaded = true;

    glEnable(GL_BLEND);
    // Expects colour already multiplied by alpha: half-transparent red is (0.5, 0, 0, 0.5) and
    // turns white into (1, 0.5, 0.5).
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    Shader::Plain().Use(view);
    for (const Batch& batch : batches) {
        glBindTexture(GL_TEXTURE_2D, batch.state.texture->DeviceName());
        // With an index buffer bound, the pointer is an offset in bytes: first index 12 starts at
        // 48.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(size_t{batch.firstIndex} * sizeof(uint32_t)));
    }
}

} // namespace engine
