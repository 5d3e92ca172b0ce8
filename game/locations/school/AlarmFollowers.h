#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

class AnimationsController;

/// A loudspeaker that moves while the school's alarm rings.
class AnnouncementSpeakerController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnAlarmStateChanged(int state);

    engine::Ref<AnimationsController> skeletonAnimation;
    std::string onAnimation;
    std::string offAnimation;
};

/// Rains while the school's alarm rings.
class FireSprinklerController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnAlarmStateChanged(int state);

    engine::Ref<engine::ParticleSystem> sprinklerParticles;
};

} // namespace VidorudIvode
