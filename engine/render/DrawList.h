#pragma once

#include "engine/render/DrawOrder.h"
#include "engine/render/DrawPass.h"
#include "engine/render/Meshes.h"
#include "engine/scene/Layers.h"

#include <vector>

namespace engine {

/// All renderers that are on: what each covers, its triangles, and the order of drawing.
class DrawList {
public:
    static DrawList& Known();

    void Join(Renderer& renderer);
    void Leave(Renderer& renderer);
    /// It has moved, or shows something else.
    void Change(const Renderer& renderer);
    /// It stands elsewhere in the tree of the scene.
    void Regroup(const Renderer& renderer);
    DrawOrder& Order() { return order; }
    static void TextureGone(const Texture& texture);

    struct View {
        Rect area;
        uint32_t layers = Layers::kAll;
        DrawOrder::Root root = DrawOrder::World;
        bool operator==(const View&) const = default;
    };
    /// To be called before the next two: takes in what has changed.
    void Refresh();
    /// Remembers for each renderer whether it is in one of the views.
    void See(std::span<const View> views);
    bool WasSeen(const Renderer& renderer) const;
    void Collect(const View& view, DrawPass& pass);

    /// Another whenever a pass would come out differently.
    unsigned Version() const { return version; }
    const Meshes& AllMeshes() const { return meshes; }

private:
    struct Entry {
        Renderer* renderer = nullptr; // none: a free place
        Rect bounds;
        uint32_t layer = 0; // its bit
        DrawOrder::Root root = DrawOrder::World;
        int node = -1;        // of the draw order
        bool waits = false;   // in `changed`
        bool isStale = false; // its triangles are
        bool wasSeen = false;
        Mesh mesh;

        bool IsIn(const View& view) const
        {
            return root == view.root && (layer & view.layers) && bounds.Intersects(view.area);
        }
    };

    void ForgetGoneTextures();
    void Refresh(Entry& entry);

    Entry& EntryOf(const Renderer& renderer) { return entries[static_cast<size_t>(renderer.drawSlot)]; }

    std::vector<Entry> entries;
    std::vector<int> free;
    std::vector<int> changed;
    DrawOrder order;
    std::vector<const Texture*> goneTextures; // never looked into
    unsigned version = 1;
    unsigned seenVersion = 0;
    std::vector<View> seen;
    Meshes meshes;
};

} // namespace engine
