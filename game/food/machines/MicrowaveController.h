#pragma once

#include "engine/scene/Component.h"
#include "game/placement/Forward.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

class ClickActionStateChanger;
class FadeEffect;
class ShakeEffect;

/// When the player shuts the door on something, heats it for a while and then cooks it one step further.
class MicrowaveController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnDoorStateChanged(int state, bool playerClicked);
    void StartHeating();
    void StopHeating();
    void FinishHeating();

    float heatingDuration = 0;
    engine::Ref<ClickActionStateChanger> clickStateChanger; // the door
    engine::Ref<ItemsContainer> itemsContainer;
    engine::Ref<FadeEffect> redLightFade;
    engine::Ref<ShakeEffect> shakeEffect; // optional
    bool sendAnalytics = true;

    int delayedTweenId = -1;
    SoundSystem::LoopingSound hum;
};

} // namespace VidorudIvode
