/*
 * Answers what an avatar may wear from one settings asset: default, first and random items,
 * lookups by ID and groups of categories that exclude one another. Most item questions go through
 * two helpers, which run a predicate over a list and return a plain pointer or null; the list
 * comes from the settings themselves or, through ItemsOf, from the catalogue.
 * CategoriesSettingsManager loads the asset at first need and keeps it in loadedSettings for later
 * calls.
 */
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/core/Random.h"
#include "game/people/outfits/catalogue/CategoriesSO.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

namespace {

using Items = std::span<const Ref<ItemBaseSO>>;

engine::PerRun<Ref<DressUpCategoriesSettings>> loadedSettings;
engine::PerRun<DressUpCategoriesSettings> emptySettings;

// List order decides between several matches. Null references are skipped before the predicate
// runs, so predicates can take the item by reference.
template <class Predicate>
ItemBaseSO* FirstOf(Items items, Predicate suits)
{
    const auto found = std::ranges::find_if(items, [&](const Ref<ItemBaseSO>& item) { return item && suits(*item); });
    return found == items.end() ? nullptr : found->Get();
}

// Suitable items are gathered before the draw, so unsuitable and null entries take no part in it.
// Pick is reached only with at least one candidate.
template <class Predicate>
ItemBaseSO* RandomOf(Items items, Predicate suits)
{
    std::vector<ItemBaseSO*> candidates;
    for (const Ref<ItemBaseSO>& item : items)
        if (item && suits(*item))
            candidates.push_back(item.Get());
    return candidates.empty() ? nullptr : engine::Random::Pick(candidates);
}

bool IsOffered(const ItemBaseSO& item, AvatarAgeCategory age)
{
    return DressUpCategoriesSettings::IsItemUnlocked(item) && DressUpCategoriesSettings::IsAvatarCanUseItem(age, &item);
}

// Items are compared by ID and not by address, because a worn copy is another object that shares
// the definition, and so the ID, of its catalogue item.
bool HasSameItem(Items items, const ItemBaseSO& wanted)
{
    return FirstOf(items, [&](const ItemBaseSO& item) { return item.GetItemID() == wanted.GetItemID(); });
}

} // namespace

void ConflictingCategories::Fields(engine::FieldVisitor& f) { f("Categories", Categories); }

bool ConflictingCategories::Contains(Category category) const
{
    return std::ranges::find(Categories, category) != Categories.end();
}

void CategoryInitChance::Fields(engine::FieldVisitor& f)
{
    f("category", category);
    f("chance", chance);
}

// The names given to the visitor are separate from the member names, so renaming a member does not
// require a change to its string.
void DressUpCategoriesSettings::Fields(engine::FieldVisitor& f)
{
    f("NonRemovableCategories", NonRemovableCategories);
    f("DefaultCategories", DefaultCategories);
    f("DefaultColorPalette", DefaultColorPalette);
    f("defaultItems", defaultItems);
    f("conflictingCategoriesData", conflictingCategoriesData);
    f("categoryInitChances", categoryInitChances);
    f("categoriesData", categoriesData);
    f("customEyeShadows", customEyeShadows);
}

bool DressUpCategoriesSettings::IsAvatarCanUseItem(AvatarAgeCategory age, const ItemBaseSO* item)
{
    return item && Share(age, item->Data().avatarAgeCategory);
}

bool DressUpCategoriesSettings::IsItemUnlocked(const ItemBaseSO& item) { return item.Data().IncludeInCustomization; }

bool DressUpCategoriesSettings::IsDefaultItem(const ItemBaseSO& item) const { return HasSameItem(defaultItems, item); }

// A missing catalogue and a missing category both become an empty span, so callers can search the
// result without a null check.
Items DressUpCategoriesSettings::ItemsOf(Category category) const
{
    const CategorySO* items = categoriesData ? categoriesData->GetCategory(category) : nullptr;
    return items ? Items(items->DressupItems()) : Items();
}

// IncludeInCustomization is not looked at here: a default item is returned even when
// IsItemUnlocked would be false for it.
ItemBaseSO* DressUpCategoriesSettings::GetDefaultItem(Category category, AvatarAgeCategory age) const
{
    return FirstOf(defaultItems, [&](const ItemBaseSO& item) {
        return item.GetCategory() == category && IsAvatarCanUseItem(age, &item);
    });
}

DressUpCategoriesSettings::FirstItem DressUpCategoriesSettings::GetFirstItemInCategory(Category category,
                                                                                       AvatarAgeCategory age) const
{
    if (ItemBaseSO* item = GetDefaultItem(category, age))
        return {item, true};
    const Items items = ItemsOf(category);
    // Reached only when no default item fits. The search below still runs on the empty span and
    // yields a null item, so callers must be ready for that.
    if (items.empty())
        engine::LogError("Category data for {0} is null or empty.", engine::NameOf(category));
    return {FirstOf(items, [&](const ItemBaseSO& item) { return IsOffered(item, age); }), false};
}

