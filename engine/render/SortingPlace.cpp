#include "engine/render/SortingPlace.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SortingLayers.h"

#include <algorithm>
#include <cstdint>

namespace engine {

void SortingPlace::Fields(FieldVisitor& f)
{
    f("sortingLayer", layer);
    f("order", order);
}

void SortingPlace::FindLayer() { layerIndex = SortingLayers::Index(layer); }

void SortingPlace::SetLayer(int index)
{
    layer = SortingLayers::Name(index);
    layerIndex = index;
}

void SortingPlace::SetOrder(int newOrder) { order = std::clamp<int>(newOrder, INT16_MIN, INT16_MAX); }

} // namespace engine
