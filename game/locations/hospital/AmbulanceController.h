#pragma once

#include "engine/particles/ParticleSystem.h"
#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"

#include <vector>

namespace VidorudIvode {

class ClickActionStateChanger;
class ClickHandler;
class PositionRecorder;

struct CallButton {
    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<engine::Object> canPressVisual;
    engine::Ref<engine::Object> currAnimatingVisual; // shown during the drive that it started

    void Fields(engine::FieldVisitor& f);
};

/// The ambulance at the hospital's door. One button sends it away, the other calls it back.
class AmbulanceController final : public engine::Component {
public:
    static constexpr const char* AMUBLANCE_STATE_KEY = "ambulance_state"; // 1: away

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override; // only during a drive

private:
    enum class State { Parked, DrivingAway, Away, DrivingBack };

    void SetState(State newState);
    void Drive(bool away);
    void CloseDoors(bool playerClicked) const;

    CallButton showButton;
    CallButton hideButton;
    engine::Ref<PositionRecorder> ambulancePosRecorder; // initial: parked; target: away
    float hideAnimDuration = 0;
    float showAnimDuration = 0;
    float hideWheelRotateSpeed = 0; // degrees a frame
    float showWheelRotateSpeed = 0;
    std::vector<engine::Ref<engine::Object>> wheelsGO;
    std::vector<engine::Ref<ClickActionStateChanger>> doorStateChangers;
    engine::Ref<ClickActionStateChanger> frontLight;
    std::vector<engine::Ref<engine::ParticleSystem>> tireDustParticles;
    SoundSystem::AudioClipName ambulanceDriveIn{};
    SoundSystem::AudioClipName ambulanceDriveOut{};

    State state = State::Parked;
};

} // namespace VidorudIvode
