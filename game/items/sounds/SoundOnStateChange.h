#pragma once

#include "engine/scene/Component.h"
#include "game/sound/AudioClipState.h"

#include <vector>

namespace VidorudIvode {
class ClickActionStateChanger;
}

namespace SoundSystem {

/// Plays a sound per click state. Looping sounds play while the state lasts; the others play once, and only when the
/// player caused the change.
class SoundOnStateChange final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    void OnClickStateChanged(int state, bool playerClicked);
    std::string Play(const AudioClipState& sound);

    std::vector<AudioClipState> states;
    engine::Ref<VidorudIvode::ClickActionStateChanger> clickActionStateChanger;
};

} // namespace SoundSystem
