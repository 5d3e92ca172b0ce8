#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/ISavableComponent.h"

#include <string>

namespace engine {
class Skeleton;
}

namespace VidorudIvode {

/// Remembers which clip a creature was playing on track 0.
class AnimationDataSavableComponent final : public engine::Component, public ISavableComponent {
public:
    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::string CurrentClip() const; // empty when nothing plays

    engine::Ref<engine::Skeleton> skeletonAnimation;
    std::string animGettingPetted; // is saved as animHoldIdle
    std::string animHoldIdle;
};

} // namespace VidorudIvode
