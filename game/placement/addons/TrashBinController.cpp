/*
 * Moves items that land in its container out of sight and sends them back out on a click. The
 * container's events drive the way in: placement start throws out avatars and pets and shrinks
 * wide items, the placed event tweens the item to hidePos, and OnSwallowed then disables or
 * destroys it. A click goes the other way, from LastLandedItem to ThrowOut. The ids in
 * moveTweenIds tie a running move to its item, so that removal from the container can stop it.
 */
#include "game/placement/addons/TrashBinController.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/input/Pointer.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Ease.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/spawning/ClickActionSpawn.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/ReceiverBlock.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

#include <ranges>
#include <utility>

using engine::Ref;
using engine::Tween;
using engine::Vec2;
using engine::Vec3;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

void TrashBinController::ClickableColliders::Fields(engine::FieldVisitor& f)
{
    f("clickPointerEvents", clickPointerEvents);
    f("throwOutAmount", throwOutAmount);
}

void TrashBinController::ReturnArea::Fields(engine::FieldVisitor& f)
{
    f("leftPoint", leftPoint);
    f("rightPoint", rightPoint);
}

void TrashBinController::Fields(engine::FieldVisitor& f)
{
    f("clickableColliders", clickableColliders);
    f("container", container);
    f("placement", placement);
    f("overridePlacedSFX", overridePlacedSFX);
    f("placedSFX", placedSFX);
    f("overrideRetrievedSFX", overrideRetrievedSFX);
    f("retrievedSFX", retrievedSFX);
    f("destroyItemOnPlacement", destroyItemOnPlacement);
    f("dropStackedItems", dropStackedItems);
    f("clickActionSpawnComponent", clickActionSpawnComponent);
    f("blockOverlaps", blockOverlaps);
    f("returnAreas", returnAreas);
    f("initialScaleDownDuration", initialScaleDownDuration);
    f("trashBinHoleWidth", trashBinHoleWidth);
    f("hideDuration", hideDuration);
    f("hidePos", hidePos);
    f("hideSortingParent", hideSortingParent);
    f("OnItemPlacedToTrashBin", OnItemPlacedToTrashBin);
    f("OnItemsRemoved", OnItemsRemoved);
}

void TrashBinController::Created()
{
    // The handlers below animate the scale of items themselves, so the placement's own scaling is
    // switched off.
    placement->ModifyScale = false;
    container->OnItemPlacementStart.Add(this, &TrashBinController::OnItemPlacementStart);
    container->OnItemPlaced.Add(this, &TrashBinController::OnItemPlacedAction);
    container->OnItemRemoved.Add(this, &TrashBinController::StopMoving);
    // The amount is copied into the handler, so each collider throws out its own number of items.
    for (const ClickableColliders& area : clickableColliders)
        area.clickPointerEvents->OnPointerClickActions.Add(
            this, [this, amount = area.throwOutAmount](const engine::PointerEvent&) { OnPointerClick(amount); });
}

// Swallowing

void TrashBinController::OnItemPlacementStart(ItemBase& item, bool onSceneStart)
{
    // Has to come first, as the item itself may be the one thrown out. The check after it then
    // keeps an item that has left from being announced, shrunk or disabled.
    ThrowOutLivingThings(item);
    if (!container->ContainsItem(item))
        return;
    if (dropStackedItems)
        item.DropStackedItems();
    OnItemPlacedToTrashBin(item);

    // A restored item is disabled at once, with no shrinking to the hole.
    if (onSceneStart)
        return item.AddDisableState(ItemDisableType::DisableObject, GetObject());
    // An item without a bounds collider counts as width 0 and is not scaled, which also keeps the
    // division below from a zero divisor. A hole of 1 and an item of width 4 give a scale of 0.25.
    const float width = item.GetBoundsCollider() ? item.GetBoundsCollider()->GetWidth(true) : 0;
    if (width > 0 && trashBinHoleWidth <= width) {
        const float scale = trashBinHoleWidth / width;
        item.AnimateScale({scale, scale}, initialScaleDownDuration, engine::Ease::OutSine);
    }
}

void TrashBinController::ThrowOutLivingThings(ItemBase& item)
{
    // Looks at everything connected to the item, so a pet that sits on a dropped object is found
    // too.
    for (ItemBase* connected : item.GetAllConnectedItemsHashSet()) {
        auto* living = connected->As<ItemDraggable>();
        if (!living || !(living->IsAvatar() || living->GetItemType() == ItemType::Pet))
            continue;
        if (!container->HoldsInChain(*living))
            continue; // it was carried off by another avatar
        AnimationControllerExtensions::StopPlacementPoses(*living);
        ThrowOut(*living);
    }
}

