#pragma once

#include "engine/render/DrawOrder.h"
#include "engine/render/gpu/DrawPass.h"
#include "engine/render/gpu/Meshes.h"
#include "engine/scene/Layers.h"

#include <vector>

namespace engine {

/// All active renderers, with their cached bounds, meshes and draw order.
class DrawList {
public:
    static DrawList& Known();

    void Join(Renderer& renderer);
    void Leave(Renderer& renderer);
    /// Marks the renderer's bounds and mesh as dirty.
    void Change(const Renderer& renderer);
    /// Call when the renderer's position in the scene tree has changed.
    void Regroup(const Renderer& renderer);
    DrawOrder& Order() { return order; }
    static void TextureGone(const Texture& texture);

    struct View {
        Rect area;
        uint32_t layers = Layers::kAll;
        DrawOrder::Root root = DrawOrder::World;
        uint32_t hiddenLayers = 0;
        bool operator==(const View&) const = default;
        /// Whether the renderer is on or under an object on one of the hidden layers.
        bool Hides(const Renderer& renderer) const;
    };
    /// Applies pending changes. Call before See and Collect.
    void Refresh();
    /// Records for each renderer whether it is in any of the views.
    void See(std::span<const View> views);
    bool WasSeen(const Renderer& renderer) const;
    void Collect(const View& view, DrawPass& pass);
    /// The renderers in the view, from back to front. Applies pending changes first.
    std::vector<const Renderer*> Find(const View& view);

    /// Changes whenever cached draw passes must be rebuilt.
    unsigned Version() const { return version; }
    const Meshes& AllMeshes() const { return meshes; }

private:
    struct Entry {
        Renderer* renderer = nullptr; // null for a free slot
        Rect bounds;
        uint32_t layer = 0; // as a bit mask
        DrawOrder::Root root = DrawOrder::World;
        int node = -1;        // DrawOrder node
        bool waits = false;   // queued in `changed`
        bool isStale = false; // the mesh must be recorded again
        bool wasSeen = false;
        Mesh mesh;

        bool IsIn(const View& view) const
        {
            return root == view.root && (layer & view.layers) && bounds.Intersects(view.area) && !view.Hides(*renderer);
        }
    };

    void ForgetGoneTextures();
    void FollowAtlas();
    void Refresh(Entry& entry);

    Entry& EntryOf(const Renderer& renderer) { return entries[static_cast<size_t>(renderer.drawSlot)]; }

    std::vector<Entry> entries;
    std::vector<int> free;
    std::vector<int> changed;
    DrawOrder order;
    std::vector<const Texture*> goneTextures; // dangling: only compared, never dereferenced
    unsigned atlasVersion = 0;                // that the meshes were recorded for
    unsigned version = 1;
    std::vector<View> seen;
    std::vector<int> refreshedSinceSeen;
    Meshes meshes;
};

} // namespace engine
