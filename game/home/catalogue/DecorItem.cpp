/*
 * Shows one catalogue entry in a grid cell and turns a press on it into a spawned item. OnUpdate
 * refills the cell for its current entry and resets what the last one left behind. PointerDown
 * starts a routine that watches the finger frame by frame, while OnSelected handles the tap. Both
 * share isTryingToStartDrag: it is set on a press and cleared by whichever acts first, so one
 * press cannot both spawn and drag. A palette chosen for the cell is kept in selectedColorPalette
 * and passed to either kind of spawn.
 */
#include "game/home/catalogue/DecorItem.h"

#include "engine/core/Log.h"
#include "engine/input/Slip.h"
#include "engine/input/Touches.h"
#include "engine/time/Tween.h"
#include "engine/ui/UiText.h"
#include "game/core/TransformExtensions.h"
#include "game/home/catalogue/ColorsController.h"
#include "game/home/catalogue/DecorIcon.h"
#include "game/home/catalogue/DecorItemSO.h"
#include "game/home/catalogue/HomeCustomizationUIController.h"
#include "game/home/editor/HomeAreaItemSpawnController.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/home/editor/ItemsSpawnLimitController.h"
#include "game/items/drag/ScrollController.h"

#include <cmath>
#include <utility>

using engine::PointerEvent;
using engine::Tween;

