#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "game/people/outfits/catalogue/Category.h"

#include <string>
#include <string_view>

namespace engine {
class Material;
class Sprite;
} // namespace engine

namespace VidorudIvode {

/// The facing for which a picture is meant: prints have one for each, so that they never read backwards.
ENGINE_ENUM(AttachmentDirection, None = 0, Flipped = 1, Original = 2)

/// Where one picture of an item stands in the item's icon, in pixels of a cell 360 wide.
struct IconData {
    engine::Vec2 IconAnchoredPosition; // of the picture's centre
    engine::Vec2 IconSizeDelta;        // a negative width mirrors it
    float RotationZ = 0;
    int IconChildIndex = -1; // draw order; -1: the picture has no place in the icon
    std::string CustomPath;  // a picture of its own, below the sprite folder
    float IconScale = 1;
    engine::Ref<engine::Material> IconMaterial;
    bool useToddlerAttachmentPath = false;

    void Fields(engine::FieldVisitor& f);
};

/// One picture of a catalogue item.
struct AttachmentData {
    // Words in names that change how a picture is treated.
    static constexpr std::string_view kRear = "rear";         // seen only behind a hanger
    static constexpr std::string_view kIcon = "icon";         // seen only in the icon
    static constexpr std::string_view kOptional = "optional"; // not in the icon, never stripped from a skin
    static constexpr std::string_view kSleeve = "sleeve";     // left out under a jacket

    int ColorIndex = -1; // -1: keeps its own colours
    bool IsHighlight = false;
    bool IsIconPart = false;
    std::string ImageName;
    std::string AttachmentName; // its key in the skin
    IconData iconData;
    bool IsCharacterOnlyAttachment = false;
    AttachmentDirection direction = AttachmentDirection::None;
    engine::Vec2 gradientOffset;
    mutable engine::Ref<engine::Sprite> loadedSprite; // cache of ItemBaseSO::GetSprite

    /// Reads the colour from the tags in the name: "_c0" to "_c2", for highlights "_h0" to "_h2".
    static AttachmentData FromImageName(std::string fullName, std::string_view attachmentName = {},
                                        bool isCustomIcon = false);
    /// The part before the last "_", without colour tags.
    static std::string GetAttachmentName(std::string_view fullName);
    /// Without the number of the eye variant: "iris2" is "iris".
    static std::string GetIrisAttachmentName(std::string name);
    std::string GetAttachmentName(Category category) const;
    /// The digits that follow "iris"; empty without any.
    std::string_view IrisVariant() const;

    bool NameHas(std::string_view word) const { return AttachmentName.find(word) != std::string::npos; }
    bool IsCustomIcon() const { return !iconData.CustomPath.empty() || NameHas(kIcon); }
    bool IsImmutableColor() const { return ColorIndex == -1; }
    int IconChildIndex() const { return iconData.IconChildIndex; }
    /// The pixel heights between which a gradient runs.
    engine::Vec2 GetGradientOffset() const;

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
