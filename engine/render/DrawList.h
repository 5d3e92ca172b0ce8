#pragma once

#include "engine/render/DrawPass.h"
#include "engine/render/Meshes.h"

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
    /// Some texture is no more.
    static void TextureGone();

    /// What one view shows of the world, or of what stands on the screen.
    struct View {
        Rect area;
        uint32_t layers;
        bool onScreen;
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
        bool onScreen = false;
        bool waits = false;   // in `changed`
        bool isStale = false; // its triangles are
        bool wasSeen = false;
        Mesh mesh;

        bool IsIn(const View& view) const
        {
            return onScreen == view.onScreen && (layer & view.layers) && bounds.Intersects(view.area);
        }
    };

    void Refresh(Entry& entry);
    void Sort();

    std::vector<Entry> entries;
    std::vector<int> free;
    std::vector<int> changed;
    std::vector<int> order;
    bool isSorted = true;
    bool textureGone = false;
    unsigned version = 1;
    Meshes meshes;
};

} // namespace engine
