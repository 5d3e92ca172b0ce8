#pragma once

#include "engine/scene/Component.h"
#include "game/sound/AudioClipState.h"

#include <vector>

namespace VidorudIvode {
class ClickActionStateChanger;
}

namespace SoundSystem {

/// Plays a sound per click state. Looping sounds play while the state lasts; the others play once, and only when the
/// player caused the change. Silent in the hands of people in the closed bar.
class SoundOnStateChange final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;
    void SwitchedOn() override { UpdateRoomMusic(); }
    void SwitchedOff() override { UpdateRoomMusic(); }

private:
    void OnClickStateChanged(int state, bool playerClicked);
    void OnBarStateChanged(bool isOpen);
    void UpdateRoomMusic();
    std::string Play(const AudioClipState& sound);

    std::vector<AudioClipState> states;
    bool pausesMusic = false; // the loops are tunes, during which the room's music pauses
    bool isInClosedBar = false;
    engine::Ref<VidorudIvode::ClickActionStateChanger> clickActionStateChanger;
};

} // namespace SoundSystem
