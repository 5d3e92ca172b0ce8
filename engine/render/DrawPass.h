#pragma once

#include "engine/render/Meshes.h"

#include <cstdint>
#include <vector>

namespace engine {

class Shader;

/// What one view shows: the triangles of many renderers in order, in as few calls as they allow.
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

    // Into the present target of the device, which shows that part of the space.
    void Draw(const Meshes& meshes, const Rect& view);
    /// Only marks the place, for what is drawn with a mask mode.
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
