/*
 * Gives items behaviour that depends on the hand holding them: they play clips of their own, spawn
 * copies beside a hand, or pass animations to another item. The clips start when the item is
 * placed or when the hand calls for them. Animations to pass on are gathered into one list at
 * creation and given to a receiver when the action starts.
 */
#include "game/people/hands/HeldItemActions.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SortingGroup.h"
#include "engine/scene/Template.h"
#include "game/animation/AnimationsController.h"
#include "game/core/log/Log.h"
#include "game/items/looks/OrderController.h"
#include "game/people/body/AvatarPlaceholder.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"

#include <algorithm>
#include <iterator>

namespace VidorudIvode {

void ActionPlayAnimationOnPlacedInHand::Fields(engine::FieldVisitor& f)
{
    ActionSpineAnimationBase::Fields(f);
    f("placedInHand", placedInHand);
    f("loop", loop);
}

void ActionPlayAnimationOnPlacedInHand::Created()
{
    ActionSpineAnimationBase::Created();
    // The event tells of any placement, not just one in a hand, so the handler checks where the
    // item has landed.
    selfItem->OnItemPlaced.Add(this, [this](PlacementReactionData&) { TryPlayPlacedInHandAnimation(); });
}

void ActionPlayAnimationOnPlacedInHand::TryPlayPlacedInHandAnimation()
{
    const ItemsContainer* container = selfItem->GetParentContainer();
    // The owner of the container must be an avatar. An empty clip name means that there is nothing
    // to play.
    if (container && container->SelfItem() && container->SelfItem()->IsAvatar() && !placedInHand.empty())
        animController->SetAnimation(placedInHand, 0).SetLoop(loop);
}

void ActionHandPlacementSpineAnimation::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("animationController", animationController);
    f("handAnimation", handAnimation);
}

// Loops on track 0 until StopAnimation clears that track, so the two calls belong together as the
// item comes and goes.
void ActionHandPlacementSpineAnimation::StartAnimation()
{
    animationController->SetAnimation(handAnimation, 0, true).SetLoop(true);
}

void ActionHandPlacementSpineAnimation::StopAnimation() { animationController->SetEmptyAnimation(0); }

void ActionSpawnItemWorldSpace::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("spawnItemPrefab", spawnItemPrefab);
    f("spawnPosition", spawnPosition);
    f("shouldRenderItemInFront", shouldRenderItemInFront);
    f("randomOffset", randomOffset);
    f("spawnOffset", spawnOffset);
    f("randomRangeX", randomRangeX);
    f("randomRangeY", randomRangeY);
}

void ActionSpawnItemWorldSpace::SpawnItem(const AvatarItemsController& hands)
{
    if (!spawnItemPrefab)
        return engine::LogWarning("SpawnItem {}, spawnItemPrefab is null",
                                  selfItem->GetSavableItem() ? selfItem->GetSavableItem()->PrefabName()
                                                             : selfItem->Name());
    const ItemsContainer& hand =
        spawnPosition == SpawnPosition::RightHand ? hands.RightHandContainer() : hands.LeftHandContainer();
    // Each range holds its lower limit in x and its upper limit in y. The result replaces the
    // configured spawnOffset.
    if (randomOffset)
        spawnOffset = {engine::Random::Number(randomRangeX.x, randomRangeX.y),
                       engine::Random::Number(randomRangeY.x, randomRangeY.y)};
    // An offset of 0.5 puts the copy at +0.5 from the hand, or at -0.5 when the avatar is flipped.
    const float ahead = hands.GetAvatarPlaceholder().IsFlipped() ? -1 : 1; // the hands are not mirrored
    engine::Object& copy =
        engine::Copy(spawnItemPrefab->Root(),
                     hand.GetTransform().Position() + engine::Vec3{ahead * spawnOffset.x, spawnOffset.y, 0});
    // One above the order of the hand's owner: 10 gives 11. A copy without a sorting group keeps
    // its own drawing order.
    if (auto* group = copy.Get<engine::SortingGroup>(); group && shouldRenderItemInFront)
        group->SetOrder(hand.SelfItem()->GetOrderController()->GetSortingOrder() + 1);
}

// Only logs the count; the list is not kept.
void ActionReceiveAnimationsBase::ReceiveAnimation(const AnimationData::List& animations)
{
    Log::Message(fmt::format("Received {} animations!", animations.size()));
}

void ActionProvideAnimationsBase::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("allowOnlyByType", allowOnlyByType);
    f("allowTypes", allowTypes);
    f("animationSets", animationSets);
    f("specificInteractionAnimations", specificInteractionAnimations);
}

void ActionProvideAnimationsBase::Created()
{
    ActionBase::Created();
    // The specific animations come first, then those of each set in order, with duplicates kept.
    // The list is built once, so later changes to the sets do not reach it.
    allInteractionAnimations = specificInteractionAnimations;
    for (const engine::Ref<AnimationSet>& set : animationSets)
        if (set)
            std::ranges::copy(set->Animations, std::back_inserter(allInteractionAnimations));
}

bool ActionProvideAnimationsBase::CanInteractWith(ItemBase& other) const
{
    // The list of types counts only when allowOnlyByType is set; if it is then empty, no item is
    // accepted.
    return other.HasActionOfType<ActionReceiveAnimationsBase>() && CanInteractWithExtended(other) &&
           (!allowOnlyByType || std::ranges::count(allowTypes, other.GetItemType()) > 0);
}

// Checks only that there is a receiver. The rules on types are applied in CanInteractWith, which
// has to be asked beforehand.
void ActionProvideAnimationsBase::StartAction(ItemBase& other)
{
    if (auto* receiver = other.GetActionOfType<ActionReceiveAnimationsBase>())
        receiver->ReceiveAnimation(allInteractionAnimations);
}

} // namespace VidorudIvode