ItemBaseSO* DressUpCategoriesSettings::GetItemByID(std::string_view itemID, Category category) const
{
    if (!categoriesData)
        return nullptr;
    // A hit in the requested category wins over one with the same ID under NPC. With NPC itself,
    // the loop below takes the first hit in catalogue order and skips null categories.
    if (category != Category::NPC) {
        ItemBaseSO* item = categoriesData->FindItem(itemID, category);
        return item ? item : categoriesData->FindItem(itemID, Category::NPC);
    }
    for (const Ref<CategorySO>& items : categoriesData->Categories())
        if (ItemBaseSO* item = items ? items->GetItem(itemID) : nullptr)
            return item;
    return nullptr;
}

ItemBaseSO* DressUpCategoriesSettings::GetSameSkinColorItem(const ColorPalette* palette, AvatarAgeCategory age) const
{
    if (!palette) {
        engine::LogError("GetSameSkinColorItem: palette is null");
        return nullptr;
    }
    // Palettes are matched by ID, so the caller's palette need not be the same object as the
    // body's. Bodies without a default palette are passed over.
    return FirstOf(ItemsOf(Category::Body), [&](const ItemBaseSO& body) {
        const ColorPalette* skin = body.GetDefaultColorPalette();
        return skin && skin->PaletteID() == palette->PaletteID() && IsAvatarCanUseItem(age, &body);
    });
}

ItemBaseSO* DressUpCategoriesSettings::TryGetCustomEyeShadow(const ItemBaseSO& current) const
{
    // A search within a search: for each selector its ExtraItems are scanned for the ID of the
    // current item, and the first selector that lists it is returned.
    return FirstOf(customEyeShadows,
                   [&](const ItemBaseSO& selector) { return HasSameItem(selector.Data().ExtraItems, current); });
}

bool DressUpCategoriesSettings::IsConflicting(Category category, Category other) const
{
    // Both must be in the same group; conflicts do not carry over from group to group. With groups
    // {A, B} and {B, C}, A and C do not conflict. A category that is in a group also conflicts
    // with itself.
    return std::ranges::any_of(conflictingCategoriesData, [&](const ConflictingCategories& group) {
        return group.Contains(category) && group.Contains(other);
    });
}

std::vector<Category> DressUpCategoriesSettings::GetConflictingCategories(Category category) const
{
    // Groups are appended whole, so a category can occur more than once: for A, the groups {A, B}
    // and {A, C} give A, B, A, C.
    std::vector<Category> all;
    for (const ConflictingCategories& group : conflictingCategoriesData)
        if (group.Contains(category))
            all.insert(all.end(), group.Categories.begin(), group.Categories.end());
    return all;
}

ItemBaseSO* DressUpCategoriesSettings::GetRandomItem(Category category, AvatarAgeCategory age, bool drawFromAll,
                                                     float version) const
{
    const Items items = ItemsOf(category);
    // A version match must fit the age but need not be unlocked, and drawFromAll has no influence
    // on it. Versions are compared for exact equality.
    const auto isOfVersion = [&](const ItemBaseSO& item) {
        return item.Data().Version == version && IsAvatarCanUseItem(age, &item);
    };
    if (ItemBaseSO* item = version == kAnyVersion ? nullptr : RandomOf(items, isOfVersion))
        return item;
    // Used when kAnyVersion was passed or no item of the version fits. The version no longer
    // counts here, and drawFromAll lifts the age check as well as the unlock check.
    return RandomOf(items, [&](const ItemBaseSO& item) { return drawFromAll || IsOffered(item, age); });
}

std::vector<ItemBaseSO*> DressUpCategoriesSettings::GetRandomItems(AvatarAgeCategory age, float clothesVersion) const
{
    std::vector<ItemBaseSO*> items;
    // Each row gets its own draw, so the number of items varies and can be zero. A row that
    // succeeds but finds no suitable item adds nothing, which keeps nulls out of the result.
    for (const CategoryInitChance& row : categoryInitChances)
        if (engine::Random::Number(0, 1) <= row.chance)
            if (ItemBaseSO* item = GetRandomItem(row.category, age, false, clothesVersion))
                items.push_back(item);
    return items;
}

DressUpCategoriesSettings& CategoriesSettingsManager::GetCategoriesSettings()
{
    // A failed load leaves the reference null, so the next call tries again. An asset of another
    // type also ends up null through the cast and is treated as missing.
    if (!*loadedSettings)
        *loadedSettings = dynamic_cast<DressUpCategoriesSettings*>(
            engine::Assets::Load("Scriptable Objects/DressUpCategoriesSettings"));
    if (*loadedSettings)
        return **loadedSettings;
    engine::LogError("Palettes data is null, PaletteSO not found");
    // One shared object stands in, so callers always get a valid reference. Its lists are empty
    // and its catalogue is null, which the lookups above handle.
    return *emptySettings;
}

bool CategoriesSettingsManager::NonRemovableCategoriesContains(Category category)
{
    const std::vector<Category>& categories = GetCategoriesSettings().NonRemovableCategories;
    return std::ranges::find(categories, category) != categories.end();
}

} // namespace VidorudIvode
