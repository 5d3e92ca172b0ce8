/*
 * Keeps a slot with cached state for each joined renderer and updates it in steps. Change only
 * queues a slot; Refresh then updates bounds and order and raises the version. Recording a mesh
 * waits until Collect first finds the stale entry in a view, so what stays out of view costs
 * little. See and Collect rely on a Refresh before them, while Find does its own.
 */
#include "engine/render/DrawList.h"

#include "engine/core/PerRun.h"
#include "engine/render/pictures/Atlas.h"
#include "engine/scene/Object.h"

#include <algorithm>

namespace engine {

namespace {
PerRun<DrawList> knownList;
}

DrawList& DrawList::Known() { return *knownList; }

// Does not create the list if there is none, as then no mesh can refer to the texture.
void DrawList::TextureGone(const Texture& texture)
{
    if (knownList.Exists())
        knownList->goneTextures.push_back(&texture);
}

void DrawList::ForgetGoneTextures()
{
    const auto isGone = [this](const Piece& piece) {
        return std::ranges::find(goneTextures, piece.state.texture) != goneTextures.end();
    };
    for (const Entry& entry : entries)
        if (entry.renderer && std::ranges::any_of(meshes.pieces[entry.mesh.pieces], isGone))
            Change(*entry.renderer);
    goneTextures.clear();
}

// Stores the new atlas version while comparing the old one; if they differ, every mesh is due for
// recording again.
void DrawList::FollowAtlas()
{
    if (std::exchange(atlasVersion, Atlas::Version()) == Atlas::Version())
        return;
    for (const Entry& entry : entries)
        if (entry.renderer)
            Change(*entry.renderer);
}

bool DrawList::View::Hides(const Renderer& renderer) const
{
    // The walk up the tree is skipped when nothing is hidden. Layer 3 is hidden by a mask with bit
    // 3 set, such as 8.
    if (hiddenLayers != 0)
        for (const Object* at = &renderer.GetObject(); at; at = at->Parent())
            if (hiddenLayers >> at->Layer() & 1)
                return true;
    return false;
}

void DrawList::Join(Renderer& renderer)
{
    if (free.empty()) {
        free.push_back(static_cast<int>(entries.size()));
        entries.emplace_back();
    }
    // EntryOf looks up by drawSlot, so this must be set first. The reference is also taken only
    // after entries can no longer grow.
    renderer.drawSlot = free.back();
    free.pop_back();
    Entry& entry = EntryOf(renderer);
    entry.renderer = &renderer;
    entry.root = renderer.IsMask() ? DrawOrder::Masks : renderer.IsOnScreen() ? DrawOrder::Screen : DrawOrder::World;
    entry.node = order.Add(renderer, renderer.place, entry.root, renderer.drawSlot);
    Change(renderer);
}

// The slot may still be queued in changed. Refresh skips it while it is free, and if it is reused
// before that, it may be queued twice, which only repeats work.
void DrawList::Leave(Renderer& renderer)
{
    Entry& entry = EntryOf(renderer);
    meshes.Free(entry.mesh);
    order.Remove(entry.node);
    entry = {};
    free.push_back(renderer.drawSlot);
    renderer.drawSlot = -1;
}

void DrawList::Change(const Renderer& renderer)
{
    if (!std::exchange(EntryOf(renderer).waits, true))
        changed.push_back(renderer.drawSlot);
}

void DrawList::Regroup(const Renderer& renderer) { order.Regroup(EntryOf(renderer).node); }

void DrawList::Refresh()
{
    // Both steps queue further slots, so they must run before the loop over changed.
    FollowAtlas();
    if (!goneTextures.empty())
        ForgetGoneTextures();
    for (const int slot : changed)
        if (Entry& entry = entries[static_cast<size_t>(slot)]; entry.renderer) // null if removed since
            Refresh(entry);
    // Repair stands first so that it runs even when slots have changed. It also reports removals,
    // which leave nothing in changed.
    if (order.Repair() || !changed.empty())
        ++version;
    refreshedSinceSeen.insert(refreshedSinceSeen.end(), changed.begin(), changed.end());
    changed.clear();
}

void DrawList::Refresh(Entry& entry)
{
    entry.bounds = entry.renderer->Bounds();
    entry.layer = 1u << entry.renderer->GetObject().Layer();
    entry.waits = false;
    entry.isStale = true;
    order.Touch(entry.node);
}

void DrawList::See(std::span<const View> views)
{
    // A free slot has layer 0, so IsIn rejects it before reaching its null renderer.
    const auto see = [views](Entry& entry) {
        entry.wasSeen = std::ranges::any_of(views, [&](const View& view) { return entry.IsIn(view); });
    };
    // With the same views as last time, only entries refreshed since then can have a new answer.
    if (std::ranges::equal(views, seen)) {
        for (const int slot : refreshedSinceSeen)
            see(entries[static_cast<size_t>(slot)]);
    } else {
        seen.assign(views.begin(), views.end());
        std::ranges::for_each(entries, see);
    }
    refreshedSinceSeen.clear();
}

bool DrawList::WasSeen(const Renderer& renderer) const
{
    return entries[static_cast<size_t>(renderer.drawSlot)].wasSeen;
}

std::vector<const Renderer*> DrawList::Find(const View& view)
{
    Refresh();
    std::vector<const Renderer*> found;
    for (const int slot : order.InOrder(view.root))
        if (const Entry& entry = entries[static_cast<size_t>(slot)]; entry.IsIn(view))
            found.push_back(entry.renderer);
    return found;
}

void DrawList::Collect(const View& view, DrawPass& pass)
{
    pass.Clear();
    for (const int slot : order.InOrder(view.root)) {
        Entry& entry = entries[static_cast<size_t>(slot)];
        if (!entry.IsIn(view))
            continue;
        // Clearing the flag here means that several views showing the renderer record it once.
        if (std::exchange(entry.isStale, false))
            meshes.Record(entry.mesh, *entry.renderer);
        pass.Add(meshes, entry.mesh);
    }
}

} // namespace engine
