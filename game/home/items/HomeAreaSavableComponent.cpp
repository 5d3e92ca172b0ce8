#include "game/home/items/HomeAreaSavableComponent.h"

#include "game/core/TransformExtensions.h"
#include "game/home/items/HomeAreaItemLoader.h"
#include "game/items/looks/OrderController.h"

namespace VidorudIvode::HomeCustomization {

void HomeAreaData::Fields(engine::FieldVisitor& f)
{
    f("homeAreaPosition", homeAreaPosition);
    f("prefabPath", prefabPath);
}

void HomeAreaSavableComponent::Fields(engine::FieldVisitor& f) { f("prefabPath", prefabPath); }

/// Furniture of the scene file knows its template too, so it survives being taken out of that file.
void HomeAreaSavableComponent::Validate()
{
    if (GetObject().IsTemplate())
        prefabPath = Name() + HomeAreaItemLoader::PREFAB_EXTENSION;
}

void HomeAreaSavableComponent::Restore(const HomeAreaData& record)
{
    TransformExtensions::SetPosition(GetTransform(), record.homeAreaPosition);
    if (auto* order = Get<OrderController>())
        order->RestoreOrder(record.homeAreaPosition);
    lastValidPosition = record.homeAreaPosition;
    prefabPath = record.prefabPath;
}

HomeAreaData HomeAreaSavableComponent::State() const
{
    const engine::Vec3 now = GetTransform().Position(); // its z changes when a neighbour at the same height leaves
    return {{lastValidPosition.value_or(now).XY(), now.z}, prefabPath};
}

} // namespace VidorudIvode::HomeCustomization
