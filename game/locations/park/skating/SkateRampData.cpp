/*
 * Holds the ramp's animation lookups and the events that fire along a ride. Animations are found
 * either by ride type or by main name, the latter to recognise the start of a ride. The
 * key-dropping event needs SetKeyItem before it is performed, and each performance uses up the key
 * it was given.
 */
#include "game/locations/park/skating/SkateRampData.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <utility>

namespace VidorudIvode {

void SkateRampAnimationDataSet::Fields(engine::FieldVisitor& f)
{
    f("type", type);
    f("data", data);
}

// The first entry of the type wins. The result is null both when no entry matches and when the
// matching one has no data, so callers need a single check.
AnimationData* FindRideAnimation(const SkateRampAnimations& animations, SkateRampAnimationType type)
{
    const auto found = std::ranges::find(animations, type, &SkateRampAnimationDataSet::type);
    return found == animations.end() ? nullptr : found->data.Get();
}

void SkateRampDefaultAnimationData::Fields(engine::FieldVisitor& f)
{
    f("interactionStartAnimations", interactionStartAnimations);
    f("interactionReadyIdleAnimations", interactionReadyIdleAnimations);
}

// Compares main names, not addresses, so a different data object with the same main name also
// counts. Empty entries are skipped.
bool SkateRampDefaultAnimationData::IsStartAnimation(const AnimationData& animation) const
{
    return std::ranges::any_of(interactionStartAnimations, [&](const engine::Ref<AnimationData>& start) {
        return start && start->MainAnimationName() == animation.MainAnimationName();
    });
}

void SkateRampEvent::Fields(engine::FieldVisitor& f)
{
    f("actionType", actionType);
    f("animations", animations);
    f("toggleRotation", toggleRotation);
    f("useTargetRotation", useTargetRotation);
    f("targetRotation", targetRotation);
}

void SkateRampProgressEventDropKey::Fields(engine::FieldVisitor& f)
{
    SkateRampEvent::Fields(f);
    f("keyItemID", keyItemID);
    f("dropHeight", dropHeight);
}

ItemDraggable* SkateRampProgressEventDropKey::KeyDraggable() const { return keyDraggable.Get(); }

void SkateRampProgressEventDropKey::SetKeyItem(ItemDraggable& key) { keyDraggable = key; }

void SkateRampProgressEventDropKey::PerformCustomEventAction()
{
    // Emptying the member first makes the drop single-use: performing the event again without a
    // new SetKeyItem logs the error and does not drop the same key twice.
    const engine::Ref<ItemDraggable> key = std::exchange(keyDraggable, nullptr);
    if (!key)
        return engine::LogError("Key item is not set for the SkateRampProgressEventDropKey.");
    // The key leaves its container before it falls, so the container no longer holds an item that
    // is lying elsewhere. A key without a container is simply dropped.
    if (ItemsContainer* container = key->GetParentContainer())
        container->RemoveItemSilently(*key);
    key->DropItemWithOffset({0, dropHeight});
}

void SkateRampProgressEvent::Fields(engine::FieldVisitor& f)
{
    f("progress", progress);
    f("eventAction", eventAction);
}

} // namespace VidorudIvode
