/*
 * Dresses a mannequin in a garment dropped on it and returns what the garment displaced as loose
 * items. CanInteractWith filters on the state of both sides, StartAction on the catalogue item and
 * its category, and PutOn does the exchange. PutOn compares the outfit before and after the
 * change, so it needs no rules of its own about which pieces exclude each other.
 */
#include "game/mannequins/ActionMannequinStylingItemReceiver.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/mannequins/MannequinController.h"
#include "game/people/clothes/ActionStylingItemProvider.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"

#include <utility>

using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float DROP_OFFSET = 6.5f; // downwards
constexpr float kDropAside = 2.5f;

void DropReplaced(const ItemBaseSO& replaced, Vec2 from, float aside)
{
    ItemDraggable* garment = SavableItemLoader::SpawnItemDraggable({from, 0}, replaced);
    if (!garment)
        return;
    const Vec2 start = garment->GetTransform().Position().XY();
    garment->FindPlacementAtTargetPos(start, start + Vec2(aside, -DROP_OFFSET));
    DragActionStylingItemUnfold::TrySetFolded(*garment);
}

} // namespace

void ActionMannequinStylingItemReceiver::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("receivingItemCategories", receivingItemCategories);
    f("mannequinController", mannequinController);
}

bool ActionMannequinStylingItemReceiver::CanInteractWith(ItemBase& other) const
{
    // Categories are not tested here, so a garment of the wrong category gets through and
    // StartAction then leaves it as it is.
    return !isProcessingItem && !mannequinController->IsLoading() && !selfItem->CurrentStateController &&
           !other.HasItemsInsideContainer() && other.HasActionOfType<ActionStylingItemProvider>();
}

void ActionMannequinStylingItemReceiver::StartAction(ItemBase& other)
{
    const auto* provider = other.GetActionOfType<ActionStylingItemProvider>();
    ItemBaseSO* item = provider ? provider->DressUpItem() : nullptr;
    if (isProcessingItem || !item || other.IsBeingDestroyed() ||
        !(receivingItemCategories.empty() || item->IsCategory(receivingItemCategories)))
        return;
    isProcessingItem = true;
    PutOn(other, *item->Hold());
    isProcessingItem = false;
}

void ActionMannequinStylingItemReceiver::PutOn(ItemBase& garment, ItemBaseSO& item)
{
    AttachmentsHandler& outfit = *mannequinController->GetAttachmentsHandler();
    // Taken before AddItem, which changes what is worn.
    const AttachmentsHandler::WornItems before = outfit.GetSkinsData();
    {
        const AttachmentsHandler::Batch batch(outfit);
        mannequinController->AddItem(&item);
    }
    mannequinController->RefreshCombinedSkin();

    // Read now, as the garment is destroyed before the replaced pieces are spawned at its place.
    const Vec2 place = garment.GetTransform().Position().XY();
    if (SavableItem* savable = garment.GetSavableItem())
        SavableItemLoader::RemoveItemFromList(*savable);
    garment.SetIsBeingDestroyed();
    garment.DestroyItem(true, true);

    float aside = engine::Random::Fraction() > 0.5 ? kDropAside : -kDropAside;
    // A worn copy of the same item needs the test by ID: the outfit still reports that ID as
    // selected, now for the new copy. Two replaced pieces go to opposite sides, 2.5 and -2.5 or
    // the reverse.
    for (const std::shared_ptr<SkinData>& worn : before)
        if (const ItemBaseSO& old = worn->DressUpItem();
            old.GetItemID() == item.GetItemID() || !outfit.IsItemSelected(old.GetItemID()))
            DropReplaced(old, place, std::exchange(aside, -aside)); // else one piece would hide the other
    AvatarStylingDataManager::SaveAddedDressUpItem(MannequinID, item);
}

} // namespace VidorudIvode
