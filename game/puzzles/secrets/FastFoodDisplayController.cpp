/*
 * Opens a hidden door while two levers are both up and shuts it otherwise. Each lever event goes
 * through ApplyLever, which moves that lever and calls SetDoorOpen if the wanted state differs
 * from isDoorOpen. SetDoorOpen then sets whether the space can be reached and MoveDoor slides the
 * door. Started sends the levers' present states down the same path, without slide or sound.
 */
#include "game/puzzles/secrets/FastFoodDisplayController.h"

#include "engine/core/Delegate.h"
#include "engine/reflection/Fields.h"
#include "game/analytics/Discoveries.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/containers/Contents.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

using engine::Ref;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

void FastFoodDisplayController::Fields(engine::FieldVisitor& f)
{
    f("leftLeverPosRecorder", leftLeverPosRecorder);
    f("rightLeverPosRecorder", rightLeverPosRecorder);
    f("leftLeverClickStateChanger", leftLeverClickStateChanger);
    f("rightLeverClickStateChanger", rightLeverClickStateChanger);
    f("secretDoorPosRecorder", secretDoorPosRecorder);
    f("secretDoorInteraction", secretDoorInteraction);
    f("secretDoorContainer", secretDoorContainer);
    f("doorClickHandler", doorClickHandler);
    f("doorShakeEffect", doorShakeEffect);
    f.Shown("isDoorOpen", isDoorOpen);
}

void FastFoodDisplayController::Created() { doorClickHandler->OnClick.Add(this, &FastFoodDisplayController::Rattle); }

void FastFoodDisplayController::SwitchedOn()
{
    leftLeverClickStateChanger->OnClickStateChanged.Add(this, &FastFoodDisplayController::OnLeftLever);
    rightLeverClickStateChanger->OnClickStateChanged.Add(this, &FastFoodDisplayController::OnRightLever);
}

void FastFoodDisplayController::SwitchedOff()
{
    for (const Ref<ClickActionStateChanger>& lever : {leftLeverClickStateChanger, rightLeverClickStateChanger})
        if (lever)
            lever->OnClickStateChanged.RemoveAll(this);
}

void FastFoodDisplayController::Started()
{
    // Needed even for a closed door: ApplyLever acts on the door just when its state changes, so
    // with the levers down nothing else would block the space.
    SetSpaceReachable(isDoorOpen); // restored levers may have opened it already
    SetContentsShown(isDoorOpen);
    OnLeftLever(leftLeverClickStateChanger->CurrentState(), false);
    OnRightLever(rightLeverClickStateChanger->CurrentState(), false);
}

/// Takes up a slide that was cancelled.
void FastFoodDisplayController::Update()
{
    if (!secretDoorPosRecorder->HasReachedTarget() && !secretDoorPosRecorder->IsAnimating())
        MoveDoor(true, true);
}

bool FastFoodDisplayController::AreBothLeversUp() const
{
    return leftLeverClickStateChanger->CurrentState() == LEVER_UP &&
           rightLeverClickStateChanger->CurrentState() == LEVER_UP;
}

void FastFoodDisplayController::ApplyLever(int state, PositionRecorder& lever, bool byPlayer)
{
    lever.MoveTo(state == LEVER_UP, byPlayer);
    const bool bothUp = AreBothLeversUp();
    // Frames run while both levers are up, which is why Update can resume a slide with open set to
    // true.
    SetFrames(bothUp);
    // With the door shut, raising one lever leaves bothUp false, equal to isDoorOpen, so the door
    // just rattles. Raising the second makes them differ and opens it.
    if (bothUp != isDoorOpen)
        SetDoorOpen(bothUp, byPlayer);
    else if (byPlayer)
        Rattle();
}

void FastFoodDisplayController::SetSpaceReachable(bool reachable)
{
    secretDoorInteraction->BlockInteraction = !reachable;
    SetAllInsideDisabled(*secretDoorContainer, ItemDisableType::DisableBoth, GetObject(), !reachable);
}

void FastFoodDisplayController::SetDoorOpen(bool open, bool byPlayer)
{
    isDoorOpen = open;
    // Takes effect before the slide: a closing door cuts off its contents at once, though they
    // stay shown until it has shut.
    SetSpaceReachable(open);
    MoveDoor(open, byPlayer);
    if (!byPlayer)
        return;
    SoundSystem::PlayAt(open ? AudioClipName::SFX_SlidingDoorOpen : AudioClipName::SFX_SlidingDoorClose, *this);
    if (open)
        RuvuDiverAnalytics::ReportSecret("found_security_key");
}

void FastFoodDisplayController::MoveDoor(bool open, bool slide)
{
    // Contents must appear before an opening door uncovers them. On closing they are hidden in the
    // callback, after the slide.
    if (open)
        SetContentsShown(true);
    secretDoorPosRecorder->MoveTo(open, slide, engine::Delegate<>(this, [this, open] {
                                      // The door takes clicks only when shut, where they make it
                                      // rattle.
                                      doorClickHandler->SetBoundsActive(!open);
                                      SetContentsShown(open);
                                  }));
}

/// What is taller than the door would be seen above it.
void FastFoodDisplayController::SetContentsShown(bool shown)
{
    SetAllInsideDisabled(*secretDoorContainer, ItemDisableType::DisableObject, GetObject(), !shown);
}

void FastFoodDisplayController::Rattle()
{
    // Also reached from ApplyLever and from clicks on the door; an open door has nothing to
    // rattle.
    if (isDoorOpen)
        return;
    doorShakeEffect->PlayShakeEffect();
    SoundSystem::PlayAt(AudioClipName::SFX_MetalDoorRattle, *this);
}

} // namespace VidorudIvode
