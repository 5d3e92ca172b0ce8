/*
 * Makes the replacement for an item, with additional copies stacked on it if asked. SpawnInPlaceOf
 * turns away an item that is already being destroyed and leaves the rest to Spawn. Spawn makes the
 * first item from the old one's parameters, and Finish then runs on every new item to look for a
 * placement and show particles. The old item is only read for this, so it must still exist during
 * the call.
 */
#include "game/items/spawning/ItemReplacement.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/effects/EffectsManager.h"
#include "game/items/ItemDraggable.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/LettingGo.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementStackable.h"

namespace VidorudIvode {

namespace {

/// The avatar that holds the item, or null.
const AnimationController* HolderOf(const ItemBase& item)
{
    const ItemsContainer* container = item.GetParentContainer();
    return container && container->SelfItem() ? container->SelfItem()->Get<AnimationController>() : nullptr;
}

} // namespace

void ItemReplacement::Fields(engine::FieldVisitor& f)
{
    f("useParticles", useParticles);
    f("replacePrefab", replacePrefab);
    f("allowReplaceItemWhenAnimationIsPlaying", allowReplaceItemWhenAnimationIsPlaying);
    f("spawnAdditionalCount", spawnAdditionalCount);
    f("checkPlacementOnReplace", checkPlacementOnReplace);
}

ItemDraggable* ItemReplacement::SpawnInPlaceOf(ItemBase& old, engine::Vec3 offset) const
{
    return old.IsBeingDestroyed() ? nullptr : Spawn(old, offset); // two fingers may tap it in one frame
}

ItemDraggable* ItemReplacement::Spawn(ItemBase& old, engine::Vec3 offset) const
{
    if (!replacePrefab)
        return nullptr;
    const AnimationController* holder = HolderOf(old);
    // Refuses only while the avatar that holds the item has an animation active on its Item track.
    // An item that no avatar holds is replaced regardless.
    if (!allowReplaceItemWhenAnimationIsPlaying && holder && holder->IsAnimationActive(TrackName::Item))
        return nullptr;

    ItemDraggable& first = ItemDraggable::InstantiateAndInheritParams(*replacePrefab, old);
    if (holder)
        AvatarItemsController::FixItemPositionInHand(&first);
    else
        TransformExtensions::SetPosition(first.GetTransform(), first.GetTransform().Position() + offset);
    Finish(first, old, !firstStaysInPlace);

    ItemDraggable* top = &first;
    // Each copy goes onto the stack of the one before it, so a spawnAdditionalCount of 2 gives
    // three items in all. A prefab without a stack ends the loop, but the items made so far stay
    // and the first is still returned.
    for (int i = 0; i < spawnAdditionalCount; ++i) {
        auto* stack = top->GetActionOfType<PlacementStackable>();
        if (!stack) {
            engine::LogError("{} has no PlacementStackable for its additional copies", replacePrefab->Name());
            break;
        }
        top = &ItemDraggable::InstantiateAndStartAction(*replacePrefab, top->GetTransform().Position(), *stack);
        // An additional copy takes no item's place, so it is passed as its own old item. It may
        // always move, as firstStaysInPlace concerns the first one alone.
        Finish(*top, *top, true);
    }
    return &first;
}

void ItemReplacement::Finish(ItemDraggable& item, const ItemBase& old, bool mayMove) const
{
    if (checkPlacementOnReplace && mayMove) {
        const HandingOver handingOver(old);
        const engine::Vec2 position = item.GetTransform().Position().XY();
        // Start and target are the same point, so the item looks for a placement right where it
        // is.
        item.FindPlacementAtTargetPos(position, position);
    }
    if (EffectsManager* effects = EffectsManager::Instance(); effects && useParticles)
        effects->SpawnItemChangeParticles(item);
}

} // namespace VidorudIvode
