/*
 * Declares a component that turns a click state and a held state into a glow, a hum and an
 * animation. Refresh chooses the look, Show applies it and PlaySoundLoop changes the sound; the
 * playing clip is the one thing remembered between calls.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/AudioClipName.h"
#include "game/sound/Sounds.h"

#include <string>

namespace LightsSystem {
class LightSource;
}

namespace VidorudIvode {

class AnimationsController;
class ClickActionStateChanger;
class DragControllerBase;
class ItemDraggable;

/// A ball that glows and hums while it is on, more strongly under a finger or in a hand.
class PlasmaBallController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    // None stands for a ball that is off, with neither light emitting.
    enum class LightState { None = 0, Weak = 1, Intense = 2 };
    static constexpr auto PLASMA_STRONG_AUDIO_CLIP = SoundSystem::AudioClipName::SFX_PlasmaBallStrong;
    static constexpr auto PLASMA_WEAK_AUDIO_CLIP = SoundSystem::AudioClipName::SFX_PlasmaBallWeak;

    void Refresh();
    void Show(LightState light);
    void PlaySoundLoop(SoundSystem::AudioClipName clip); // None: silence

    engine::Ref<ItemDraggable> selfItem;
    engine::Ref<DragControllerBase> dragController;
    engine::Ref<ClickActionStateChanger> stateChanger; // on in state 1
    engine::Ref<AnimationsController> animController;
    // At most one of the two lights emits at a time.
    engine::Ref<LightsSystem::LightSource> lightSourceWeak;
    engine::Ref<LightsSystem::LightSource> lightSourceIntense;
    std::string deactivedAnimation;
    std::string stationaryAnimation;
    std::string activeAnimation;

    SoundSystem::LoopingSound hum;
    // What the hum was last started with. It begins as None, so a ball that starts switched off
    // leaves the hum untouched.
    SoundSystem::AudioClipName currentAudioClip = SoundSystem::AudioClipName::None;
};

} // namespace VidorudIvode
