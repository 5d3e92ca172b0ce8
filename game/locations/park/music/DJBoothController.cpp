/*
 * Runs a DJ booth with several disc slots, of which a slider selects one. Placing or removing a
 * disc changes the click state, and Select brings the lights, spinning discs, slider, sound and
 * moving figures in line with the selected slot. Each slot's track is kept once started, so that
 * switching back resumes it, and at most one is the heard track. While the booth plays with sound
 * on, it blocks the other music; when music is toggled off, it falls silent but its figures keep
 * moving.
 */
#include "game/locations/park/music/DJBoothController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Time.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemDraggable.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/locations/park/music/DJBoothDiscSpot.h"
#include "game/locations/park/music/DJBoothSpecialSpeaker.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/MusicObjectsController.h"
#include "game/sound/SoundManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

using SoundSystem::AudioClipName;
using SoundSystem::MusicObjectsController;

namespace VidorudIvode {

namespace {

constexpr float kStopMixSeconds = 0.2f;

} // namespace

void DJBoothController::DJBoothState::Fields(engine::FieldVisitor& f)
{
    f("color", color);
    f("discLightRenderer", discLightRenderer);
    f("discPlacement", discPlacement);
    f("discSpot", discSpot);
    f("discParent", discParent);
    f("audioSource", audioSource);
    f("sliderValue", sliderValue);
}

// Looks only at the first item in the container, and gives null if that is not a music disc.
ItemBase* DJBoothController::DJBoothState::Disc() const
{
    const auto& items = discPlacement->GetItemsContainer()->GetItems();
    ItemBase* first = items.empty() ? nullptr : items.front().Get();
    return first && first->HasActionOfType<ActionMusicDisc>() ? first : nullptr;
}

AudioClipName DJBoothController::DJBoothState::GetBGM() const
{
    return Disc() ? Disc()->GetActionOfType<ActionMusicDisc>()->SoundtrackClipName() : AudioClipName::None;
}

void DJBoothController::Fields(engine::FieldVisitor& f)
{
    f("stateChangeSpeed", stateChangeSpeed);
    f("discSpecificPlacementOffset", discSpecificPlacementOffset);
    f("boothStates", boothStates);
    f("clickStateChanger", clickStateChanger);
    f("boothTopLightRenderer", boothTopLightRenderer);
    f("boothSlider", boothSlider);
    f("boothSkeletonAnimation", boothSkeletonAnimation);
    f("activeBoothAnimation", activeBoothAnimation);
    f("backgroundSkeletonAnimation", backgroundSkeletonAnimation);
    f("activeBackgroundAnimation", activeBackgroundAnimation);
    f("normalSpeakerSkeletonAnimation", normalSpeakerSkeletonAnimation);
    f("normalSpeakerAnimation", normalSpeakerAnimation);
    f("specialSpeaker", specialSpeaker);
    f.Shown("isActive", isActive);
}

void DJBoothController::Created()
{
    // The handlers capture the index by value, which tells them which slot the event belongs to.
    for (int i = 0; i < std::ssize(boothStates); ++i) {
        const DJBoothState& slot = boothStates[static_cast<size_t>(i)];
        slot.discPlacement->OnItemPlaced.Add(this, [this, i](ItemBase& item) { OnDiscPlaced(i, item); });
        slot.discPlacement->GetItemsContainer()->OnItemRemoved.Add(
            this, [this, i](ItemBase& item) { OnDiscRemoved(i, item); });
        slot.discLightRenderer->SetColor(slot.color);
    }
}

/// The slider's state and the discs are restored by now. The slot that the player left selected stays selected.
void DJBoothController::Started()
{
    for (const DJBoothState& slot : boothStates)
        if (ItemBase* disc = slot.Disc())
            SeatDisc(slot, *disc);
    // Has to be known before Select, which starts a track only if sound is enabled.
    if (MusicObjectsController* music = MusicObjectsController::Instance()) {
        soundEnabled = music->IsMusicEnabled();
        music->OnMusicStateToggled.Add(this, &DJBoothController::OnMusicStateToggled);
    }
    clickStateChanger->OnClickStateChanged.Add(this, &DJBoothController::OnClickStateChanged);
    // Called directly to show the restored state, with the slider set in place and not moved
    // there.
    Select(clickStateChanger->CurrentState(), false);
}

const DJBoothController::DJBoothState* DJBoothController::ActiveBoothState() const
{
    // A negative state becomes a huge number in the cast, so one comparison rejects both ends of
    // the range.
    const auto slot = static_cast<size_t>(clickStateChanger->CurrentState());
    return slot < boothStates.size() ? &boothStates[slot] : nullptr;
}

// The slider

void DJBoothController::Select(int selected, bool animated)
{
    // Worked out anew in the loop: it ends up true only if the selected slot exists and holds a
    // disc.
    isActive = false;
    for (int i = 0; i < std::ssize(boothStates); ++i) {
        const DJBoothState& slot = boothStates[static_cast<size_t>(i)];
        const bool plays = i == selected && slot.HasDiscPlaced();
        isActive |= plays;
        plays ? slot.discSpot->StartSpinning(!animated) : slot.discSpot->StopSpinning(!animated);
        slot.discLightRenderer->SetEnabled(plays);
        // The rest concerns the slider alone, which moves even to a slot without a disc.
        if (i != selected || !boothSlider)
            continue;
        // Two moves at once would both set the slider's position.
        StopRoutine(sliderMove);
        if (animated) {
            sliderMove = StartRoutine(MoveSlider(slot.sliderValue));
        } else {
            TransformExtensions::SetLocalPositionX(boothSlider->GetTransform(), slot.sliderValue);
            boothTopLightRenderer->SetColor(slot.color);
        }
    }

    // An empty slot was selected: the figures stop, the heard track pauses and the other music is
    // released.
    if (!isActive)
        return StopActiveAnimations();
    // Without sound the booth still shows its lights and animations.
    if (soundEnabled)
        CrossFade();
    StartActiveAnimations();
}

engine::Routine DJBoothController::MoveSlider(float x)
{
    const float from = boothSlider->GetTransform().LocalPosition().x;
    // The speed is in units per second: from 0.5 to 2 at speed 3 takes 0.5 seconds. The lower
    // bound avoids a division by zero. If the slider is already there, the duration is 0 and the
    // loop does not run.
    const float duration = std::abs(x - from) / std::max(stateChangeSpeed, 0.0001f);
    for (float elapsed = 0; elapsed < duration;) {
        elapsed += engine::Time::Delta();
        // The clamp makes the last step end exactly on x, however long the frame was.
        TransformExtensions::SetLocalPositionX(boothSlider->GetTransform(),
                                               engine::Lerp(from, x, engine::Clamp01(elapsed / duration)));
        co_await engine::NextFrame();
    }
}

// Discs

void DJBoothController::SeatDisc(const DJBoothState& slot, ItemBase& disc)
{
    disc.DropStackedItems();
    disc.AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    slot.discSpot->ResetRotation();
    disc.GetObject().SetParent(slot.discParent.Get());
    TransformExtensions::SetLocalPositionY(disc.GetTransform(), discSpecificPlacementOffset);
    disc.ResetScale();
    if (auto* draggable = disc.As<ItemDraggable>())
        draggable->UpdateLastValidPosition();
}

void DJBoothController::OnDiscPlaced(int slot, ItemBase& item)
{
    if (!item.HasActionOfType<ActionMusicDisc>())
        return;
    SeatDisc(boothStates[static_cast<size_t>(slot)], item);
    clickStateChanger->SetClickState(slot, false); // the slot has no track yet, so its disc plays from the start
}

void DJBoothController::OnDiscRemoved(int slot, ItemBase& item)
{
    if (!item.HasActionOfType<ActionMusicDisc>())
        return;
    // Undoes what SeatDisc and the spinning did to the disc, so that it can be used normally
    // elsewhere.
    item.ResetRotation();
    item.RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
    const DJBoothState& emptied = boothStates[static_cast<size_t>(slot)];
    emptied.discLightRenderer->SetEnabled(false);
    emptied.discSpot->StopSpinning(true);
    // The track leaves the map in any case, or the next disc in this slot would resume the old
    // one's music. It is paused only if it is the one being heard.
    if (const auto track = audioSourceControllers.extract(slot); track && track.mapped() == activeAudioController)
        PauseHeardTrack();

    // Cleared before the music is released: that can call OnMusicStateToggled, which would run
    // Select again if the booth still counted as active.
    isActive = false;
    // The lowest slot with a disc takes over: if slot 0 is empty and 1 and 2 are filled, it is 1.
    if (const auto other = std::ranges::find_if(boothStates, &DJBoothState::HasDiscPlaced); other != boothStates.end())
        clickStateChanger->SetClickState(static_cast<int>(other - boothStates.begin()), false);
    else
        StopActiveAnimations();
}

// Sound and visuals

/// To the selected slot's track. A disc without a clip leaves the heard track playing.
void DJBoothController::CrossFade()
{
    // The click state must name an existing slot here, as ActiveBoothState is used without a null
    // check.
    const int selected = clickStateChanger->CurrentState();
    SoundSystem::AudioHandle track;
    if (const auto started = audioSourceControllers.find(selected); started != audioSourceControllers.end()) {
        track = started->second;
        // Already heard, so it plays on without a restart.
        if (track == activeAudioController)
            return;
        track->UnPauseSourceAtPausedTime(true);
    } else {
        const DJBoothState& slot = *ActiveBoothState();
        SoundSystem::SoundManager* sounds = SoundSystem::SoundManager::Instance();
        if (!sounds || slot.GetBGM() == AudioClipName::None)
            return;
        track = audioSourceControllers[selected] = sounds->PlaySoundAudioSource(*slot.audioSource, slot.GetBGM());
        track->SetLoop(true);
    }
    // Only now that the new track is certain; the early returns above leave the old one alone.
    PauseHeardTrack();
    activeAudioController = track;
}

// Forgets the heard track as it pauses it, so a second call does nothing. The handle stays in
// audioSourceControllers, from which CrossFade can resume it.
void DJBoothController::PauseHeardTrack()
{
    if (const SoundSystem::AudioHandle heard = std::exchange(activeAudioController, nullptr))
        heard->PauseSource(true);
}

void DJBoothController::StartActiveAnimations()
{
    // The booth's own clip stands for all the figures, since they start and stop together. If it
    // is already playing, a change of slot does not restart them.
    const auto current = boothSkeletonAnimation->GetTracks().Current(0);
    if (!current || current->ClipName() != activeBoothAnimation) {
        boothSkeletonAnimation->GetTracks().Play(0, activeBoothAnimation, true);
        backgroundSkeletonAnimation->GetTracks().Play(0, activeBackgroundAnimation, true);
        normalSpeakerSkeletonAnimation->GetTracks().Play(0, normalSpeakerAnimation, true);
        specialSpeaker->PlayActiveAnimation();
    }
    if (soundEnabled)
        SetBlocksMusic(true);
}

// Also ends the booth's sound and its hold on the other music. Callers clear isActive first, so
// that the toggle this may cause does not select a slot again.
void DJBoothController::StopActiveAnimations()
{
    for (const auto& figure : {boothSkeletonAnimation, backgroundSkeletonAnimation, normalSpeakerSkeletonAnimation})
        figure->GetTracks().FadeOut(0, kStopMixSeconds);
    specialSpeaker->StopActiveAnimation();
    SetBlocksMusic(false);
    PauseHeardTrack();
}

/// Also called when the booth adds or removes its own music blocker.
void DJBoothController::OnMusicStateToggled(bool enabled)
{
    // Ignores a call that changes nothing, which also ends the chain when the booth's own blocker
    // leads back here.
    if (std::exchange(soundEnabled, enabled) == enabled)
        return;
    if (!enabled) {
        // isActive stays set, so that the booth can pick up its track when music is enabled again.
        PauseHeardTrack();
        SetBlocksMusic(false);
    } else if (isActive) {
        Select(clickStateChanger->CurrentState(), false); // the slider may have moved meanwhile
    }
}

// The booth's object identifies the blocker, so adding and removing refer to the same one. Without
// a music controller nothing happens.
void DJBoothController::SetBlocksMusic(bool blocks)
{
    if (MusicObjectsController* music = MusicObjectsController::Instance())
        blocks ? music->AddMusicBlocker(GetObject()) : music->RemoveMusicBLocker(GetObject());
}

} // namespace VidorudIvode
