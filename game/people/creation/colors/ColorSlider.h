#pragma once

#include "game/core/MonoSingleton.h"
#include "game/people/creation/Forward.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"
#include "game/people/outfits/colors/MaterialsController.h"

#include <map>
#include <memory>
#include <string>

namespace VidorudIvode {

/// The shade slider of the dress-up screen. It also shows and hides the whole colour area.
class ColorSlider final : public MonoSingleton<ColorSlider> {
public:
    /// Enables the colour controls for an item that the player can recolour, and disables them for any other.
    void TrySelect(ItemBaseSO* item);
    /// Only for the item that was put on last in its tab.
    void EnableColorSelection(ItemBaseSO& item);
    void DisableColorSelection();
    void DisableSlider();

    /// Binds the slider to the selected colour slot of the tab's last item. True when it is shown.
    bool TryUpdateSlider(Category category, bool allowDisableSlider);
    /// Shows the value remembered under the key; the first time, that of the record's palette.
    void InitColorPaletteValue(SkinData& skinData, const std::string& key, bool updateIconColor);
    void UpdateSliderColor(engine::Color darkColor, engine::Color mainColor, engine::Color lightColor);

    /// The cell of the item being coloured; null while that is out of view.
    DressUpItem* GetDressUpItem() const;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void SetSliderActive(bool active, bool disableColorSelection);
    void OnValueChanged(float value);
    void ApplyColors(float value);

    engine::Ref<engine::Slider> slider;
    engine::Ref<engine::UiImage> sliderBackground;
    engine::Ref<engine::UiRect> colorsSelection;
    engine::Ref<VerticalGridInfiniteScrollView> infiniteScrollView;
    engine::Ref<SubacategoryPreviewController> subcategoryPreviewController;

    MaterialsController materialsController;
    std::map<std::string, float> colorPaletteValues; // for this visit
    std::weak_ptr<SkinData> currentSkinData;
    std::string currentPaletteName;
};

} // namespace VidorudIvode
