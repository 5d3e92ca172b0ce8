#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/time/Curve.h"
#include "game/locations/park/skating/SkateRampData.h"

#include <memory>
#include <optional>
#include <vector>

namespace engine {
class Object;
class SplineContainer;
class TrackEntry;
} // namespace engine

namespace VidorudIvode {

class SavableAvatar;

/// One rider's run along a ramp: moves a target object along the spline, with the rider as its child. The ramp
/// pools these, and steps them once a frame.
class SkateRampInteractionInstance final : public engine::Referable {
public:
    using Events = std::vector<SkateRampProgressEvent>;

    struct Settings {
        float duration = 2; // of one run, from end to end
        float rotationSmoothTime = 0.05f;
        Events progressEvents;
        std::optional<Events> progressEventsBackwards; // without them, the forward events serve both ways
        engine::Curve movementSpeedCurve;              // time share to progress; rises from 0 to 1
    };

    SkateRampInteractionInstance(engine::SplineContainer* spline, engine::Object* target, bool loop, bool alwaysUpward,
                                 Settings settings);

    void ModifyInitialData(SkateRampAnimationType type, Settings newSettings);
    /// Binds a rider without starting. `moved` is the skateboard, or the avatar itself on rollerblades.
    void SetData(engine::Object& moved, SavableAvatar& rider, SkateRampAnimationType type);
    /// 0 starts at the beginning of the rider's direction. Events that lie behind the progress fire at once.
    void StartInteraction(float initialProgress);
    void UpdateSplinePosition();
    /// Stops at once and unbinds, without OnInteractionComplete. The rider stays the target's child.
    void StopInteraction();

    bool InUse() const { return inUse; }
    engine::Object* InteractingTransform() const;
    SavableAvatar* Avatar() const;
    SkateRampAnimationType SkatingAnimationType() const { return animationType; }

    /// A ride that does not loop has reached its end. Cleared when the rider is unbound.
    engine::Event<SkateRampInteractionInstance&> OnInteractionComplete;

private:
    static constexpr float MIX_DURATION = 0.2f;

    bool CanRun() const;
    float TimeShareAt(float progress) const;
    void UpdateRotation();
    void KeepFacing();
    void FirePassedEvents(float progress);
    void Fire(SkateRampEvent& event);
    void PlayEventAnimation(AnimationData& animation);
    void ReturnToDefaultAfter(std::shared_ptr<engine::TrackEntry> entry);
    void PlayDefaultAnimation(engine::TrackEntry&);
    void Reverse();
    void Complete();
    void Stop(bool instant);
    void ClearData();

    engine::Ref<engine::SplineContainer> splineContainer;
    engine::Ref<engine::Object> target;
    bool loopInteraction;
    bool alwaysUpwardRotation;
    Settings settings;

    engine::Ref<engine::Object> interactingTransform;
    engine::Ref<SavableAvatar> avatar;
    SkateRampAnimationType animationType = SkateRampAnimationType::Skateboard;
    bool inUse = false;
    bool movingForward = true;
    bool updateRotation = true;
    bool useManualTargetRotation = false;
    float manualTargetRotation = 0;
    float elapsedTime = 0; // runs backwards on the way back
    float lastProgress = 0;
    float targetFlipXSign = 1;
    engine::Vec3 lastPos;
    std::shared_ptr<engine::TrackEntry> lastEventEntry;
};

} // namespace VidorudIvode
