#pragma once

#include "engine/assets/Asset.h"
#include "game/people/body/walking/AnimationCycle.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/Shared.h"
#include "game/people/outfits/catalogue/AttachmentData.h"
#include "game/people/outfits/colors/ColorPalette.h"

#include <map>
#include <span>
#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationData;

ENGINE_ENUM(EyesShape, None = -1, Round = 0, Narrow = 1)
/// What happens in place of putting the item on.
ENGINE_ENUM(CustomBehavior, None = 0, SetDefaultEyeshadow = 1, DoNothing = 2)

/// The authored data of a catalogue item. The item and all its worn copies share it.
struct ItemDefinition {
    std::vector<DefaultColorPaletteData> defaultColorPalettes; // by colour index
    std::vector<engine::Ref<ColorPalette>> availablePalettes;  // for random colours
    int ColorsCount = 0;
    std::vector<AttachmentData> AttachmentsData;
    Category category = Category::NPC;
    EyesShape eyesShape = EyesShape::None;
    engine::Ref<ItemBaseSO> sharedPaletteItem; // its chosen palettes are the fallback
    float IconParentScale = 1;
    std::vector<engine::Ref<ItemBaseSO>> ExtraItems; // put on and taken off with it
    CustomBehavior Behavior = CustomBehavior::None;
    std::string ItemID;
    std::string SkinName;
    std::string TemplateID;             // the cut it is drawn from
    bool IncludeInCustomization = true; // false: offered only once it was found in the town
    std::string collection;             // a seasonal clothing collection, whose items are always offered
    bool includeInGame = true;
    bool isMannequinPart = false;
    bool alwaysBright = false;
    std::string path;      // prefix of its image paths
    std::string variantID; // of eyes: the number of the irises that fit
    engine::Ref<StylingDraggableDataSO> stylingDraggableData;
    bool shouldRemoveSleeve = false;
    AvatarAgeCategory avatarAgeCategory = AvatarAgeCategory::Adult;
    std::vector<AnimationCycle> AnimationCycleOverride;
    float Version = 0;
};

/// A wearable: an item of the catalogue, or one avatar's copy of it with its own colours.
class ItemBaseSO final : public engine::Asset, public AssetOrCopy<ItemBaseSO> {
public:
    static constexpr int ICON_RESOLUTION = 128;

    ItemBaseSO() = default;
    explicit ItemBaseSO(std::shared_ptr<ItemDefinition> shared) : data(std::move(shared)) {}
    /// With copies of the chosen palettes, so that tinting one never changes the other.
    std::shared_ptr<ItemBaseSO> Clone() const;

    const ItemDefinition& Data() const { return *data; }
    const std::string& GetItemID() const { return data->ItemID; } // also the name of its asset
    Category GetCategory() const { return data->category; }

    bool IsCategory(std::span<const Category> categories) const;
    bool IsEyesCategory() const;
    bool IsFootwearCategory() const;
    bool IsToddlerItem() const { return !Share(data->avatarAgeCategory, AvatarAgeCategory::Adult); }
    /// How many colour indexes its pictures use.
    int GetColorsCount() const;

    static std::string_view SpriteFolder(bool forToddlers);
    std::string_view DressUpItemsPath() const { return SpriteFolder(IsToddlerItem()); }
    std::string GetPath(const AttachmentData& attachment) const { return GetPath(attachment.ImageName); }
    std::string GetPath(std::string_view imageName) const;
    std::string GetIconPath(const AttachmentData& attachment, bool useToddlerAttachmentPath) const;
    /// From the Clothes bundle; null when that lacks it.
    engine::Sprite* GetSprite(const AttachmentData& attachment) const;
    /// The picture of the loose garment, drawn once for each avatar: see CachedStylingItemsController, with which it
    /// is defined. `animation` may be null. Null when no garment can be made.
    std::shared_ptr<engine::Sprite> GetStylingItemIcon(const std::string& avatarID, AnimationData* animation) const;

    /// The chosen palette; else chooses the default, a shared or, in the dress-up screen, a random one. May be null.
    ColorPalette* GetCustomColorPalette(int colorIndex);
    /// The same, made this item's own first if it is a shared one: safe to tint.
    ColorPalette* GetOwnColorPalette(int colorIndex);
    void SetCustomColorPalette(ColorPalette& palette, int colorIndex);
    void ResetCustomColorPalette() { customPalettes.clear(); }
    /// Takes copies of the other item's chosen palettes, if it has any.
    void CopyCustomColorPalettes(const ItemBaseSO& other);
    ColorPalette* GetDefaultColorPalette() const;
    bool IsUsingDefaultPalettes();

    void Fields(engine::FieldVisitor& f) override;

private:
    ColorPalette* FindChosenPalette(int colorIndex) const;
    ColorPalette* ChooseDefaultPalette(int colorIndex);
    ColorPalette* ChooseRandomPalette(int colorIndex);

    std::shared_ptr<ItemDefinition> data = std::make_shared<ItemDefinition>();
    std::map<int, std::shared_ptr<ColorPalette>> customPalettes; // never stored
};

} // namespace VidorudIvode
