#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"
#include "game/sound/AlarmLoop.h"

namespace VidorudIvode {

class ClickActionStateChanger;

/// The fire alarm's switch. It rings on between the school's indoor scenes, which carry the switch's
/// state over by a link, and is off for a player who comes from anywhere else.
class SchoolAlarmController final : public engine::Component {
public:
    /// Raised for changes by the player, and once as a scene starts. Subscribe at creation.
    static engine::Event<int>& OnAlarmStateChanged();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override { TryResettingAlarm(); }

private:
    void TryResettingAlarm();
    void OnClickStateChanged(int state, bool playerClicked);

    engine::Ref<ClickActionStateChanger> clickActionStateChanger;
    engine::Ref<engine::Object> onButton;
    engine::Ref<engine::Object> offButton;
    SoundSystem::AudioClipName alarmAudioClipName{};

    SoundSystem::AlarmLoop alarm;
};

} // namespace VidorudIvode
