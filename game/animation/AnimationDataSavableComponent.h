#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"

#include <string>

namespace engine {
class Skeleton;
}

namespace VidorudIvode {

struct AnimationRecord {
    std::string animationName;
    void Fields(engine::FieldVisitor& f) { f("animationName", animationName); }
};

/// Remembers which clip a creature was playing on track 0.
class AnimationDataSavableComponent final : public engine::Component, public SavableComponent<AnimationRecord> {
public:
    AnimationRecord State() const override;
    void Restore(const AnimationRecord& record) override;
    std::string GetComponentDataJSON() const override; // empty when nothing plays
    ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::string CurrentClip() const; // empty when nothing plays

    engine::Ref<engine::Skeleton> skeletonAnimation;
    std::string animGettingPetted; // is saved as animHoldIdle
    std::string animHoldIdle;
};

} // namespace VidorudIvode
