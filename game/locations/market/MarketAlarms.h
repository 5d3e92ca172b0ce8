#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"
#include "game/items/Forward.h"
#include "game/sound/AlarmLoop.h"

#include <vector>

namespace LightsSystem {
class LightSource;
}

namespace engine {
class SpriteRenderer;
}

namespace VidorudIvode {

class ClickActionStateChanger;
class FadeBlinkingEffect;

/// The security room's alarm button under its flip cover. It rings on for a player who comes from the hall.
class AlarmButtonController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override { TryResettingAlarm(); }

private:
    void TryResettingAlarm();
    void OnCoverStateChanged(int state, bool playerClicked);
    void OnButtonStateChanged(int state, bool playerClicked);

    engine::Ref<ClickActionStateChanger> coverClickActionStateChanger;
    engine::Ref<ClickActionStateChanger> alarmButtonClickActionStateChanger;
    engine::Ref<ClickHandler> alarmButtonClickHandler;
    engine::Ref<engine::SpriteRenderer> alarmLampSpriteRenderer;
    engine::Ref<FadeBlinkingEffect> alarmLampBlinkingEffect;
    engine::Ref<FadeBlinkingEffect> screenBlinkingEffect;
    std::vector<engine::Ref<LightsSystem::LightSource>> alarmLightSources;
    SoundSystem::AudioClipName alarmAudioClipName{};

    SoundSystem::AlarmLoop alarm;
};

/// The hall's alarm display. It rings on for a player who comes from a back room.
class AlarmButtonMainAreaController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override { TryResettingAlarm(); }

private:
    void TryResettingAlarm();
    void OnStateChanged(int state, bool playerClicked);

    engine::Ref<ClickActionStateChanger> stateChanger;
    engine::Ref<FadeBlinkingEffect> screenBlinkingEffect;
    std::vector<engine::Ref<engine::Object>> enableObjects; // shown while it is on
    SoundSystem::AudioClipName alarmAudioClipName{};

    SoundSystem::AlarmLoop alarm;
};

} // namespace VidorudIvode
