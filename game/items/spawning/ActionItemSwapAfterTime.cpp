#include "game/items/spawning/ActionItemSwapAfterTime.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/core/IdHolderSO.h"
#include "game/effects/EffectsManager.h"
#include "game/food/ItemResourceSO.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"
#include "game/items/drag/InputHandler.h"
#include "game/items/drag/TouchHandOver.h"
#include "game/sound/Sounds.h"

#include <algorithm>

using engine::Ref;
using engine::Tween;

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

auto ActionItemSwapAfterTime::FindPending(const ItemBase& carried) -> std::vector<PendingSwap>::iterator
{
    return std::ranges::find_if(pendingSwaps, [&](const PendingSwap& swap) { return swap.item == &carried; });
}

void ActionItemSwapAfterTime::StartAction(ItemBase& carried)
{
    if (FindPending(carried) != pendingSwaps.end())
        return;
    if (playParticlesOnInteraction && interactionParticles)
        interactionParticles->Play();
    const int tweenId = Tween::Call(*this, swapAfter, [this, item = Ref(carried)] {
        std::erase_if(pendingSwaps, [&](const PendingSwap& swap) { return !swap.item || swap.item == item; });
        if (pendingSwaps.empty() && playParticlesOnInteraction && interactionParticles)
            interactionParticles->Stop();
        if (auto* draggable = item ? item->As<ItemDraggable>() : nullptr)
            Swap(*draggable);
    });
    pendingSwaps.push_back({carried, tweenId});
}

void ActionItemSwapAfterTime::StopAction(ItemBase& carried)
{
    const auto pending = FindPending(carried);
    if (pending == pendingSwaps.end())
        return;
    Tween::Cancel(pending->tweenId);
    pendingSwaps.erase(pending);
    if (playParticlesOnInteraction && interactionParticles)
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
    if (EffectsManager* effects = EffectsManager::Instance())
        effects->SpawnItemChangeParticles(replacement);
    SoundSystem::PlayAt(SoundSystem::AudioClipName::SFX_CreatedObjectAppear, *this);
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