namespace VidorudIvode::HomeCustomization {

namespace {
constexpr float kScaleInOvershoot = 0.3f;
}

void DecorItem::Fields(engine::FieldVisitor& f)
{
    InfiniteCell::Fields(f);
    f("decorIcon", decorIcon);
    f("selectedIndicator", selectedIndicator);
    f("colorIndicator", colorIndicator);
    f("draggableIndicator", draggableIndicator);
    f("countIndicatorBackground", countIndicatorBackground);
    f("itemLimitText", itemLimitText);
    f.Getter("ItemBaseSO", this, &DecorItem::ItemBaseSO);
}

DecorItemSO* DecorItem::ItemBaseSO() const { return CellData().ItemData<DecorItemSO>(); }

std::string_view DecorItem::PrefabName() const
{
    return ItemBaseSO() ? std::string_view(ItemBaseSO()->PrefabName) : std::string_view();
}

// Looks

void DecorItem::OnUpdate()
{
    // Cells are refilled with other entries, and a colour chosen for the last one must not reach
    // the next spawn.
    selectedColorPalette = nullptr;
    const DecorItemSO* entry = ItemBaseSO();
    decorIcon->GetObject().SetActive(entry != nullptr);
    colorIndicator->GetObject().SetActive(entry && entry->ColorPalettes.size() > 1);
    draggableIndicator->SetActive(entry && entry->IsDraggable && !entry->SurfaceProperties);
    countIndicatorBackground->SetActive(entry && entry->SpawnLimit);
    // Done before the early return, so that a cell without an entry updates its marker as well.
    UpdateSelectedIndicator();
    if (!entry)
        return engine::LogError("DecorItem has no item data, item name: {}", Name());

    // A scale-in still running from the last entry would overwrite the scale set on the next line.
    Tween::CancelAll(decorIcon->GetObject());
    TransformExtensions::SetScale(decorIcon->GetTransform(), IconScale());
    decorIcon->UpdateIconAsync(*entry);
    // Colouring comes after UpdateIconAsync, which clears and refills the list of paintable parts;
    // the other way round the colours would be lost.
    decorIcon->SetDefaultColorPalette(*entry);
    if (ColorPalette* palette = entry->GetColorPalette(0))
        colorIndicator->SetColors(*palette);
    UpdateItemLimitText();
}

engine::Vec3 DecorItem::IconScale() const
{
    // A cell 180 wide has half the default width, so an IconParentScale of 1.2 gives 180 / 360 *
    // 1.2 = 0.6.
    const float scale =
        CellData().cellSize.x / DEFAULT_ICON_HEIGHT * (ItemBaseSO() ? ItemBaseSO()->IconParentScale : 1);
    return {scale, scale, 1};
}

void DecorItem::PlayScaleInAnimation()
{
    UpdateSelectedIndicator();
    // An older tween on the icon has to stop first, or two would drive the same scale.
    Tween::CancelAll(decorIcon->GetObject());
    decorIcon->GetTransform().SetLocalScale({0, 0, 1});
    Tween::Scale(decorIcon->GetObject(), IconScale(), ICON_SCALE_IN_DURATION)
        .Ease(engine::Ease::OutBack, kScaleInOvershoot);
}

void DecorItem::UpdateIconColorPalette(ColorPalette& palette)
{
    decorIcon->ChangeColor(&palette);
    colorIndicator->SetColors(palette);
    // Kept until OnUpdate next clears it.
    selectedColorPalette = palette;
}

void DecorItem::UpdateSelectedIndicator()
{
    selectedIndicator->SetActive(HomeCustomizationUIController::Instance()->IsItemSelected(*this));
}

void DecorItem::UpdateItemLimitText()
{
    const DecorItemSO* entry = ItemBaseSO();
    if (entry && entry->SpawnLimit) // undo can bring back more than the limit
        itemLimitText->SetText(
            std::to_string(std::max(0, ItemsSpawnLimitController::Instance()->GetCurrentItemSpawnLimit(*entry))));
}

// Taking the entry out

bool DecorItem::IsDragValid(float angle)
{
    // Takes degrees from -180 to 180 and measures the distance to straight up or down. 45 is 45
    // away and valid, 70 is only 20 away and left to scrolling, and -120 is exactly 30 away and
    // still valid.
    return std::abs(std::abs(angle) - 90) >= HORIZONTAL_DRAG_TOLERANCE_IN_DEGREES;
}

void DecorItem::PointerDown(const PointerEvent& event)
{
    // A watch left from an earlier press would otherwise run beside the new one and share its
    // flag.
    StopRoutine(dragWatch);
    // On an empty cell, or while the selected item is being dragged, the flag stays false. The
    // watch then ends at once and OnSelected ignores the tap.
    isTryingToStartDrag = ItemBaseSO() && !ItemsSelectionController::Instance()->IsSelectedItemDragged();
    dragWatch = StartRoutine(WatchForDrag(event));
}

// The event is taken by value, because the routine goes on after PointerDown has returned.
engine::Routine DecorItem::WatchForDrag(PointerEvent press)
{
    for (; isTryingToStartDrag; co_await engine::NextFrame()) {
        const engine::Touch* touch = engine::Touches::Find(press.finger);
        // The flag is left set when the finger lifts, since OnSelected needs it to accept the
        // press as a tap.
        if (!touch || touch->phase == engine::TouchPhase::Ended || touch->phase == engine::TouchPhase::Cancelled)
            co_return;
        const engine::Vec2 way = touch->position - press.pressPosition;
        if (engine::SlipOf(press.pressPosition, touch->position) <= MINIMUM_DISTANCE_FOR_DRAG)
            continue;
        // Cleared before the direction and the limit are tested, so a press is judged once. A
        // vertical or refused drag does not count as a tap afterwards either.
        isTryingToStartDrag = false;
        // The drag begins where the finger is now, not where it went down.
        press.position = touch->position;
        if (IsDragValid(std::atan2(way.y, way.x) * engine::kDegrees) &&
            ItemsSpawnLimitController::Instance()->CanSpawnItem(ItemBaseSO(), true))
            OnDragStarted(press);
        co_return;
    }
}

void DecorItem::OnDragStarted(const PointerEvent& event)
{
    DecorItemSO& entry = *ItemBaseSO();
    ItemsSelectionController::Instance()->TryToDeselectCurrentItem();
    // The palette is null if none was chosen since the cell was last filled.
    HomeAreaItemSpawnController::Instance()->StartInitialDrag(entry, event, selectedColorPalette.Get());
    ScrollController::Instance()->SetScrollSidebarLimit(false);
    // Called directly rather than through UpdateColors, so the row is also refilled for fewer than
    // two palettes, and no checkmark is shown.
    ColorsController::Instance()->SpawnButtons(entry.ColorPalettes);
}

void DecorItem::OnSelected()
{
    DecorItemSO* entry = ItemBaseSO();
    ItemsSelectionController& selection = *ItemsSelectionController::Instance();
    // Wall, floor and paint entries are not spawned by a tap here. The flag is false if the press
    // has already been judged as a drag.
    if (!entry || entry->IsWallsOrFloorsItem() || !ItemsSpawnLimitController::Instance()->CanSpawnItem(entry, true) ||
        !isTryingToStartDrag || selection.IsSelectedItemDragged())
        return;
    selection.TryToDeselectCurrentItem();
    // Ends the watch as well, whose loop tests this flag each frame.
    isTryingToStartDrag = false;
    HomeAreaItemSpawnController::Instance()->SpawnItemAtCameraCenter(*entry, selectedColorPalette.Get());
}

} // namespace VidorudIvode::HomeCustomization
