#pragma once

#include "engine/scene/Component.h"
#include "game/sound/AudioClipState.h"

#include <string_view>

namespace engine {
class TrackEntry;
}

namespace VidorudIvode {
class AnimationsController;
}

namespace SoundSystem {

/// Plays sounds from skeleton events: "start_sound_1" plays every sound of list 1 (zero-based) and "stop_sound_1" stops
/// them. Interrupting the clip stops all lists.
class SoundOnItemAnimationsController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    void OnEvent(engine::TrackEntry& entry, const std::string& name);
    AudioClipNameDataList* FindSounds(std::string_view index, std::string_view eventName);
    void Start(AudioClipNameDataList& sounds);
    static void Stop(AudioClipNameDataList& sounds);
    void StopAll(engine::TrackEntry& interrupted);

    std::vector<AudioClipNameDataList> audioClipNameData;
    engine::Ref<VidorudIvode::AnimationsController> animationsController;
};

} // namespace SoundSystem
