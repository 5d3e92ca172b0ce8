/*
 * Brings catalogue entries into the room along two paths. A tap loads the prefab, copies it and
 * places the copy at once. A drag loads it too, but parks the copy out of sight while an icon
 * follows the finger, and hands over to the item itself when the finger crosses the panel's left
 * edge. Both paths count the copy against the spawn limit as soon as it exists, and TakeBack
 * undoes that count. The state leaves Idle when a drag starts and returns there in OnDragEnd or
 * when the load fails; frames run only in between.
 */
#include "game/home/editor/HomeAreaItemSpawnController.h"

#include "engine/core/Random.h"
#include "engine/input/Touches.h"
#include "engine/render/Camera.h"
#include "engine/scene/Template.h"
#include "game/analytics/Stats.h"
#include "game/core/TransformExtensions.h"
#include "game/home/HomeAnalytics.h"
#include "game/home/HomeAreaManager.h"
#include "game/home/catalogue/DecorItemSO.h"
#include "game/home/catalogue/HomeCustomizationUIController.h"
#include "game/home/editor/DraggableDecorIcon.h"
#include "game/home/editor/HomeAreaItemDiscardController.h"
#include "game/home/editor/ItemActionUndoController.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/home/editor/ItemsSpawnLimitController.h"
#include "game/home/items/HomeAreaItemLoader.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/home/layers/PlacementLayers.h"
#include "game/home/paint/ActionColorChange.h"
#include "game/home/paint/PaintActions.h"
#include "game/items/ItemDraggableBase.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/drag/InputHandler.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/looks/OrderController.h"
#include "game/saving/SavableItemsManager.h"
#include "game/scenes/AssetsBundleWrapper.h"
#include "game/widgets/panels/CollapsableSidebar.h"
#include "services/base/SavedData.h"

#include <algorithm>
#include <cctype>
#include <utility>

using engine::Camera;
using engine::Ref;
using engine::Vec3;

