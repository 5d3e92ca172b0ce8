/*
 * Shows one list of objects while all panes are in their needed state and another while no door is
 * closed. Events of the panes and doors call the two Apply methods, which work out the whole state
 * afresh each time. Turning a pane away hides its objects again, but the reward stays given.
 */
#include "game/puzzles/secrets/TintedWindowController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/Switches.h"
#include "game/core/names/AudioClipName.h"
#include "game/doors/DoorController.h"
#include "game/items/clicks/ClickActionRotateStateChanger.h"
#include "game/sound/Sounds.h"

#include <algorithm>

using engine::Ref;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

void TintedWindowController::RotatorData::Fields(engine::FieldVisitor& f)
{
    f("rotator", rotator);
    f("neededState", neededState);
}

bool TintedWindowController::RotatorData::IsActivated() const { return rotator->CurrentState() == neededState; }

void TintedWindowController::Fields(engine::FieldVisitor& f)
{
    RewardPuzzleBase::Fields(f);
    f("rotators", rotators);
    f("objectsToActivate", objectsToActivate);
    f("doors", doors);
    f("objectsToActivateOnDoorsOpen", objectsToActivateOnDoorsOpen);
}

void TintedWindowController::SwitchedOn()
{
    for (const RotatorData& pane : rotators)
        pane.rotator->OnRotateFinish.Add(this, &TintedWindowController::ApplyPaneState);
    for (const Ref<DoorController>& door : doors)
        door->OnDoorStateChanged.Add(this, &TintedWindowController::ApplyDoorState);
}

void TintedWindowController::SwitchedOff()
{
    // A rotator or door may be gone by now, so each is tested before its event is touched.
    for (const RotatorData& pane : rotators)
        if (pane.rotator)
            pane.rotator->OnRotateFinish.RemoveAll(this);
    for (const Ref<DoorController>& door : doors)
        if (door)
            door->OnDoorStateChanged.RemoveAll(this);
}

void TintedWindowController::Started()
{
    // Passing false shows a picture that is already solved without giving the reward for it.
    ApplyPaneState(false);
    ApplyDoorState();
}

void TintedWindowController::ApplyPaneState(bool byPlayer)
{
    const bool solved = std::ranges::all_of(rotators, &RotatorData::IsActivated);
    SetShown(objectsToActivate, solved);
    // TryGiveReward marks the reward as given, so it must come last, after both other tests. On a
    // second solve it returns false and the sound is left out.
    if (solved && byPlayer && TryGiveReward("solved_bat_glass_puzzle"))
        SoundSystem::PlayAt(AudioClipName::SFX_CreatedObjectAppear, *this);
}

void TintedWindowController::ApplyDoorState()
{
    // One closed door out of two keeps the objects hidden; with no doors listed they are shown.
    SetShown(objectsToActivateOnDoorsOpen,
             std::ranges::none_of(doors, [](const Ref<DoorController>& door) { return door->IsClosed(); }));
}

} // namespace VidorudIvode
