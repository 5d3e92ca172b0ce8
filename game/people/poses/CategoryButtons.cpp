/*
 * Contains the category buttons for held items, the seat and worn items, and two that act at once
 * without opening a page. The first three replace the list of animations and draw their icon from
 * the item itself. They keep the drawn sprite in picture, because the button's image is handed
 * only a plain pointer. The last two override OnClick, so the base's opening steps never run on a
 * click.
 */
#include "game/people/poses/CategoryButtons.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/poses/AnimationChoice.h"
#include "game/placement/PlacementReactionData.h"
#include "game/placement/containers/ItemsContainer.h"

#include <utility>

using namespace VidorudIvode;
using engine::Ref;

namespace InfluencerMode {

namespace {

constexpr int kSeatIconResolution = 92;

// Types that are not a hand give NotSet, which HeldItem turns into null.
AnimatedBodyPart HandOf(CategoryType type)
{
    return type == CategoryType::ItemLeft    ? AnimatedBodyPart::LeftArm
           : type == CategoryType::ItemRight ? AnimatedBodyPart::RightArm
           : type == CategoryType::BothArms  ? AnimatedBodyPart::BothArms
                                             : AnimatedBodyPart::NotSet;
}

// Null when the avatar is not inside a container.
ItemBase* SeatOf(const SavableAvatar& avatar)
{
    const ItemsContainer* container = avatar.GetItemBase()->GetParentContainer();
    return container ? container->SelfItem() : nullptr;
}

} // namespace

// Held items

ItemDraggable* CategoryButtonItem::HeldItem() const
{
    const AnimatedBodyPart hand = HandOf(GetCategoryType());
    return hand == AnimatedBodyPart::NotSet ? nullptr : Controller().Hands().GetItemFromHand(hand, AnimationName::None);
}

CategoryButtonBase::Animations CategoryButtonItem::GetAvailableAnimations()
{
    // A Placement button without a seat falls through to the line below, where HeldItem is null
    // for its type, and so ends with an empty list.
    if (ItemBase* seat = GetCategoryType() == CategoryType::Placement ? SeatOf(Avatar()) : nullptr)
        return ItemBaseAnimationsExtensions::GetAvailableAnimationsFromItem(*seat, Controller(), true);
    return HeldItem() ? Controller().Hands().GetAvailableAnimationsFromHand(HandOf(GetCategoryType())) : Animations();
}

/// The animation that is chosen next uses the selected item, so the category selects its item when it opens.
void CategoryButtonItem::OnOpening() { Controller().Hands().SetSelectedDraggableItem(HeldItem()); }

// Runs after the list was renewed. Without an item or animations the old sprite stays, as the
// button is hidden when its list is empty.
void CategoryButtonItem::InitIcon()
{
    if (const ItemDraggable* item = HeldItem(); item && !AvailableAnimations().empty()) {
        picture = item->GetItemSpriteRenderers()->GetSprite(ICON_RESOLUTION);
        SetCategorySprite(picture.get());
    }
}

// The seat

void CategoryButtonPlacement::Fields(engine::FieldVisitor& f)
{
    CategoryButtonBase::Fields(f);
    f("defaultIcon", defaultIcon);
}

CategoryButtonBase::Animations CategoryButtonPlacement::GetAvailableAnimations()
{
    PlacementReactionData* reaction = Controller().Hands().TryGetPlacementReactionData();
    Animations offered = reaction ? reaction->GetAnimationsData() : Animations();
    // The null test stands first, because the tests after it dereference the animation. PoseSit is
    // left out even if the seat lists it.
    std::erase_if(offered, [this](const Ref<AnimationData>& animation) {
        return !animation || animation->GetAnimationName() == AnimationName::PoseSit ||
               !animation->VisibleInAnimationSelection() || !animation->IsAnimationAvailable(nullptr, Controller()) ||
               !SuitsAge(*animation);
    });
    // With nothing to offer the button gets hidden, so no picture is made and the remembered seat
    // stays as it was.
    if (offered.empty())
        return offered;
    ItemBase* seat = SeatOf(Avatar());
    // The exchange stores the new seat and returns the previous one, so a sprite is fetched only
    // when the seat changes: two reads on the same chair fetch one. A missing seat, or one that is
    // not an ItemDraggable, leads to the default icon.
    if (std::exchange(pictured, seat) != seat)
        picture = seat && seat->As<ItemDraggable>() ? seat->GetItemSpriteRenderers()->GetSprite(kSeatIconResolution)
                                                    : nullptr;
    SetCategorySprite(picture ? picture.get() : defaultIcon.Get());
    return offered;
}

// Worn items

void CategoryButtonStylingItems::Fields(engine::FieldVisitor& f)
{
    CategoryButtonBase::Fields(f);
    f("defaultIcon", defaultIcon);
    f("stylingItemIndex", stylingItemIndex);
}

CategoryButtonBase::Animations CategoryButtonStylingItems::GetAvailableAnimations()
{
    const auto& entries = Controller().Hands().StylingItemsAnimations();
    // As an unsigned number a negative index becomes huge, so the single bounds check below
    // rejects it too: with 2 entries, both -1 and 2 give no worn item.
    const auto index = static_cast<size_t>(stylingItemIndex);
    const ItemBaseSO* worn =
        index < entries.size() ? Controller().Outfit().GetDressUpItem(entries[index].itemID) : nullptr;
    Animations offered = worn ? entries[index].animations : Animations();
    std::erase_if(offered, [this](const Ref<AnimationData>& animation) {
        return !animation || !animation->HasSettingOfType<AnimationSettingIsStylingItemAnimation>() ||
               (animation->HasAnimationConditions() &&
                !animation->IsAnimationAvailableWithCurrentStylingItems(Controller())) ||
               !SuitsAge(*animation);
    });
    // Animations can be left only if worn was found, so the dereference is reached only with a
    // valid item. Unlike the seat's, this icon is requested again on each read of the list.
    picture = offered.empty() ? nullptr : worn->GetStylingItemIcon(Avatar().InstanceID(), offered.front().Get());
    SetCategorySprite(picture ? picture.get() : defaultIcon.Get());
    return offered;
}

// Buttons without pages

void CategoryButtonReset::OnClick() { AnimationChoice::ResetAll(Avatar()); }

void CategoryButtonSocial::OnClick()
{
    // Has to come before the state update, which asks the controller whether a social animation is
    // playing.
    AnimationControllerExtensions::TryPlaySocialAnimation(Controller());
    UpdateCategoryButtonState(false); // shown as selected while it plays
}

} // namespace InfluencerMode
