/*
 * Turns a portable item into its record and back. Saving builds a record from the container data,
 * prefab name and resting position, and writes it if it differs from the held one or has no file.
 * Loading holds the record and moves the item to its position. The held record is the baseline for
 * later change checks, so whatever writes or loads a record must update it too.
 */
#include "game/saving/SavableItem.h"

#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/doors/ElevatorController.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/PackedItemData.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SaveOnce.h"
#include "game/shops/packing/PackingBoxController.h"

using engine::Vec3;

namespace VidorudIvode {

namespace {

std::string_view FolderOf(const std::string& prefabName)
{
    return PrefabNameExtensions::IsAvatarPrefab(prefabName) ? SaveFolders::AVATARS_SLOTS_DATA
                                                            : SaveFolders::DRAGGABLE_ITEMS;
}

void Write(const SavableItemData& record) { DataManager::SaveData(record.id, record, FolderOf(record.prefabName)); }

} // namespace

void SavableItem::Fields(engine::FieldVisitor& f)
{
    SavableStaticContainer::Fields(f);
    f("prefabName", prefabName);
    f("itemBase", itemBase);
    f.Getter("IsLoaded", this, &SavableItem::IsLoaded);
}

void SavableItem::Validate()
{
    SavableStaticContainer::Validate();
    // Set on templates alone, where the object's own name is the prefab's name.
    if (GetObject().IsTemplate())
        prefabName = Name();
    if (!itemBase)
        itemBase = Get<ItemBase>();
}

void SavableItem::Created()
{
    SavableStaticContainer::Created();
    SavableItemLoader::AddNewItem(*this);
}

bool SavableItem::IsInsideOtherObject() const { return itemBase && itemBase->IsInsideContainer(); }

// Saving

const SavableStaticItemData* SavableItem::HeldRecord() const { return savableItemData ? &*savableItemData : nullptr; }

/// Its current position, or the target of a placement flight in progress.
Vec3 SavableItem::RestPosition() const
{
    // Inside a container the position is local, outside it is in world space. A flight target
    // replaces x and y but keeps the current z.
    Vec3 position = IsInsideOtherObject() ? GetTransform().LocalPosition() : GetTransform().Position();
    if (const auto* draggable = itemBase ? itemBase->As<ItemDraggable>() : nullptr)
        if (draggable->PlacementTargetPos)
            position = {*draggable->PlacementTargetPos, position.z};
    return position;
}

bool SavableItem::IsMirrored() const
{
    const ItemsContainer* container = itemBase ? itemBase->GetParentContainer() : nullptr;
    const auto* parent = container ? container->GetInParents<SavableStaticContainer>() : nullptr;
    // An elevator is exempt, even if it mirrors its children.
    return parent && parent->MirrorsChildren() && !parent->Get<ElevatorController>();
}

SavableItemData SavableItem::GetSavableItemData()
{
    InstanceID(); // creates the id if needed
    Vec3 position = RestPosition();
    // Undoes the mirroring: an item resting at x = 1.5 in a mirroring parent is recorded at x =
    // -1.5.
    if (IsMirrored())
        position.x = -position.x;
    return {GetStaticContainerData(), prefabName, position, IsInsideOtherObject()};
}

bool SavableItem::IsStored() const { return DataManager::HasData<SavableItemData>(OriginalID(), FolderOf(prefabName)); }

void SavableItem::SaveData()
try {
    if (SaveOnce::IsDone(*this))
        return;
    // Noted before the record is built, so the item counts as done even if the write is skipped or
    // throws.
    SaveOnce::NoteDone(*this);
    SavableItemData record = GetSavableItemData();
    // An equal record is not enough to skip the write: if its file is gone, it is written again.
    if (savableItemData && savableItemData->IsEqual(record) && IsStored())
        return;
    savableItemData = std::move(record);
    Write(*savableItemData);
} catch (const std::exception& error) { // its container still lists it
    // The error ends here, so the caller can carry on with its own save.
    LogFailedSave(error);
}

void SavableItem::SaveData(const SavableItemData& record)
{
    // Written without a comparison or SaveOnce, and a failure reaches the caller, unlike in the
    // member function.
    Write(record);
    if (SavableItem* loaded = SavableItemLoader::GetItemByID(record.id))
        loaded->savableItemData = record; // its next save compares with this
}

bool SavableItem::IsObjectHasChanges()
{
    // A new item without a held record counts as changed. Component data isn't compared here,
    // though it is in SaveData.
    return !savableItemData || savableItemData->position.XY() != RestPosition().XY() ||
           (!IsInsideOtherObject() && savableItemData->position.z != RestPosition().z) || // the order at equal heights
           savableItemData->isInsideOtherObject != IsInsideOtherObject() ||
           !HoldsSameItems(savableItemData->containersData);
}

void SavableItem::TrySetLastValidPosition()
{
    if (!itemBase)
        return;
    const auto* draggable = itemBase->As<ItemDraggable>();
    if (!draggable)
        return engine::LogWarning("ItemDraggable is null for {}. ItemBase should be of type ItemDraggable to use "
                                  "TrySetLastValidPosition.",
                                  Name());
    if (!draggable->IsDragging() || !draggable->LastValidPosition())
        return;
    const SavablePositionData last = *draggable->LastValidPosition();
    if (last.itemsContainer) {
        last.itemsContainer->AddItem(*itemBase, last.position);
        // Set after AddItem, so that the saved place within the container has the last word over
        // where AddItem put the item.
        TransformExtensions::SetLocalPosition(GetTransform(), last.localPosition);
    } else {
        TransformExtensions::SetPosition(GetTransform(), last.position);
    }
}

void SavableItem::DeleteOwnRecord()
{
    const SaveWithNext waiting;
    if (PersistentItemsData::IsItemPersistent(OriginalID())) {
        // Saved once more before it is listed, so that the record it reappears from is up to date.
        SaveData();
        PersistentItemsData::AddItemToDeletedList(OriginalID());
        PersistentItemsData::SaveDeletedList();
    } else if (HasItemID()) {
        // Records are filed by id, so an item without one has nothing to delete.
        DataManager::DeleteDataFile<SavableItemData>(OriginalID(), SaveFolders::DRAGGABLE_ITEMS);
    }
}

void SavableItem::DeleteRecord()
{
    DeleteOwnRecord();
    // The SaveWithNext in DeleteOwnRecord ended with that call, so deleting the packed item needs
    // another.
    const SaveWithNext waiting;
    // A persistent box keeps its gift, as it will reappear with it. The id of an empty box is
    // harmless, because Discard ignores an empty id.
    if (const auto* box = Get<PackingBoxController>(); box && !PersistentItemsData::IsItemPersistent(OriginalID()))
        PackedItemData::Discard(box->PackedItemId());
}

// Restoring

void SavableItem::HoldRecord(const SavableItemData& record)
{
    savableItemData = record;
    isLoaded = true;
    if (record.isInsideOtherObject) {
        TransformExtensions::SetLocalPosition(GetTransform(), record.position); // its container sets the order
        return;
    }
    TransformExtensions::SetPosition(GetTransform(), record.position);
    // With no container to set the order, the item's own controller takes it from the saved
    // position.
    if (OrderController* order = itemBase ? itemBase->GetOrderController() : nullptr)
        order->RestoreOrder(record.position);
}

void SavableItem::OnLoaded(const SavableItemData& record)
{
    // The components load last, when the item is already active and in its saved place. Its
    // contents are not restored here; LoadContainerItems does that in a separate call.
    GetObject().SetActive(true);
    HoldRecord(record);
    LoadComponentsData(record);
}

void SavableItem::LoadContainerItems(const SavableItemData& record)
{
    SavableStaticContainer::LoadContainerItems(record, false, true);
}

} // namespace VidorudIvode
