#pragma once

#include "engine/assets/Asset.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <string_view>
#include <unordered_map>
#include <vector>

namespace VidorudIvode {

/// The catalogue items of one category, in the order in which they are offered.
class CategorySO final : public engine::Asset {
public:
    Category GetCategory() const { return category; }
    void SetCategory(Category newCategory) { category = newCategory; }
    const std::vector<engine::Ref<ItemBaseSO>>& DressupItems() const { return dressUpItems; }
    void AddItem(ItemBaseSO& item);
    /// Takes the same time however many items there are.
    ItemBaseSO* GetItem(std::string_view itemID) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    Category category = Category::NPC;
    std::vector<engine::Ref<ItemBaseSO>> dressUpItems;
    mutable std::unordered_map<std::string_view, engine::Ref<ItemBaseSO>> byID; // filled at first use
};

/// The whole catalogue.
class CategoriesSO final : public engine::Asset {
public:
    const std::vector<engine::Ref<CategorySO>>& Categories() const { return categories; }
    CategorySO* GetCategory(Category category) const;
    /// Falls back on the category NPC. Logs an error only when the category itself is unknown.
    ItemBaseSO* GetItem(std::string_view itemID, Category category) const;
    /// In that category alone, without a message.
    ItemBaseSO* FindItem(std::string_view itemID, Category category) const;
    void AddNewCategory(CategorySO& category);
    void ResetCustomColorPalettes();

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<CategorySO>> categories;
};

} // namespace VidorudIvode
