/*
 * Watches dragged items near the trash bin and throws away those dropped while snapped to it. Each
 * frame, LateUpdate gives each watched item a state by its distance, and UpdateBin turns the
 * highest of them into the bin's slide, tilt and scroll block. A drop runs OnDragFinish, which may
 * call ThrowAway; most kinds of item then wait, disabled and out of the saves, in a bounded deque
 * from which they can be taken back. That deque is emptied before a save, so a discard can be
 * undone only until then.
 */
#include "game/home/editor/HomeAreaItemDiscardController.h"

#include "engine/core/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/time/Tween.h"
#include "game/analytics/Stats.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/AudioClipName.h"
#include "game/home/HomeAnalytics.h"
#include "game/home/HomeAreaManager.h"
#include "game/home/editor/DiscardAreaUIController.h"
#include "game/home/editor/HomeAreaItemSpawnController.h"
#include "game/home/editor/ItemActionUndoController.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/home/editor/ItemsSpawnLimitController.h"
#include "game/home/items/ActionDragPlacementCheck.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/home/layers/HomeAreaItemPlacementBase.h"
#include "game/home/paint/PaintActions.h"
#include "game/items/ItemID.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/drag/InputHandler.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/drag/actions/DragActionUpdateSortOrderForBase.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/items/looks/OrderController.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsManager.h"
#include "game/sound/SoundManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::Ref;
using engine::Tween;
using engine::Vec2;

