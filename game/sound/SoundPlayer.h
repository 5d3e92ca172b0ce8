#pragma once

#include "engine/scene/Component.h"
#include "game/sound/AudioClipState.h"

namespace SoundSystem {

/// Plays sounds on its object for others, and one by itself from the beginning.
class SoundPlayer final : public engine::Component {
public:
    void PlaySound(AudioClipState& sound); // not again while it is on
    void StopSound(AudioClipState& sound);

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    engine::Routine PlayAfterFrame();

    bool playOnStart = false;
    AudioClipState audioClipState;
};

} // namespace SoundSystem
