/*
 * Runs the shade slider of the dress-up screen and shows or hides the colour area around it.
 * Selecting an item spawns its palette buttons, shows its colour tabs and binds the slider to the
 * worn record's palette for the selected slot. A move of the slider goes to that record and to a
 * map of values by palette key, then recolours the attachments, the item's grid cell and the
 * selected tab. Slider, tabs and buttons reach one another through their singletons, so all three
 * must exist before an item is selected.
 */
#include "game/people/creation/colors/ColorSlider.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "engine/scene/Object.h"
#include "engine/ui/Slider.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/core/MonoSingleton.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/creation/CustomizationController.h"
#include "game/people/creation/categories/SubacategoryPreviewController.h"
#include "game/people/creation/cells/DressUpItem.h"
#include "game/people/creation/colors/ColorTabsController.h"
#include "game/people/creation/colors/ColorsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/SkinData.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/colors/ColorPalette.h"
#include "game/widgets/grid/VerticalGridInfiniteScrollView.h"

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

namespace VidorudIvode {

namespace {

AttachmentsHandler& Handler() { return AvatarHeightController::Instance()->GetAttachmentsHandler(); }

/// A skin colour is an item of its own, which the nose follows; a hairdo is coloured piece by piece.
bool CanBeColored(const ItemBaseSO& item)
{
    const Category category = item.GetCategory();
    return item.Data().ColorsCount > 0 && category != Category::Body && category != Category::Nose &&
           category != Category::Hair_Full;
}

ColorPalette* SelectedPalette(const SkinData& worn)
{
    const auto found = worn.ColorPalettes().find(ColorTabsController::SelectedColorIndex());
    return found == worn.ColorPalettes().end() ? nullptr : found->second.get();
}

} // namespace

void ColorSlider::Fields(engine::FieldVisitor& f)
{
    f("slider", slider);
    f("sliderBackground", sliderBackground);
    f("colorsSelection", colorsSelection);
    f("infiniteScrollView", infiniteScrollView);
    f("subcategoryPreviewController", subcategoryPreviewController);
}

void ColorSlider::Created()
{
    MonoSingleton::Created();
    slider->OnChanged.Add(this, &ColorSlider::OnValueChanged);
}

// Showing and hiding

void ColorSlider::TrySelect(ItemBaseSO* item)
{
    if (item && CanBeColored(*item))
        EnableColorSelection(*item);
    else
        DisableColorSelection();
}

void ColorSlider::EnableColorSelection(ItemBaseSO& item)
{
    // For any other item nothing changes, not even a colour area that is already open.
    if (Handler().GetLastSelectedDressUpItemFromSubcategory(item.GetCategory()) != &item)
        return;
    // The buttons come first: binding, which ShowColors sets off through the tabs, looks for the
    // worn palette among them to place the checkmark.
    ColorsController::Instance()->TrySpawnColorButtons(item);
    ColorTabsController::Instance()->ShowColors(&item);
    TryUpdateSlider(item.GetCategory(), true);
    subcategoryPreviewController->MinimizeItemsScrollView();
    // Set here explicitly, since SetSliderActive leaves the area alone when the slider is already
    // in the wanted state.
    colorsSelection->GetObject().SetActive(true);
}

void ColorSlider::DisableColorSelection()
{
    colorsSelection->GetObject().SetActive(false);
    DisableSlider();
    ColorTabsController::Instance()->Hide();
    subcategoryPreviewController->MaximizeItemsScrollView(false);
}

void ColorSlider::DisableSlider() { slider->GetObject().SetActive(false); }

void ColorSlider::SetSliderActive(bool active, bool disableColorSelection)
{
    if (slider->GetObject().IsActiveItself() == active)
        return;
    slider->GetObject().SetActive(active);
    // The area is hidden only when the slider goes off and disableColorSelection is true. A
    // gradient passes false for both, so the slider goes but the tabs and buttons stay.
    colorsSelection->GetObject().SetActive(active || !disableColorSelection);
}

// Binding

bool ColorSlider::TryUpdateSlider(Category category, bool allowDisableSlider)
{
    SkinData* worn = Handler().GetLastSetDressUpSkinDataFromSubcategory(category);
    if (!worn || !CanBeColored(worn->DressUpItem())) {
        // A body item switches the slider off even for callers that asked to leave it alone.
        if (allowDisableSlider || category == Category::Body)
            SetSliderActive(false, true);
        return false;
    }

    ColorPalette* palette = SelectedPalette(*worn);
    // Done before the slider test, so that a gradient, which gets no slider, can still be ticked
    // among the buttons.
    if (palette)
        ColorsController::Instance()->TrySetCheckmark(*palette);
    if (!palette || palette->BaseColorData().MainColor == engine::kClear || palette->IsGradient()) {
        if (allowDisableSlider)
            SetSliderActive(false, false);
        return false;
    }
    SetSliderActive(true, true);
    materialsController.InitMaterialsList(*palette, *worn, ColorTabsController::SelectedColorIndex());
    return true;
}

void ColorSlider::InitColorPaletteValue(SkinData& skinData, const std::string& key, bool updateIconColor)
{
    // Only a weak pointer is kept, so the slider never keeps a record alive. A record that is not
    // among the worn ones leaves it empty: later moves then skip the record but still recolour.
    const AttachmentsHandler::WornItems& worn = Handler().GetSkinsData();
    const auto owner = std::ranges::find(worn, &skinData, &std::shared_ptr<SkinData>::get);
    currentSkinData = owner == worn.end() ? nullptr : *owner;
    currentPaletteName = key;

    const ColorPalette* palette = SelectedPalette(skinData);
    // An existing entry is not overwritten: with 0.7 remembered and 0.4 in the palette, 0.7 stays.
    // A known key without updateIconColor stops below, but by then later moves already go to this
    // record and key.
    const auto [remembered, isNew] = colorPaletteValues.try_emplace(key, palette ? palette->SliderValue() : 0);
    if (!isNew && !updateIconColor)
        return;
    // Even if the slider is already at that value: the record must get the value that is shown.
    slider->SetSilently(remembered->second);
    OnValueChanged(slider->Value());
    if (DressUpItem* cell = isNew ? GetDressUpItem() : nullptr)
        cell->UpdateIconColorPalette();
}

void ColorSlider::UpdateSliderColor(engine::Color darkColor, engine::Color mainColor, engine::Color lightColor)
{
    engine::Material& gradient = sliderBackground->OwnMaterial();
    gradient.SetColor("_TopColor", darkColor);
    gradient.SetColor("_MiddleColor", mainColor);
    gradient.SetColor("_BottomColor", lightColor);
}

// Sliding

void ColorSlider::OnValueChanged(float value)
{
    if (const std::shared_ptr<SkinData> worn = currentSkinData.lock())
        worn->UpdateColorSliderValue(value);
    ApplyColors(value);
}

void ColorSlider::ApplyColors(float value)
{
    colorPaletteValues[currentPaletteName] = value;
    ColorPalette::MaterialPtr color, highlight;
    // Should several materials of one kind come back, the last one stands for them in the icon and
    // the tab.
    for (const auto& [material, isHighlight] : materialsController.UpdateAttachmentsColors(value))
        (isHighlight ? highlight : color) = material;

    if (DressUpItem* cell = GetDressUpItem())
        cell->UpdateSelectedItemIconColor(color, highlight);
    if (color)
        ColorTabsController::Instance()->SelectedColorTab().SetMaterial(color);
}

/// Looked up each time: a cell that was kept may show another item by now.
DressUpItem* ColorSlider::GetDressUpItem() const
{
    const ItemBaseSO* item =
        Handler().GetLastSelectedDressUpItemFromSubcategory(CustomizationController::Instance()->CurrentCategory());
    const std::vector<DressUpItem*> cells = infiniteScrollView->LiveCells<DressUpItem>();
    // Compares the represented item, so that an eyeshadow selector is found by the variant worn in
    // its place. Without the null test below, a missing item could match a cell that represents
    // none.
    const auto cell = std::ranges::find(cells, item, &DressUpItem::RepresentedItem);
    return item && cell != cells.end() ? *cell : nullptr;
}

} // namespace VidorudIvode
