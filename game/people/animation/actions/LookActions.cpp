/*
 * Animation actions that change how the avatar is drawn: its skins, the pictures in them, the draw
 * order of its hands and its slots. They work through the avatar's attachments handler, item
 * controller and animation controller, and use neither the item nor the animation data. Replacing
 * pictures takes several steps: an optional wait, edits to the avatar's own skins, then a refresh
 * of the skeleton.
 */
#include "game/people/animation/actions/LookActions.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "game/animation/SpineExtensions.h"
#include "game/core/WaitAndDo.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/animation/events/EventHandleLayerChange.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacementSortingOrderController.h"
#include "game/people/outfits/AttachmentsHandler.h"

namespace VidorudIvode {

void AnimationActionDisableBoneFollowers::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    avatar.ItemController()->EnableBoneFollowers(false);
}

void AnimationActionRemoveSkin::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("skinName", skinName);
}

void AnimationActionRemoveSkin::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    avatar.GetAttachmentsHandler()->RemoveSkin(skinName, true);
}

void AnimationActionSetAttachments::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("skinNames", skinNames);
    f("attachments", attachments);
    f("applyCustomSkin", applyCustomSkin);
    f("delay", delay);
    f("skinName", skinName);
}

void AnimationActionSetAttachments::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    const engine::Ref<AttachmentsHandler> outfit = avatar.GetAttachmentsHandler();
    if (!outfit)
        return;
    // Without a delay the pictures change within this call and not through the timer.
    if (delay == 0)
        return Apply(*outfit);
    // The callback runs after this method has returned, so it holds references to the action and
    // the outfit and tests both before it applies anything.
    WaitAndDo::Instance().Wait(delay, [action = engine::Ref(this), outfit] {
        if (action && outfit)
            action->Apply(*outfit);
    });
}

void AnimationActionSetAttachments::Apply(AttachmentsHandler& outfit) const
{
    std::vector<engine::Skin*> skins;
    // skinName stands in only when skinNames is empty. With skinNames {A, B} and skinName C,
    // pictures are replaced in A and B, while C matters only to applyCustomSkin. Names that the
    // skeleton lacks are left out. Edits go to the avatar's own skin, because the shared one also
    // serves other avatars.
    for (const std::string& name : skinNames.empty() && !skinName.empty() ? std::vector{skinName} : skinNames)
        if (const auto shared = SpineExtensions::FindSkin(outfit.GetSkeleton(), name))
            skins.push_back(&outfit.GetOwnSkin(*shared));
    for (const AttachmentData& picture : attachments)
        if (picture.attachment)
            Replace(skins, picture);
    // Comes after the replacements, so that the refreshed skeleton is built from the new pictures.
    if (applyCustomSkin)
        outfit.UpdateCustomSkins({skinName});
    else
        outfit.RefreshSkeleton();
}

// The order of the skins is a priority: the first one with an entry of this name takes the picture
// and the search ends. If the second and third skins both have it, only the second changes. The
// warning is also reached when the list of skins is empty.
void AnimationActionSetAttachments::Replace(const std::vector<engine::Skin*>& skins, const AttachmentData& picture)
{
    // Past this point the name is the entry to look for; an entry without a name replaces the one
    // called like its sprite.
    const std::string_view name = picture.name.empty() ? picture.attachment->Name() : std::string_view(picture.name);
    for (engine::Skin* skin : skins)
        if (skin->FindFirst(name)) {
            SpineExtensions::SetAttachment(*skin, *picture.attachment, picture.sourceMaterial.Get(), name);
            return;
        }
    engine::LogWarning("Attachment with name {} not found in any provided skins.", name);
}

void AnimationActionSetAttachments::AttachmentData::Fields(engine::FieldVisitor& f)
{
    f("name", name);
    f("attachment", attachment);
    f("sourceMaterial", sourceMaterial);
}

void AnimationActionSetCustomLayer::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("skeletonPartData", skeletonPartData);
}

void AnimationActionSetCustomLayer::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    // Bringing to front is the one action handled; another one is logged and changes nothing.
    if (skeletonPartData.Action != SkeletonPartAction::BringToFront)
        return engine::LogWarning("AnimationActionSetCustomLayer: Action is not implemented, action: {}",
                                  engine::NameOf(skeletonPartData.Action));
    const AvatarItemsController& hands = *avatar.ItemController();
    const int front = EventHandleLayerChange::GetFrontLayerOrder(avatar.GetAnimationController()->Events());
    // Parts other than the two single-hand items fall through without a warning and keep their
    // order.
    if (skeletonPartData.PartName == SkeletonPartName::ItemLeft)
        hands.LeftHandSortingGroup()->SetSortingOrder(front, skeletonPartData.SortAtRoot);
    else if (skeletonPartData.PartName == SkeletonPartName::ItemRight)
        hands.RightHandSortingGroup()->SetSortingOrder(front, skeletonPartData.SortAtRoot);
}

void AnimationActionSetSlotsToSetupPose::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    // The slots must be reset first: the reset brings back the setup pictures, which would
    // overwrite flipped attachments that had been updated before it.
    avatar.GetAnimationController()->GetSkeleton().ResetSlots();
    avatar.GetAttachmentsHandler()->UpdateFlippedAttachments(); // prints must stay readable
}

} // namespace VidorudIvode
