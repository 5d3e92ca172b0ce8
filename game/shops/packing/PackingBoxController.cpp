/*
 * Hides one item in a gift box and brings it out again when the box is clicked. AddGiftItem
 * disables the item, saves it and takes it off the loader's list, while the box's own record keeps
 * just the item's id. Unpack uses the hidden item if it is still at hand, or else loads it by that
 * id; then it frees the item, shrinks the box and plays the paper's burst. After Restore only
 * packedItemId is known, and packedItem stays null until LoadPackedItem fills it.
 */
#include "game/shops/packing/PackingBoxController.h"

#include "engine/core/Log.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"
#include "engine/render/SortingGroup.h"
#include "engine/scene/Object.h"
#include "engine/scene/Template.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"
#include "game/core/log/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/effects/EffectsManager.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/looks/OrderController.h"
#include "game/people/hands/HandPlacementBase.h"
#include "game/placement/LettingGo.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementSelf.h"
#include "game/saving/PackedItemData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemData.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsManager.h"
#include "game/shops/packing/ActionPackingPaperReceive.h"
#include "game/shops/packing/PackingPaperDataSO.h"
#include "game/sound/SoundManager.h"

#include <utility>

using engine::Vec2;

namespace VidorudIvode {

void PackingBoxController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("clickHandler", clickHandler);
    f("packingPaperReceive", packingPaperReceive);
    f("scaleOutDuration", scaleOutDuration);
    f("boxScaleOutCurve", boxScaleOutCurve);
    f("itemScaleInDuration", itemScaleInDuration);
    f("itemScaleInCurve", itemScaleInCurve);
}

void PackingBoxController::Created() { clickHandler->OnClick.Add(this, &PackingBoxController::Unpack); }

void PackingBoxController::Started()
{
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &PackingBoxController::OnItemsLoaded);
}

/// The station sends gifts to random places, where they would hide each other and what stands there.
void PackingBoxController::OnItemsLoaded()
{
    const std::optional<SavableItemData>& record = selfItem->GetSavableItem()->HeldItemData();
    // A box without a record has no saved place to correct, and one inside another object is
    // placed by that object.
    if (!record || record->isInsideOtherObject)
        return;
    // A depth of 0 makes the box step aside whatever its record says of KeepsApart. With a depth
    // of 1.5 it is moved only if that flag was not set, and otherwise stays where it was saved.
    if (record->position.z == 0) // never yet saved in this room, where it gets a depth
        PlacementSelf::StepAside(*selfItem);
    else if (isFromOlderVersion)
        PlacementSelf::PlaceInView(*selfItem);
}

void PackingBoxController::AddGiftItem(ItemDraggable& item)
{
    packedItemId = item.InstanceID();
    packedItem = item;
    item.GetOrderController()->ResetOrder(item);
    // Tied to this box, so ReleasePackedItem has to lift it with the same type and owner.
    item.AddDisableState(ItemDisableType::DisableObject, *this);

    const SaveWithNext waiting;
    // LoadPackedItem depends on this record when the box is opened in a later visit. The item is
    // saved first and only then leaves the list of loaded items.
    item.GetSavableItem()->SaveData();
    SavableItemLoader::RemoveItemFromList(*item.GetSavableItem());
}

void PackingBoxController::OnClonedFrom(SavableItem& original)
{
    // Both the id and the reference go, so that neither a click on the original nor its next save
    // can produce the item a second time.
    PackingBoxController& source = *original.Get<PackingBoxController>();
    source.packedItemId.clear();
    source.packedItem = nullptr;
}

void PackingBoxController::Unpack()
{
    if (isOpening || !IsOn())
        return;
    Log::Message("Unpack box! Packed item id: " + packedItemId);
    // A refusal comes before isOpening is set, so the box stays as it is and can be clicked again.
    if (!packedItem && !LoadPackedItem())
        return;

    isOpening = true;
    // Order and container are read before ReleasePackedItem, which may take the box out of its
    // container or let the item push it away. One step up, say from 5 to 6, draws the shrinking
    // box above its old level.
    const int sortingOrder = selfItem->GetOrderController()->GetSortingOrder() + 1;
    const engine::Ref<ItemsContainer> container = selfItem->GetParentContainer();
    selfItem->AddDisableState(ItemDisableType::DisableBoth, *this);
    ReleasePackedItem();
    ShrinkAway(sortingOrder);
    SpawnBurst(container.Get(), sortingOrder);
}

