/*
 * Draws a catalogue item in a cell of the grid and hands it to the avatar when the cell is chosen.
 * OnUpdate refills a cell with its item, worn marker, icon and scale. OnSelected saves the present
 * outfit for undo, changes what is worn, then refreshes the markers of the live cells and the
 * colour controls, and at last raises the shared event. The avatar's handler is reached through
 * CustomizationController, which must exist by then.
 */
#include "game/people/creation/cells/DressUpItem.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Object.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/UiText.h"
#include "game/devtools/CheatsManager.h"
#include "game/devtools/cheats/StylingCheats.h"
#include "game/people/AvatarRoster.h"
#include "game/people/creation/AvatarCustomizationEventsTracker.h"
#include "game/people/creation/CustomizationController.h"
#include "game/people/creation/cells/CellLayout.h"
#include "game/people/creation/cells/DressUpIcon.h"
#include "game/people/creation/colors/ColorSlider.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/colors/ColorPalette.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/widgets/grid/InfiniteCell.h"
#include "game/widgets/grid/VerticalGridInfiniteScrollView.h"

#include <algorithm>
#include <array>
#include <string>

namespace VidorudIvode {

namespace {

constexpr float DEFAULT_ICON_HEIGHT = 360; // the cell width at which an icon has scale 1
constexpr float ICON_SCALE_IN_DURATION = 0.3f;
constexpr float kScaleInOvershoot = 0.3f;

engine::PerRun<engine::Event<ItemBaseSO&>> onItemSelected;

// Asked for at each use instead of being kept, because a change of height may switch the handler.
AttachmentsHandler& Handler() { return CustomizationController::Instance()->GetAttachmentsHandler(); }

/// For an eyeshadow selector, the variant that the avatar wears, if any. Otherwise the item itself.
ItemBaseSO& WornVariantOf(ItemBaseSO& item)
{
    ItemBaseSO* eyeshadow = Handler().GetDressUpItem(Category::Eyeshadow);
    // Works backwards from what is worn: the settings give the selector that the worn eyeshadow
    // belongs to, and only the cell of that selector gets the variant.
    const bool isVariant =
        eyeshadow && CategoriesSettingsManager::GetCategoriesSettings().TryGetCustomEyeShadow(*eyeshadow) == &item;
    return isVariant ? *eyeshadow : item;
}

/// A hairdo counts as worn when all of its pieces are, and no others.
bool IsWorn(const ItemBaseSO& item)
{
    if (item.GetCategory() != Category::Hair_Full)
        return Handler().IsItemSelected(item.GetItemID());
    using enum Category;
    const auto& pieces = item.Data().ExtraItems;
    // The count rules out extra pieces: a hairdo of two pieces is not worn while a fringe from
    // elsewhere makes it three. With an empty list, all_of is true and the count must be 0, so
    // such a hairdo is worn when none of the four categories is.
    return std::ranges::all_of(pieces,
                               [](const auto& piece) { return Handler().IsItemSelected(piece->GetItemID()); }) &&
           std::ranges::count_if(std::array{Hair_Base, Hair_Back, Hair_Main, Hair_Fringe}, [](Category category) {
               return Handler().IsItemSelected(category);
           }) == std::ssize(pieces);
}

/// The iris is drawn for one eye shape, so it comes off first and goes on again afterwards.
void PutOnEyes(AttachmentsHandler& handler, ItemBaseSO& eyes)
{
    ItemBaseSO* iris = handler.GetDressUpItem(Category::Iris); // a catalogue item: it outlives being worn
    if (iris)
        handler.RemoveCurrentItem(Category::Iris);
    handler.SetItem(&eyes);
    // Eyes without a shape leave the iris off.
    if (eyes.Data().eyesShape != EyesShape::None)
        handler.SetItem(iris);
}

} // namespace

void DressupItemPreviewBase::Fields(engine::FieldVisitor& f)
{
    InfiniteCell::Fields(f);
    f("dressUpIcon", dressUpIcon);
    f("iconFrameImage", iconFrameImage);
    f("defaultFrameSprite", defaultFrameSprite);
    f("collectionFrames", collectionFrames);
    f.Shown("itemBase", itemBase);
}

void DressupItemPreviewBase::SetItemBase(ItemBaseSO* item)
{
    // Recorded even when null, and the icon is hidden then, so an emptied cell does not go on
    // showing its former item.
    itemBase = item;
    dressUpIcon->GetObject().SetActive(item != nullptr);
    if (!item)
        return;
    // A collection without a frame of its own falls back to the default frame.
    const engine::Ref<engine::Sprite>* frame = collectionFrames.Find(item->Data().collection);
    iconFrameImage->SetSprite((frame ? *frame : defaultFrameSprite).Get());
    const float scale = item->Data().IconParentScale;
    dressUpIcon->GetTransform().SetLocalScale({scale, scale, 1});
    dressUpIcon->UpdateIcon(*item);
}

engine::Event<ItemBaseSO&>& DressUpItem::OnItemSelected() { return *onItemSelected; }

void DressUpItem::Fields(engine::FieldVisitor& f)
{
    DressupItemPreviewBase::Fields(f);
    f("selectedIndicator", selectedIndicator);
    f("itemNameText", itemNameText);
    f("customPositionByDeltaSize", customPositionByDeltaSize);
    f("overlay", overlay);
}

// Drawing

void DressUpItem::OnUpdate()
{
    // Cells are reused, and a scale-in still running for the former item would overwrite the scale
    // set below.
    engine::Tween::CancelAll(dressUpIcon->GetObject());
    SetItemBase(CellData().ItemData<ItemBaseSO>());
    if (!GetItemBase())
        return;
    UpdateSelectedIndicator();
    // This second call cancels the load that SetItemBase has just started, so only the variant's
    // pictures arrive.
    if (RepresentedItem() != GetItemBase()) // the variant has the chosen colour
        dressUpIcon->UpdateIcon(*RepresentedItem());
    itemNameText->SetText(std::string(GetItemBase()->Name()));
    // The manager is checked first, so the cheat's value is not read before there is one.
    itemNameText->GetObject().SetActive(CheatsManager::IsInitialized() && *CheatShowNames::ShowNames);
    // Replaces the scale from SetItemBase, which does not take the cell's width into account.
    dressUpIcon->GetTransform().SetLocalScale(IconScale());
    overlay->UpdateSize();
    if (customPositionByDeltaSize)
        customPositionByDeltaSize->UpdatePosition();
}

engine::Vec3 DressUpItem::IconScale() const
{
    const float own = GetItemBase() ? GetItemBase()->Data().IconParentScale : 1;
    // Keeps the icon in proportion to the cell: an item scale of 1.2 in a cell 180 wide gives 1.2
    // * 180 / 360 = 0.6.
    const float scale = own * RectTransform().Size().x / DEFAULT_ICON_HEIGHT;
    return {scale, scale, 1};
}

void DressUpItem::PlayScaleInAnimation()
{
    // An earlier tween is dropped first, so that two do not drive the same scale. The new one
    // overshoots its target before it settles.
    engine::Tween::CancelAll(dressUpIcon->GetObject());
    dressUpIcon->GetTransform().SetLocalScale({0, 0, 1});
    engine::Tween::Scale(*dressUpIcon, IconScale(), ICON_SCALE_IN_DURATION)
        .Ease(engine::Ease::OutBack, kScaleInOvershoot);
}

ItemBaseSO* DressUpItem::RepresentedItem() const { return GetItemBase() ? &WornVariantOf(*GetItemBase()) : nullptr; }

bool DressUpItem::IsMarked() const { return selectedIndicator->IsActiveItself(); }

void DressUpItem::UpdateSelectedIndicator()
{
    ItemBaseSO* item = RepresentedItem();
    selectedIndicator->SetActive(item && IsWorn(*item));
    // A marked cell also offers its item to the colour slider, so a refresh of the markers can
    // change the slider as well.
    if (IsMarked())
        ColorSlider::Instance()->TrySelect(item);
}

void DressUpItem::UpdateSelectedItemIndicators()
{
    for (DressUpItem* cell : CustomizationController::Instance()->GetInfiniteScrollView().LiveCells<DressUpItem>())
        cell->UpdateSelectedIndicator();
}

// Only for a cell that holds an item, since RepresentedItem is null for an empty one.
void DressUpItem::UpdateIconColorPalette() { dressUpIcon->UpdateColorPalette(*RepresentedItem()); }

void DressUpItem::UpdateSelectedItemIconColor(const ColorPalette::MaterialPtr& color,
                                              const ColorPalette::MaterialPtr& highlight)
{
    dressUpIcon->UpdateColorPalette(color, highlight);
}

// Choosing

void DressUpItem::OnSelected()
{
    ItemBaseSO* item = GetItemBase();
    if (!item)
        return;
    AttachmentsHandler& handler = Handler();
    // Has to come before any change to the handler, or undo would return to the outfit that
    // already includes this choice.
    AttachmentHandlerExtensions::SaveCurrentItems(handler);
    AvatarCustomizationEventsTracker::AddSelectedItem(item->Name());

    // An iris is drawn for one eye shape, so the default eyes are tried before the iris goes on.
    if (item->GetCategory() == Category::Iris)
        AvatarStylingDataManager::TrySetDefaultEyes(handler, {});
    if (item->GetCategory() == Category::Eyes)
        PutOnEyes(handler, *item);
    else
        handler.SetItem(item);
    // SetItem may leave no iris worn, and then the selected avatar's original eyes are tried
    // instead.
    if (item->GetCategory() == Category::Iris && !handler.IsItemSelected(Category::Iris))
        AvatarStylingDataManager::TrySetOriginalNPCEyes(handler, AvatarRoster::SelectedID());

    // One choice can change the state of several cells, such as a hairdo and its pieces, so the
    // live cells are all checked again.
    UpdateSelectedItemIndicators();
    CustomizationController::Instance()->UpdateColorSelection(); // also when nothing is marked any more
    // Listeners hear of the item only if it is worn after the steps above.
    if (handler.IsItemSelected(item->GetItemID()))
        OnItemSelected()(*item);
}

} // namespace VidorudIvode
