#pragma once

#include "engine/assets/Asset.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <span>
#include <string_view>
#include <vector>

namespace VidorudIvode {

/// Categories that exclude one another.
struct ConflictingCategories {
    std::vector<Category> Categories;

    bool Contains(Category category) const;
    void Fields(engine::FieldVisitor& f);
};

/// How often a random outfit has an item of a category.
struct CategoryInitChance {
    Category category = Category::NPC;
    float chance = 0;

    void Fields(engine::FieldVisitor& f);
};

/// The relations between categories that designers tune, and the catalogue questions that depend on them.
class DressUpCategoriesSettings final : public engine::Asset {
public:
    static constexpr float kAnyVersion = -1;

    std::vector<Category> NonRemovableCategories;  // can only be replaced
    std::vector<Category> DefaultCategories;       // of the default outfit, in dressing order
    engine::Ref<ColorPalette> DefaultColorPalette; // for the defaultItems in that outfit

    static bool IsAvatarCanUseItem(AvatarAgeCategory age, const ItemBaseSO* item);
    static bool IsItemUnlocked(const ItemBaseSO& item);
    /// Also true for a worn copy of one.
    bool IsDefaultItem(const ItemBaseSO& item) const;
    ItemBaseSO* GetDefaultItem(Category category, AvatarAgeCategory age) const;

    struct FirstItem {
        ItemBaseSO* item = nullptr;
        bool resetColor = false; // it is a default item
    };
    /// The default item, else the first that is offered to that age.
    FirstItem GetFirstItemInCategory(Category category, AvatarAgeCategory age) const;
    /// NPC searches all categories; any other falls back on NPC.
    ItemBaseSO* GetItemByID(std::string_view itemID, Category category) const;
    ItemBaseSO* GetSameSkinColorItem(const ColorPalette* palette, AvatarAgeCategory age) const;
    /// The selector that has this eyeshadow among its variants.
    ItemBaseSO* TryGetCustomEyeShadow(const ItemBaseSO& current) const;

    bool IsConflicting(Category category, Category other) const;
    /// The members of all groups that list it, itself included; empty when there is no such group.
    std::vector<Category> GetConflictingCategories(Category category) const;

    ItemBaseSO* GetRandomItem(Category category, AvatarAgeCategory age, bool drawFromAll = false,
                              float version = kAnyVersion) const;
    std::vector<ItemBaseSO*> GetRandomItems(AvatarAgeCategory age, float clothesVersion) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::span<const engine::Ref<ItemBaseSO>> ItemsOf(Category category) const;

    std::vector<engine::Ref<ItemBaseSO>> defaultItems;
    std::vector<ConflictingCategories> conflictingCategoriesData;
    std::vector<CategoryInitChance> categoryInitChances;
    engine::Ref<CategoriesSO> categoriesData;
    std::vector<engine::Ref<ItemBaseSO>> customEyeShadows;
};

/// Access to the settings asset, which is loaded at first use.
class CategoriesSettingsManager {
public:
    /// Without the asset: empty settings, after an error.
    static DressUpCategoriesSettings& GetCategoriesSettings();

    static ItemBaseSO* GetItemByID(std::string_view itemID, Category category)
    {
        return GetCategoriesSettings().GetItemByID(itemID, category);
    }
    static std::vector<Category> GetConflictingCategories(Category category)
    {
        return GetCategoriesSettings().GetConflictingCategories(category);
    }
    static bool IsConflicting(Category category, Category other)
    {
        return GetCategoriesSettings().IsConflicting(category, other);
    }
    static bool NonRemovableCategoriesContains(Category category);
    static ItemBaseSO* GetFirstItemFromCategory(AvatarAgeCategory age, Category category)
    {
        return GetCategoriesSettings().GetFirstItemInCategory(category, age).item;
    }
};

} // namespace VidorudIvode
