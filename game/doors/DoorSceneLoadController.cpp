/*
 * Opens and closes a door, loads the scene behind it and places the camera when the player comes
 * back through it. A tap runs StartSceneLoadingSequence, which records the camera's offset in
 * camOffsetFromDoor, shared by the doors of both scenes, and starts the load. Once a scene is
 * loaded, OnSceneLoaded lets a door that leads back to the previous scene use that offset.
 * Subclasses change the look through PrepareDoor and the two animation methods.
 */
#include "game/doors/DoorSceneLoadController.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "game/animation/AnimationsController.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"
#include "game/core/names/SceneNames.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/drag/ScrollController.h"
#include "game/scenes/ScenesManagement.h"
#include "game/sound/SoundManager.h"

using engine::Vec2;

namespace VidorudIvode {

namespace {

engine::PerRun<Vec2> camOffsetFromDoor; // recorded when the last door was used

} // namespace

void DoorSceneLoadController::DoorAnimNames::Fields(engine::FieldVisitor& f)
{
    f("OpenAnimName", OpenAnimName);
    f("OpenIdleAnimName", OpenIdleAnimName);
    f("CloseAnimName", CloseAnimName);
}

void DoorSceneLoadController::Fields(engine::FieldVisitor& f)
{
    f("ignoreDynamicStartPosition", ignoreDynamicStartPosition);
    f("doorMoveDuration", doorMoveDuration);
    f("clickHandler", clickHandler);
    f("moveContainer", moveContainer);
    f("sceneToLoad", sceneToLoad);
    f("enterSceneSound", enterSceneSound);
    f("openSound", openSound);
    f("closeSound", closeSound);
    f("useAnimation", useAnimation);
    f("animControl", animControl);
    f("doorAnimNames", doorAnimNames);
    f.Shown("doorState", doorState);
    f.Method("StartSceneLoadingSequence", this, &DoorSceneLoadController::StartSceneLoadingSequence);
}

void DoorSceneLoadController::Created()
{
    PrepareDoor();
    engine::Scenes::OnLoaded().Add(this, &DoorSceneLoadController::OnSceneLoaded);
    clickHandler->OnClick.Add(this, &DoorSceneLoadController::StartSceneLoadingSequence);
}

// No closed position is passed, so the leaf closes at DoorLeaf's default one.
void DoorSceneLoadController::PrepareDoor() { leaf = DoorLeaf(*moveContainer); }

std::string DoorSceneLoadController::SceneToLoad() const { return std::string(engine::NameOf(sceneToLoad)); }

void DoorSceneLoadController::StartSceneLoadingSequence()
{
    if (startedLoading)
        return;
    startedLoading = true;
    Log::Message("Load new scene! (Via Door)", Colors::green);
    // Silent, because enterSceneSound is played below in place of openSound.
    PlayDoorOpenAnimation(false);
    *camOffsetFromDoor = (engine::Camera::Main()->GetTransform().Position() - GetTransform().Position()).XY();
    PlaySound(enterSceneSound);
    ScenesManagement::Instance()->LoadScene(sceneToLoad);
}

void DoorSceneLoadController::OnSceneLoaded(engine::Scene&)
{
    if (ignoreDynamicStartPosition || !ScenesManagement::Instance()->WasLastScene(sceneToLoad))
        return;
    // If the camera stood at x 13 by a door at x 10, the offset is 3; a return door at x 40 then
    // puts the camera at 37, on the other side of it.
    ScrollController::Instance()->SetCameraXPos(GetTransform().Position().x - camOffsetFromDoor->x);
    PlaySound(AudioClipName::SFX_ExitRoom);
}

void DoorSceneLoadController::PlayDoorOpenAnimation(bool playSound)
{
    if (!ChangeState(DoorState::Open))
        return;
    // The animation runs beside the leaf's movement, not instead of it.
    if (useAnimation)
        animControl->PlayThenLoop(doorAnimNames.OpenAnimName, doorAnimNames.OpenIdleAnimName, 0);
    leaf.Open(doorMoveDuration);
    if (playSound)
        PlaySound(openSound);
}

void DoorSceneLoadController::PlayDoorCloseAnimation(bool playSound)
{
    if (!ChangeState(DoorState::Closed))
        return;
    if (useAnimation)
        animControl->SetAnimation(doorAnimNames.CloseAnimName, 0);
    leaf.Close(doorMoveDuration);
    if (playSound)
        PlaySound(closeSound);
}

// Stores the new state and compares the old one: Closed to Open gives true, a second Open gives
// false and keeps the callers from restarting.
bool DoorSceneLoadController::ChangeState(DoorState to) { return std::exchange(doorState, to) != to; }

void DoorSceneLoadController::PlaySound(AudioClipName sound)
{
    // None and a missing sound manager both mean silence, so callers need no check of their own.
    if (auto* sounds = SoundSystem::SoundManager::Instance(); sounds && sound != AudioClipName::None)
        sounds->PlaySoundSpatial(sound, GetObject());
}

} // namespace VidorudIvode
