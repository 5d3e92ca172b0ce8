/*
 * Answers whether an avatar may play this animation, and runs the side effects of its start,
 * pause, end and interruption. Starting runs the actions and then plays the linked animations;
 * ending or interrupting runs the closing actions and then stops them. One object serves all
 * avatars, so what belongs to a single avatar comes in as an argument or is looked up in
 * usedItems, the list that pairs each avatar with its item.
 */
#include "game/people/animation/data/AnimationData.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/ui/UiRect.h"
#include "game/items/ItemBase.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/data/AnimationActionBase.h"
#include "game/people/animation/data/AnimationConditionBase.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

// The run-time members usedItems, stylinItemSO, customIcon and customIconName are left out, so
// they are not part of the stored fields.
void AnimationData::Fields(engine::FieldVisitor& f)
{
    f("AnimatedBodyPart", animatedBodyPart);
    f("TrackName", trackName);
    f("AnimationName", animationName);
    f("animationID", animationID);
    f("animationConditions", animationConditions);
    f("IncompatibleStates", incompatibleStates);
    f("VisibleInAnimationSelection", visibleInAnimationSelection);
    f("Icon", icon);
    f("actionsOnStart", actionsOnStart);
    f("actionsOnEnd", actionsOnEnd);
    f("actionsOnPause", actionsOnPause);
    f({"actionsOnInterrupt", "actionsOnInterupt"}, actionsOnInterrupt); // either spelling loads
    f("customSettings", customSettings);
    f("linkedAnimations", linkedAnimations);
    f("avatarAgeCategory", avatarAgeCategory);
    f("RandomAnimations", randomAnimations);
    f("toddlerAnimationVariant", toddlerAnimationVariant);
    f("customIconBounds", customIconBounds);
    f("disabledSkinCategories", disabledSkinCategories);
    f("skeletonPartData", skeletonPartData);
    f("SkeletonPartDictionary", skeletonPartDictionary);
    f("linkedItems", linkedItems);
    f("ThrowData", throwData);
    f("audioClipData", audioClipData);
    f("incompatibleAnimations", incompatibleAnimations);
    f("IsSVGIcon", isSVGIcon);
    f("MainAnimationName", mainAnimationName);
    f("CanLoop", canLoop);
    f("SkinNames", skinNames);
    f("AnimationEvents", animationEvents);
}

// When it may play

bool AnimationData::IsIncompatibleWith(AvatarState state) const
{
    return std::ranges::find(incompatibleStates, state) != incompatibleStates.end();
}

// Every condition must agree, and the first refusal ends the search. An empty list or a null entry
// does not stand in the way.
bool AnimationData::IsAnimationAvailable(ItemBase* currentItem, AnimationController& controller) const
{
    return std::ranges::all_of(animationConditions, [&](const Ref<AnimationConditionBase>& condition) {
        return !condition || condition->IsAvailable(currentItem, controller);
    });
}

// Conditions that do not override this check inherit true, so they never rule out a running
// animation here.
bool AnimationData::IsAnimationAvailableWithCurrentStylingItems(AnimationController& controller) const
{
    return std::ranges::all_of(animationConditions, [&](const Ref<AnimationConditionBase>& condition) {
        return !condition || condition->IsAvailableWithStylingItems(controller);
    });
}

AnimationData* AnimationData::GetFallbackAnimation() const
{
    for (const Ref<AnimationConditionBase>& condition : animationConditions)
        if (condition && condition->FallbackAnimation())
            return condition->FallbackAnimation();
    return nullptr;
}

// Side effects

void AnimationData::ExecuteActions(const Actions& actions, ItemBase* item, SavableAvatar& avatar, bool isRepeated)
{
    // A null entry is logged and the rest still run. Of three actions with one that allows
    // repeats, a first run executes three and a repeated run one.
    for (const Ref<AnimationActionBase>& action : actions)
        if (!action)
            engine::LogWarning("Action on start is null in animation data: {}", Name());
        else if (!isRepeated || action->CanBeExecutedMultipleTimes())
            action->ExecuteAction(item, avatar, *this);
}

// The actions come first, so they still find the linked animations as they were. Both end and
// interruption let the linked ones play their endings.
void AnimationData::ExecuteClosingActions(const Actions& actions, ItemBase* item, SavableAvatar& avatar)
{
    for (const Ref<AnimationActionBase>& action : actions)
        if (action)
            action->ExecuteAction(item, avatar, *this);
    StopLinkedAnimations(avatar, true);
}

