/*
 * Animation actions that empty the avatar's hands or clear what is stacked on items. The hand
 * actions hand the work to the avatar's item controller and ignore the animation data. The
 * stacked-items action does read that data, to choose which of its configured links apply.
 */
#include "game/people/animation/actions/DropActions.h"

#include "engine/reflection/Fields.h"
#include "game/people/SavableAvatar.h"
#include "game/people/hands/AvatarItemsController.h"

namespace VidorudIvode {

using enum AnimatedBodyPart;

void AnimationActionDropBigItems::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    avatar.ItemController()->TryDropBigItems();
}

void AnimationActionDropItemsFromBothHands::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    avatar.ItemController()->RemoveItemsFromHand(LeftArm);
    avatar.ItemController()->RemoveItemsFromHand(RightArm);
}

void AnimationActionDropItemsFromLeftHand::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    avatar.ItemController()->RemoveItemsFromHand(LeftArm);
}

// The item is passed along as the one to keep, so both arms can be asked without finding out which
// of them holds it. With no item nothing is dropped, rather than both hands being emptied.
void AnimationActionDropItemsFromOtherHand::ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData&)
{
    if (item)
        for (const AnimatedBodyPart hand : {LeftArm, RightArm})
            avatar.ItemController()->RemoveItemsFromHand(hand, item);
}

void AnimationActionDropStackedItems::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("dropLinkedItemStackedItems", dropLinkedItemStackedItems);
}

void AnimationActionDropStackedItems::ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data)
{
    constexpr engine::Vec2 DROP_OFFSET{2.2f, 3.2f};
    // No item ends the whole action, so the linked items keep their stacks too.
    if (!item)
        return;
    item->DropStackedItemsWithOffset(DROP_OFFSET);
    // Links match by main clip name and not by object, so two data objects with the same main clip
    // count as the same animation. Matching does not stop at the first hit: two links for the
    // playing clip both run, each with its own held item and offset.
    for (const DropLinkedItemStackedItems& link : dropLinkedItemStackedItems)
        if (link.animationData && link.linkedItemAnimationData &&
            link.animationData->MainAnimationName() == data.MainAnimationName())
            if (ItemBase* linked = avatar.ItemController()->GetActiveItem(*link.linkedItemAnimationData))
                linked->DropStackedItemsWithOffset(link.dropOffset);
}

void AnimationActionDropStackedItems::DropLinkedItemStackedItems::Fields(engine::FieldVisitor& f)
{
    f("animationData", animationData);
    f("linkedItemAnimationData", linkedItemAnimationData);
    f("dropOffset", dropOffset);
}

} // namespace VidorudIvode
