// Which held or worn item goes with which animation, and moving items to the hand that an animation uses.
#include "game/people/hands/AvatarItemsController.h"

#include "engine/core/Lists.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/food/ActionLiquidFill.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/ClipNames.h"
#include "game/people/body/AvatarParticlesController.h"
#include "game/people/body/ToddlerController.h"
#include "game/people/hands/HandPlacementBase.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/poses/InfluencerModeController.h"
#include "game/placement/containers/ItemsContainer.h"

#include <iterator>

using engine::Ref;

namespace VidorudIvode {

using enum AnimatedBodyPart;
using Offers = ItemBaseAnimationsExtensions;

namespace {

constexpr std::string_view END_POSTFIX = "end";

} // namespace

// An item without ActionLiquidFill counts as full, so only ItemDrinkingEmpty refuses it. An item
// whose fill has run out is refused by the animations that drink a liquid and passes for other
// names.
bool ItemsAnimationsConditions::IsItemInCorrectHandConditions(AnimationName name, const ItemBase& item)
{
    const auto* liquid = item.GetActionOfType<ActionLiquidFill>();
    const bool hasLiquid = !liquid || liquid->HasLiquid();
    return hasLiquid ? name != AnimationName::ItemDrinkingEmpty
                     : !AnimationNameExtensions::IsDrinkWithLiquidAnimation(name);
}

// Finding held items

ItemDraggable* AvatarItemsController::GetItemFromHand(const AnimationData& data) const
{
    // An animation that needs both hands searches the shared container, whatever its own body part
    // says.
    return GetItemFromHand(data.HoldWithBothHands() ? BothArms : data.BodyPart(), data.GetAnimationName());
}

ItemDraggable* AvatarItemsController::GetItemFromHand(AnimatedBodyPart part, AnimationName name) const
{
    // A part that is not one of the three hands widens the search to all of them. With None as the
    // name, the first draggable item that is not being destroyed will do.
    for (ItemBase* item : IsHand(part) ? ItemsIn(part) : GetHeldItems())
        if ((name == AnimationName::None || Offers::HasAnimation(*item, name)) && !item->IsBeingDestroyed())
            if (auto* draggable = item->As<ItemDraggable>())
                return draggable;
    return nullptr;
}

ItemDraggable* AvatarItemsController::GetItemFromBothHandsContainer(AnimationName name) const
{
    return GetItemFromHand(BothArms, name);
}

ItemBase* AvatarItemsController::GetActiveItem(const AnimationData& data) const
{
    for (ItemBase* item : GetHeldItems())
        if (Offers::HasAnimationWithClipsOf(*item, data))
            return item;
    return nullptr;
}

AnimationData* AvatarItemsController::GetPersistentAnimationData() const
{
    // Held items come in the order left, right, both, so when two of them have such an animation
    // the left hand wins.
    for (ItemBase* item : GetHeldItems())
        if (AnimationData* found = Offers::TryGetAnimationWithSetting<AnimationSettingPersistOnDrag>(*item))
            return found;
    return nullptr;
}

bool AvatarItemsController::HasItemWithAnimation(const AnimationData& data) const
{
    // Without that setting the animation needs no item, so the answer is true even for empty
    // hands.
    return !data.HasSettingOfType<AnimationSettingRequireSpecificItemInHand>() ||
           std::ranges::any_of(GetHeldItems(),
                               [&](ItemBase* item) { return Offers::HasAnimation(*item, data.GetAnimationName()); });
}

void AvatarItemsController::TryCacheItem(AnimationData& data) const
{
    // When no held item fits, the data keeps the item it already had.
    if (ItemDraggable* item = GetItemFromHand(data))
        data.SetItemBase(item, animationController->Avatar());
}

// The correct hand

void AvatarItemsController::OnAnimationStart(AnimationData& data, engine::TrackEntry& entry, bool skipStart)
{
    // Leaves the hands alone for a skipped start, for ending clips, for tracks other than Item and
    // for placement-only animations.
    if (skipStart || ClipNames::Contains(entry.ClipName(), END_POSTFIX) || data.Track() != TrackName::Item ||
        data.HasSettingOfType<AnimationSettingIsPlacementOnlyAnimation>())
        return;
    // IsHand has to come first, because Hand throws for a part that has no slot.
    // IsItemInCorrectHand may change the selected item, and it does so even when a held toddler
    // then prevents the switch.
    if (IsHand(data.BodyPart()) && !GetHeldItems().empty() && !IsItemInCorrectHand(data) && !hasToddler)
        SwitchItemsHands(data);
    EnableRotationFollowing(true);
}

/// Also selects the item that the animation will use.
bool AvatarItemsController::IsItemInCorrectHand(const AnimationData& data)
{
    const AnimationName name = data.GetAnimationName();
    // A selected item that offers this very data object, compared by address, settles the answer
    // alone: it must sit in the hand that the animation uses and have the right liquid state.
    // Otherwise the items of that hand are searched by animation name.
    if (ItemDraggable* selected = selectedItemDraggable.Get();
        selected && std::ranges::count(selected->InteractionAnimations(), &data, &Ref<AnimationData>::Get) > 0)
        return selected->GetParentContainer() == Hand(data.BodyPart()).handContainer.Get() &&
               ItemsAnimationsConditions::IsItemInCorrectHandConditions(name, *selected);
    for (ItemBase* item : ItemsIn(data.BodyPart()))
        if (Offers::HasAnimation(*item, name)) {
            // The first item with the animation becomes the selection even if its liquid state
            // then makes the answer false. If it is not draggable, the selection becomes null.
            selectedItemDraggable = item->As<ItemDraggable>();
            return ItemsAnimationsConditions::IsItemInCorrectHandConditions(name, *item);
        }
    return false;
}

void AvatarItemsController::SwitchItemsHands(AnimationData& data)
{
    // Placing an item can start an animation, and that start leads back here through
    // OnAnimationStart. The flag turns the inner call away, so the items are not moved a second
    // time halfway through.
    if (std::exchange(isSwitchingHands, true))
        return;
    // All three lists are taken before anything moves. If the right hand were read after the left
    // one had been emptied into it, the second MoveItems would carry the same items straight back.
    const std::vector<ItemBase*> left = ItemsIn(LeftArm), right = ItemsIn(RightArm), both = ItemsIn(BothArms);
    const AnimatedBodyPart part = data.BodyPart();
    // Items held by both arms go to the single arm that is wanted. If both arms are wanted and
    // hold nothing together yet, left and right gather there. Otherwise left and right trade
    // places: with a cup on the right and a phone on the left, an animation for the left arm gets
    // the cup, and the phone goes right.
    if (!both.empty() && part != BothArms) {
        MoveItems(both, part == LeftArm ? LeftArm : RightArm);
    } else {
        const bool gathers = both.empty() && part == BothArms;
        MoveItems(left, gathers ? BothArms : RightArm);
        MoveItems(right, gathers ? BothArms : LeftArm);
    }
    Hand(RightArm).handPlacement->TryResetIdleAnimation();
    // Only after the moves, because the lookup searches the hand that the animation uses.
    TryCacheItem(data);
    if (auto* panel = InfluencerMode::InfluencerModeController::Instance())
        panel->ForceUpdateAvailableCategories(true);
    // Cleared before the event is raised, so a listener that starts another animation can cause a
    // new switch.
    isSwitchingHands = false;
    OnHandsSwitch(data);
}

void AvatarItemsController::MoveItems(const std::vector<ItemBase*>& items, AnimatedBodyPart to)
{
    ItemsContainer& destination = *Hand(to).handContainer;
    for (ItemBase* item : items) {
        if (auto* draggable = item->As<ItemDraggable>())
            draggable->StopActivePlacementInteraction(); // it may still be flying to the old hand
        if (ItemsContainer* source = item->GetParentContainer())
            source->RemoveItemSilently(*item);
        // Such an item has left its old container by now and does not join the new one.
        if (item->DestroyCallbackAdded())
            continue;
        destination.GetTransform().SetAngles({});
        destination.AddItem(*item);
        // Comes after AddItem, because the offset is taken from the hand that holds the item at
        // this moment.
        FixItemPositionInHand(item);
        if (auto* toddler = item->Get<ToddlerController>())
            toddler->TryPlayBeingHeld(); // leaving the other hand has ended it
    }
}

// Animations on offer

AnimationData::List AvatarItemsController::GetAnimationsOf(ItemBase& item, bool removeHidden) const
{
    return Offers::GetAvailableAnimationsFromItem(item, *animationController, removeHidden);
}

AnimationData::List AvatarItemsController::GetAvailableItemsAnimations() const
{
    AnimationData::List offered;
    const auto add = [&offered](const AnimationData::List& animations) {
        for (const Ref<AnimationData>& animation : animations) {
            const auto hasSameName = [&](const Ref<AnimationData>& other) {
                return other->GetAnimationName() == animation->GetAnimationName();
            };
            // The null test must stay first, since hasSameName dereferences the animation. Of
            // several animations with one name the first is kept, so the left hand goes before the
            // right, and held items go before the cached placement reaction.
            if (animation && animation->CanBeShownInSelection() && std::ranges::none_of(offered, hasSameName))
                offered.push_back(animation);
        }
    };
    for (const AnimatedBodyPart hand : {LeftArm, RightArm})
        for (ItemBase* item : ItemsIn(hand))
            add(GetAnimationsOf(*item, true));
    add(placementAnimationData);
    // These are appended without the filter above, so they may repeat a name that is already on
    // offer.
    std::ranges::copy(GetStylingItemsAnimations(), std::back_inserter(offered));
    return offered;
}

AnimationData::List AvatarItemsController::GetAvailableAnimationsFromHand(AnimatedBodyPart part) const
{
    // None accepts the first draggable item of the hand, and only that item's animations are
    // returned, not those of others beside it.
    ItemDraggable* item = GetItemFromHand(part, AnimationName::None);
    return item ? GetAnimationsOf(*item, true) : AnimationData::List();
}

bool AvatarItemsController::IsItemInHandHasAnimations(AnimatedBodyPart part) const
{
    ItemDraggable* item = GetItemFromHand(part, AnimationName::None);
    // Looks at the item's own unfiltered list, so true does not promise that
    // GetAvailableAnimationsFromHand returns anything.
    return item && !item->InteractionAnimations().empty();
}

// Worn items

void AvatarItemsController::AddStylingItemData(const ItemBaseSO& item, const AnimationData::List& animations)
{
    // Stands before the early return, so particles are tried for items that bring no styling
    // animation as well.
    animationController->Avatar().ParticlesController()->TryAttachParticles(item);
    if (!FindWithSetting<AnimationSettingIsStylingItemAnimation>(animations))
        return;
    // A worn item that blocks the hands empties them before its animations are registered.
    if (FindWithSetting<AnimationSettingBlockHandsPlacements>(animations))
        DropHeldItems();
    auto entry = std::ranges::find(stylingItemsAnimations, item.GetItemID(), &StylingItemAnimations::itemID);
    // Each item ID has one entry, and adding the same item again merges into it without repeating
    // an animation. The insertion may reallocate the vector, so the iterator is taken from its
    // result.
    if (entry == stylingItemsAnimations.end())
        entry = stylingItemsAnimations.insert(entry, {item.GetItemID(), {}});
    for (const Ref<AnimationData>& animation : animations)
        if (animation)
            engine::AddOnce(entry->animations, animation);
}

AnimationData::List AvatarItemsController::GetStylingItemsAnimations() const
{
    AnimationData::List granted;
    // An entry grants its animations only while the outfit has the item selected. The entry itself
    // stays until OnStylingItemRemoved erases it.
    for (const StylingItemAnimations& entry : stylingItemsAnimations)
        if (attachmentsHandler->IsItemSelected(entry.itemID))
            std::ranges::copy(entry.animations, std::back_inserter(granted));
    return granted;
}

void AvatarItemsController::OnStylingItemRemoved(ItemBaseSO& item)
{
    std::erase_if(stylingItemsAnimations, [&](const auto& entry) { return entry.itemID == item.GetItemID(); });
    animationController->Avatar().ParticlesController()->TryDisableAttachedParticles(item);
}

void AvatarItemsController::RemoveStylingItemsWithIncompatibleAnimations(const std::vector<TrackName>& tracks)
{
    // No null test is needed, because AddStylingItemData stores only animations that exist.
    const auto isIncompatible = [&](const Ref<AnimationData>& animation) {
        return std::ranges::count(tracks, animation->Track()) > 0;
    };
    // A copy: taking an item off erases its entry.
    for (const StylingItemAnimations& entry : std::vector(stylingItemsAnimations))
        if (const ItemBaseSO* worn = attachmentsHandler->GetDressUpItem(entry.itemID);
            worn && std::ranges::any_of(entry.animations, isIncompatible))
            AttachmentHandlerExtensions::TryRemoveDraggableItem(*attachmentsHandler, *worn);
}

} // namespace VidorudIvode