namespace VidorudIvode::HomeCustomization {

namespace {

constexpr float WALL_ITEMS_OFFSET = 5;
// Used as a height: GetPlacementOffset takes it as the middle of the y range, so loose items land
// between -9 and -5.
constexpr float FLOOR_MIDDLE_X_POS = -7;
constexpr float SPAWN_RADIUS = 2;
constexpr float kParkedY = 1000; // out of sight and out of touch with the room

// The entry is held by value because the routine is suspended while the bundle loads. A template
// that does not load gives null, which both callers test before they copy anything.
engine::Task<Ref<ItemDraggableBase>> LoadPrefab(Ref<DecorItemSO> entry)
{
    const Ref<engine::Template> prefab = co_await AssetBundles::AssetsBundleWrapper::LoadAsset<engine::Template>(
        entry->GetPrefabPath(), entry->IsDraggable ? AssetBundleNames::Items : AssetBundleNames::Decor);
    co_return prefab ? prefab->Get<ItemDraggableBase>() : nullptr;
}

// A null palette leaves the prefab's own colours, and so does an entry that is marked draggable.
// The paint set-up takes effect just on items that carry those actions.
ItemDraggableBase& Instantiate(const ItemDraggableBase& prefab, Vec3 position, const DecorItemSO& entry,
                               ColorPalette* palette)
{
    ItemDraggableBase& item = *engine::Copy(prefab.GetObject(), position).Get<ItemDraggableBase>();
    if (auto* colors = item.GetActionOfType<ActionColorChange>(); colors && palette && !entry.IsDraggable)
        colors->ChangeColor(*palette);
    if (auto* preview = item.GetActionOfType<ActionProvidePaintPreview>())
        preview->SetupPaintPreview(entry.GetPathByIndex(0), entry.SurfaceProperties.Get());
    if (auto* paint = item.GetActionOfType<ActionPaintProvide>())
        paint->SetupPaint(entry.SurfaceProperties.Get());
    // Counted before it is known whether the item can stay, so an item that is refused later must
    // go through TakeBack.
    ItemsSpawnLimitController::Instance()->AddItemToCountMap(entry);
    return item;
}

/// Pictures and ceiling lamps cannot hang in the open air.
bool HasPlaceNear(const ItemDraggableBase& item, engine::Vec2 position)
{
    // An item without a placement layer is accepted wherever it is.
    const auto* layer = item.Get<HomeAreaItemPlacementBase>();
    return !layer || layer->HasPlaceNear(position);
}

// Aims at the right edge of the view, at height 0. Call it before TakeBack, while the item still
// exists to be pictured.
void FlyToCatalogue(ItemDraggableBase& item)
{
    HomeAreaItemDiscardController::Instance()->SwallowPictureOf(item, {Camera::Main()->View().max.x, 0});
}

void SendAnalytics(const DecorItemSO& entry, bool placedByDrag)
{
    using namespace RuvuDiverAnalytics;
    if (Kivorra::SavedData::GetInt(HomeAreaManager::PLACED_ANY_ITEM_ONCE_DATA) == 0)
        Kivorra::SavedData::SetInt(HomeAreaManager::PLACED_ANY_ITEM_ONCE_DATA, 1);

    const RoomType room = HomeCustomizationUIController::Instance()->CurrentRoomType();
    // An entry "Lamp" in a room called "Kitchen" is reported as "lamp_chosen_in_kitchen".
    std::string chosen = fmt::format("{}_chosen_in_{}", entry.Name(), engine::NameOf(room));
    // The lambda takes an unsigned char because tolower is undefined for negative values, which a
    // plain char may hold.
    std::ranges::transform(chosen, chosen.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    RuvuDiverWrapper::SendOnceEvent(HomeEvent(chosen, SubCategories::OPTIONS_SELECTED));
    RuvuDiverWrapper::SendLimitedEvent(
        HomeEvent(placedByDrag ? Stats::PLACED_ITEM_BY_DRAGGING : Stats::PLACED_ITEM_BY_CLICKING), Limits::LIMIT_500);
    RuvuDiverWrapper::SendIntervalEvent(HomeEvent(Stats::PLACED_ITEMS), Intervals::INTERVAL_5, Limits::LIMIT_500);
}

} // namespace

void HomeAreaItemSpawnController::Fields(engine::FieldVisitor& f)
{
    f("draggableDecorIcon", draggableDecorIcon);
    f("leftEdgeUI", leftEdgeUI);
}

/// The floor-edge and ceiling layers choose their height themselves.
Vec3 HomeAreaItemSpawnController::GetPlacementOffset(const ItemDraggableBase& item)
{
    // A quarter of the view to the left of its centre. With a view 20 wide x is -5, and a loose
    // item lands between -7 and -3.
    const float x = -0.25f * Camera::Main()->View().Width();
    if (item.Get<HomeAreaItemPlacementBase>())
        return {x, item.Get<HomeAreaItemPlacementWall>() ? WALL_ITEMS_OFFSET : 0};
    return {engine::Random::Number(x - SPAWN_RADIUS, x + SPAWN_RADIUS),
            engine::Random::Number(FLOOR_MIDDLE_X_POS - SPAWN_RADIUS, FLOOR_MIDDLE_X_POS + SPAWN_RADIUS)};
}

// Spawning by tap

void HomeAreaItemSpawnController::SpawnItemAtCameraCenter(DecorItemSO& entry, ColorPalette* palette)
{
    // A tap does not change the state, so a second tap is accepted while the first is still
    // loading.
    if (state == State::Idle)
        StartRoutine(Spawn(entry, palette ? palette : entry.GetColorPalette(0)));
}

engine::Routine HomeAreaItemSpawnController::Spawn(Ref<DecorItemSO> entry, Ref<ColorPalette> palette)
{
    const Ref<ItemDraggableBase> prefab = co_await LoadPrefab(entry);
    if (!prefab)
        co_return;
    // Read after the load, because the camera may have moved during the wait.
    const engine::Rect view = Camera::Main()->View();
    ItemDraggableBase& item =
        Instantiate(*prefab, view.Center() + engine::Vec2{view.Width() / 5, 0}, *entry, palette.Get());
    const Vec3 offset = GetPlacementOffset(item);
    // Just x is relative to the camera; offset.y is already a height in the room.
    const Vec3 target{view.Center().x + offset.x, offset.y};
    // A place left by a discarded piece of the same kind wins over the usual target and skips the
    // check for free space below.
    const std::optional<engine::Vec2> left = HomeAreaItemDiscardController::Instance()->PlaceLeftInView(item);
    if (const auto* layer = item.Get<HomeAreaItemPlacementBase>();
        layer && !left && !layer->HasPlaceForNew(target.XY())) {
        // Moved to the target first, so that its picture flies off from where it would have stood.
        TransformExtensions::SetPosition(item.GetTransform(), target);
        FlyToCatalogue(item);
        co_return TakeBack(item);
    }
    item.UpdateSavableComponent(entry->PrefabName + HomeAreaItemLoader::PREFAB_EXTENSION);
    if (left)
        item.As<ItemHomeArea>()->ReturnTo(*left);
    else
        item.FindNewPlacementAtCameraCenter(offset);
    ItemsSelectionController::Instance()->TryToSelect(item, {});
    ItemActionUndoController::Instance()->RecordItemSpawn(item);
    SendAnalytics(*entry, false);
}

// Spawning by drag

void HomeAreaItemSpawnController::SetState(State next)
{
    // Update needs frames during a drag alone. The icon goes out here on leaving the panel and on
    // ending the drag, but it is BeginDrag that sets it, once the item has loaded.
    state = next;
    SetFrames(state != State::Idle);
    if (state != State::OverPanel)
        draggableDecorIcon->DisableIcon();
}

void HomeAreaItemSpawnController::StartInitialDrag(DecorItemSO& entry, const engine::PointerEvent& pointer,
                                                   ColorPalette* palette)
{
    if (state != State::Idle)
        return;
    decorItemSO = entry;
    dragPointer = pointer;
    // Set before the load starts, so that further taps and drags are refused while it runs.
    SetState(State::OverPanel);
    // The id is kept so that OnDragEnd can stop the load if the finger lifts first.
    dragLoad = StartRoutine(BeginDrag(entry, palette ? palette : entry.GetColorPalette(0)));
}

engine::Routine HomeAreaItemSpawnController::BeginDrag(Ref<DecorItemSO> entry, Ref<ColorPalette> palette)
{
    const Ref<ItemDraggableBase> prefab = co_await LoadPrefab(entry);
    if (!prefab) {
        SetState(State::Idle);
        co_return;
    }
    // Done after the null check, so a failed load leaves no disabled scrolling behind. OnDragEnd
    // turns it on again.
    HomeCustomizationUIController::Instance()->DisableScrollRect();
    // Update has kept dragPointer fresh during the load, so this is where the finger is now, not
    // where it first touched.
    const engine::Vec2 position = Camera::Main()->ScreenToWorld(dragPointer.position).XY();
    ItemDraggableBase& item = Instantiate(*prefab, position, *entry, palette.Get());
    draggedItem = item;
    item.GetInputHandler()->SetTouchId(dragPointer);
    item.GetOrderController()->SetCorrectOrder(position);
    item.EnterDraggingState();

    // Until it leaves the panel only its icon follows: the item would scroll the room, or paint behind the panel.
    item.GetDragController()->SetEnabled(false);
    TransformExtensions::SetYPosition(item.GetTransform(), kParkedY);
    draggableDecorIcon->SetIcon(*entry, palette.Get());
    draggableDecorIcon->FollowPointer(dragPointer.position);
}

void HomeAreaItemSpawnController::Update()
{
    const engine::Touch* touch = engine::Touches::Find(dragPointer.finger);
    if (touch)
        dragPointer.position = touch->position;
    // Nothing can cross the edge while the item is still loading. If the finger is already past it
    // by then, the crossing happens in the first update after the item exists.
    if (state == State::OverPanel && draggedItem) {
        draggableDecorIcon->FollowPointer(dragPointer.position);
        if (dragPointer.position.x <= leftEdgeUI->GetTransform().Position().x)
            StartDragInWorldSpace();
    }
    // Comes after the crossing test: a finger that crosses the edge and lifts in the same frame
    // first brings the item into the room, then the item catches up with it, and then OnDragEnd
    // decides its fate.
    if (touch && touch->phase == engine::TouchPhase::Ended && state == State::InRoom && draggedItem)
        draggedItem->CatchUpWithFinger();
    // A touch that can no longer be found counts as ended too; otherwise the drag would never
    // finish.
    if (!touch || touch->phase == engine::TouchPhase::Ended || touch->phase == engine::TouchPhase::Cancelled)
        OnDragEnd();
}

void HomeAreaItemSpawnController::StartDragInWorldSpace()
{
    CollapsableSidebar::Instance()->MakeWay();
    SetState(State::InRoom);
    // Fetches the item from its parked height before its drag controller is switched on again.
    TransformExtensions::SetPosition(draggedItem->GetTransform(), draggedItem->GetInputHandler()->GetWorldPos());
    DragControllerBase& drag = *draggedItem->GetDragController();
    drag.SetEnabled(true);
    drag.PerformInstantPickup(); // at once on the floor edge or at the ceiling, if that is its way
    // The pickup may have moved the item to its layer, so its order is worked out from the new
    // position.
    if (draggedItem->Get<HomeAreaItemPlacementBase>())
        draggedItem->GetOrderController()->SetCorrectOrder(draggedItem->GetTransform().Position().XY());
    // Sent on leaving the panel, so it also covers an item that is refused at the drop.
    SendAnalytics(*decorItemSO, true);
}

/// The save of this pause must have the item where it is dropped, or not at all.
void HomeAreaItemSpawnController::Paused(bool paused)
{
    if (!paused || state == State::Idle)
        return;
    OnDragEnd();
    SavableItemsManager::Instance()->SaveAgain();
}

// Ends the drag once; further calls return at the Idle test. An item in the room with a place near
// is kept, one without a place flies to the catalogue and is taken back, and one still over the
// panel is taken back without the flight.
void HomeAreaItemSpawnController::OnDragEnd()
{
    if (state == State::Idle)
        return;
    // Otherwise an item could still appear after the finger has gone.
    StopRoutine(dragLoad);
    // The state and the item are read and cleared before the drop, so a call that comes back here
    // during it finds the drag already over.
    const bool isInRoom = state == State::InRoom;
    const Ref<ItemDraggableBase> item = std::exchange(draggedItem, nullptr);
    SetState(State::Idle);
    HomeCustomizationUIController::Instance()->EnableScrollRect();

    if (item && isInRoom && HasPlaceNear(*item, item->GetTransform().Position().XY())) {
        KeepDraggedItem(*item);
    } else if (item) {
        if (isInRoom)
            FlyToCatalogue(*item);
        TakeBack(*item);
    }
    if (!HomeAreaManager::IsDecorating())
        return;
    CollapsableSidebar::Instance()->Expand();
    if (item && isInRoom)
        ItemsSelectionController::Instance()->ShowWhereItLands(*item);
}

void HomeAreaItemSpawnController::TakeBack(ItemDraggableBase& item)
{
    // The count is lowered while the item still exists to be looked up. The selection is then
    // cleared, whichever item holds it.
    ItemsSpawnLimitController::Instance()->RemoveItemFromCountMap(item);
    item.DestroyItem(true, true);
    ItemsSelectionController::Instance()->TryToDeselectCurrentItem();
}

// Paint is treated as a tool: it gets no save entry and is not selected, and it is destroyed after
// its drop unless a destroy callback was already added.
void HomeAreaItemSpawnController::KeepDraggedItem(ItemDraggableBase& item)
{
    const bool isPaint = item.HasActionOfType<ActionProvidePaintPreview>();
    if (!isPaint)
        item.UpdateSavableComponent(decorItemSO->PrefabName + HomeAreaItemLoader::PREFAB_EXTENSION);
    ItemActionUndoController::Instance()->RecordItemSpawn(item); // before the drop, which may throw it away
    if (item.IsDragging())
        item.ExitDraggingState();
    if (!isPaint)
        ItemsSelectionController::Instance()->TryToSelect(item, {});
    else if (!item.DestroyCallbackAdded()) // its drop has painted the surface
        item.DestroyItem(true, true);
}

} // namespace VidorudIvode::HomeCustomization
