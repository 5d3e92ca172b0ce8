#pragma once

#include "game/core/MonoSingleton.h"
#include "game/core/names/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {
class ClickActionToggleMusic;
}

namespace SoundSystem {

class MusicDiscPlayerController;

/// Chooses a scene's music: its own soundtrack, unless the player has turned that off on a radio, or a jukebox's. Music
/// blockers pause it while they are registered.
class MusicObjectsController final : public VidorudIvode::MonoSingleton<MusicObjectsController> {
public:
    using MusicObject = VidorudIvode::ClickActionToggleMusic;

    /// Whether the scene's own soundtrack may play, and what plays in its place, such as an organ.
    bool IsMusicEnabled() const { return musicEnabled && !isBandPlaying; }
    engine::Event<bool> OnMusicStateToggled;

    void AddMusicBlocker(engine::Object& blocker);
    void RemoveMusicBLocker(engine::Object& blocker);
    /// A band has its own key and tempo: all other music pauses while anybody plays an instrument.
    void SetBandPlaying(bool isPlaying);

    void AddMusicDiscPlayer(MusicDiscPlayerController& player);
    void RemoveMusicDiscPlayer(MusicDiscPlayerController& player);
    void PlayCustomSoundtrack(MusicDiscPlayerController& player, AudioClipName soundtrack);
    /// Returns to the scene's soundtrack, if the player has it enabled.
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

    AudioClipName soundtrackName{};
    std::vector<engine::Ref<MusicObject>> musicObjects;
    std::vector<engine::Ref<engine::Object>> musicBlockers;
    std::vector<engine::Ref<MusicDiscPlayerController>> musicDiscPlayers;
    bool musicEnabled = true; // by the player
    bool isBandPlaying = false;
    AudioClipName customSoundtrack{}; // of the playing jukebox, or None
    std::string dataKey;
};

} // namespace SoundSystem
