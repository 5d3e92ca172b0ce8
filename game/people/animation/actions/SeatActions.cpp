/*
 * Animation actions that move an avatar off its seat, either to another placement or up out of
 * sitting. Changing placement looks first among the placements of the same furniture and, if none
 * of them fits, searches elsewhere from where the avatar is. Both actions work through the
 * avatar's ItemDraggable and stop tracks on its animation controller.
 */
#include "game/people/animation/actions/SeatActions.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/OrderController.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/placement/LandingView.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

namespace VidorudIvode {

void AnimationActionChangeAvatarPlacement::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("findAnimation", findAnimation);
    f("playEndingAnimation", playEndingAnimation);
    f("tracksToStop", tracksToStop);
}

void AnimationActionChangeAvatarPlacement::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    // The tracks stop before any check, so they end even if the avatar then stays where it is.
    for (const TrackName track : tracksToStop)
        avatar.GetAnimationController()->StopAnimation(track, playEndingAnimation);
    ItemDraggable& person = *avatar.Get<ItemDraggable>();
    const ItemsContainer* current = person.GetParentContainer();
    if (!current)
        return engine::LogWarning("CurrentContainer is null.");
    ItemBase* furniture = current->SelfItem();
    std::vector<PlacementBase*> seats =
        furniture ? furniture->GetActionsOfType<PlacementBase>() : std::vector<PlacementBase*>();
    if (seats.empty())
        return;
    // A seat stays in the list if it accepts the person, offers findAnimation and is shown by
    // LandingView. The current seat is still a candidate here, and the next check depends on that.
    std::erase_if(seats, [&](PlacementBase* seat) {
        return !seat->CanInteractWith(person) || !HasAnimation(*seat) || !LandingView::Shows(*seat, person);
    });

    const engine::Vec3 position = person.GetTransform().Position();
    // Not even the current seat fits. The furniture's interactions are disabled during the search
    // so that it does not offer itself again, and must be enabled with the same reason and object
    // afterwards.
    if (seats.empty()) {
        furniture->AddDisableState(ItemDisableType::DisableInteractions, avatar.GetObject());
        person.FindPlacementAtTargetPos(position.XY(), furniture->GetTransform().Position().XY());
        furniture->RemoveDisableState(ItemDisableType::DisableInteractions, avatar.GetObject());
        return;
    }
    // The current seat goes out only after the empty check. If two seats fit and one is the
    // current, the avatar moves to the other. If the current is the only fit, the list is now
    // empty, min_element returns end, and the avatar stays put instead of searching elsewhere.
    std::erase_if(seats, [&](const PlacementBase* seat) { return seat->GetItemsContainer() == current; });
    const auto nearest = std::ranges::min_element(
        seats, {}, [&](const PlacementBase* seat) { return Distance(position, seat->GetTransform().Position()); });
    if (nearest == seats.end())
        return;
    person.GetOrderController()->ResetOrder(person);
    person.StartInteractionFromOutside(**nearest);
}

bool AnimationActionChangeAvatarPlacement::HasAnimation(PlacementBase& seat) const
{
    // Without findAnimation no seat matches, which sends the caller to the search beyond the
    // furniture. Animations are compared by name and not by object, and empty entries are skipped.
    return findAnimation &&
           std::ranges::any_of(seat.GetPlacementReactionData(0, true).GetAnimationsData(),
                               [this](const engine::Ref<AnimationData>& offered) {
                                   return offered && offered->GetAnimationName() == findAnimation->GetAnimationName();
                               });
}

void AnimationActionStandUpFromSitState::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("offset", offset);
}

void AnimationActionStandUpFromSitState::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    // An avatar that is not sitting is left alone, so it is neither dropped nor forced to idle.
    if (!AvatarStateExtensions::IsSitState(avatar.StateController().State()))
        return;
    // The avatar leaves the seat first and its parent is updated after that, so the update sees
    // the place it has dropped to. The lower-body pose is stopped last, once the state is already
    // idle.
    avatar.Get<ItemDraggable>()->DropItemWithOffset({0, offset});
    avatar.ForceUpdateCurrentParent();
    avatar.StateController().SetAvatarState(AvatarState::Idle);
    avatar.GetAnimationController()->StopAnimation(TrackName::PoseLower, true);
}

} // namespace VidorudIvode
