/*
 * Draws a view from two kept passes, which are collected again when the list's version or the view
 * has changed. Masks go first, because they fill the stencil buffer that masked things are tested
 * against.
 */
#include "engine/render/ViewDrawing.h"

namespace engine {

void ViewDrawing::Draw(DrawList& list, const DrawList::View& view)
{
    list.Refresh();
    if (version != list.Version() || drawn != view) {
        list.Collect(view, things);
        masks.Clear();
        if (things.HasMasked())
            list.Collect({view.area, view.layers, DrawOrder::Masks}, masks);
    }
    version = list.Version();
    drawn = view;
    masks.DrawMasks(list.AllMeshes(), view.area);
    things.Draw(list.AllMeshes(), view.area);
}

} // namespace engine
