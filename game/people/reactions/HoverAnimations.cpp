/*
 * Plays avatar animations while something is held over the avatar, in two separate ways. An item
 * with its own AnimationData passes it to the avatar's receiver, which drives the
 * AnimationController. Food instead starts a delay on the avatar's own action, and Reach opens the
 * mouth when it ends. In both cases the stop ends a clip only while it is active.
 */
#include "game/people/reactions/HoverAnimations.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Tween.h"
#include "game/items/AutoSerializerItems.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/outfits/AttachmentsHandler.h"

#include <algorithm>

using engine::Tween;

namespace VidorudIvode {

using Receiver = ActionPlayCharacterItemAnimationOnDragReceive;

void ActionPlayCharacterAnimation::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("animationData", animationData);
}

bool ActionPlayCharacterAnimation::CanInteractWith(ItemBase& avatar) const
{
    return avatar.HasActionOfType<Receiver>();
}

void ActionPlayCharacterAnimation::StartAction(ItemBase& avatar)
{
    const auto* receiver = avatar.GetActionOfType<Receiver>();
    // This action's own CanInteractWith looks just for a receiver; the receiver's check adds the
    // avatar's state, so one on the checkout conveyer does not react.
    if (receiver && animationData && receiver->CanInteractWith(*selfItem))
        receiver->PlayAnimation(*animationData);
}

void ActionPlayCharacterAnimation::StopAction(ItemBase& avatar)
{
    // The state is not asked again here, so a clip that began earlier can still end after the
    // avatar's state changes.
    if (const auto* receiver = avatar.GetActionOfType<Receiver>(); receiver && animationData)
        receiver->StopAnimation(*animationData);
}

// The receiver

void Receiver::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("animationController", animationController);
}

void Receiver::Validate()
{
    FlagAction::Validate();
    AutoSerializerItems::Fill(*this, animationController);
}

bool Receiver::CanInteractWith(ItemBase& other) const
{
    return !other.IsAvatar() && animationController->GetAvatarState() != AvatarState::CheckoutConveyer &&
           other.HasActionOfType<ActionPlayCharacterAnimation>();
}

/// No toggle: the item starts its action once for each of the avatar's receiver boxes that it touches.
void Receiver::PlayAnimation(AnimationData& data) const { animationController->PlayAnimation(data); }

void Receiver::StopAnimation(const AnimationData& data) const
{
    // A stop can arrive without a successful start, or after another clip has taken over.
    if (animationController->IsAnimationActive(data))
        animationController->StopAnimation(data, true);
}

// Food

void ActionPlayFoodReachAnimation::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("delayAction", delayAction);
    f("animationController", animationController);
    f("animationData", animationData);
}

void ActionPlayFoodReachAnimation::Validate()
{
    ActionBase::Validate();
    AutoSerializerItems::Fill(*this, animationController);
}

bool ActionPlayFoodReachAnimation::CanInteractWith(ItemBase& other) const
{
    const AnimationController& controller = *animationController;
    // A pose in progress refuses food, unless it is this very reach: a second food is then still
    // accepted while the mouth is open.
    return other.GetItemType() == ItemType::Food && animationData &&
           animationData->IsAgeCategoryCompatible(controller.Avatar().GetAvatarAgeCategory()) &&
           !AnimationControllerExtensions::IsBothHandAnimationActive(controller) &&
           (!controller.IsAnyPoseAnimationActive(true) || controller.IsAnimationActive(*animationData)) &&
           !selfItem->IsDragging();
}

void ActionPlayFoodReachAnimation::StartAction(ItemBase& food)
{
    // An entry stays after its tween has fired, until StopAction removes it, so repeated starts by
    // the same food do not reach again.
    if (std::ranges::none_of(delayTweenIds, [&](const FoodAndTween& entry) { return entry.first == &food; }))
        delayTweenIds.emplace_back(food, Tween::Call(*this, delayAction, [this] { Reach(); }));
}

void ActionPlayFoodReachAnimation::Reach()
{
    animationController->Outfit().SetDefaultMouthSkin();
    // No blend, so the mouth opens at once. PlayAnimation can return nothing, hence the test.
    if (const auto entry = animationController->PlayAnimation(*animationData))
        entry->mixSeconds = 0;
}

void ActionPlayFoodReachAnimation::StopAction(ItemBase& food)
{
    // Drops this food and any that no longer exist, and cancels their tweens. Food taken away
    // after 0.2 s of a 0.35 s delay thus opens no mouth, while other food keeps its pending entry.
    std::erase_if(delayTweenIds, [&](const FoodAndTween& entry) {
        const bool isGone = !entry.first || entry.first == &food;
        if (isGone)
            Tween::Cancel(entry.second);
        return isGone;
    });
    if (!animationData || !animationController->IsAnimationActive(*animationData))
        return;
    // The reach has to end first, so that the fallback takes the place it leaves.
    animationController->StopAnimation(*animationData, true);
    animationController->TryPlayFallbackAnimation();
}

} // namespace VidorudIvode
