/*
 * Keeps an item's sounds, and optionally the room's music, in step with its click state. A state
 * change, the start and a change of the selection bar all lead to OnClickStateChanged, which first
 * updates the music blocker and then goes through all entries. An entry's currentAudioSourceID
 * marks it as started until its state is left or the bar hides the item.
 */
#include "game/items/sounds/SoundOnStateChange.h"

#include "engine/reflection/Fields.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/people/bar/AvatarsContainer.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/sound/MusicObjectsController.h"
#include "game/sound/SoundManager.h"

#include <algorithm>
#include <utility>

namespace SoundSystem {

void SoundOnStateChange::Fields(engine::FieldVisitor& f)
{
    f("states", states);
    f("pausesMusic", pausesMusic);
    f("clickActionStateChanger", clickActionStateChanger);
}

void SoundOnStateChange::Validate()
{
    if (!clickActionStateChanger)
        clickActionStateChanger = Get<VidorudIvode::ClickActionStateChanger>();
}

void SoundOnStateChange::Started()
{
    if (!clickActionStateChanger)
        return;
    clickActionStateChanger->OnClickStateChanged.Add(this, &SoundOnStateChange::OnClickStateChanged);
    VidorudIvode::SelectionBarController::OnSelectionBarStateChanged().Add(this,
                                                                           &SoundOnStateChange::OnBarStateChanged);
    // Applies the initial state as not caused by the player, so only loops can start.
    OnClickStateChanged(clickActionStateChanger->CurrentState(), false);
}

void SoundOnStateChange::UpdateRoomMusic()
{
    MusicObjectsController* music = pausesMusic ? MusicObjectsController::Instance() : nullptr;
    if (!music)
        return;
    const auto isHeard = [this](const AudioClipState& sound) {
        return sound.loop && sound.state == clickActionStateChanger->CurrentState();
    };
    // The blocker is worked out afresh on each call: if any one condition fails, it is removed.
    if (IsOn() && !isInClosedBar && std::ranges::any_of(states, isHeard))
        music->AddMusicBlocker(GetObject());
    else
        music->RemoveMusicBLocker(GetObject());
}

/// The bar leaves its people switched on when it closes.
void SoundOnStateChange::OnBarStateChanged(bool isOpen)
{
    // Only items held under an AvatarsContainer are affected by the bar; for others isHidden stays
    // false and the next line does nothing.
    const bool isHidden = !isOpen && GetInParents<VidorudIvode::AvatarsContainer>();
    if (std::exchange(isInClosedBar, isHidden) != isHidden)
        OnClickStateChanged(clickActionStateChanger->CurrentState(), false);
}

void SoundOnStateChange::OnClickStateChanged(int state, bool playerClicked)
{
    UpdateRoomMusic();
    SoundManager* manager = SoundManager::Instance();
    if (!manager)
        return;
    // The ID check keeps a running loop from starting twice. If state 1 has a loop and a single
    // sound, entering it without the player starts just the loop; going on to state 2 stops and
    // clears both.
    for (AudioClipState& sound : states)
        if (isInClosedBar || sound.state != state)
            manager->StopSound(std::exchange(sound.currentAudioSourceID, {}));
        else if ((playerClicked || sound.loop) && sound.currentAudioSourceID.empty())
            sound.currentAudioSourceID = Play(sound);
}

std::string SoundOnStateChange::Play(const AudioClipState& sound)
{
    // Dereferenced unchecked, so callers must first make sure that the manager exists.
    SoundManager& manager = *SoundManager::Instance();
    if (sound.loop)
        return manager.PlayLoop(sound.audioClipName, sound.nonSpatial ? nullptr : &GetObject())->Id();
    if (sound.nonSpatial)
        return manager.PlaySound(sound.audioClipName)->Id();
    return manager.PlaySoundSpatial(sound.audioClipName, GetTransform().Position().XY())->Id();
}

} // namespace SoundSystem
