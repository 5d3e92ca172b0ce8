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
    void SwitchedOn() override { UpdateRoomMusic(); }
    void SwitchedOff() override { UpdateRoomMusic(); }

private:
    void OnClickStateChanged(int state, bool playerClicked);
    void UpdateRoomMusic();
    std::string Play(const AudioClipState& sound);

    std::vector<AudioClipState> states;
    bool pausesMusic = false; // the loops are tunes, during which the room's music pauses
    engine::Ref<VidorudIvode::ClickActionStateChanger> clickActionStateChanger;
};

} // namespace SoundSystem
