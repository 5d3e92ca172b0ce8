/*
 * Arranges avatars on a trampoline and returns the mat to its idle animation when nobody jumps any
 * more. Each arrival and departure changes the list of jumpers and spreads them anew by tweens;
 * restored ones are set in place at once, after all items have loaded. The controller also listens
 * to each jumper's animation controller to learn when a jump animation is removed.
 */
#include "game/locations/park/TrampolineController.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/animation/AnimationsController.h"
#include "game/items/ItemBase.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemsManager.h"

#include <algorithm>

using engine::Tween;

namespace VidorudIvode {

void TrampolineController::Fields(engine::FieldVisitor& f)
{
    f("itemsContainer", itemsContainer);
    f("idleAnimation", idleAnimation);
    f("animController", animController);
    f("leftSidePos", leftSidePos);
    f("rightSidePos", rightSidePos);
}

void TrampolineController::Created()
{
    itemsContainer->OnItemPlacedViaSave.Add(this, &TrampolineController::OnItemPlaced);
    itemsContainer->OnItemRemoved.Add(this, &TrampolineController::OnItemRemoved);
}

void TrampolineController::Started()
{
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &TrampolineController::OnItemsLoaded);
}

/// Not while they join the container: each is then put back to their saved place.
void TrampolineController::OnItemsLoaded() { UpdatePositions(false); }

void TrampolineController::OnItemPlaced(ItemBase& item, bool onSceneStart)
{
    auto* avatar = item.Get<SavableAvatar>();
    if (!avatar)
        return;
    avatar->GetAnimationController()->OnAnimationRemove.Add(this, &TrampolineController::OnAnimationRemove);
    avatars.push_back({avatar});
    // At scene start OnItemsLoaded does this for all of them together.
    if (!onSceneStart)
        UpdatePositions(true);
}

void TrampolineController::OnItemRemoved(ItemBase& item)
{
    auto* avatar = item.Get<SavableAvatar>();
    if (!avatar)
        return;
    // Stops listening before the jumper is dropped from the list, which is why the idle check
    // below must be made here. The tween is cancelled too, or it would drag the departed avatar
    // back to its spot.
    if (const auto jumper = std::ranges::find_if(avatars, [&](const Jumper& one) { return one.avatar == avatar; });
        jumper != avatars.end()) {
        avatar->GetAnimationController()->OnAnimationRemove.RemoveAll(this);
        Tween::Cancel(jumper->moveTweenId);
        avatars.erase(jumper);
    }
    UpdatePositions(true);
    TryPlayIdle(); // its jump ends only after it has left
}

// Puts a lone jumper at the centre, and otherwise fills the line from the left spot to the right
// one. An empty list moves nobody.
void TrampolineController::UpdatePositions(bool animated)
{
    std::erase_if(avatars, [](const Jumper& jumper) { return !jumper.avatar; });
    if (avatars.size() == 1)
        return Move(avatars.front(), itemsContainer->GetTransform().Position(), animated);

    // One of the first two gets the right spot; all others stand side by side from the left one.
    size_t onRight = static_cast<size_t>(engine::Random::Whole(0, 2));
    if (!animated) { // restored jumpers keep their order
        // Sorted by x, the rightmost jumper gets the right spot and the rest follow from the left,
        // so nobody swaps sides on loading.
        std::ranges::stable_sort(avatars, {},
                                 [](const Jumper& jumper) { return jumper.avatar->GetTransform().Position().x; });
        onRight = avatars.size() - 1;
    }
    const engine::Vec3 left = leftSidePos->GetTransform().Position(), right = rightSidePos->GetTransform().Position();
    float others = 0;
    // With left at x = 0, right at 6 and three jumpers, index 0 on the right goes to 6 and the
    // others to 0 and 3. The divisor is at least 1, as a single jumper has returned above.
    for (size_t i = 0; i < avatars.size(); ++i)
        Move(avatars[i],
             i == onRight ? right : left + (right - left) * (others++ / static_cast<float>(avatars.size() - 1)),
             animated);
}

void TrampolineController::Move(Jumper& jumper, engine::Vec3 spot, bool animated)
{
    engine::Transform& transform = jumper.avatar->GetTransform();
    // The depth stays the jumper's own. An earlier tween has to stop first, or it would compete
    // with the new target.
    const engine::Vec3 to = spot.WithZ(transform.Position().z);
    Tween::Cancel(jumper.moveTweenId);
    if (animated)
        jumper.moveTweenId = Tween::Move(*jumper.avatar, to, MOVE_DURATION);
    else
        transform.SetPosition(to);
}

void TrampolineController::OnAnimationRemove(AnimationData& removed)
{
    if (removed.GetAnimationName() == AnimationName::JumpingOnTrampoline)
        TryPlayIdle();
}

void TrampolineController::TryPlayIdle()
{
    // One avatar still jumping keeps the mat going. With nobody on the list the test holds, so the
    // mat goes idle.
    if (std::ranges::none_of(avatars, [](const Jumper& jumper) {
            return jumper.avatar &&
                   jumper.avatar->GetAnimationController()->IsAnimationActive(AnimationName::JumpingOnTrampoline);
        }))
        animController->SetAnimation(idleAnimation, 0);
}

} // namespace VidorudIvode