// Starts the move and the shrinking side by side, both over hideDuration; the end of the shrinking
// leads to OnSwallowed. The first swallow always has its sound, because an empty lastSwallowFrame
// equals no frame number.
void TrashBinController::OnItemPlacedAction(ItemBase& item)
{
    if (!container->ContainsItem(item))
        return; // an earlier subscriber has removed the item
    if (dropStackedItems)
        item.DropStackedItems();

    // The new parent is set before the tween starts, since the target below is given in that
    // parent's local space.
    item.GetObject().SetParent(hideSortingParent.Get());
    // Takes x and y from hidePos but keeps the item's own depth.
    const Vec3 target{hidePos->GetTransform().Position().XY(), item.GetTransform().Position().z};
    moveTweenIds[item] = Tween::MoveLocal(item, hideSortingParent->GetTransform().ToLocal(target), hideDuration);
    // A pick-up or a new placement cancels this tween, and with it the callback.
    item.AnimateScale({}, hideDuration, engine::Ease::InQuad, [self = Ref(this), &item] {
        // The bin may be destroyed before the animation ends, so the callback checks its reference
        // first.
        if (self)
            self->OnSwallowed(item);
    });

    // A restored bin swallows all its items in one frame: one sound will do.
    if (std::exchange(lastSwallowFrame, engine::Time::Frame()) != engine::Time::Frame())
        SoundSystem::PlayAt(overridePlacedSFX ? placedSFX : AudioClipName::SFX_TrashCanUse, *this);
}

void TrashBinController::OnSwallowed(ItemBase& item)
{
    // Drops the entry in moveTweenIds even if the move has not quite ended when the shrinking
    // does.
    StopMoving(item);
    if (!container->ContainsItem(item))
        return;
    item.AddDisableState(ItemDisableType::DisableObject, GetObject());
    if (!destroyItemOnPlacement)
        return;
    // The spawner has to forget the item while it still exists, so this comes before DestroyItem.
    if (clickActionSpawnComponent)
        clickActionSpawnComponent->RemoveItem(item);
    item.DestroyItem(true, true);
}

// Serves both the end of a swallow and the container's removed event. An item with no recorded
// move is left as it is.
void TrashBinController::StopMoving(ItemBase& item)
{
    if (const int* tweenId = moveTweenIds.Find(item))
        Tween::Cancel(*tweenId);
    moveTweenIds.Remove(item);
}

// Throwing out

void TrashBinController::OnPointerClick(int throwAmount)
{
    if (placement->BlockInteraction)
        return;
    // Stops early when nothing is left to throw: an amount of three with two landed items throws
    // out two. The item is looked up afresh each round, because a throw can change the container.
    for (int thrown = 0; thrown < throwAmount; ++thrown) {
        ItemDraggable* item = LastLandedItem();
        if (!item || !ThrowOut(*item))
            return;
        SoundSystem::PlayAt(overrideRetrievedSFX ? retrievedSFX : AudioClipName::SFX_TrashCanTakeOut, *this);
        OnItemsRemoved(throwAmount);
    }
}

ItemDraggable* TrashBinController::LastLandedItem() const
{
    // Walks from the newest item to the oldest. Empty references, items still being placed and
    // items that cannot be dragged are passed over rather than ending the search.
    for (const Ref<ItemBase>& item : std::views::reverse(container->GetItems()))
        if (item && !placement->IsPlacementStillActive(*item))
            if (auto* draggable = item->As<ItemDraggable>())
                return draggable;
    return nullptr;
}

bool TrashBinController::ThrowOut(ItemDraggable& item)
{
    if (returnAreas.empty()) {
        engine::LogError("'{}' has no return area for '{}'", Name(), item.Name());
        return false;
    }
    // The bin's own placement is blocked too: a pet that landed back in it would be thrown without end.
    const ReceiverBlock blocked(blockOverlaps);
    // The old value is kept and put back afterwards, so a placement that was already blocked stays
    // blocked.
    const bool wasBlocked = std::exchange(placement->BlockInteraction, true);
    item.StopActivePlacementInteraction();
    item.FindPlacementAtTargetPos(item.GetTransform().Position().XY(), GetRandomReturnPos());
    placement->BlockInteraction = wasBlocked;
    return true;
}

Vec2 TrashBinController::GetRandomReturnPos() const
{
    const ReturnArea& area = engine::Random::Pick(returnAreas);
    const Vec3 left = area.leftPoint->GetTransform().Position(), right = area.rightPoint->GetTransform().Position();
    // Draws x and y separately, so the result lies anywhere in the rectangle between the two
    // points and not just on the line. Points (0, 0) and (4, 1) can give (1, 0.9). ThrowOut has
    // already made sure that there is an area to pick.
    return {engine::Random::Number(left.x, right.x), engine::Random::Number(left.y, right.y)};
}

} // namespace VidorudIvode
