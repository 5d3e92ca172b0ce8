#pragma once

#include "engine/reflection/Dictionary.h"
#include "game/people/creation/Forward.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/colors/ColorPalette.h"
#include "game/widgets/grid/InfiniteCell.h"

#include <string>

namespace VidorudIvode {

class CustomPositionByDeltaSize;
class ProportionalScaleUI;

/// A catalogue item's icon in a frame.
class DressupItemPreviewBase : public InfiniteCell {
public:
    ItemBaseSO* GetItemBase() const { return itemBase.Get(); }
    void SetItemBase(ItemBaseSO* item);

    void Fields(engine::FieldVisitor& f) override;

protected:
    engine::Ref<DressUpIcon> dressUpIcon;

private:
    engine::Ref<engine::UiImage> iconFrameImage;
    engine::Ref<engine::Sprite> defaultFrameSprite;
    engine::Dictionary<std::string, engine::Ref<engine::Sprite>> collectionFrames; // by clothing collection
    engine::Ref<ItemBaseSO> itemBase;
};

/// A cell of the dress-up grid. A tap puts its item on, or takes it off.
class DressUpItem final : public DressupItemPreviewBase {
public:
    /// Raised when a tap has put an item on.
    static engine::Event<ItemBaseSO&>& OnItemSelected();
    /// Redraws the worn mark of every cell in view.
    static void UpdateSelectedItemIndicators();

    /// The cell's item or, for an eyeshadow selector, the variant that is worn in its place.
    ItemBaseSO* RepresentedItem() const;
    bool IsMarked() const;
    void UpdateIconColorPalette();
    void UpdateSelectedItemIconColor(const ColorPalette::MaterialPtr& color,
                                     const ColorPalette::MaterialPtr& highlight);

    void PlayScaleInAnimation() override;
    void Fields(engine::FieldVisitor& f) override;

protected:
    void OnUpdate() override;
    void OnSelected() override;

private:
    void UpdateSelectedIndicator();
    engine::Vec3 IconScale() const;

    engine::Ref<engine::Object> selectedIndicator;
    engine::Ref<engine::UiText> itemNameText;
    engine::Ref<CustomPositionByDeltaSize> customPositionByDeltaSize;
    engine::Ref<ProportionalScaleUI> overlay;
};

} // namespace VidorudIvode
