#pragma once

#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class FieldVisitor;
}

namespace VidorudIvode {

/// The categories that were taken off an avatar or mannequin outside the dress-up screen. They are
/// left out of its saved outfit when that is loaded.
struct RemovedCategoriesData {
    std::vector<Category> categories;

    static RemovedCategoriesData LoadRemovedCategoriesData(std::string_view ownerID);
    // Both count the categories that conflict with this one, too.
    static void OnCategoryItemRemoved(Category category, std::string_view ownerID);
    static void OnCategoryItemAdded(Category category, std::string_view ownerID);
    /// Unlists the categories that are worn again.
    static void OnCustomizationSceneEnd(const std::vector<std::shared_ptr<SkinData>>& wornItems,
                                        std::string_view avatarID);

    bool Contains(Category category) const;
    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
