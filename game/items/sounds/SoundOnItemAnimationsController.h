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

/// How the clips of an item's skeleton sound: their event "start_sound_1" plays all of the second
/// list, "stop_sound_1" ends it. So does whatever interrupts the clip.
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
