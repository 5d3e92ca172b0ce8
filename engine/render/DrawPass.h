#pragma once

#include "engine/render/Meshes.h"

#include <cstdint>
#include <vector>

namespace engine {

/// What one view shows: the triangles of many renderers in order, in as few calls as they allow.
class DrawPass {
public:
    DrawPass() = default;
    ~DrawPass();
    DrawPass(const DrawPass&) = delete;
    DrawPass& operator=(const DrawPass&) = delete;

    void Clear();
    void Add(const Meshes& meshes, const Mesh& mesh);
    /// Into the present target of the device, which shows that part of the space.
    void Draw(const Meshes& meshes, const Rect& view);

    size_t Calls() const { return batches.size(); }

private:
    struct Batch {
        DrawState state;
        uint32_t firstIndex;
        uint32_t indexCount;
    };
    std::vector<uint32_t> indices;
    std::vector<Batch> batches;
    uint32_t buffer = 0;
    bool isUploaded = false;
};

} // namespace engine
