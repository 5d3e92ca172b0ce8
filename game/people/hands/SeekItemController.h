#pragma once

#include "engine/time/Curve.h"
#include "game/core/names/AvatarEnums.h"
#include "game/items/actions/ActionBase.h"
#include "game/people/animation/Forward.h"
#include "game/people/hands/Forward.h"
#include "game/placement/Forward.h"

#include <string>

namespace engine {
class BoneHandle;
class BoxCollider;
} // namespace engine

namespace VidorudIvode {

/// Makes one empty hand reach for an item that is dragged near it, and glide back afterwards. An item
/// with a seek animation gets that animation instead.
class SeekItemController final : public ActionBase {
public:
    void Init(SeekItemsManager& manager);
    bool IsActionActive() const { return isActionActive; }
    /// Gives the hand back to the animation at once.
    void SetFollowBoneMode();

    ActivateTime GetActivateTime() const override;
    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase& other) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Update() override;

private:
    bool IsAllowedItemType(const ItemBase& other) const;
    bool CannotSeekWithBothHands(ItemBase& other) const;
    bool IsLeftToOtherHand(ItemBase& other) const;
    bool IsAvatarPlacedIn(const ItemBase& other) const;
    float DistanceAhead(const engine::Transform& transform) const;

    bool TryPlayCustomSeekAnimation(ItemBase& other);
    void StopSeeking();
    void TakeOverBone();
    void MoveTowardsItem();
    void ReturnStep();
    void UpdateFlippedHandPose();
    void ClearFlippedHandPose();

    engine::Ref<engine::BoneHandle> skeletonUtilityBone; // switched off while the animation has the hand
    engine::Ref<ItemsContainer> itemsContainer;
    engine::Ref<AnimationController> animationController;
    bool allowPet = false;
    AnimatedBodyPart animatedBodyPart = AnimatedBodyPart::LeftArm;
    engine::Ref<SeekItemController> otherHandController;
    engine::Ref<engine::BoxCollider> seekCollider; // the hand stays inside it
    engine::Curve returnAlphaCurve{{{0, 0}, {1, 1}}};
    std::string flippedHandAnimation; // a clip, for a left hand that reaches behind the avatar

    engine::Ref<SeekItemsManager> seekItemsManager;
    engine::Ref<ItemBase> item; // being sought
    engine::Vec3 initialBoneLocalPosition;
    float returnAlphaTime = 0;
    float returnSpeed = 0;
    bool isReturningToInitialPos = false;
    bool isHandAnimationActive = false;
    bool isActionActive = false;
};

} // namespace VidorudIvode
