/*
 * Ties the click state of a disc player to its music and animation. Discs going in or out and
 * TurnOffMusicDiscPlayer only set the state; OnClickStateChanged then starts or stops the playing.
 * The field `playing` holds the clip in use, or None, and tells StopPlaying whether there is
 * anything to stop. The player also enters itself with MusicObjectsController in Started and
 * leaves in Destroyed.
 */
#include "game/items/sounds/MusicDiscPlayerController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Scenes.h"
#include "game/animation/AnimationsController.h"
#include "game/core/log/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/MusicObjectsController.h"

#include <utility>

using VidorudIvode::ItemBase;

namespace SoundSystem {

namespace {

constexpr int kPlayTrack = 1;

} // namespace

void MusicDiscPlayerController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("stateChanger", stateChanger);
    f("container", container);
    f("animController", animController);
    f("playStartAnim", playStartAnim);
    f("playLoopAnim", playLoopAnim);
    f("playStopAnim", playStopAnim);
}

void MusicDiscPlayerController::Validate()
{
    if (!selfItem)
        selfItem = GetInParents<ItemBase>();
}

void MusicDiscPlayerController::Started()
{
    // stateChanger and container are used unchecked here and later, so both must be set.
    stateChanger->OnClickStateChanged.Add(this, &MusicDiscPlayerController::OnClickStateChanged);
    container->OnItemPlacedViaSave.Add(this, &MusicDiscPlayerController::OnDiscPlaced);
    container->OnItemRemoved.Add(this, &MusicDiscPlayerController::OnDiscRemoved);
    if (MusicObjectsController* music = MusicObjectsController::Instance())
        music->AddMusicDiscPlayer(*this);
    // Set before the call below, whose guard would otherwise skip it. This call makes up for a
    // SwitchedOn that came before Started, so a player restored as on begins to play.
    hasStarted = true;
    SwitchedOn();
}

void MusicDiscPlayerController::SwitchedOn()
{
    if (hasStarted && stateChanger->CurrentState() != 0)
        StartPlaying();
}

/// A player that is deactivated in a bin or a box stops playing.
void MusicDiscPlayerController::SwitchedOff()
{
    // Nothing is stopped when the scene is not loaded, for example while it unloads.
    if (GetScene().IsLoaded())
        StopPlaying();
}

void MusicDiscPlayerController::Destroyed()
{
    if (MusicObjectsController* music = MusicObjectsController::Instance())
        music->RemoveMusicDiscPlayer(*this);
}

void MusicDiscPlayerController::OnClickStateChanged(int state, bool) { state != 0 ? StartPlaying() : StopPlaying(); }

void MusicDiscPlayerController::OnDiscPlaced(ItemBase&, bool onSceneStart)
{
    if (!onSceneStart) // for a restored disc the saved state decides
        stateChanger->SetClickState(1, true);
}

void MusicDiscPlayerController::OnDiscRemoved(ItemBase&) { stateChanger->SetClickState(0, true); }

void MusicDiscPlayerController::StartPlaying()
{
    // An empty slot sends the state back to 0. This check also protects front() below, which needs
    // at least one item.
    if (!container->HasItemsInside())
        return stateChanger->SetClickState(0, true);
    MusicObjectsController* music = MusicObjectsController::Instance();
    if (!music)
        return;
    // Only the first item counts. One without an ActionMusicDisc gives None, which is logged and
    // starts neither music nor animation.
    const auto* disc = container->GetItems().front()->GetActionOfType<VidorudIvode::ActionMusicDisc>();
    playing = disc ? disc->SoundtrackClipName() : AudioClipName::None;
    if (playing == AudioClipName::None)
        return VidorudIvode::Log::Message("Vinyl disc doesn't have audio clip name set!");

    music->PlayCustomSoundtrack(*this, playing);
    if (animController)
        animController->PlayThenLoop(playStartAnim, playLoopAnim, kPlayTrack);
}

void MusicDiscPlayerController::StopPlaying()
{
    // Cleared before anything else is called, so a repeated or nested call finds None and returns,
    // and the stop animation runs once per playing.
    const AudioClipName stopped = std::exchange(playing, AudioClipName::None);
    if (stopped == AudioClipName::None)
        return;
    if (animController)
        animController->SetAnimation(playStopAnim, kPlayTrack);
    if (MusicObjectsController* music = MusicObjectsController::Instance())
        music->StopCustomSoundtrack(stopped);
}

void MusicDiscPlayerController::TurnOffMusicDiscPlayer()
{
    // Goes through the state instead of calling StopPlaying, so that the switch does not stay on
    // without music.
    if (stateChanger && stateChanger->CurrentState() != 0)
        stateChanger->SetClickState(0, true);
}

} // namespace SoundSystem
