/*
 * Keeps a box collider's depth in step with what lies in the item's containers. While switched on,
 * it listens for items placed and removed, and each change recomputes the depth from scratch in
 * UpdateDepth, so no running total can drift. Started sets the first value.
 */
#include "game/items/colliders/BoundsCollider.h"

#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

void BoundsCollider::Fields(engine::FieldVisitor& f)
{
    BoxColliderBase::Fields(f);
    f("pointerEvents", pointerEvents);
    f("placeBehindContainer", placeBehindContainer);
    f("morePlacementContainers", morePlacementContainers);
}

void BoundsCollider::Validate()
{
    BoxColliderBase::Validate();
    if (!pointerEvents)
        pointerEvents = Get<ClickPointerEvents>();
}

void BoundsCollider::Started()
{
    if (placeBehindContainer)
        UpdateDepth();
}

void BoundsCollider::SwitchedOn()
{
    for (const Ref<ItemsContainer>& container : Containers()) {
        container->OnItemPlacedToRootsChain.Add(this, &BoundsCollider::OnContentChanged);
        container->OnItemRemovedFromRootsChain.Add(this, &BoundsCollider::OnContentChanged);
    }
}

void BoundsCollider::SwitchedOff()
{
    // These pairs must mirror SwitchedOn, or a handler would stay subscribed or be added twice the
    // next time.
    for (const Ref<ItemsContainer>& container : Containers()) {
        container->OnItemPlacedToRootsChain.Remove(this, &BoundsCollider::OnContentChanged);
        container->OnItemRemovedFromRootsChain.Remove(this, &BoundsCollider::OnContentChanged);
    }
}

std::vector<Ref<ItemsContainer>> BoundsCollider::Containers() const
{
    // Unset references are dropped, so callers can use each entry without a test. Duplicates stay:
    // a container belongs in one of the two fields only, or its items would count twice in the
    // depth.
    std::vector<Ref<ItemsContainer>> all{placeBehindContainer};
    std::ranges::copy(morePlacementContainers, std::back_inserter(all));
    std::erase(all, nullptr);
    return all;
}

void BoundsCollider::OnContentChanged(ItemBase&) { UpdateDepth(); }

void BoundsCollider::UpdateDepth()
{
    float depth = 0;
    for (const Ref<ItemsContainer>& container : Containers())
        for (const ItemBase* item : container->GetAllItemsInside(true)) {
            // An item counts with its deepest container, and the items are then summed. Containers
            // at 0.1 and 0.3 in one item and at 0.2 in another give 0.3 + 0.2 = 0.5. An item
            // without containers adds 0, and so do negative depths.
            float furthest = 0;
            for (const Ref<ItemsContainer>& own : item->GetContainers())
                furthest = std::max(furthest, own->GetFurthestLocalZPos());
            depth += furthest;
        }
    TransformExtensions::SetLocalPositionZ(GetTransform(), depth);
}

} // namespace VidorudIvode
