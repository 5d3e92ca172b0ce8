/*
 * Draws the icon of a worn piece by spawning it as a loose garment and capturing its sprite, then
 * keeps that garment hidden until the piece is taken off. GetStylingItemIcon fills the cache and
 * TakeCachedItem empties it. In between, the garment is inactive and absent from the loader's
 * list, and both have to be reversed when it returns to the room. Entries are found by item and
 * avatar together, as two avatars may wear the same item.
 */
#include "game/people/clothes/CachedStylingItemsController.h"

#include "engine/render/Sprite.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/people/clothes/StylingItemController.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/DressUpItemData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"

#include <algorithm>

namespace VidorudIvode {

CachedStylingItem* CachedStylingItemsController::TryGetCachedItem(std::string_view dressUpItemID,
                                                                  std::string_view avatarID)
{
    // Sweeping first guarantees that a returned entry has a living garment, which the callers use
    // without a test of their own.
    std::erase_if(cachedStylingItems, [](const CachedStylingItem& entry) { return !entry.itemDraggable; });
    const auto found = std::ranges::find_if(cachedStylingItems, [&](const CachedStylingItem& entry) {
        return entry.itemID == dressUpItemID && entry.avatarID == avatarID;
    });
    return found == cachedStylingItems.end() ? nullptr : &*found;
}

void CachedStylingItemsController::AddCachedItem(CachedStylingItem entry, AnimationData* animation)
{
    entry.itemDraggable->GetObject().SetActive(false);
    SavableItemLoader::RemoveItemFromList(*entry.itemDraggable->GetSavableItem());
    if (animation && entry.capturedSprite && !animation->HasSettingOfType<AnimationSettingHasPredefinedIcon>())
        animation->SetCustomIcon(entry.capturedSprite, entry.itemID);
    // Moved last, because the lines above still read the entry.
    cachedStylingItems.push_back(std::move(entry));
}

ItemDraggable* CachedStylingItemsController::TakeCachedItem(const ItemBaseSO& worn, std::string_view avatarID)
{
    const CachedStylingItem* entry = TryGetCachedItem(worn.GetItemID(), avatarID);
    if (!entry)
        return nullptr;
    // The garment is fetched before the erase, which ends the entry but not the object it refers
    // to.
    ItemDraggable& garment = *entry->itemDraggable;
    // The distance from the start of the storage is the index: the third entry gives 2.
    cachedStylingItems.erase(cachedStylingItems.begin() + (entry - cachedStylingItems.data()));
    garment.GetObject().SetActive(true);
    if (StylingItemController* controller = garment.GetItemSpriteRenderers()->GetStylingItemController())
        controller->ReplaceItem(worn);
    SavableItemLoader::AddLoadedItemToList(*garment.GetSavableItem());
    return &garment;
}

std::shared_ptr<engine::Sprite> ItemBaseSO::GetStylingItemIcon(const std::string& avatarID,
                                                               AnimationData* animation) const
{
    // Without an avatar ID there is no key to store under, so the garment is spawned for this one
    // icon and destroyed again below.
    CachedStylingItemsController* cache = avatarID.empty() ? nullptr : CachedStylingItemsController::Instance();
    if (const CachedStylingItem* known = cache ? cache->TryGetCachedItem(GetItemID(), avatarID) : nullptr) {
        const StylingItemController* controller =
            known->itemDraggable->GetItemSpriteRenderers()->GetStylingItemController(); // null: it has its own template
        // The garment remembers the colours it was drawn in. While they match this item's, the
        // stored sprite still holds good and nothing is spawned.
        if (!controller || !DressUpItemData::Of(*controller->GetItemBaseSO()).HasChanges(DressUpItemData::Of(*Clone())))
            return known->capturedSprite;
        engine::DestroyNow(known->itemDraggable->GetObject()); // recoloured since; the next lookup drops its entry
    }
    ItemDraggable* garment = SavableItemLoader::SpawnItemDraggable({}, *this);
    if (!garment)
        return nullptr;
    std::shared_ptr<engine::Sprite> icon = garment->GetItemSpriteRenderers()->GetSprite(ICON_RESOLUTION);
    if (cache) {
        // After a recolouring, the dead entry with the same key may still be in the list. The next
        // lookup sweeps it out before searching, so it finds this one.
        cache->AddCachedItem({GetItemID(), avatarID, garment, icon}, animation);
    } else { // no cache to keep it
        SavableItemLoader::RemoveItemFromList(*garment->GetSavableItem());
        engine::DestroyNow(garment->GetObject());
    }
    return icon;
}

} // namespace VidorudIvode
