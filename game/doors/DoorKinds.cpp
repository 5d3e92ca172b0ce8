/*
 * Three ways to show that a door to another scene is open: a skeleton animation, blinking
 * renderers and several moving leaves. Each kind replaces the open and close methods and
 * PrepareDoor, which the base class calls from Created, while tapping and scene loading stay in
 * the base class. The door with leaves goes through ChangeState, so a repeated call is ignored;
 * the other two do not, so a repeated call runs again in full.
 */
#include "game/doors/DoorKinds.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/animation/AnimationsController.h"
#include "game/core/Switches.h"
#include "game/core/names/AudioClipName.h"

using engine::Ref;
using engine::Renderer;
using engine::Tween;

namespace VidorudIvode {

namespace {

constexpr float FADE_DURATION = 1;

void SetAlpha(Renderer& picture, float alpha)
{
    engine::Color color = picture.GetColor();
    color.a = alpha;
    picture.SetColor(color);
}

// Takes the full FADE_DURATION whatever the distance, so 0.75 to 1 runs at a quarter of the speed
// of 0 to 1.
Tween Fade(Renderer& picture, float from, float to)
{
    return Tween::Value(picture, from, to, FADE_DURATION, [&picture](float alpha) { SetAlpha(picture, alpha); });
}

} // namespace

// Skeleton indicator

void DoorSceneLoadControllerSpineIndicator::Fields(engine::FieldVisitor& f)
{
    DoorSceneLoadController::Fields(f);
    f("animationsControl", animationsControl);
    f("openStartAnim", openStartAnim);
    f("openLoopAnim", openLoopAnim);
    f("openEndAnim", openEndAnim);
    f("idleAnim", idleAnim);
    f("activateObjects", activateObjects);
}

void DoorSceneLoadControllerSpineIndicator::PlayDoorOpenAnimation(bool playSound)
{
    SetShown(activateObjects, true);
    animationsControl->PlayThenLoop(openStartAnim, openLoopAnim, 0);
    if (playSound)
        PlaySound(openSound);
}

void DoorSceneLoadControllerSpineIndicator::PlayDoorCloseAnimation(bool playSound)
{
    // The end animation fits just after the opening ones. Closing a door that is idle, or closing
    // it again while openEndAnim runs, goes straight to idle.
    const std::string playing = animationsControl->GetAnimationName(0);
    if (playing == openStartAnim || playing == openLoopAnim) {
        SetShown(activateObjects, false);
        animationsControl->SetAnimation(openEndAnim, 0).SetOnComplete(this, [this](engine::TrackEntry&) {
            PlayIdle();
        });
    } else {
        PlayIdle();
    }
    if (playSound)
        PlaySound(closeSound);
}

void DoorSceneLoadControllerSpineIndicator::PlayIdle()
{
    animationsControl->SetAnimation(idleAnim, 0).SetLoop(true);
    SetShown(activateObjects, false);
}

// Blinking indicators

void IndicatorDoorSceneLoadController::Fields(engine::FieldVisitor& f)
{
    DoorSceneLoadController::Fields(f);
    f("onActiveIndicators", onActiveIndicators);
}

void IndicatorDoorSceneLoadController::PrepareDoor()
{
    for (const Ref<Renderer>& indicator : onActiveIndicators)
        if (indicator) {
            // The opening fade starts from the alpha it finds, so 0 here makes the first one begin
            // invisible.
            SetAlpha(*indicator, 0);
            indicator->GetObject().SetActive(false);
        }
}

void IndicatorDoorSceneLoadController::PlayDoorOpenAnimation(bool playSound)
{
    for (const Ref<Renderer>& indicator : onActiveIndicators)
        if (indicator) {
            indicator->GetObject().SetActive(true);
            // Drops a closing fade that is still running, whose completion would switch the
            // indicator off while the door is open. The new fade picks up at the present alpha,
            // for example 0.4, so the picture does not jump.
            Tween::CancelAll(indicator->GetObject());
            Fade(*indicator, indicator->GetColor().a, 1).OnComplete([indicator] {
                Fade(*indicator, 1, 0).Loops(0).PingPong();
            });
        }
    if (playSound)
        PlaySound(openSound);
}

void IndicatorDoorSceneLoadController::PlayDoorCloseAnimation(bool playSound)
{
    for (const Ref<Renderer>& indicator : onActiveIndicators)
        if (indicator) {
            Tween::CancelAll(indicator->GetObject());
            // The indicator stays active until it has faded out, since deactivating it at once
            // would cut the fade short.
            Fade(*indicator, indicator->GetColor().a, 0).OnComplete([indicator] {
                indicator->GetObject().SetActive(false);
            });
        }
    if (playSound)
        PlaySound(closeSound);
}

// Several leaves

void MultipleDoorSceneLoadController::MovingContainerData::Fields(engine::FieldVisitor& f)
{
    f("MoveContainer", MoveContainer);
    f("ClosedPosition", ClosedPosition);
}

void MultipleDoorSceneLoadController::Fields(engine::FieldVisitor& f)
{
    DoorSceneLoadController::Fields(f);
    f("moveContainers", moveContainers);
}

void MultipleDoorSceneLoadController::PrepareDoor()
{
    // A missing container is logged and skipped, so the other leaves still work. The DoorLeaf
    // constructor puts each one in its closed pose; the base class's moveContainer is not used.
    for (const MovingContainerData& container : moveContainers)
        if (container.MoveContainer)
            leaves.emplace_back(*container.MoveContainer, container.ClosedPosition);
        else
            engine::LogError("MoveContainer is null");
}

void MultipleDoorSceneLoadController::PlayDoorOpenAnimation(bool playSound)
{
    if (!ChangeState(DoorState::Open))
        return;
    for (DoorLeaf& leaf : leaves)
        leaf.Open(doorMoveDuration);
    if (playSound)
        PlaySound(AudioClipName::SFX_DoorOpen);
}

void MultipleDoorSceneLoadController::PlayDoorCloseAnimation(bool playSound)
{
    if (!ChangeState(DoorState::Closed))
        return;
    for (DoorLeaf& leaf : leaves)
        leaf.Close(doorMoveDuration);
    if (playSound)
        PlaySound(AudioClipName::SFX_DoorClose);
}

} // namespace VidorudIvode
