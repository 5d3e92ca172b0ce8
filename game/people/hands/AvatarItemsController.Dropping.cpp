// How items leave the hands: dropped by the avatar, or taken away.
#include "game/people/hands/AvatarItemsController.h"

#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Tween.h"
#include "game/items/drag/actions/DragActionEffects.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/ClipNames.h"
#include "game/people/body/AvatarPlaceholder.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/reactions/ActionSeekPet.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

using enum AnimatedBodyPart;

namespace {

constexpr float DROP_OFFSET = 3;
constexpr float kDropMix = 0.2f;

bool ShowsSkin(ItemBase& item, const std::string& skinName)
{
    return std::ranges::any_of(item.InteractionAnimations(), [&](const Ref<AnimationData>& animation) {
        return std::ranges::count(animation->SkinNames(), skinName) > 0;
    });
}

} // namespace

void AvatarItemsController::RemoveItemFromHand(ItemBase& item)
{
    auto* draggable = item.As<ItemDraggable>();
    // While isHoldingTight is set the call does nothing, so a caller cannot take it for granted
    // that the item has left the hand.
    if (!draggable || isHoldingTight)
        return;
    if (item.GetItemType() == ItemType::Pet && pet) {
        // The pet goes back to idling while the reference to it is still there; the next step
        // clears it.
        if (auto* seekPet = pet->GetActionOfType<ActionSeekPet>())
            seekPet->PlayIdleAnimation();
        pet = nullptr;
    }
    if (auto* dragAnimation = item.GetActionOfType<DragPlaySpineAnim>())
        dragAnimation->StopAnimation();

    // Stays on until the new place has been found, so that the search does not put the item back
    // into the hand it is leaving.
    BlockPlacements(true);
    draggable->StopActivePlacementInteraction(); // an item still in flight would refuse a new place
    if (ItemsContainer* container = item.GetParentContainer())
        container->RemoveItemSilently(item);
    // The container was emptied silently, so this stands in for its removal event: it resets the
    // hold flags and tells the listeners.
    OnItemRemovedSilently(item);
    const Vec2 from = item.GetTransform().Position().XY();
    // The x scale of the figure decides the side on which the item lands. From (4, 5), a scale of
    // 1 aims at (7, 2) and a scale of -1 at (1, 2).
    const float ahead = avatarPlaceholder->GetTransform().LocalScale().x;
    draggable->FindPlacementAtTargetPos(from, from + Vec2{ahead * DROP_OFFSET, -DROP_OFFSET});
    BlockPlacements(false);
    DragActionStylingItemUnfold::TrySetFolded(item);
}

void AvatarItemsController::RemoveItems(const std::vector<ItemBase*>& items)
{
    // The list must be a snapshot, as ItemsIn and GetHeldItems return, because the loop empties
    // the containers they were read from. Inactive items and carried avatars stay where they are.
    for (ItemBase* item : items)
        if (item->GetObject().IsActive() && !item->Get<SavableAvatar>())
            RemoveItemFromHand(*item);
}

void AvatarItemsController::RemoveItemsFromHand(AnimatedBodyPart hand, const ItemBase* excluded)
{
    if (!IsSingleHand(hand))
        return;
    std::vector<ItemBase*> items = ItemsIn(hand);
    // ItemsIn leaves out nulls, so a null excluded spares no item.
    std::erase(items, excluded);
    RemoveItems(items);
}

void AvatarItemsController::DropHeldItems()
{
    if (isHoldingTight)
        return;
    // Kept beyond the removal, because the loop below still needs the animations of items that
    // have already left the hands.
    const std::vector<ItemBase*> held = GetHeldItems();
    RemoveItems(held);
    for (ItemBase* item : held)
        for (const Ref<AnimationData>& animation : item->InteractionAnimations())
            if (animation->Track() == TrackName::Item && animationController->IsAnimationActive(*animation))
                animationController->StopAnimation(TrackName::Item, false, kDropMix);
    animationController->PlayIdleAnimation(true);
}

void AvatarItemsController::TryDropBigItem(const AnimationData& chosen)
{
    const TrackName track = chosen.Track();
    // The hold gives way only to an animation that is on none of these three tracks and does not
    // itself persist on drag. Without a held item that has a persistent animation there is nothing
    // to drop.
    if (track == TrackName::Emote || track == TrackName::Item || track == TrackName::Social || chosen.PersistOnDrag() ||
        !GetPersistentAnimationData())
        return;
    RemoveAllHeldItems(); // first: while the arms hold something, they start its hold again
    animationController->StopAnimation(TrackName::Item, false, kDropMix);
}

