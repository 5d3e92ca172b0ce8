#pragma once

#include "engine/scene/Component.h"
#include "game/sound/AudioClipState.h"

namespace SoundSystem {

/// Plays sounds at its object for other components, and optionally its own sound on start.
class SoundPlayer final : public engine::Component {
public:
    void PlaySound(AudioClipState& sound); // ignored until StopSound is called
    void StopSound(AudioClipState& sound);

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    engine::Routine PlayAfterFrame();

    bool playOnStart = false;
    AudioClipState audioClipState;
};

} // namespace SoundSystem
