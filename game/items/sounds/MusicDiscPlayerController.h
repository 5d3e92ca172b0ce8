#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"

#include <string>

namespace VidorudIvode {
class AnimationsController;
class ClickActionStateChanger;
class ItemBase;
class ItemsContainer;
} // namespace VidorudIvode

namespace SoundSystem {

/// A record player or jukebox: its music replaces the room's while it is on. Inserting a disc switches it on; without a
/// disc it switches itself off.
class MusicDiscPlayerController final : public engine::Component {
public:
    void TurnOffMusicDiscPlayer();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Destroyed() override;

private:
    void OnClickStateChanged(int state, bool playerClicked);
    void OnDiscPlaced(VidorudIvode::ItemBase& disc, bool onSceneStart);
    void OnDiscRemoved(VidorudIvode::ItemBase& disc);
    void StartPlaying();
    void StopPlaying();

    engine::Ref<VidorudIvode::ItemBase> selfItem;
    engine::Ref<VidorudIvode::ClickActionStateChanger> stateChanger; // off in the first state
    engine::Ref<VidorudIvode::ItemsContainer> container;             // the disc slot
    engine::Ref<VidorudIvode::AnimationsController> animController;  // optional
    std::string playStartAnim;
    std::string playLoopAnim;
    std::string playStopAnim;

    bool hasStarted = false;
    AudioClipName playing{};
};

} // namespace SoundSystem
