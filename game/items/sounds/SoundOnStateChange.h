#pragma once

#include "engine/scene/Component.h"
#include "game/sound/AudioClipState.h"

#include <vector>

namespace VidorudIvode {
class ClickActionStateChanger;
}

namespace SoundSystem {

/// Plays a sound per click state. Looping sounds play while the state lasts; the others play once, and only when the
/// player caused the change. A loop that fell silent, in a shut box or with all sound off, begins again afterwards.
class SoundOnStateChange final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;
    void SwitchedOn() override;

private:
    void OnClickStateChanged(int state, bool playerClicked);
    void ResumeLoops();
    std::string Play(const AudioClipState& sound);

    std::vector<AudioClipState> states;
    engine::Ref<VidorudIvode::ClickActionStateChanger> clickActionStateChanger;
    bool hasStarted = false;
};

} // namespace SoundSystem
