#include "engine/render/DrawList.h"

#include "engine/core/PerRun.h"
#include "engine/scene/Object.h"

#include <algorithm>

namespace engine {

namespace {
PerRun<DrawList> list;
}

DrawList& DrawList::Known() { return *list; }

void DrawList::TextureGone()
{
    if (list.Exists())
        list->textureGone = true;
}

void DrawList::Join(Renderer& renderer)
{
    if (free.empty()) {
        free.push_back(static_cast<int>(entries.size()));
        entries.emplace_back();
    }
    renderer.drawSlot = free.back();
    free.pop_back();
    Entry& entry = entries[static_cast<size_t>(renderer.drawSlot)];
    entry.renderer = &renderer;
    entry.onScreen = renderer.IsOnScreen();
    order.push_back(renderer.drawSlot);
    Change(renderer);
}

void DrawList::Leave(Renderer& renderer)
{
    Entry& entry = entries[static_cast<size_t>(renderer.drawSlot)];
    meshes.Free(entry.mesh);
    std::erase(order, renderer.drawSlot);
    if (entry.waits)
        std::erase(changed, renderer.drawSlot);
    entry = {};
    free.push_back(renderer.drawSlot);
    renderer.drawSlot = -1;
    ++version;
}

void DrawList::Change(const Renderer& renderer)
{
    Entry& entry = entries[static_cast<size_t>(renderer.drawSlot)];
    if (!entry.waits)
        changed.push_back(renderer.drawSlot);
    entry.waits = true;
}

void DrawList::Refresh()
{
    if (std::exchange(textureGone, false))
        for (const Entry& entry : entries)
            if (entry.renderer)
                Change(*entry.renderer);
    if (changed.empty())
        return;
    for (const int slot : changed)
        Refresh(entries[static_cast<size_t>(slot)]);
    changed.clear();
    isSorted = false;
    ++version;
}

void DrawList::Refresh(Entry& entry)
{
    entry.bounds = entry.renderer->Bounds();
    entry.layer = 1u << entry.renderer->GetObject().Layer();
    entry.waits = false;
    entry.isStale = true;
}

void DrawList::Sort()
{
    const auto key = [this](int slot) {
        const Renderer& r = *entries[static_cast<size_t>(slot)].renderer;
        return std::tuple(r.SortingLayer(), r.Order(), -r.GetTransform().Position().z);
    };
    std::ranges::stable_sort(order, {}, key);
    isSorted = true;
}

void DrawList::See(std::span<const View> views)
{
    for (Entry& entry : entries)
        entry.wasSeen = std::ranges::any_of(views, [&](const View& view) { return entry.IsIn(view); });
}

bool DrawList::WasSeen(const Renderer& renderer) const
{
    return entries[static_cast<size_t>(renderer.drawSlot)].wasSeen;
}

void DrawList::Collect(const View& view, DrawPass& pass)
{
    if (!isSorted)
        Sort();
    pass.Clear();
    for (const int slot : order) {
        Entry& entry = entries[static_cast<size_t>(slot)];
        if (!entry.IsIn(view))
            continue;
        if (std::exchange(entry.isStale, false))
            meshes.Record(entry.mesh, *entry.renderer);
        pass.Add(meshes, entry.mesh);
    }
}

} // namespace engine
