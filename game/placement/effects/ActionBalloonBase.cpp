/*
 * Shows a balloon deflated, grows it by a tween, and at the end either swaps it for another prefab
 * or makes it draggable again. SetToDeflated comes before Inflate, because the tween starts from
 * whatever scale the item has at that moment. The variant with a string also switches between two
 * looping animations as it is put in a hand or dragged.
 */
#include "game/placement/effects/ActionBalloonBase.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"
#include "game/animation/AnimationsController.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemDraggable.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/spawning/ReplaceActions.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/PlacementReactionData.h"
#include "game/sound/Sounds.h"

#include <utility>

using engine::Tween;
using engine::Vec2;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

namespace {

constexpr const char* BALLOON_IDLE_ANIMATION = "idle_fly";
constexpr const char* BALLOON_HOLD_ANIMATION = "idle_hold";

} // namespace

void ActionBalloonBase::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("deflatedScale", deflatedScale);
    f("shouldSwapPrefabOnInflationComplete", shouldSwapPrefabOnInflationComplete);
    f("actionReplacePrefab", actionReplacePrefab);
    f("useCustomParticles", useCustomParticles);
    f("customParticlesPrefab", customParticlesPrefab);
}

void ActionBalloonBase::SetBalloonScale(float scale)
{
    TransformExtensions::SetScale(selfItem->GetTransform(), {scale, scale, 1});
}

void ActionBalloonBase::SetToDeflated()
{
    // Only FinishInflation clears this flag, so a call to this method has to be followed by
    // Inflate.
    isBeingBlownUp = true;
    SetBalloonScale(deflatedScale);
}

void ActionBalloonBase::Inflate(float inflationDuration, Vec2 scaleTo, std::function<void()> onInflationComplete)
{
    engine::Transform& transform = selfItem->GetTransform();
    // Two tweens would otherwise write the same scale in turn.
    Tween::Cancel(inflateTweenId);
    inflateTweenId = Tween::Value(*this, transform.LocalScale().XY(), scaleTo, inflationDuration,
                                  [&transform](Vec2 scale) { TransformExtensions::SetScale(transform, {scale, 1}); })
                         .Ease(engine::Ease::OutBack)
                         .OnComplete([this, scaleTo, onComplete = std::move(onInflationComplete)] {
                             FinishInflation(scaleTo.x);
                             // The caller is told last, when the flag is already cleared and the
                             // swap or the release for dragging has been requested.
                             if (onComplete)
                                 onComplete();
                         });
}

// Sets the end scale outright, the same in x and y, so the result does not hang on the tween's
// last step. A target of {1, 1} ends as {1, 1, 1}.
void ActionBalloonBase::FinishInflation(float scale)
{
    isBeingBlownUp = false;
    SetBalloonScale(scale);
    if (shouldSwapPrefabOnInflationComplete)
        SwapToInflatedPrefab();
    else
        selfItem->RemoveDisableState(ItemDisableType::DisableDragging, selfItem->GetObject());
    if (useCustomParticles && customParticlesPrefab)
        Copy(customParticlesPrefab->GetObject(), GetTransform().Position());
}

void ActionBalloonBase::SwapToInflatedPrefab()
{
    if (actionReplacePrefab)
        actionReplacePrefab->StartAction(*selfItem);
}

void ActionBalloonWithString::Fields(engine::FieldVisitor& f)
{
    ActionBalloonBase::Fields(f);
    f("animationsController", animationsController);
}

void ActionBalloonWithString::Created()
{
    ActionBalloonBase::Created();
    selfItem->OnItemPlaced.Add(this, &ActionBalloonWithString::OnItemPlaced);
    // Items that cannot be dragged have no drag controller to listen to.
    if (const auto* draggable = selfItem->As<ItemDraggable>())
        draggable->GetDragController()->OnDraggingStarted.Add(this, &ActionBalloonWithString::OnDraggingStarted);
}

void ActionBalloonWithString::OnItemPlaced(PlacementReactionData& data)
{
    const PlacementBase* target = data.TargetPlacement.Get();
    // Other placements, or none, leave the current animation running.
    if (!target || target->GetPlacementType() != ActionBlockPlacements::BlockedPlacements::HandPlacement)
        return;
    animationsController->SetAnimation(BALLOON_HOLD_ANIMATION, 0).SetLoop(true);
    SoundSystem::PlayAt(AudioClipName::SFX_BalloonTake, *this);
}

void ActionBalloonWithString::OnDraggingStarted()
{
    animationsController->SetAnimation(BALLOON_IDLE_ANIMATION, 0).SetLoop(true);
}

} // namespace VidorudIvode
