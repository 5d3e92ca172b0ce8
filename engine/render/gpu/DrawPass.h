#pragma once

#include "engine/render/gpu/Meshes.h"

#include <cstdint>
#include <vector>

namespace engine {

class Shader;

/// The triangles of one view in draw order, batched into as few draw calls as possible.
class DrawPass {
public:
    DrawPass() = default;
    ~DrawPass();
    DrawPass(const DrawPass&) = delete;
    DrawPass& operator=(const DrawPass&) = delete;

    void Clear();
    void Add(const Meshes& meshes, const Mesh& mesh);
    size_t DrawCalls() const { return batches.size(); }
    bool HasMasked() const { return hasMasked; }

    // Draws into the current render target; `view` is the area that fills it.
    void Draw(const Meshes& meshes, const Rect& view);
    /// Writes only the stencil buffer, for renderers with a mask mode.
    void DrawMasks(const Meshes& meshes, const Rect& view);

private:
    struct Batch {
        DrawState state;
        uint32_t firstIndex;
        uint32_t indexCount;
    };
    void Submit(const Meshes& meshes, const Shader& shader, const Rect& view);

    std::vector<uint32_t> indices;
    std::vector<Batch> batches;
    uint32_t buffer = 0;
    bool isUploaded = false;
    bool hasMasked = false;
};

} // namespace engine