void AvatarItemsController::TryDropBigItems()
{
    if (isHoldingTight)
        return;
    for (ItemBase* item : GetHeldItems()) {
        const bool isPet = item->GetItemType() == ItemType::Pet;
        // Pets are dropped whatever their animations are; any other item only if it has the big
        // hold.
        if (!isPet && !ItemBaseAnimationsExtensions::HasAnimation(*item, AnimationName::ItemBigHold))
            continue;
        RemoveItemFromHand(*item);
        // An animation that drops it as it starts goes on.
        const AnimationData* active = animationController->GetActiveAnimationData(TrackName::Item);
        const auto shown = animationController->GetTrackEntry(TrackName::Item);
        // The stop below applies only if the clip on the track carries the main name of the active
        // animation. It always follows for a pet, but for another item only if the animation is
        // not a placement-only one.
        const bool isItsOwn = active && shown && ClipNames::Contains(shown->ClipName(), active->MainAnimationName());
        if (isItsOwn && (isPet || !active->HasSettingOfType<AnimationSettingIsPlacementOnlyAnimation>()))
            animationController->StopAnimation(TrackName::Item, false, kDropMix);
    }
}

// Cleaning up

void AvatarItemsController::IgnoreRemovalOf(ItemBase& item)
{
    // Entries of items that were destroyed outside a hand are never consumed.
    std::erase_if(ignoreRemovedItems, [&](const Ref<ItemBase>& listed) { return !listed || listed == &item; });
    // The next OnItemRemoved for this item uses the entry up. The purge above also drops an older
    // entry of the same item, so there is one at most.
    ignoreRemovedItems.emplace_back(item);
}

void AvatarItemsController::OnItemRemovedSilently(ItemBase& item)
{
    holdingItemWithTwoHands = false;
    if (SavableItemExtensions::IsToddlerOrBaby(item.GetSavableItem()))
        hasToddler = false;
    if (selectedItemDraggable.Get() == &item)
        selectedItemDraggable = nullptr;
    attachmentsHandler->RemoveItemSkin(defaultItemSkinName, false);
    EnableBoneFollowers(true);
    // Listeners find the flags and the selection already cleared, but still see the pet, which is
    // forgotten only afterwards.
    OnItemRemovedEvent(item);
    if (pet == &item)
        pet = nullptr;
}

void AvatarItemsController::OnItemRemoved(ItemBase& item)
{
    if (selectedItemDraggable.Get() == &item)
        selectedItemDraggable = nullptr;
    OnItemRemovedEvent(item);
    holdingItemWithTwoHands = false;
    if (item.GetItemType() == ItemType::Pet)
        engine::Tween::Call(*this, 0, [this] { // the other handlers of this removal still see the pet
            // By the time this runs the pet may have been put into another hand, and then it still
            // counts as held.
            if (pet && std::ranges::count(GetHeldItems(), pet.Get()) == 0)
                pet = nullptr;
        });
    else if (SavableItemExtensions::IsToddlerOrBaby(item.GetSavableItem()))
        hasToddler = false;
    // An ignored removal has still reset the state and told the listeners above. It skips only
    // what changes the look: skins, angles and bone followers.
    if (std::erase(ignoreRemovedItems, &item) > 0)
        return;
    RemoveAnimationSkins(item);
    item.GetTransform().SetAngles({});
    EnableBoneFollowers(true);
}

void AvatarItemsController::RemoveAnimationSkins(ItemBase& removed)
{
    // Gathers what the two single hands still hold, since a skin that one of those items shows
    // must stay.
    std::vector<ItemBase*> remaining = ItemsIn(LeftArm);
    for (ItemBase* item : ItemsIn(RightArm))
        remaining.push_back(item);

    std::vector<std::string> unused;
    // The default skin goes only with the last item. If the removed item shows skins A and B and
    // an item in the other hand shows B, only A is taken off.
    if (remaining.empty())
        unused.push_back(defaultItemSkinName);
    for (const Ref<AnimationData>& animation : removed.InteractionAnimations())
        for (const std::string& skinName : animation->SkinNames())
            if (std::ranges::none_of(remaining, [&](ItemBase* item) { return ShowsSkin(*item, skinName); }))
                unused.push_back(skinName);

    for (const std::string& skinName : unused)
        attachmentsHandler->RemoveItemSkin(skinName, false);
    // One refresh serves the whole batch, and none runs if nothing was taken off.
    if (!unused.empty())
        attachmentsHandler->RefreshSkeleton();
}

} // namespace VidorudIvode