bool PackingBoxController::LoadPackedItem()
{
    // An empty id skips the lookup and is handled like a missing record.
    const auto record = packedItemId.empty()
                            ? std::nullopt
                            : DataManager::LoadData<SavableItemData>(packedItemId, SaveFolders::DRAGGABLE_ITEMS);
    if (!record) {
        engine::LogError("Couldn't find itemData for id: {}", packedItemId);
        // With no record there is nothing left to lose, so the box may open without an item.
        return true;
    }
    const SavableItem* loaded = SavableItemLoader::LoadItemNow(*record, nullptr, false);
    if (!loaded) {
        engine::LogError("Couldn't load item for id: {} | {}", packedItemId, engine::ToJson(*record));
        // If the template is missing this gives false, and Unpack stops with packedItemId
        // untouched, so the item can still be loaded once the template is back.
        return SavableItemLoader::FindPrefabObject(record->prefabName) != nullptr;
    }
    packedItem = loaded->Get<ItemDraggable>();
    if (!packedItem)
        engine::LogError("Couldn't find ItemDraggable component for item: {}", packedItemId);
    return true;
}

void PackingBoxController::ReleasePackedItem()
{
    packedItemId.clear(); // a save while the box shrinks must not hold the item twice
    // The local reference carries the item from here on, also into the callback below; the member
    // is already empty.
    const engine::Ref<ItemDraggable> item = std::exchange(packedItem, nullptr);
    if (!item)
        return;
    // Undoes the removal from the list in AddGiftItem, so the item counts as one of the loaded
    // items again.
    SavableItemLoader::AddLoadedItemToList(*item->GetSavableItem());
    item->RemoveDisableState(ItemDisableType::DisableObject, *this);
    const Vec2 here = selfItem->GetTransform().Position().XY();
    const HandingOver handingOver(*selfItem);
    if (HandPlacementBase::Holding(*selfItem)) // else whoever carries it in both arms has no hand free
        selfItem->GetParentContainer()->RemoveItem(*selfItem);
    // Start and target are the same point, so the item looks for a place right where the box
    // stands.
    item->FindPlacementAtTargetPos(here, here);

    item->SetScale({0, 0});
    // The item itself owns this lock, and the callback holds only the item. By default the box is
    // gone after 0.25 seconds while the item grows for 0.4, so nothing here may rely on the box.
    item->AddDisableState(ItemDisableType::DisableClicks, *item);
    item->AnimateScaleWithoutInterruption({1, 1}, itemScaleInDuration, itemScaleInCurve,
                                          [item] { item->RemoveDisableState(ItemDisableType::DisableClicks, *item); });
}

void PackingBoxController::ShrinkAway(int sortingOrder)
{
    // Whatever is stacked on the box has to leave before the box shrinks and is destroyed.
    selfItem->DropStackedItems();
    selfItem->AddDisableState(ItemDisableType::DisableBoth, *this); // the item may have pushed it off its spot
    selfItem->GetOrderController()->SetSortingOrder(sortingOrder);
    // The box is destroyed only when the tween ends, so SpawnBurst, which runs right after this,
    // can still read its position and sorting layer.
    engine::Tween::Scale(*this, {0, 0, 1}, scaleOutDuration).Ease(boxScaleOutCurve).OnComplete([this] {
        selfItem->DestroyItem(true, true);
    });
    if (auto* sounds = SoundSystem::SoundManager::Instance())
        sounds->PlaySound(SoundSystem::AudioClipName::SFX_CreatedObjectAppear);
}

void PackingBoxController::SpawnBurst(ItemsContainer* container, int sortingOrder)
{
    const PackingPaperDataSO* paper = packingPaperReceive->PackingPaperData();
    const auto* effect =
        paper && paper->UnpackParticles ? paper->UnpackParticles->Get<engine::ParticleSystem>() : nullptr;
    // A box without paper, or a paper without particles, simply opens with no burst.
    if (!effect || !EffectsManager::Instance())
        return;
    engine::Object& burst = EffectsManager::Instance()->SpawnParticlesForItem(*selfItem, *effect).GetObject();
    // Placed beside the box and not under it, so the burst neither shrinks nor disappears with it.
    // Without a container it gets no parent.
    burst.SetParent(container ? &container->GetObject() : nullptr);
    auto& group = burst.GetOrAdd<engine::SortingGroup>();
    // Shares the order and layer of the shrinking box, so both appear at the same level.
    group.SetOrder(sortingOrder);
    group.SetSortingLayer(selfItem->GetOrderController()->GetSortingLayerID());
}

void PackingBoxController::Restore(const PackedItemData& record)
{
    isFromOlderVersion = !record.KeepsApart;
    // An id that is already set wins over the record, so restoring cannot replace an item packed
    // in the meantime.
    if (packedItemId.empty())
        packedItemId = record.PackedItemId;
}

// The second value sets KeepsApart, so a box restored from this record is not moved by
// PlaceInView.
PackedItemData PackingBoxController::State() const { return {packedItemId, true}; }

} // namespace VidorudIvode
