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

/// Which default clothes an avatar gets with its next bottom or top, by category: the Top or the Shorts that a dress
/// covered. What a child took off stays off until that half of the body is dressed anew.
struct DefaultClothesData {
    std::vector<Category> uncovered; // bare since a dress or the like was taken off
    std::vector<Category> takenOff;  // these lie somewhere

    /// Returns what is known of the avatar from then on.
    static DefaultClothesData OnPutOn(const ItemBaseSO& garment,
                                      const std::vector<std::shared_ptr<ItemBaseSO>>& replaced,
                                      std::string_view avatarID);
    static void OnTakenOff(const ItemBaseSO& garment, std::string_view avatarID);
    static void OnCustomizationSceneEnd(const std::vector<std::shared_ptr<SkinData>>& wornItems,
                                        std::string_view avatarID);

    bool ComeBack(Category category) const;
    void Fields(engine::FieldVisitor& f);

private:
    void Uncover(const ItemBaseSO& garment);
};

} // namespace VidorudIvode
