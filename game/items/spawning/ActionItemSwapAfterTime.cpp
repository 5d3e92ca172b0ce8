/*
 * Replaces a carried item with a copy of `replacementItem` once it has been held to this one for
 * `swapAfter`. StartAction queues a timed swap per item in `pendingSwaps`, StopAction cancels it,
 * and Swap hands the player's touch to the copy so that the drag goes on. `spawnedItem` is the
 * replacement still being dragged, if any.
 */
#include "game/items/spawning/ActionItemSwapAfterTime.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/drag/InputHandler.h"
#include "game/items/drag/TouchHandOver.h"
#include "game/items/spawning/ItemChange.h"

using engine::Ref;

namespace VidorudIvode {

void ActionItemSwapAfterTime::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("swapAfter", swapAfter);
    f("replacementItem", replacementItem);
    f("playParticlesOnInteraction", playParticlesOnInteraction);
    f("interactionParticles", interactionParticles);
    filter.Fields(f);
}

bool ActionItemSwapAfterTime::CanInteractWith(ItemBase& carried) const { return filter.Matches(carried); }

void ActionItemSwapAfterTime::StartAction(ItemBase& carried)
{
    // A repeated start does not begin the wait anew.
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
    // Several items may be waiting at once and share these particles, so they stop only with the
    // last one.
    if (pendingSwaps.IsEmpty() && playParticlesOnInteraction && interactionParticles)
        interactionParticles->Stop();
}

void ActionItemSwapAfterTime::Swap(ItemDraggable& carried)
{
    if (!replacementItem || carried.IsBeingDestroyed()) // another swapper may have been first in this frame
        return;
    // Position and touch are read while the carried item still has them; below, they go to its
    // replacement.
    const engine::Vec2 position = carried.GetDragController()->GetInputPos();
    const engine::PointerEvent touch = carried.GetInputHandler()->GetPointerEvent();
    // If the carried item is itself the last replacement, its touch passes straight on. Any other
    // replacement still held must let go first.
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
    // The local copy stays valid even if leaving the drag runs ForgetReplacement, which clears
    // spawnedItem.
    if (const Ref<ItemDraggable> item = spawnedItem) {
        item->ResetPointerDownParams();
        item->ExitDraggingState();
    }
}

void ActionItemSwapAfterTime::ForgetReplacement()
{
    // Earlier replacements keep this subscription too, so a stop from one of them must not clear a
    // newer one that is still dragged.
    if (spawnedItem && !spawnedItem->IsDragging())
        spawnedItem = nullptr;
}

} // namespace VidorudIvode
