/*
 * Shows a tab for each colour slot of an item and keeps the index of the selected one, which the
 * slider reads to pick the palette it binds to. A click therefore has to store the index before it
 * makes the slider bind again. Showing an item replays those clicks in code, so opening the
 * colours and tapping a tab take the same path.
 */
#include "game/people/creation/colors/ColorTabsController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "game/people/creation/CustomizationController.h"
#include "game/people/creation/colors/ColorSlider.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/colors/ColorPalette.h"

#include <utility>

namespace VidorudIvode {

namespace {

// The float divisor matters: 220 / 255.0f is about 0.86, while a division of whole numbers would
// give 0.
constexpr engine::Color SELECTED_COLOR{220 / 255.0f, 189 / 255.0f, 244 / 255.0f, 1};
constexpr engine::Color UNSELECTED_COLOR{183 / 255.0f, 133 / 255.0f, 211 / 255.0f, 1};

} // namespace

void ColorTab::Fields(engine::FieldVisitor& f)
{
    f("colorIndicator", colorIndicator);
    f("background", background);
    f("button", button);
}

void ColorTab::Validate() { button = Get<engine::Button>(); }

void ColorTab::Created()
{
    button->OnClick.Add(this, [this] { ColorTabsController::Instance()->OnColorTabClick(*this); });
}

/// The indicator is not tinted: that would falsify the colour that it shows.
void ColorTab::SetSelected(bool selected) { background->SetColor(selected ? SELECTED_COLOR : UNSELECTED_COLOR); }

void ColorTab::SetMaterial(ColorPalette::MaterialPtr newMaterial)
{
    material = std::move(newMaterial);
    colorIndicator->SetMaterial(material.get());
}

void ColorTabsController::Fields(engine::FieldVisitor& f)
{
    f("colorTabs", colorTabs);
    f.Shown("SelectedColorIndex", selectedColorIndex);
}

void ColorTabsController::Hide()
{
    for (const engine::Ref<ColorTab>& tab : colorTabs)
        tab->GetObject().SetActive(false);
    selectedColorIndex = 0; // default colours go to the selected slot
}

void ColorTabsController::ShowColors(ItemBaseSO* item)
{
    if (!item)
        return Hide();
    for (int index = 0; const engine::Ref<ColorTab>& tab : colorTabs) {
        // With a ColorsCount of 2 and four tabs, tabs 2 and 3 are hidden. A slot within the count
        // is hidden too if it has no palette.
        const ColorPalette* palette = index < item->Data().ColorsCount ? item->GetCustomColorPalette(index) : nullptr;
        tab->GetObject().SetActive(palette != nullptr);
        if (palette)
            tab->SetMaterial(palette->BaseColor());
        ++index;
    }
    // Hidden tabs are clicked as well, so the slider may go off on the way; the last click settles
    // its state.
    for (auto tab = colorTabs.rbegin(); tab != colorTabs.rend(); ++tab) // binds every slot, the first one last
        OnColorTabClick(**tab);
}

void ColorTabsController::SetSelected(ColorTab& tab)
{
    // A tab from outside the list would leave the index as it was and all tabs unselected.
    for (int index = 0; const engine::Ref<ColorTab>& other : colorTabs) {
        other->SetSelected(other == &tab);
        if (other == &tab)
            selectedColorIndex = index;
        ++index;
    }
}

void ColorTabsController::OnColorTabClick(ColorTab& tab)
{
    SetSelected(tab);
    ColorSlider::Instance()->TryUpdateSlider(CustomizationController::Instance()->CurrentCategory(), true);
}

} // namespace VidorudIvode
