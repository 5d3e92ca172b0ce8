#pragma once

#include "game/core/MonoSingleton.h"
#include "game/core/names/AudioClipName.h"

#include <string>
#include <vector>

namespace VidorudIvode {
class ClickActionToggleMusic;
}

namespace SoundSystem {

class MusicDiscPlayerController;

/// Decides what music a place plays: its own, as long as the player has not switched it off on one of
/// its radios, or that of a jukebox. Something loud may hold it while it lasts.
class MusicObjectsController final : public VidorudIvode::MonoSingleton<MusicObjectsController> {
public:
    using MusicObject = VidorudIvode::ClickActionToggleMusic;

    bool IsMusicEnabled() const { return musicEnabled; } // the place's own
    engine::Event<bool> OnMusicStateToggled;

    void AddMusicBlocker(engine::Object& blocker);
    void RemoveMusicBLocker(engine::Object& blocker);

    void AddMusicDiscPlayer(MusicDiscPlayerController& player);
    void RemoveMusicDiscPlayer(MusicDiscPlayerController& player);
    void PlayCustomSoundtrack(MusicDiscPlayerController& player, AudioClipName soundtrack);
    /// The player's own choice for the place counts again.
    void StopCustomSoundtrack(AudioClipName soundtrack);

    void AddDraggableMusicObject(MusicObject& object);
    void RemoveDraggableMusicObject(MusicObject& object);

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void ToggleMusic();
    void TurnOffDiscPlayers(const MusicDiscPlayerController* except);
    void UpdateMusicObjectsState(bool enabled);
    void UpdateSoundtrackState();
    void OnToggleSound(bool on);
    void ApplySoundtrack() const;
    bool IsEnabledByPlayer() const;

    AudioClipName soundtrackName = AudioClipName::None;
    std::vector<engine::Ref<MusicObject>> musicObjects;
    std::vector<engine::Ref<engine::Object>> musicBlockers;
    std::vector<engine::Ref<MusicDiscPlayerController>> musicDiscPlayers;
    bool musicEnabled = true;
    AudioClipName customSoundtrack = AudioClipName::None; // of the jukebox that plays
    std::string dataKey;
};

} // namespace SoundSystem