void AnimationData::ActivateActionsOnStart(ItemBase* item, SavableAvatar& avatar, bool isRepeated)
{
    ExecuteActions(actionsOnStart, item, avatar, isRepeated);
    if (!isRepeated)
        TryPlayLinkedAnimations(avatar);
}

void AnimationData::ActivateActionOnPause(SavableAvatar& avatar)
{
    // The pause has no item argument, so the one remembered for this avatar is used, which may be
    // null. Passing false runs every action at each pause, whatever its repeat flag says.
    ExecuteActions(actionsOnPause, GetItemBase(avatar), avatar, false);
}

void AnimationData::ActivateActionsOnEnd(ItemBase* item, SavableAvatar& avatar)
{
    ExecuteClosingActions(actionsOnEnd, item, avatar);
}

void AnimationData::ActivateActionsOnInterrupt(ItemBase* item, SavableAvatar& avatar)
{
    ExecuteClosingActions(actionsOnInterrupt, item, avatar);
}

void AnimationData::TryPlayLinkedAnimations(SavableAvatar& avatar) const
{
    AnimationController& controller = *avatar.GetAnimationController();
    // An emote over a pose plays without its linked animations, so they do not displace the pose.
    if (trackName == TrackName::Emote && controller.IsAnyPoseAnimationActive(true))
        return;
    for (const Ref<AnimationData>& linked : linkedAnimations) // arms that are busy with a thing go on with it
        if (linked && !(linked->Track() == TrackName::PoseUpper && controller.IsAnimationActive(TrackName::Item)))
            controller.PlayAnimation(*linked);
}

/// Another animation may have taken their track meanwhile. One that is paused must not come back on landing.
void AnimationData::StopLinkedAnimations(SavableAvatar& avatar, bool playEnding) const
{
    AnimationController& controller = *avatar.GetAnimationController();
    for (const Ref<AnimationData>& linked : linkedAnimations) {
        if (!linked)
            continue;
        if (controller.IsAnimationActive(*linked))
            controller.StopAnimation(*linked, playEnding);
        // Outside the test above on purpose: it applies to linked animations that are not active
        // too.
        controller.ForgetPausedAnimation(*linked);
    }
}

// Run-time links

void AnimationData::SetItemBase(ItemBase* item, SavableAvatar& avatar)
{
    // Erasing before adding keeps one entry per avatar and also drops entries whose avatar is
    // gone. With A, a gone one and B listed, a new item for B leaves A and the new B.
    std::erase_if(usedItems, [&](const UsedItem& used) { return !used.avatar || used.avatar == &avatar; });
    usedItems.push_back({avatar, item});
}

ItemBase* AnimationData::GetItemBase(const SavableAvatar& avatar) const
{
    // Avatars are matched by address. Null means either no entry or an entry without an item.
    const auto found =
        std::ranges::find_if(usedItems, [&](const UsedItem& used) { return used.avatar.Get() == &avatar; });
    return found == usedItems.end() ? nullptr : found->item.Get();
}

void AnimationData::SetStylingItem(ItemBaseSO* item) { stylinItemSO = item; }

// Look

int AnimationData::GetSkeletonPartIndex(SkeletonPartName part) const
{
    // The dictionary holds shifts, not layers: a part on layer 12 with an entry of -3 gives 9, and
    // without an entry stays at 12.
    const int* offset = skeletonPartDictionary.Find(part);
    return SkeletonPartNameExtensions::GetLayerIndex(part) + (offset ? *offset : 0);
}

bool AnimationData::CanBeShownInSelection() const
{
    return visibleInAnimationSelection && icon && IconName() != "Knob"; // the artists' placeholder
}

// Without any icon this falls through to customIconName, which is empty until SetCustomIcon fills
// it.
std::string_view AnimationData::IconName() const { return icon && !customIcon ? icon->Name() : customIconName; }

void AnimationData::SetCustomIcon(std::shared_ptr<engine::Sprite> sprite, std::string name)
{
    // The raw pointer must be taken before the move empties sprite. customIcon then shares
    // ownership, and its being set makes IconName use the given name.
    icon = sprite.get();
    customIcon = std::move(sprite);
    customIconName = std::move(name);
}

void AnimationData::SetRectTransformCustomBounds(engine::UiRect& rect) const
{
    // Right and Top change sign: Left 10, Bottom 5, Right 4 and Top 2 become {10, 5} and {-4, -2}.
    rect.SetOffsets({customIconBounds.Left, customIconBounds.Bottom}, {-customIconBounds.Right, -customIconBounds.Top});
}

void AnimationSet::Fields(engine::FieldVisitor& f) { f("Animations", Animations); }

} // namespace VidorudIvode
