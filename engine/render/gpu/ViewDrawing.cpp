#include "engine/render/gpu/ViewDrawing.h"

#include "engine/render/pictures/Atlas.h"

namespace engine {

void ViewDrawing::Draw(DrawList& list, const DrawList::View& view)
{
    const unsigned atlasVersion = Atlas::Version();
    Collect(list, view);
    if (Atlas::Version() != atlasVersion) // it filled up and started over, which it never does twice in a frame
        Collect(list, view);
    masks.DrawMasks(list.AllMeshes(), view.area);
    things.Draw(list.AllMeshes(), view.area);
}

void ViewDrawing::Collect(DrawList& list, const DrawList::View& view)
{
    list.Refresh();
    if (version == list.Version() && drawn == view)
        return;
    version = list.Version();
    drawn = view;
    list.Collect(view, things);
    masks.Clear();
    if (things.HasMasked())
        list.Collect({view.area, view.layers, DrawOrder::Masks, view.hiddenLayers}, masks);
}

} // namespace engine
