/*
 * Declares a component that ties a list of sounds to the day cycle. It listens for cycle changes
 * only while switched on, and keeps a handle per sound so that a scene change can fade it.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"
#include "game/lights/GlobalLightsData.h"
#include "game/sound/AudioSourceControllerBase.h"

#include <vector>

namespace engine {
class SoundSource;
}

namespace SoundSystem {

/// Loops a scene's ambient sounds: crowds, traffic, frogs. Each may be limited to day or night.
class AmbienceController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void Started() override;
    void SwitchedOff() override;

private:
    struct AmbienceSound {
        bool useSpecificDayCycles = false;
        // Read only if useSpecificDayCycles is set.
        std::vector<LightsSystem::DayCycle> specificToDayCycles;
        AudioClipName audioClipName{};
        engine::Ref<engine::SoundSource> audioSource;
        // Null until the first play, and kept after the source is stopped.
        AudioHandle playing;
        void Fields(engine::FieldVisitor& f);
    };
    void Play(LightsSystem::DayCycle dayCycle);
    void FadeOut(VidorudIvode::SceneNames from, VidorudIvode::SceneNames to);

    std::vector<AmbienceSound> ambienceSounds;
};

} // namespace SoundSystem
