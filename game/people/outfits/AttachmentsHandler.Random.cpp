/*
 * Replaces the whole outfit at once, with random clothes or with the default ones. Both paths
 * first hand the worn skins to the dress-up screen, if there is one, and then reset the avatar.
 * For a random outfit, GetRandomClothes filters the catalogue's choice so that the pieces go
 * together, and the handler puts them on one by one within a single batch.
 */
#include "game/people/outfits/AttachmentsHandler.h"

#include "game/core/CollectionExtensions.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/DressUpScreen.h"
#include "game/people/outfits/catalogue/Category.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"

#include <algorithm>
#include <utility>
#include <vector>

// Changes of the whole outfit. In the dress-up screen they can be undone.

namespace VidorudIvode {

std::vector<ItemBaseSO*> AttachmentHandlerExtensions::GetRandomClothes(const AttachmentsHandler& handler,
                                                                       float clothesVersion)
{
    std::vector<ItemBaseSO*> items = CategoriesSettingsManager::GetCategoriesSettings().GetRandomItems(
        handler.GetAvatarAgeCategory(), clothesVersion);
    const auto has = [&](Category category) {
        return std::ranges::find(items, category, &ItemBaseSO::GetCategory) != items.end();
    };
    const bool hasDress = has(Category::Dresses);
    bool areLegsDressed = hasDress || has(Category::Rompers);
    // The first bottom in the list wins, so the order has to be random. With a dress or rompers
    // every bottom is dropped and the order does not matter for them.
    if (!areLegsDressed)
        CollectionExtensions::Shuffle(items);

    std::vector<ItemBaseSO*> clothes;
    for (ItemBaseSO* item : items) {
        const Category category = item->GetCategory();
        // A dress drops the tops; rompers keep them.
        if (hasDress && CategoryExtensions::IsTopCategory(category))
            continue;
        // The exchange runs for bottoms alone: of two bottoms A and B, A finds false and stays, B
        // finds true and is dropped.
        if (!CategoryExtensions::IsBottomCategory(category) || !std::exchange(areLegsDressed, true))
            clothes.push_back(item);
    }
    return clothes;
}

void AttachmentsHandler::RandomizeAvatar(bool playFX, float clothesVersion)
{
    DressUpScreen* screen = DressUpScreen::Current();
    // The reset replaces the outfit, so the worn skins have to be handed over first.
    if (screen)
        screen->SaveOutfits(skinsData, true);
    ResetAvatar(false);

    const Batch batch(*this);
    for (ItemBaseSO* item : AttachmentHandlerExtensions::GetRandomClothes(*this, clothesVersion)) {
        // No toggle: the rules may have put this very item on already, as a missing counterpart.
        SetItem(item, {.randomColor = true, .tryRemoveSelectedItem = false});
        if (screen)
            screen->AddSelectedItem(item->Name());
    }
    if (screen)
        screen->OnRandomOutfit(playFX);
}

void AttachmentsHandler::RemoveAll()
{
    if (DressUpScreen* screen = DressUpScreen::Current())
        screen->SaveOutfits(skinsData, false);
    ResetAvatar(true);
}

} // namespace VidorudIvode
