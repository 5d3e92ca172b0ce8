#pragma once

#include "engine/core/Rect.h"
#include "engine/scene/Component.h"
#include "game/home/Forward.h"
#include "game/home/paint/PaintableSurface.h"

namespace engine {
class UiImage;
class UiRect;
} // namespace engine

namespace VidorudIvode::HomeCustomization {

struct AttachmentData;

/// Assembles the icon of a catalogue entry from its parts, and recolours it. Parts are pooled.
class DecorIcon final : public engine::Component {
public:
    /// The layout is there at once, the pictures as soon as the Decor bundle is. It works while inactive.
    void UpdateIconAsync(const DecorItemSO& entry);
    /// Null changes nothing.
    void ChangeColor(const ColorPalette* palette);
    void SetDefaultColorPalette(const DecorItemSO& entry);

    engine::UiRect& GetRectTransform() const;
    /// What its parts cover, ignoring their scale and rotation. Empty without parts.
    engine::Rect FindExtents() const;
    std::vector<engine::UiImage*> UsedParts() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::UiImage& TakePart();
    void LayOut(engine::UiImage& part, const AttachmentData& attachment);
    static engine::Routine LoadPictures(engine::Ref<DecorIcon> icon, std::vector<std::string> paths, int build);

    engine::Ref<engine::UiImage> iconPartSVG; // template of the parts

    PaintableSurfaces paintableSurfaces;
    std::vector<engine::Ref<engine::UiImage>> iconParts; // those in use first
    size_t usedPartCount = 0;
    int latestBuild = 0;
};

} // namespace VidorudIvode::HomeCustomization
