// Drawing a random outfit, and handing a worn piece to the room.

#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "engine/core/Random.h"
#include "game/core/CollectionExtensions.h"
#include "game/items/ItemDraggable.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/saving/SavableItemLoader.h"

#include <algorithm>
#include <utility>

using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr engine::Vec3 kSpawnOffset{0, 1.5f, 0};
constexpr Vec2 kDropOffset{2.5f, -0.5f}; // to a random side

bool IsBottom(const ItemBaseSO* item) { return CategoryExtensions::IsBottomCategory(item->GetCategory()); }
bool IsTop(const ItemBaseSO* item) { return CategoryExtensions::IsTopCategory(item->GetCategory()); }

} // namespace

std::vector<ItemBaseSO*> AttachmentHandlerExtensions::GetRandomClothes(const AttachmentsHandler& handler,
                                                                       float clothesVersion)
{
    std::vector<ItemBaseSO*> items = CategoriesSettingsManager::GetCategoriesSettings().GetRandomItems(
        handler.GetAvatarAgeCategory(), clothesVersion);
    const auto has = [&](Category category) {
        return std::ranges::count(items, category, &ItemBaseSO::GetCategory) > 0;
    };
    if (has(Category::Dresses)) {
        std::erase_if(items, [](const ItemBaseSO* item) { return IsBottom(item) || IsTop(item); });
    } else if (has(Category::Rompers)) {
        std::erase_if(items, IsBottom);
    } else {
        CollectionExtensions::Shuffle(items);
        if (const auto first = std::ranges::find_if(items, IsBottom); first != items.end())
            items.erase(std::remove_if(first + 1, items.end(), IsBottom), items.end());
    }
    return items;
}

bool AttachmentHandlerExtensions::TryRemoveDraggableItem(AttachmentsHandler& handler, const ItemBaseSO& item)
{
    const ItemBaseSO* worn = handler.GetDressUpItem(item.GetItemID());
    ItemDraggable* garment =
        worn ? SavableItemLoader::SpawnItemDraggable(handler.GetTransform().Position() + kSpawnOffset, *worn) : nullptr;
    if (!garment)
        return false;
    if (SavableAvatar* avatar = handler.GetSavableAvatar()) {
        AvatarStylingDataManager::RemoveStylingItemFromAvatar(*worn, *avatar);
    } else {
        handler.RemoveCurrentItem(worn->GetCategory());
        handler.RefreshSkeleton();
    }
    const Vec2 from = garment->GetTransform().Position().XY();
    garment->FindPlacementAtTargetPos(from, from + kDropOffset * Vec2(engine::Random::Fraction() > 0.5 ? 1 : -1, 1));
    return true;
}

} // namespace VidorudIvode
