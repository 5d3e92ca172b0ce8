#include "game/items/spawning/ActionItemSwapAfterTime.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "game/core/IdHolderSO.h"
#include "game/food/ItemResourceSO.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"
#include "game/items/drag/InputHandler.h"
#include "game/items/drag/TouchHandOver.h"
#include "game/items/spawning/ItemChange.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

void ActionItemSwapAfterTime::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("swapAfter", swapAfter);
    f("replacementItem", replacementItem);
    f("playParticlesOnInteraction", playParticlesOnInteraction);
    f("interactionParticles", interactionParticles);
    f("allowItemByTypes", allowItemByTypes);
    f("allowedItemTypes", allowedItemTypes);
    f("allowBySpecificItems", allowBySpecificItems);
    f("allowedItems", allowedItems);
    f("allowByResources", allowByResources);
    f("allowedResources", allowedResources);
}

bool ActionItemSwapAfterTime::CanInteractWith(ItemBase& carried) const
{
    const auto isSameTemplate = [&](const Ref<ItemBase>& allowed) {
        return allowed && allowed->GetItemID().IsMatchingPrefabName(carried.GetItemID());
    };
    const auto isSameResource = [&](const Ref<ItemResourceSO>& allowed) {
        return AreEqualAssets(allowed.Get(), carried.ResourceCategory());
    };
    const ItemType type = carried.GetItemType();
    return (allowItemByTypes && std::ranges::find(allowedItemTypes, type) != allowedItemTypes.end()) ||
           (allowBySpecificItems && std::ranges::any_of(allowedItems, isSameTemplate)) ||
           (allowByResources && type == ItemType::Food && std::ranges::any_of(allowedResources, isSameResource));
}

void ActionItemSwapAfterTime::StartAction(ItemBase& carried)
{
    if (pendingSwaps.Contains(carried))
        return;
    if (playParticlesOnInteraction && interactionParticles)
        interactionParticles->Play();
    pendingSwaps.Start(*this, carried, swapAfter, [this](ItemBase& item) {
        StopParticlesIfIdle();
        if (auto* draggable = item.As<ItemDraggable>())
            Swap(*draggable);
    });
}

void ActionItemSwapAfterTime::StopAction(ItemBase& carried)
{
    pendingSwaps.Cancel(carried);
    StopParticlesIfIdle();
}

void ActionItemSwapAfterTime::StopParticlesIfIdle()
{
    if (pendingSwaps.IsEmpty() && playParticlesOnInteraction && interactionParticles)
        interactionParticles->Stop();
}

void ActionItemSwapAfterTime::Swap(ItemDraggable& carried)
{
    if (!replacementItem || carried.IsBeingDestroyed()) // another swapper may have been first in this frame
        return;
    const engine::Vec2 position = carried.GetDragController()->GetInputPos();
    const engine::PointerEvent touch = carried.GetInputHandler()->GetPointerEvent();
    if (spawnedItem != &carried)
        ReleaseReplacement();

    ItemDraggable& replacement = *engine::Copy(replacementItem->GetObject(), position).Get<ItemDraggable>();
    HandTouchTo(replacement, touch);
    if (replacement.IsDragging()) {
        spawnedItem = replacement;
        replacement.GetDragController()->OnDraggingStopped.Add(this, &ActionItemSwapAfterTime::ForgetReplacement);
    }
    AnnounceItemChange(replacement, *this);
    carried.DestroyItem(true, true);
}

void ActionItemSwapAfterTime::ReleaseReplacement()
{
    if (const Ref<ItemDraggable> item = spawnedItem) {
        item->ResetPointerDownParams();
        item->ExitDraggingState();
    }
}

void ActionItemSwapAfterTime::ForgetReplacement()
{
    if (spawnedItem && !spawnedItem->IsDragging())
        spawnedItem = nullptr;
}

} // namespace VidorudIvode
