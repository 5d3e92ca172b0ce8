#pragma once

#include "engine/core/Delegate.h"
#include "engine/particles/ParticleSystem.h"
#include "game/animation/AnimationsController.h"
#include "game/core/MonoSingleton.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// A request to play one building's construction animation.
struct BuildingAnimationRequest {
    std::vector<engine::Ref<AnimationsController>> buildingAnimationControllers;
    std::vector<std::string> buildingAnimations; // one clip per controller
    engine::Ref<engine::ParticleSystem> buildingDoneParticles;
    engine::Delegate<bool> setBuildingActiveAction;
    std::string buildingAnimationSaveKey;
    float targetAngle = 0; // town rotation that shows the building
    float worldPositionX = 0;

    bool operator==(const BuildingAnimationRequest&) const = default;
};

/// Plays the construction of new buildings one at a time, from left to right: rotates the town there, plays the clips,
/// then activates the building and saves that.
class MainMapBuildingAnimationController final : public MonoSingleton<MainMapBuildingAnimationController> {
public:
    static constexpr float SCROLL_DURATION = 1.5f;
    static constexpr float WAIT_BEFORE_ANIMATION = 1.85f;

    void AddBuildingAnimationSequence(BuildingAnimationRequest request);

    void Fields(engine::FieldVisitor& f) override;
    void Update() override;

private:
    BuildingAnimationRequest TakeLeftmost();
    engine::Routine Play(BuildingAnimationRequest request);
    engine::Routine TurnTownTo(float targetAngle);
    static void TurnTown(float angle);
    static void PlayClips(const BuildingAnimationRequest& request);
    static void BlockInput(bool block);

    std::vector<BuildingAnimationRequest> animationQueue;
    bool isPlaying = false;
};

} // namespace VidorudIvode
