/*
 * Runs the suitcase in the bar: the slots that hold items, the storing of their contents, and the
 * tap that opens or shuts it. A slot fits its search area and placement to the measures it is
 * given, and while items lie in it, it bars avatars from the placements on them. The slots are
 * saved and loaded in a folder of their own, ITEMS_BAR_DATA. A tap is handed on to
 * SelectionBarController, which decides whether the suitcase may move.
 */
#include "game/people/bar/Suitcase.h"

#include "engine/core/Log.h"
#include "engine/input/Pointer.h"
#include "engine/input/Slip.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SortingGroup.h"
#include "engine/scene/Object.h"
#include "game/core/records/DataManager.h"
#include "game/items/ItemBase.h"
#include "game/people/bar/AvatarSelectionSpawner.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/targets/PlacementInLine.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemData.h"
#include "game/saving/SavableStaticContainer.h"

#include <algorithm>
#include <vector>

namespace VidorudIvode {

namespace {

constexpr engine::Vec2 SCALE_RANGE{0.85f, 1};
// The search areas of the upper and the lower slot.
constexpr float HEIGHT_1 = 4.7f;
constexpr float OFFSET_1 = 1.57f;
constexpr float HEIGHT_2 = 10;
constexpr float OFFSET_2 = -3.14f;
constexpr float DRAG_THRESHOLD = 10; // pixels, by SlipOf

} // namespace

void ItemsSelectionSlot::Fields(engine::FieldVisitor& f)
{
    f("placement", placement);
    f("overlapInteraction", overlapInteraction);
    f("placementAreaPos", placementAreaPos);
    f("widthPerHeight", widthPerHeight);
    f("itemsContainer", itemsContainer);
    f("SavableStaticContainer", savableStaticContainer);
    f("SortingGroup", sortingGroup);
}

void ItemsSelectionSlot::Created()
{
    // The events come in pairs, one that bars avatars and one that admits them again, for items in
    // the slot and for those stacked on them. A new way into the slot needs its way out too, or
    // items would keep refusing avatars in the room.
    itemsContainer->OnItemPlacementStart.Add(this, &ItemsSelectionSlot::OnItemPlacementStart);
    itemsContainer->OnItemRemoved.Add(this, [](ItemBase& item) { TemporaryDisableAvatarsPlacement(item, false); });
    // What is put on top of something in the slot, or restored there.
    itemsContainer->OnItemPlacedToChain.Add(this, [](ItemBase& item) { TemporaryDisableAvatarsPlacement(item, true); });
    itemsContainer->OnItemRemovedFromChain.Add(this,
                                               [](ItemBase& item) { TemporaryDisableAvatarsPlacement(item, false); });
}

void ItemsSelectionSlot::SetBoxColliderSize(float width, float height, float scale, int row)
{
    const float k = std::clamp(scale, SCALE_RANGE.x, SCALE_RANGE.y);
    GetTransform().SetLocalScale({k, k, k});
    // The area is a child of the scale just set, so dividing by it keeps the size that was asked
    // for: at 0.85 a width of 3.4 is stored as 4 and appears as 3.4 again.
    overlapInteraction->SetSize(engine::Vec2{width, row == 0 ? HEIGHT_1 : HEIGHT_2} / k);
    overlapInteraction->SetOffset({0, row == 0 ? OFFSET_1 : OFFSET_2});
    sortingGroup->GetTransform().SetLocalPosition({placementAreaPos.x, placementAreaPos.y / k, 0});
    // Takes the narrower of the slot and what its height allows: a width of 4 and a height of 3
    // with a ratio of 1 give 3.
    placement->SetWidth(std::min(width, height * widthPerHeight));
}

void ItemsSelectionSlot::OnItemPlacementStart(ItemBase& item, bool isRestored)
{
    TemporaryDisableAvatarsPlacement(item, true);
    // With an avatar in the slot, an item that the player puts in sheds its stack. A restored item
    // keeps it, since the stack is part of what was saved.
    if (!isRestored && std::ranges::any_of(itemsContainer->GetAllItemsInside(false), &ItemBase::IsAvatar))
        item.DropStackedItems();
}

void ItemsSelectionSlot::TemporaryDisableAvatarsPlacement(ItemBase& item, bool disable)
{
    // Covers the whole connected group, as each of its members may have placements of its own.
    // Items without a SavableItem are passed over.
    for (const ItemBase* connected : item.GetAllConnectedItemsHashSet())
        if (const SavableItem* savable = connected->GetSavableItem())
            for (PlacementBase* seat : savable->GetAllPlacements())
                seat->SetTemporaryDisableAvatarPlacement(disable);
}

void ItemsSelectionBarData::SaveData(const std::vector<SavableStaticContainer*>& slots)
try {
    for (SavableStaticContainer* slot : slots)
        if (slot->IsObjectHasChanges() ||
            !DataManager::HasData<SavableStaticContainerData>(slot->OriginalID(), SaveFolders::ITEMS_BAR_DATA))
            slot->SaveDataTo(SaveFolders::ITEMS_BAR_DATA);
} catch (const std::exception& error) { // the room is still saved
    engine::LogError("Saving failed for the suitcase: {}", error.what());
}

void ItemsSelectionBarData::LoadData(const std::vector<SavableStaticContainer*>& slots)
{
    // A slot without a record is left as it is.
    for (SavableStaticContainer* slot : slots)
        if (const auto record =
                DataManager::LoadData<SavableStaticContainerData>(slot->InstanceID(), SaveFolders::ITEMS_BAR_DATA))
            slot->OnLoaded(*record, false, false);
}

void ItemsContainerTouchHandler::PointerUp(const engine::PointerEvent& event)
{
    // A press that slips more than 10 pixels is a drag, perhaps of an item, and must not move the
    // lid; neither must a cancelled one.
    if (!event.cancelled && engine::SlipOf(event.pressPosition, event.position) <= DRAG_THRESHOLD)
        AvatarSelectionSpawner::Instance()->GetSelectionBarController().ToggleSuitcaseAnimation();
}

} // namespace VidorudIvode
