#pragma once

#include "engine/core/Vec.h"
#include "engine/skeleton/Forward.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/records/DressUpItemData.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {
class Material;
class Sprite;
} // namespace engine

namespace VidorudIvode {

/// Outfit operations for world items, mannequins and robots.
class AttachmentHandlerExtensions {
public:
    /// Recolours all slots of the category's item and saves it as a glam change; a short list is filled
    /// up with its first palette. `defaultItem` is put on first where nothing, or another variant, is worn.
    static void SetItemColor(AttachmentsHandler& handler, Category category, std::vector<ColorPalette*> palettes,
                             const std::string& avatarID, ItemBaseSO* defaultItem = nullptr);
    /// The same for one slot.
    static void SetItemColor(AttachmentsHandler& handler, Category category, const ColorPalette& palette,
                             const std::string& avatarID, int colorIndex, bool triggerAction);
    /// Back to the colour in the avatar's own outfit, else to the item's default. Saves nothing.
    static void ResetItemColorToDefault(AttachmentsHandler& handler, Category category, const std::string& avatarID);

    /// Takes the worn item of that id off for good, and drops it beside the wearer. False when it is not worn.
    static bool TryRemoveDraggableItem(AttachmentsHandler& handler, const ItemBaseSO& item);

    /// The shipped outfit, with what the dress-up screen has saved over it.
    static std::vector<DressUpItemData> LoadDefaultItems(const std::string& avatarID);
    static bool IsBaby(const AttachmentsHandler& handler);

    // The undo stack of the dress-up screen (creation/CustomizationOutfitsData.cpp).
    static void SaveCurrentItems(const AttachmentsHandler& handler);
    /// Restores the last pushed height, and then the outfit on the handler of that age.
    static void Undo();
    /// At most one bottom, and none with a dress or rompers.
    static std::vector<ItemBaseSO*> GetRandomClothes(const AttachmentsHandler& handler, float clothesVersion);

    /// Sets the range of sprite pixel heights over which a gradient material runs.
    static engine::Material& SetMaterialSettings(engine::Material& material, const engine::Sprite& sprite,
                                                 engine::Vec2 offset);
    /// The same place on the bone with another picture and material. The clone keeps the material alive.
    static std::shared_ptr<engine::Attachment> GetRemappedClone(const engine::Attachment& attachment,
                                                                engine::Sprite& sprite,
                                                                std::shared_ptr<engine::Material> material);
};

/// The default outfit: what a new avatar wears.
class AttachmentHandlerCustomizationSceneExtensions {
public:
    static bool IsCompatibleAgeCategory(const AttachmentsHandler& handler, const ItemBaseSO* item);
    /// True if the records differ from the default outfit in an item or a colour.
    static bool HasChanges(const AttachmentsHandler& handler, const std::vector<DressUpItemData>& savedItems);
    static std::vector<DressUpItemData> GetDefaultItems(const AttachmentsHandler& handler);
    static void SetDefaultClothes(AttachmentsHandler& handler);
    /// For a category that must not stay empty.
    static void SetDefaultCloth(AttachmentsHandler& handler, Category category);
};

} // namespace VidorudIvode
