#pragma once

#include "engine/scene/Component.h"
#include "game/sound/AudioClipState.h"

#include <vector>

namespace VidorudIvode {
class ClickActionStateChanger;
}

namespace SoundSystem {

/// How each state of a thing sounds. What loops is heard as long as the state lasts; the rest once,
/// when the player brings the state about.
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
