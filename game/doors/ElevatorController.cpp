/*
 * Moves the player between the floors of an elevator, each of which is a scene of its own. A floor
 * button closes the car's doors and loads that floor's scene; there, OnSceneLoaded works out the
 * current floor, sets the labels and, after a ride, lines the camera up with the car and opens the
 * doors. Floors are told apart by their index in floorsData, which FloorOf looks up from a scene.
 */
#include "game/doors/ElevatorController.h"

#include "engine/core/Lists.h"
#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "game/core/Colors.h"
#include "game/core/Switches.h"
#include "game/core/log/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/names/SceneNames.h"
#include "game/doors/AutomaticDoorController.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/drag/ScrollController.h"
#include "game/scenes/ScenesManagement.h"
#include "game/sound/Sounds.h"

using SoundSystem::AudioClipName;

namespace VidorudIvode {

void ElevatorFloorData::Fields(engine::FieldVisitor& f)
{
    f("SceneToLoad", SceneToLoad);
    f("FloorButton", FloorButton);
    f("FloorLabel", FloorLabel);
    f("FloorButtonLabel", FloorButtonLabel);
}

void ElevatorController::Fields(engine::FieldVisitor& f)
{
    f("floorsData", floorsData);
    f("doorController", doorController);
    f.Shown("currentFloor", currentFloor);
}

void ElevatorController::Created()
{
    engine::Scenes::OnLoaded().Add(this, &ElevatorController::OnSceneLoaded);
    for (const ElevatorFloorData& floor : floorsData)
        floor.FloorButton->OnClick.Add(this, [this, scene = floor.SceneToLoad] { StartSceneLoadingSequence(scene); });
}

int ElevatorController::FloorOf(SceneNames scene) const
{
    return engine::IndexOf(floorsData, scene, &ElevatorFloorData::SceneToLoad);
}

void ElevatorController::OnSceneLoaded(engine::Scene&)
{
    // Has to come before AnimateOpenSequence moves the panels, or their open positions could be
    // taken for the closed ones.
    doorController->UpdateClosedPosition();
    SetCurrentFloorNumber();

    const int previousFloor = FloorOf(ScenesManagement::Instance()->PreviousScene());
    // Without a ride the doors are left alone. Coming from index 2 to index 0 opens them; a
    // previous scene outside the list gives -1 and returns here, as does reloading the same floor.
    if (previousFloor < 0 || previousFloor == currentFloor)
        return;
    ScrollController::Instance()->SetCameraXPos(GetTransform().Position().x);
    doorController->AnimateOpenSequence();
    SoundSystem::PlayAt(AudioClipName::SFX_ExitRoom, *this);
    SoundSystem::PlayAt(AudioClipName::SFX_ElevatorRideEnd, *this);
}

void ElevatorController::SetCurrentFloorNumber()
{
    currentFloor = FloorOf(ScenesManagement::GetActiveSceneNameEnum());
    if (currentFloor < 0)
        return engine::LogError("Current scene is not assigned to any floor in the ElevatorController!");
    const ElevatorFloorData& current = floorsData[static_cast<size_t>(currentFloor)];
    SetShown(current.FloorButtonLabel, false);
    for (const ElevatorFloorData& floor : floorsData)
        SetShown(floor.FloorLabel, &floor == &current);
}

void ElevatorController::StartSceneLoadingSequence(SceneNames scene)
{
    if (startedLoading)
        return;
    if (scene == ScenesManagement::GetActiveSceneNameEnum())
        return Log::Message("Already on this floor!", Colors::yellow);

    // The scene was captured from a floorsData entry in Created, so FloorOf finds an index here.
    SetShown(floorsData[static_cast<size_t>(FloorOf(scene))].FloorButtonLabel, true);
    doorController->AnimateCloseSequence();
    // Set after the check for the current floor, so tapping that floor's button leaves the others
    // working.
    startedLoading = true;
    Log::Message("Load new scene! (Via Elevator)", Colors::green);
    SoundSystem::PlayAt(AudioClipName::SFX_EnterRoom, *this);
    ScenesManagement::Instance()->LoadScene(scene);
}

} // namespace VidorudIvode