namespace VidorudIvode::HomeCustomization {

namespace {

// Null is expected: a reference in the deque may have lost its item in the meantime. Furniture has
// its own way of being discarded.
void DestroyForGood(ItemDraggableBase* item)
{
    if (!item)
        engine::LogInfo("Item for discarding was null, continuing");
    else if (auto* furniture = item->As<ItemHomeArea>())
        furniture->DiscardItem();
    else
        item->DestroyItem(true, true);
}

/// What is in the bin is left out of every save, however the game ends.
void LeaveOutOfSaves(ItemDraggableBase& item)
{
    if (auto* furniture = item.As<ItemHomeArea>())
        return furniture->LeaveOutOfSaves();
    // Two places are cleared, the item's own record and the list of loaded items; TakeIntoSaves
    // restores both.
    SavableItem& thing = *item.GetSavableItem();
    thing.DeleteOwnRecord();
    SavableItemLoader::RemoveItemFromList(thing);
}

/// The next save writes its record again.
void TakeIntoSaves(ItemDraggableBase& item)
{
    if (auto* furniture = item.As<ItemHomeArea>())
        return SavableItemsManager::Instance()->AddSavableStaticItemToSavableList(furniture->GetSavableStaticItem());
    SavableItem& thing = *item.GetSavableItem();
    SavableItemLoader::AddLoadedItemToList(thing);
    // Goes with DeleteOwnRecord: the id must no longer count as deleted once the item is back.
    PersistentItemsData::ClearDeletedIds({thing.InstanceID()});
}

} // namespace

void HomeAreaItemDiscardController::Fields(engine::FieldVisitor& f)
{
    f("discardIconUIController", discardIconUIController);
    f("discardAreaUIElement", discardAreaUIElement);
    f("minDistanceToStartInteraction", minDistanceToStartInteraction);
    f("minDistanceToDiscard", minDistanceToDiscard);
    f("minDistanceToCancelDiscard", minDistanceToCancelDiscard);
    f("spriteRenderersCloneParent", spriteRenderersCloneParent);
    f("throwAwaySound", throwAwaySound);
    f.Getter("GetDiscardedItemsCount", this, &HomeAreaItemDiscardController::GetDiscardedItemsCount);
    f.Method("UndoDiscard", this, &HomeAreaItemDiscardController::UndoDiscard);
}

void HomeAreaItemDiscardController::Started()
{
    // Frame updates stay off until a drag is watched; UpdateBin turns them off again when the list
    // is empty.
    SetFrames(false);
    SavableItemsManager::PreSaveAction().Add(this, &HomeAreaItemDiscardController::DestroyAllDiscardedItems);
}

// Watching a drag

void HomeAreaItemDiscardController::TryToAssignDraggedItem(ItemBase& item)
{
    auto* draggable = item.As<ItemDraggableBase>();
    // An item already watched is not added twice, which would also subscribe OnDragFinish twice.
    if (!draggable || !item.IsDragging() ||
        std::ranges::any_of(draggedItems, [&](const Watched& watched) { return watched.item == draggable; }))
        return;
    draggedItems.push_back({draggable});
    draggable->GetDragController()->OnDraggingStopped.Add(this, &HomeAreaItemDiscardController::OnDragFinish);
    SetFrames(true);
}

void HomeAreaItemDiscardController::LateUpdate()
{
    // Items destroyed during their drag are dropped first, since the loop below dereferences each
    // one.
    std::erase_if(draggedItems, [](const Watched& watched) { return !watched.item; });
    // The bin ignores drags outside decorating, and also while the current dragged item has just
    // been spawned.
    const bool isOpen =
        HomeAreaManager::IsDecorating() && !HomeAreaItemSpawnController::Instance()->IsCurrentDraggedItemSpawned();
    for (Watched& watched : draggedItems) {
        const float distance = DistanceToTrash(*watched.item);
        // A snapped item is held by a different limit than the one that caught it. If those were 3
        // and 2, an item at 2.5 would stay snapped but would not newly snap, so it does not
        // flicker at the border.
        const float catches = watched.state == State::Snapped ? minDistanceToCancelDiscard : minDistanceToDiscard;
        const bool isCarried = isOpen && !watched.item->GetDragController()->IsWaitingForFinger();
        SetState(watched, !isCarried                                 ? State::Idle
                          : distance < catches                       ? State::Snapped
                          : distance < minDistanceToStartInteraction ? State::Interacting
                                                                     : State::Idle);
    }
    UpdateBin();
}

void HomeAreaItemDiscardController::SetState(Watched& watched, State next)
{
    const bool wasSnapped = std::exchange(watched.state, next) == State::Snapped, isSnapped = next == State::Snapped;
    // Acts on the change alone. Calling SetOnTop again while snapped would store the raised order
    // as the one to return to.
    if (wasSnapped != isSnapped)
        SetOnTop(watched, isSnapped);
}

void HomeAreaItemDiscardController::UpdateBin()
{
    // The bin follows the item nearest to being discarded. Taking the maximum needs State to rank
    // Idle lowest and Snapped highest.
    State next = State::Idle;
    for (const Watched& watched : draggedItems)
        next = std::max(next, watched.state);
    SetFrames(!draggedItems.empty());
    const State before = std::exchange(state, next);
    // Compared with the state before, so the tweens start on a change and not again each frame.
    if ((before == State::Idle) != (next == State::Idle))
        discardIconUIController->SlideOut(next != State::Idle);
    const bool isSnapped = next == State::Snapped;
    if ((before == State::Snapped) == isSnapped)
        return;
    // Scrolling is blocked while an item is snapped and freed when none is, including after a
    // drop.
    ScrollController::Instance()->SetBlockScrolling(isSnapped);
    isSnapped ? discardIconUIController->ApplyFullIconRotation() : discardIconUIController->ResetIconRotation();
}

void HomeAreaItemDiscardController::SetOnTop(Watched& watched, bool onTop)
{
    OrderController& order = *watched.item->GetOrderController();
    if (onTop)
        watched.orderBeforeSnap = order.GetSortingOrder();
    // The override is lifted so that the order can be set, and put back afterwards where it is
    // needed.
    order.SetOverrideOrder(false);
    order.SetSortingOrder(onTop ? SNAPPED_ITEM_SORTING_ORDER : watched.orderBeforeSnap);
    // Items of a depth list keep their order locked at all times.
    order.SetOverrideOrder(onTop || watched.item->HasActionOfType<DragActionUpdateSortOrderForBase>());
}

Vec2 HomeAreaItemDiscardController::TrashPoint() const
{
    // The bin lies on the screen and the items in the world, so its position is converted at each
    // call and stays right when the camera moves.
    return engine::Camera::Main()->ScreenToWorld(discardAreaUIElement->GetTransform().Position().XY()).XY();
}

/// On each axis the nearer counts: the finger, or the middle of the item's left side.
float HomeAreaItemDiscardController::DistanceToTrash(const ItemDraggableBase& item) const
{
    const BoundsCollider& bounds = *item.GetBoundsCollider();
    const Vec2 toFinger = item.GetInputHandler()->GetWorldPos() - TrashPoint();
    const Vec2 toItem = Vec2{bounds.GetLeftPos().x, bounds.GetCenterPos().y} - TrashPoint();
    // The axes are judged apart, so the result can be less than either distance. With the finger
    // at (3, 1) from the bin and the item's side at (1, 4), it is hypot(1, 1), about 1.41.
    return std::hypot(std::min(std::abs(toFinger.x), std::abs(toItem.x)),
                      std::min(std::abs(toFinger.y), std::abs(toItem.y)));
}

void HomeAreaItemDiscardController::OnDragFinish()
{
    // The event does not say which item stopped, so the first watched one that is no longer
    // dragging is taken.
    const auto dropped = std::ranges::find_if(draggedItems, [](const Watched& watched) {
        return watched.item && !watched.item->GetDragController()->IsDragging();
    });
    if (dropped == draggedItems.end())
        return;
    // The item and the verdict are saved before SetState resets the state and erase invalidates
    // the iterator. The state is the one from the last LateUpdate, not measured anew.
    const Ref<ItemDraggableBase> item = dropped->item;
    const bool isThrownAway = dropped->state == State::Snapped && HomeAreaManager::IsDecorating();
    SetState(*dropped, State::Idle);
    draggedItems.erase(dropped);
    // Runs after the erase, so the dropped item no longer holds the bin open or the scrolling
    // blocked.
    UpdateBin();
    item->GetDragController()->OnDraggingStopped.RemoveAll(this);
    if (isThrownAway)
        ThrowAway(*item);
}

// Throwing away

void HomeAreaItemDiscardController::ThrowAway(ItemDraggableBase& item)
{
    ItemsSelectionController& selection = *ItemsSelectionController::Instance();
    selection.TryToDeselectCurrentItem();
    selection.ResetCustomizationCanvas();
    // Items stacked on this one are let go first, so they do not vanish with it.
    item.DropStackedItems();
    ItemsSpawnLimitController::Instance()->RemoveItemFromCountMap(item);
    // The placement tint is reset before the picture is copied, or the copy could carry it into
    // the bin.
    if (auto* check = item.GetActionOfType<ActionDragPlacementCheck>())
        check->ResetPlacementColorEffect();
    SwallowPictureOf(item, TrashPoint());

    // Paint providers skip the deque and the undo record, so they cannot be taken back.
    if (item.HasActionOfType<ActionPaintProvide>()) {
        DestroyForGood(&item);
    } else {
        // The newest item sits at the front and the oldest at the back. Making room before adding
        // keeps the size within MAX_DEQUE_CAPACITY.
        if (discardedItemsDeque.size() >= MAX_DEQUE_CAPACITY) {
            DestroyForGood(discardedItemsDeque.back().Get());
            discardedItemsDeque.pop_back();
        }
        discardedItemsDeque.emplace_front(item);
        LeaveOutOfSaves(item);
        ItemActionUndoController::Instance()->RecordItemDiscardAction(item);
    }
    // This object is the key of the disable state; taking the item back removes it with the same
    // key.
    item.AddDisableState(ItemDisableType::DisableObject, GetObject());

    ReportToolUse(RuvuDiverAnalytics::Stats::USED_TRASH_BIN);
    if (SoundSystem::SoundManager* sounds = SoundSystem::SoundManager::Instance())
        sounds->PlaySound(throwAwaySound);
}

void HomeAreaItemDiscardController::SwallowPictureOf(ItemDraggableBase& item, Vec2 into)
{
    // The flight is played by a copy, so the item itself can be disabled or destroyed at once.
    const BoundsCollider& bounds = *item.GetBoundsCollider();
    engine::SpriteRenderer& picture = item.GetItemSpriteRenderers()->GetSpriteRendererCopy(
        bounds.GetCenterPos(), spriteRenderersCloneParent.Get(), kPictureSize);
    picture.SetOrder(SNAPPED_ITEM_SORTING_ORDER);
    // One scale serves both axes: bounds of 2 x 3 and a picture 1.5 wide give 3 / 1.5 = 2.
    const float scale = std::max(bounds.GetSize(true).x, bounds.GetSize(true).y) / picture.Size().x;
    picture.GetTransform().SetLocalScale({scale, scale, 1});

    engine::Object& object = picture.GetObject();
    Tween::Move(object, into, ITEM_DISCARD_ANIMATION_DURATION);
    // Both tweens last equally long, so the copy is destroyed as it arrives, shrunk to nothing.
    Tween::Scale(object, {0, 0, 1}, ITEM_DISCARD_ANIMATION_DURATION).OnComplete([&object] { engine::Destroy(object); });
}

void HomeAreaItemDiscardController::DestroyExternalItem(ItemDraggableBase* item)
{
    // Uncounted before it is destroyed. This way bypasses the deque, so there is no taking back.
    if (item)
        ItemsSpawnLimitController::Instance()->RemoveItemFromCountMap(*item);
    DestroyForGood(item);
}

void HomeAreaItemDiscardController::DestroyAllDiscardedItems()
{
    // Runs from the oldest to the newest; an entry whose item is gone is merely logged.
    for (; !discardedItemsDeque.empty(); discardedItemsDeque.pop_back())
        DestroyForGood(discardedItemsDeque.back().Get());
}

// Taking back

void HomeAreaItemDiscardController::UndoDiscard()
{
    // Does nothing when the bin is empty, the newest item is gone, or the limit leaves no room for
    // it. The limit is checked here and not in UndoDiscardForSpecificItem.
    ItemDraggableBase* newest = discardedItemsDeque.empty() ? nullptr : discardedItemsDeque.front().Get();
    if (newest && ItemsSpawnLimitController::Instance()->CanSpawnItem(*newest))
        UndoDiscardForSpecificItem(newest);
}

void HomeAreaItemDiscardController::UndoDiscardForSpecificItem(ItemDraggableBase* item)
{
    // The erase doubles as the membership test: nothing removed means the item was not in the bin.
    if (!item || std::erase(discardedItemsDeque, item) == 0)
        return engine::LogError("Item is null or not found in discarded items.");
    TakeIntoSaves(*item);
    // Starts out from the bin, then goes to its place from before the drag, or to a new one near
    // the camera centre if it has none.
    TransformExtensions::SetPosition(item->GetTransform(), TrashPoint());
    item->RemoveDisableState(ItemDisableType::DisableObject, GetObject());
    item->GetDragController()->SetEnabled(true);
    auto* furniture = item->As<ItemHomeArea>();
    if (const std::optional<Vec2> left = furniture ? furniture->PlaceBeforeDrag() : std::nullopt)
        furniture->ReturnTo(*left); // whatever is in the way was there before, too: later changes are already undone
    else
        item->FindNewPlacementAtCameraCenter(HomeAreaItemSpawnController::GetPlacementOffset(*item));
    // Balances the removal in ThrowAway, so the item counts towards its limit again.
    ItemsSpawnLimitController::Instance()->AddItemToCountMap(*item);
    ReportToolUse("removed_from_trash_bin");
}

std::optional<Vec2> HomeAreaItemDiscardController::PlaceLeftInView(ItemDraggableBase& item) const
{
    const auto* furniture = item.As<ItemHomeArea>();
    if (!furniture)
        return {};
    // Searches from the newest discard for furniture of the same prefab. Its old place is used if
    // it is in view and free for the given item; otherwise older discards are tried.
    for (const Ref<ItemDraggableBase>& discarded : discardedItemsDeque) {
        if (!discarded || discarded->GetItemID().PrefabName() != item.GetItemID().PrefabName())
            continue;
        const std::optional<Vec2> left = discarded->As<ItemHomeArea>()->PlaceBeforeDrag();
        if (left && engine::Camera::Main()->View().Contains(*left) && furniture->PlacementController()->IsFree(*left))
            return left;
    }
    return {};
}

} // namespace VidorudIvode::HomeCustomization
