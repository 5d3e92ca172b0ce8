#pragma once

#include "engine/scene/Component.h"
#include "game/locations/park/skating/SkateRampInteractionInstance.h"
#include "game/placement/Forward.h"

#include <memory>
#include <optional>
#include <vector>

namespace VidorudIvode {

class RideableGearController;

/// Decides who rides the ramp, and when. A rider on an edge waits until it plays a start animation; one dropped
/// into the middle starts at once; those who are found at load start anywhere. See docs/park-rides.md.
class SkateRampController final : public engine::Component {
public:
    using Ride = SkateRampInteractionInstance;

    const std::vector<engine::Ref<SavableAvatar>>& ReadyAvatars() const { return readyAvatars; }
    bool IsReady(const SavableAvatar& avatar) const;
    /// The running ride of that avatar, or null.
    Ride* RideOf(const SavableAvatar* avatar) const;

    void OnAvatarRemovedFromGear(RideableGearController& gear, SavableAvatar& avatar);
    /// Drops the item where it is, but not onto the ramp, nor onto the gear.
    void FindNewPlacementAtCurrentSpot(ItemDraggable& item, const RideableGearController* gear = nullptr);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override;

private:
    /// An item that arrives or leaves, as a rider.
    struct PlacementData {
        SkateRampAnimationType type;
        SavableAvatar* avatar;        // null for gear without a rider
        RideableGearController* gear; // null on rollerblades
    };

    static std::optional<PlacementData> GetRemovalData(const ItemBase& item);
    std::optional<PlacementData> GetPlacementData(const ItemBase& item) const;

    // Arrivals and departures (SkateRampController.Riders.cpp)
    void OnItemsLoaded();
    void OnPlacedOnEdge(ItemBase& item);
    void OnPlacedInMiddle(ItemBase& item);
    void OnItemRemoved(ItemBase& item);
    void ReadyOnRollerblades(SavableAvatar& avatar);
    void ReadyOnSkateboard(RideableGearController& gear, SavableAvatar& avatar);
    void WatchRider(RideableGearController& gear);
    void AwaitRider(RideableGearController& gear);
    void AddReady(SavableAvatar& avatar);
    bool RemoveReady(SavableAvatar& avatar);
    void OnAnimationStart(AnimationData& animation, engine::TrackEntry& entry, bool);

    // The pool
    void StartRide(SavableAvatar& avatar, float progress);
    Ride* TakeRide();
    void LinkKeys();
    void OnRideComplete(Ride& ride);

    std::vector<engine::Ref<PlacementBase>> startPlacements;
    std::vector<engine::Ref<PlacementBase>> rampStartFromMiddleActions;
    std::vector<engine::Ref<OverlapInteraction>> overlapInteractions;
    engine::Ref<engine::SplineContainer> splineContainer;
    engine::Ref<SkateRampDefaultAnimationData> rampAnimationData;
    bool alwaysUpwardRotation = false;
    float duration = 2;
    float rotationSmoothTime = 0.05f;
    engine::Curve movementSpeedCurve;
    Ride::Events progressEvents;
    bool loopInteraction = false;
    bool useSeperateEventsForBackwardsMovement = false;
    Ride::Events backwardsProgressEvents;
    engine::Ref<engine::Object> interactionParent; // of the rides' targets
    engine::Ref<engine::Object> eventItemParent;   // of the keys that events drop

    std::vector<engine::Ref<SavableAvatar>> readyAvatars;
    std::vector<std::unique_ptr<Ride>> interactionInstances; // never shrinks
};

} // namespace VidorudIvode
