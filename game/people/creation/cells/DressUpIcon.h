#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/people/creation/Forward.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/colors/ColorPalette.h"

#include <optional>
#include <vector>

namespace VidorudIvode {

/// One picture of an item's icon.
class DressUpIconPart final : public engine::Component {
public:
    /// Lays the part out, tints it in the item's current colours and shows it.
    void UpdateIconPart(const AttachmentData& data, ItemBaseSO& item, engine::Sprite* sprite);
    /// Only for a part of the selected colour slot. Eyelashes keep their colour.
    void UpdateColorPalette(const ColorPalette::MaterialPtr& base, const ColorPalette::MaterialPtr& highlight);
    void Clear();

    int ColorIndex() const { return colorIndex; }
    bool IsImmutableColor() const { return colorIndex == -1; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void SetMaterial(ColorPalette::MaterialPtr source);

    engine::Ref<engine::UiRect> rectTransform;
    engine::Ref<engine::UiImage> image;
    bool isHighlight = false;
    int colorIndex = -1;
    std::optional<engine::Vec2> gradientOffset; // of hair
    ColorPalette::MaterialPtr material;         // kept alive for the image
};

/// A catalogue item's icon, put together from the item's own pictures in its current colours.
class DressUpIcon final : public engine::Component {
public:
    /// Returns before the sprites have arrived. A newer call cancels an older one.
    void UpdateIcon(ItemBaseSO& item);
    void UpdateColorPalette(ItemBaseSO& item);
    void UpdateColorPalette(const ColorPalette::MaterialPtr& base, const ColorPalette::MaterialPtr& highlight);

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Routine LoadParts(engine::Ref<ItemBaseSO> item);
    DressUpIconPart& TakePart();

    engine::Ref<DressUpIconPart> iconPart;               // the template
    std::vector<engine::Ref<DressUpIconPart>> iconParts; // idle
    std::vector<engine::Ref<DressUpIconPart>> usedIconParts;
    engine::RoutineId loading = 0;
};

} // namespace VidorudIvode
