/*
 * Works out what an avatar wears by default and compares, lists or puts on those items. The
 * default categories come from the settings, and each is resolved to its first item for the
 * avatar's age, so the methods agree on what the default is. A category without such an item is
 * skipped. Both methods that dress the avatar also report each item to the dress-up screen.
 */
#include "game/people/outfits/AttachmentHandlerExtensions.h"

#include "game/core/log/Log.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/DressUpScreen.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

using FirstItem = DressUpCategoriesSettings::FirstItem;

FirstItem FirstItemFor(const AttachmentsHandler& handler, Category category)
{
    // The toddler template may wear baby things too, but must not become a baby by default.
    const AvatarAgeCategory age = handler.GetAvatarAgeCategory();
    return CategoriesSettingsManager::GetCategoriesSettings().GetFirstItemInCategory(
        category, Share(age, AvatarAgeCategory::Toddler) ? AvatarAgeCategory::Toddler : age);
}

const std::vector<Category>& DefaultCategories()
{
    return CategoriesSettingsManager::GetCategoriesSettings().DefaultCategories;
}

Category GetDefaultCategory(Category category)
{
    // Categories for the same part of the body share one default, so a bottom always falls back to
    // Shorts and a top to Top. Others stand for themselves.
    if (CategoryExtensions::IsBottomCategory(category))
        return Category::Shorts;
    return CategoryExtensions::IsTopCategory(category) ? Category::Top : category;
}

void ReportSelected(const ItemBaseSO& item)
{
    // Defaults can also be set while no such screen exists, and then there is nobody to tell.
    if (DressUpScreen* screen = DressUpScreen::Current())
        screen->AddSelectedItem(item.Name());
}

} // namespace

bool AttachmentHandlerCustomizationSceneExtensions::IsCompatibleAgeCategory(const AttachmentsHandler& handler,
                                                                            const ItemBaseSO* item)
{
    return DressUpCategoriesSettings::IsAvatarCanUseItem(handler.GetAvatarAgeCategory(), item);
}

// True if the saved items differ from the defaults in number, identity or details. Their order
// plays no part, as each one is looked up by id.
bool AttachmentHandlerCustomizationSceneExtensions::HasChanges(const AttachmentsHandler& handler,
                                                               const std::vector<DressUpItemData>& savedItems)
{
    std::vector<ItemBaseSO*> defaults;
    for (const Category category : DefaultCategories())
        if (ItemBaseSO* item = FirstItemFor(handler, category).item) {
            defaults.push_back(item);
            for (const engine::Ref<ItemBaseSO>& extra : item->Data().ExtraItems) // the lashes of the eyes
                if (extra)
                    defaults.push_back(extra.Get());
        }
    // Catches items that were taken off, which the search below would miss. Four defaults with two
    // extras make 6, so 5 saved items are a change.
    if (savedItems.size() != defaults.size())
        return true;
    return std::ranges::any_of(savedItems, [&](const DressUpItemData& saved) {
        const auto item = std::ranges::find(defaults, saved.itemID, &ItemBaseSO::GetItemID);
        // The end test comes first, since there is nothing to dereference for an unknown id. A
        // matching id is not enough: the record must also equal one made from the default item.
        return item == defaults.end() || DressUpItemData::Of(**item).HasChanges(saved);
    });
}

std::vector<DressUpItemData>
AttachmentHandlerCustomizationSceneExtensions::GetDefaultItems(const AttachmentsHandler& handler)
{
    std::vector<DressUpItemData> records;
    for (const Category category : DefaultCategories())
        if (ItemBaseSO* item = FirstItemFor(handler, category).item) {
            // This resets the item itself and not a copy, so asking for the defaults has an effect
            // even though the handler is const.
            item->ResetCustomColorPalette();
            records.push_back({item->GetItemID(), item->GetCategory(), {}});
        } else {
            // The gap is logged and the list simply gets shorter, so callers can't count on one
            // record per category.
            Log::MessageFormat({LogArea::AttachmentsHandler, &handler},
                               "Default item is null for category {0} age: {1}", category,
                               handler.GetAvatarAgeCategory());
        }
    return records;
}

void AttachmentHandlerCustomizationSceneExtensions::SetDefaultClothes(AttachmentsHandler& handler)
{
    // Lives until the method returns and so spans all the changes to the handler.
    const AttachmentsHandler::Batch batch(handler);
    for (const Category category : DefaultCategories())
        if (const auto [item, resetColor] = FirstItemFor(handler, category); item) {
            handler.SetItem(item);
            // Done after SetItem because the colour is set by category, not on a given item.
            if (resetColor) {
                item->ResetCustomColorPalette();
                handler.SetColor(CategoriesSettingsManager::GetCategoriesSettings().DefaultColorPalette.Get(),
                                 item->GetCategory(), false);
            }
            ReportSelected(*item);
        }
}

// Replaces a single category by its default and, unlike SetDefaultClothes, leaves the colours
// alone. Without a first item nothing is set.
void AttachmentHandlerCustomizationSceneExtensions::SetDefaultCloth(AttachmentsHandler& handler, Category category)
{
    const AttachmentsHandler::Batch batch(handler);
    if (ItemBaseSO* item = FirstItemFor(handler, GetDefaultCategory(category)).item) {
        handler.SetItem(item);
        ReportSelected(*item);
    }
}

} // namespace VidorudIvode
