/*
 * Keeps an easel supplied with a canvas and limits how many blank ones lie about. The container's
 * events drive it: a placement makes the canvas current, and a removal spawns a new one if the
 * easel is then empty. IgnoreSpawning holds that spawn back while StartAction clears the easel for
 * a dropped canvas, or while RemoveCanvas drops one. Each spawn first tidies spawnedItems, with
 * CanBeRemoved as the test for what may go, and the same test is handed over when a saved list is
 * loaded.
 */
#include "game/puzzles/painting/PlacementEasel.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "game/core/log/Log.h"
#include "game/core/log/LogArea.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/puzzles/painting/ActionEaselPlacement.h"
#include "game/saving/SavableItem.h"

#include <ranges>
#include <string_view>
#include <utility>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float CANVAS_DROP_PLACEMENT_Y_OFFSET = -1;
constexpr float CANVAS_DROP_PLACEMENT_X_OFFSET = 1;
constexpr int MAX_CANVAS_COUNT = 5;

// An item without ActionEaselPlacement counts as blank, so StartAction destroys it rather than
// dropping it.
bool IsPainted(const ItemBase& item)
{
    const auto* canvas = item.GetActionOfType<ActionEaselPlacement>();
    return canvas && canvas->IsPainted();
}

bool Refuse(std::string_view reason, const ItemBase& item)
{
    Log::Message(reason, {LogArea::Item, &item});
    return false;
}

} // namespace

void PlacementEasel::Fields(engine::FieldVisitor& f)
{
    PlacementHook::Fields(f);
    f("canvasObject", canvasObject);
    f("overlapCollider", overlapCollider);
    f("canvasSpawnPoint", canvasSpawnPoint);
    f.Shown("currentCanvasItem", currentCanvasItem);
}

void PlacementEasel::Created()
{
    PlacementHook::Created();
    GetItemsContainer()->OnItemRemoved.Add(this, &PlacementEasel::OnCanvasRemoved);
    GetItemsContainer()->OnItemPlaced.Add(this, &PlacementEasel::OnCanvasPlaced);
}

bool PlacementEasel::CanInteractWith(ItemBase& item) const { return item.HasActionOfType<ActionEaselPlacement>(); }

void PlacementEasel::StartAction(ItemBase& item)
{
    // Works on a copy, because dropping or destroying a canvas takes it out of the container.
    const std::vector<Ref<ItemBase>> held = GetItemsContainer()->GetItemsCopy();
    for (const Ref<ItemBase>& canvas : std::views::reverse(held)) {
        if (!canvas || canvas == &item)
            continue;
        // RemoveCanvas refuses a canvas that is not the current one, so each is made current
        // before it goes.
        currentCanvasItem = canvas;
        IgnoreSpawning = true; // only the dropped canvas remains
        if (IsPainted(*canvas))
            RemoveCanvas(canvas->As<ItemDraggable>());
        else
            canvas->DestroyItem(true, true);
    }
    PlacementHook::StartAction(item);
}

void PlacementEasel::RemoveCanvas(ItemDraggable* canvas)
{
    if (!canvas)
        return engine::LogWarning("Attempted to remove null canvas");
    if (currentCanvasItem != canvas)
        return engine::LogWarning("Attempted to remove canvas that is not the current one");

    // Aims one unit below the easel and up to one unit to either side: from an easel at (3, 2),
    // the target has y 1 and x between 2 and 4.
    const Vec2 offset{engine::Random::Number(-CANVAS_DROP_PLACEMENT_X_OFFSET, CANVAS_DROP_PLACEMENT_X_OFFSET),
                      CANVAS_DROP_PLACEMENT_Y_OFFSET};
    overlapCollider->SetEnabled(false); // or it would land back here
    IgnoreSpawning = true;
    canvas->StopActivePlacementInteraction();
    canvas->FindPlacementAtTargetPos(canvas->GetTransform().Position().XY(), GetTransform().Position().XY() + offset);
    overlapCollider->SetEnabled(true);
}

void PlacementEasel::OnCanvasPlaced(ItemBase& item)
{
    auto* canvas = item.GetActionOfType<ActionEaselPlacement>();
    if (!canvas)
        return;
    currentCanvasItem = item;
    // Clears a request that no removal has used up, or no new canvas would come the next time this
    // one is taken away.
    IgnoreSpawning = false;
    canvas->Initialize(*this);
}

void PlacementEasel::OnCanvasRemoved(ItemBase& item)
{
    if (auto* canvas = item.GetActionOfType<ActionEaselPlacement>())
        canvas->TryDisableCollision();
    if (currentCanvasItem == &item)
        currentCanvasItem = nullptr;
    // The exchange stands first, so this removal uses the flag up even when nothing would be
    // spawned anyway.
    if (!std::exchange(IgnoreSpawning, false) && !currentCanvasItem && !GetItemsContainer()->HasItemsInside())
        SpawnCanvas();
}

void PlacementEasel::SpawnCanvas()
{
    if (currentCanvasItem || GetItemsContainer()->HasItemsInside())
        return engine::LogWarning("Attempted to spawn canvas when one already exists");

    // Painted canvases stay in the room and no longer count. Others are blank, whatever page was chosen.
    for (const Ref<ItemDraggable>& spawned : spawnedItems.Items())
        if (spawned && IsPainted(*spawned))
            spawnedItems.Remove(*spawned);
        else if (spawned)
            spawnedItems.NoteState(*spawned);
    // Comes before the new canvas is made, so that one is not among the candidates for removal.
    spawnedItems.MakeRoom(MAX_CANVAS_COUNT, MAX_CANVAS_COUNT - 1, CanBeRemoved); // the last one is being carried

    ItemDraggable& canvas =
        ItemDraggable::InstantiateAndStartAction(*canvasObject, canvasSpawnPoint->GetTransform().Position(), *this);
    // Canvases made from the same canvasObject need IDs of their own to be told apart in a save.
    if (SavableItem* savable = canvas.GetSavableItem())
        savable->SetRandomItemID();
    spawnedItems.Add(canvas);
    currentCanvasItem = canvas;
}

bool PlacementEasel::CanBeRemoved(const ItemBase& item)
{
    if (IsPainted(item))
        return Refuse("Is painted", item);
    // The test is static and finds the easel through the item's own container, so it spares the
    // current canvas of any easel, not just of the one that is spawning.
    const ItemsContainer* container = item.GetParentContainer();
    const auto* easel =
        container && container->SelfItem() ? container->SelfItem()->GetActionOfType<PlacementEasel>() : nullptr;
    if (easel && easel->currentCanvasItem == &item)
        return Refuse("Is in placement easel", item);
    if (item.IsDragging() || !SpawnedItemList::CanBeRemoved(item))
        return Refuse("Cant be removed", item);
    return true;
}

void PlacementEasel::LoadSpawnedItems(const SpawnLimitData& record) { spawnedItems.Load(record, CanBeRemoved); }

} // namespace VidorudIvode
