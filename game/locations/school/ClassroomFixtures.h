#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Tween.h"
#include "game/core/names/AudioClipName.h"

#include <vector>

namespace VidorudIvode {

class ClickActionStateChanger;
class ClickHandler;
class ClickPointerEvents;

/// A screen that is pulled down in two legs: with its handle to the middle, then alone. What is behind it takes no
/// taps while it is down.
class ProjectorController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    static constexpr auto OPENING_AUDIO_CLIP = SoundSystem::AudioClipName::SFX_SmartBoardOpen;
    static constexpr auto CLOSING_AUDIO_CLIP = SoundSystem::AudioClipName::SFX_SmartBoardClose;
    using ObjectRef = engine::Ref<engine::Object>;

    void OnStateChangeAction(int state, bool isPlayerClicked);
    void PullCord();
    void PullDown();
    void RollUp();

    engine::Ref<ClickActionStateChanger> stateChanger; // rolled up in state 0
    ObjectRef projectorHandle;
    ObjectRef projectorBg;
    ObjectRef startPos; // markers, of which the local positions count
    ObjectRef midPos;
    ObjectRef endPos;
    float startMidMoveDuration = 0;
    float midEndMoveDuration = 0;
    float midEndStuckMoveDuration = 0; // once in a hundred pulls
    std::vector<engine::Ref<ClickHandler>> disableClickHandlers;
    engine::Ref<ClickPointerEvents> cord; // answers a pull like a tap

    bool isCordPulled = false; // by the current touch
};

/// A picture that lights up for a moment on each tap.
class ScienceWallFrameController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnClick();
    void SetLit(bool lit) const;

    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<engine::Object> offVisual;
    engine::Ref<engine::Object> onVisual;
    float onDuration = 0;

    int onTweenId = -1;
};

} // namespace VidorudIvode
