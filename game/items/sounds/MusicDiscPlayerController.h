#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/AudioClipName.h"

namespace VidorudIvode {
class ClickActionStateChanger;
}

namespace SoundSystem {

/// A jukebox: its music takes the place of the room's while it is on.
class MusicDiscPlayerController final : public engine::Component {
public:
    void TurnOffMusicDiscPlayer();

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Destroyed() override;

private:
    void OnClickStateChanged(int state, bool playerClicked);

    engine::Ref<VidorudIvode::ClickActionStateChanger> stateChanger; // off in the first state
    AudioClipName soundtrack = AudioClipName::None;
};

} // namespace SoundSystem
