/*
 * Places its object just behind the deepest bounds collider among the items in a list of
 * containers. It does so once at the start and again whenever an item is placed or removed while
 * it is switched on. PushBack gathers the items, and the static PushBoundsBack does the
 * arithmetic, so it can also be used with any other transform and list.
 */
#include "game/items/colliders/ColliderPriorityController.h"

#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

void ColliderPriorityController::Fields(engine::FieldVisitor& f)
{
    f("touchPriorityContainers", touchPriorityContainers);
}

void ColliderPriorityController::Started() { PushBack(); }

const std::vector<Ref<ItemsContainer>>& ColliderPriorityController::Containers()
{
    // This changes the field itself, so destroyed containers are dropped for good and callers can
    // use the entries without a test.
    std::erase(touchPriorityContainers, nullptr); // some may have been destroyed
    return touchPriorityContainers;
}

void ColliderPriorityController::SwitchedOn()
{
    for (const Ref<ItemsContainer>& container : Containers()) {
        container->OnItemPlacedToRootsChain.Add(this, &ColliderPriorityController::OnContentChanged);
        container->OnItemRemovedFromRootsChain.Add(this, &ColliderPriorityController::OnContentChanged);
    }
}

void ColliderPriorityController::SwitchedOff()
{
    // Must undo exactly what SwitchedOn added, or switching on again would subscribe the handler a
    // second time.
    for (const Ref<ItemsContainer>& container : Containers()) {
        container->OnItemPlacedToRootsChain.Remove(this, &ColliderPriorityController::OnContentChanged);
        container->OnItemRemovedFromRootsChain.Remove(this, &ColliderPriorityController::OnContentChanged);
    }
}

void ColliderPriorityController::OnContentChanged(ItemBase&) { PushBack(); }

void ColliderPriorityController::PushBack()
{
    // Items from all containers go into one list, because the object has a single depth that must
    // clear the deepest of them.
    std::vector<ItemBase*> items;
    for (const Ref<ItemsContainer>& container : Containers())
        std::ranges::copy(container->GetAllItemsInside(true), std::back_inserter(items));
    PushBoundsBack(GetTransform(), items);
}

void ColliderPriorityController::PushBoundsBack(engine::Transform& transform, const std::vector<ItemBase*>& items)
{
    constexpr float PUSH_BACK_OFFSET = 0.001f;
    // Starting at 0 means that bounds with a negative z do not pull the object forward. Depths of
    // 0.2 and 0.5 give 0.501; an empty list, or one whose items have no bounds collider, gives
    // 0.001.
    float furthest = 0;
    for (const ItemBase* item : items)
        if (const BoundsCollider* bounds = item->GetBoundsCollider())
            furthest = std::max(furthest, bounds->GetTransform().LocalPosition().z);
    // The small offset keeps the object from sharing a depth with the furthest item, which would
    // leave the touch order between them open.
    TransformExtensions::SetLocalPositionZ(transform, furthest + PUSH_BACK_OFFSET);
}

} // namespace VidorudIvode
