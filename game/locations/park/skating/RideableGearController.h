#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/core/names/AvatarEnums.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"
#include "game/people/body/walking/AnimationCycle.h"
#include "game/placement/Forward.h"

#include <vector>

namespace engine {
class BoneFollower;
class BoxCollider;
struct PointerEvent;
} // namespace engine

namespace VidorudIvode {

class ActionFullyRotate;
class DragController;
class SavableAvatar;

/// An item that an avatar stands on and rides, such as a skateboard. The rider walks with the gear's cycles, the
/// gear's picture follows one of the rider's bones, and whoever lifts the rider lifts both. Taken by its deck, the gear
/// leaves the rider behind; let go over a seat, a door or a ride, the rider steps off and takes it.
class RideableGearController final : public engine::Component {
public:
    ItemDraggable& GetItemBase() const { return *itemBase; }
    OverlapInteraction* GetOverlapInteraction() const { return overlapInteraction.Get(); }
    SavableAvatar* CurrentAvatar() const { return currentAvatar.Get(); } // also one who is too young to ride
    bool IsAvatarAvailable() const;
    AnimationController* AvatarAnimationController() const;

    void SetCustomWalkCycles();
    void RefreshCustomIdleOverride();

    engine::Event<RideableGearController&, SavableAvatar&> OnAvatarPlaced; // only for an allowed age
    engine::Event<RideableGearController&, SavableAvatar&> OnAvatarRemoved;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    struct BoundsData {
        float offsetY = 0;
        float sizeY = 0;
    };

    void OnItemPlacementStart(ItemBase& item, bool onSceneStart);
    void OnItemLanded(ItemBase& item);
    void OnItemRemoved(ItemBase& item);
    void OnDragStarted();
    void OnDragStopped();
    void OnGearLanded(ItemBase& item);
    SavableAvatar* FindPersonUnderGear() const;
    ActionBase* FindPlaceForRider() const;
    void EnlargeBounds();
    void SetBounds(BoundsData bounds);
    void FollowTouches(SavableAvatar& rider, bool on);
    void OnRiderPressed(const engine::PointerEvent& event);
    void OnRiderReleased(const engine::PointerEvent& event);
    void ForwardClick();

    engine::Ref<ItemDraggable> itemBase;
    engine::Ref<OverlapInteraction> overlapInteraction;
    engine::Ref<engine::BoxCollider> boundsBoxCollider2D;
    engine::Ref<ActionFullyRotate> actionFullyRotate; // optional
    float boundsWithAvatarOffsetY = 0;
    float boundsWithAvatarSizeY = 0;
    bool defaultGearVisualOrientationRight = true;
    engine::Vec3 gearOffset; // of the picture from the followed bone
    std::vector<AnimationCycle> customAnimationCycles;
    engine::Ref<PlacementBase> placementBase;
    engine::Ref<DragController> dragController;
    engine::Ref<engine::BoneFollower> boneFollower;
    engine::Ref<engine::Object> gearVisualTransform;
    AvatarAgeCategory allowedAvatarAge = AvatarAgeCategory::Adult;

    engine::Ref<SavableAvatar> currentAvatar;
    engine::Ref<SavableAvatar> nextRider; // it was let go over this person
    BoundsData originalBoundsData;
};

} // namespace VidorudIvode
