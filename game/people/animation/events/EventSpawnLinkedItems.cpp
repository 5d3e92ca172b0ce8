/*
 * Swaps the items in an avatar's hands for pictures while an animation runs, and can add touch
 * areas from which a real item is dragged out. Execute undoes the previous swap, spawns the
 * pictures and then hides the real items. Three lists remember what was spawned and hidden. The
 * end of the track, a save and a drag all lead to RemoveSpawnedLinkedItems, which shows the real
 * items again and may be called repeatedly.
 */
#include "game/people/animation/events/EventSpawnLinkedItems.h"

#include "engine/core/Log.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/TouchHandOver.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/data/LinkedItemsDataSO.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacement.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemsManager.h"

#include <utility>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

void EventSpawnLinkedItems::Execute(AnimationData& data)
{
    RemoveSpawnedLinkedItems();
    for (const LinkedItemsData& entry : data.LinkedItems())
        if (entry.ItemsDataSO)
            SpawnHandVisual(entry);
    // Two entries for the same hand list its items twice, which only sets them inactive twice.
    for (const Ref<ItemBase>& item : disabledItems)
        item->GetObject().SetActive(false);
    // The real items must be active again before a save. The pictures do not return afterwards
    // until the next Execute.
    SavableItemsManager::PreSaveAction().Add(this, &EventSpawnLinkedItems::RemoveSpawnedLinkedItems);
    AtInterruptOrFinish(data.Track(), {this, &EventSpawnLinkedItems::ResetLinkedItemsAction});
}

void EventSpawnLinkedItems::SpawnHandVisual(const LinkedItemsData& entry)
{
    const HandPlacement* hand = Hands().GetHandPlacement(entry.AnimateBodyPart);
    if (!hand)
        return engine::LogInfo("Add AnimatedBodyPart {} get ItemsContainer reference to switch.",
                               engine::NameOf(entry.AnimateBodyPart));
    const ItemsContainer& container = *hand->GetItemsContainer();
    engine::Object& parent = *container.GetItemsParent();
    engine::Object* visual =
        entry.ItemsDataSO->SpawnLinkedVisual(parent, Avatar().GetAttachmentsHandler()->IsFlipped());
    // Leaving here keeps the held items visible, since they are collected for hiding only below.
    if (!visual)
        return;
    disabledItems.insert(disabledItems.end(), container.GetItems().begin(), container.GetItems().end());
    engine::Transform& place = visual->GetTransform();
    place.SetLocalScale(engine::Vec3(1, 1, 1) * hand->GetCustomScale());
    // The offset is scaled along with the picture: at a hand scale of 2, an offset of 0.5 becomes
    // 1.
    place.SetLocalPosition(place.LocalPosition() * hand->GetCustomScale());
    spawnedVisuals.emplace_back(visual);
    Avatar().GetItemBase()->GetItemSpriteRenderers()->TryAddRenderer(visual->Get<engine::SpriteRenderer>());

    if (!entry.ShouldRestoreOriginalItem)
        return;
    if (BoundsCollider* bounds = entry.ItemsDataSO->SpawnBoundsCollider(parent, place.LocalPosition().XY())) {
        bounds->GetTransform().SetLocalPosition(
            bounds->GetTransform().LocalPosition().WithZ(-1)); // in front of the avatar
        bounds->GetTransform().SetLocalScale(place.LocalScale());
        bounds->Get<ClickPointerEvents>()->OnDragActions.Add(this, &EventSpawnLinkedItems::OnDragAction);
        spawnedBounds.emplace_back(bounds->GetObject());
    }
}

void EventSpawnLinkedItems::RemoveSpawnedLinkedItems()
{
    SavableItemsManager::PreSaveAction().Remove(this, &EventSpawnLinkedItems::RemoveSpawnedLinkedItems);
    // Each list is emptied before it is walked, so a further call finds nothing to undo. The Refs
    // are tested because an object may have gone in the meantime.
    for (const Ref<engine::Object>& visual : std::exchange(spawnedVisuals, {}))
        if (visual) {
            // The renderer is taken off the avatar's list while it still exists, before its object
            // is destroyed.
            Avatar().GetItemBase()->GetItemSpriteRenderers()->TryRemoveRenderer(visual->Get<engine::SpriteRenderer>());
            engine::Destroy(*visual);
        }
    for (const Ref<engine::Object>& bounds : std::exchange(spawnedBounds, {}))
        if (bounds)
            engine::Destroy(*bounds);
    for (const Ref<ItemBase>& item : std::exchange(disabledItems, {}))
        if (item)
            item->GetObject().SetActive(true);
}

/// Hands the touch over to the real item, so the touch area can be destroyed at once.
void EventSpawnLinkedItems::OnDragAction(const engine::PointerEvent& event)
{
    // Must be found before the clean-up, which empties disabledItems. The clean-up in turn must
    // precede the hand-over, because it makes the item active again.
    ItemDraggable* original = nullptr;
    for (const Ref<ItemBase>& item : disabledItems)
        if (item && !original)
            original = item->As<ItemDraggable>();
    RemoveSpawnedLinkedItems();
    if (!original)
        return;
    // Puts the item's position half its height below the touch: a touch at y 5 and a half height
    // of 1 give y 4. Its depth is kept.
    const Vec2 place = event.worldPoint.XY() - Vec2(0, original->GetBoundsCollider()->GetHalfHeight(true));
    original->GetTransform().SetPosition({place, original->GetTransform().Position().z});
    HandTouchTo(*original, event);
}

} // namespace VidorudIvode
