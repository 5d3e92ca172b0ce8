#pragma once

#include "game/core/MonoSingleton.h"
#include "game/people/creation/Forward.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/colors/ColorPalette.h"

#include <vector>

namespace VidorudIvode {

/// Stands for one colour slot of the item being coloured, and shows its colour.
class ColorTab final : public engine::Component {
public:
    void SetSelected(bool selected);
    void SetMaterial(ColorPalette::MaterialPtr newMaterial);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    engine::Ref<engine::UiImage> colorIndicator;
    engine::Ref<engine::UiImage> background;
    engine::Ref<engine::Button> button;
    ColorPalette::MaterialPtr material; // kept alive for the indicator
};

/// The row of colour tabs, of which one is selected.
class ColorTabsController final : public MonoSingleton<ColorTabsController> {
public:
    /// 0 without a controller.
    static int SelectedColorIndex() { return Instance() ? Instance()->selectedColorIndex : 0; }
    ColorTab& SelectedColorTab() const { return *colorTabs[static_cast<size_t>(selectedColorIndex)]; }

    /// One tab for each colour of the item, the first selected. Null hides them all.
    void ShowColors(ItemBaseSO* item);
    void Hide();
    void SetSelected(ColorTab& tab);
    void OnColorTabClick(ColorTab& tab);

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<ColorTab>> colorTabs; // by colour slot
    int selectedColorIndex = 0;
};

} // namespace VidorudIvode
