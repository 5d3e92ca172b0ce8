#pragma once

#include "engine/physics/Collider.h"
#include "game/locations/hospital/rooftop/MedicopterController.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class ClickHandler;
class PlacementBase;

/// Plays the rotor's clips. Without a skeleton it does nothing.
class HelicopterRotorController final : public engine::Component {
public:
    void StopRotorAnimation() const;
    void StartFlyingRotorAnimation() const;
    /// The landing waits for the returned entry; null without a skeleton.
    engine::Tracks::Entry StartFlyingRotorAnimationEnd() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Tracks::Entry Play(const std::string& clip, bool loop) const;

    engine::Ref<engine::Skeleton> rotorSkeletonDataPath;
    std::string rotorStartAnimation;
    std::string rotorLoopAnimation;
    std::string rotorEndAnimation;
    std::string rotorOffAnimation;
};

/// The pad under the helicopter, which takes items only while that is away.
class MedicopterLandingPlacement final : public engine::Component {
public:
    /// Also moves everything off the pad.
    void DisablePlacement() const;
    void EnablePlacement() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<PlacementBase> placementBase;
};

/// The button that sends the helicopter away and calls it back. It is dark during a flight.
class MedicopterButtonController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void Show(MedicopterState state);
    void OnClick();

    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<engine::Object> onButtonRenderer;
};

/// Switches the walkable ground with the helicopter's state. During a flight both sets are off.
class MedicopterWalkableAreaController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void Apply(MedicopterState state);

    std::vector<engine::Ref<engine::Collider>> medicopterLandedColliders;
    std::vector<engine::Ref<engine::Collider>> medicopterOffscreenColliders;
};

} // namespace VidorudIvode
