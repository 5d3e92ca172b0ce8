/*
 * Opens and closes sliding doors as a click state changes. State changes lead to MoveDoors, which
 * updates isOpen and moves each door, and then SetCorrectComponentsState fits click areas and
 * contents to isOpen. The lift variant can also be moved by its animation sequences, and
 * shouldOpen then keeps the click state from undoing that.
 */
#include "game/doors/AutomaticDoorController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"
#include "game/core/Switches.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/containers/Contents.h"
#include "game/sound/Sounds.h"

#include <utility>

using engine::Ref;
using engine::Tween;
using engine::Vec3;

namespace VidorudIvode {

void AutomaticDoorController::DoorParams::Fields(engine::FieldVisitor& f)
{
    f("DoorGO", DoorGO);
    f("OpenLocalPos", OpenLocalPos);
    f("animationTime", animationTime);
}

void AutomaticDoorController::DoorParams::MoveTo(Vec3 position, bool slide)
{
    // Without this a slide still under way would go on pulling the door to its former target.
    Tween::Cancel(doorTweenId);
    if (slide)
        doorTweenId = Tween::MoveLocal(*DoorGO, position, animationTime).Ease(engine::Ease::OutCubic);
    else
        TransformExtensions::SetLocalPosition(DoorGO->GetTransform(), position);
}

void AutomaticDoorController::Fields(engine::FieldVisitor& f)
{
    f("stateChanger", stateChanger);
    f("doorsParams", doorsParams);
    f("closedClickBounds", closedClickBounds);
    f("openClickBounds", openClickBounds);
    f("overlapInteraction", overlapInteraction);
    f.Shown("isOpen", isOpen);
}

void AutomaticDoorController::SwitchedOn()
{
    stateChanger->OnClickStateChanged.Add(this, &AutomaticDoorController::OnClickStateChanged);
}

void AutomaticDoorController::SwitchedOff()
{
    if (stateChanger)
        stateChanger->OnClickStateChanged.Remove(this, &AutomaticDoorController::OnClickStateChanged);
}

// Takes over the state the changer already has. The false marks it as no player's click, so a lift
// plays no sound.
void AutomaticDoorController::Started() { OnClickStateChanged(stateChanger->CurrentState(), false); }

void AutomaticDoorController::OnClickStateChanged(int state, bool)
{
    // Any state other than 1 counts as closed.
    if (state == 1)
        OpenDoors();
    else
        CloseDoors();
    SetCorrectComponentsState();
}

void AutomaticDoorController::UpdateClosedPosition()
{
    // Only the first call records a position. Later the door may be open or halfway, which must
    // not become its closed place.
    for (DoorParams& door : doorsParams)
        if (!door.closedLocalPos)
            door.closedLocalPos = door.DoorGO->GetTransform().LocalPosition();
}

void AutomaticDoorController::MoveDoors(bool open, bool slide)
{
    // Stores the new state and compares the old one with it, so a repeated request does not
    // restart the slide. The flag changes at once, before the doors arrive.
    if (std::exchange(isOpen, open) == open)
        return;
    UpdateClosedPosition();
    for (DoorParams& door : doorsParams)
        door.MoveTo(open ? door.OpenLocalPos : *door.closedLocalPos, slide);
}

void AutomaticDoorController::SetCorrectComponentsState()
{
    for (const Ref<ClickPointerEvents>& bounds : openClickBounds)
        bounds->GetObject().SetActive(isOpen);
    for (const Ref<ClickPointerEvents>& bounds : closedClickBounds)
        bounds->GetObject().SetActive(!isOpen);
    if (!overlapInteraction)
        return;
    // Closed doors block the overlap interaction and disable interactions with everything in the
    // item's containers.
    overlapInteraction->BlockInteraction = !isOpen;
    for (const Ref<ItemsContainer>& container : overlapInteraction->SelfItem()->GetContainers())
        SetAllInsideDisabled(*container, ItemDisableType::DisableInteractions, GetObject(), !isOpen);
}

// LiftAutomaticDoorController

void LiftAutomaticDoorController::Fields(engine::FieldVisitor& f)
{
    AutomaticDoorController::Fields(f);
    f("deactivatedOnClosed", deactivatedOnClosed);
}

void LiftAutomaticDoorController::AnimateOpenSequence()
{
    // Set before the click state is reset to 0, so that a change reported with playerClicked false
    // is ignored and the doors stay open.
    shouldOpen = true;
    MoveDoors(true, true);
    SetCorrectComponentsState();
    stateChanger->SetClickState(0, false);
}

void LiftAutomaticDoorController::AnimateCloseSequence()
{
    MoveDoors(false, true);
    SetCorrectComponentsState();
}

void LiftAutomaticDoorController::OnClickStateChanged(int state, bool playerClicked)
{
    if (shouldOpen) {
        if (!playerClicked)
            return;
        // After an open sequence IsOpen is true, so a tap gives 0 and closes the doors, even if
        // the changer reported 1. If a close sequence followed, the tap gives 1 and opens them.
        state = IsOpen() ? 0 : 1; // the tap toggles what the player sees, not what the state changer read
        stateChanger->SetClickState(state, false);
        // Cleared only after SetClickState, so that a change reported by that call is still
        // ignored.
        shouldOpen = false;
    }
    SetShown(deactivatedOnClosed, state == 1);
    AutomaticDoorController::OnClickStateChanged(state, playerClicked);
    using SoundSystem::AudioClipName;
    // Comes after the base call, so that IsOpen tells the new state and the matching sound is
    // chosen.
    if (playerClicked)
        SoundSystem::PlayAt(IsOpen() ? AudioClipName::SFX_ElevatorDoorOpen : AudioClipName::SFX_ElevatorDoorClose,
                            *this);
}

} // namespace VidorudIvode
