#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "engine/skeleton/Forward.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/names/TrackName.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"
#include "game/placement/Forward.h"

#include <memory>
#include <vector>

namespace VidorudIvode {

ENGINE_ENUM(AvatarDirection, None, Default, Flipped)

/// How an avatar reacts to being put on a placement.
struct PlacementReactionData {
    std::vector<engine::Ref<AnimationData>> animationsData;
    engine::Vec2 offset; // seat offset
    bool useCustomOffsetForToddler = false;
    engine::Vec2 toddlerOffset;
    AvatarState avatarState = AvatarState::Idle;
    bool randomAnimation = true;
    AvatarDirection avatarDirection = AvatarDirection::None;
    int defaultAnimationIndex = 0;
    std::vector<TrackName> disabledAnimationsTracks;
    std::vector<engine::Ref<AnimationData>> disabledAnimations;
    bool blockAvatarIfHoldsToddler = false;
    bool hidesHands = false; // furniture is in front of them, so things are held up beside the body

    // Of the last flight that ended here.
    float FallDistance = 0;
    engine::Ref<PlacementBase> TargetPlacement;
    engine::Ref<AnimationController> animationController; // set by the hands, for TryPlayAnimation

    /// A list with the sit pose gains the alternative sit poses when it is first read.
    const std::vector<engine::Ref<AnimationData>>& GetAnimationsData();
    /// Reports empty entries, and makes the state Sit when an animation is a sitting one.
    void Validate();
    bool IsAnyPlacementAnimationActive(const AnimationController& controller);
    /// Plays it on `animationController` unless it is already active. Returns the entry of its track.
    std::shared_ptr<engine::TrackEntry> TryPlayAnimation(AnimationData& animation) const;
    bool HasPlacementAnimations() const { return !animationsData.empty(); }
    bool IsSeat() const; // or a place to lie on
    /// Whether it plays or forbids animations.
    bool DecidesPoses() const;
    /// Removes the animations that are disabled on this placement.
    void RemoveUnavailableAnimations(std::vector<engine::Ref<AnimationData>>& animations) const;
    /// An animation that suits the avatar's age and held items, or null.
    AnimationData* GetPlacementAnimation(const AnimationController& controller);
    bool CanAddAvatar(ItemBase& avatar) const;
    /// Turns the avatar to the placement's direction, allowing for a mirrored container.
    void TrySetAvatarDirection(ItemBase& avatar) const;
    /// Whether avatars in that container get the default orientation. Only if there is a direction.
    bool IsDefaultOrientationIn(const ItemsContainer* container) const;
    engine::Vec2 GetOffsetForAvatar(const SavableAvatar& avatar) const;

    void Fields(engine::FieldVisitor& f);

private:
    bool isInitialized = false; // the sit variants were added
};

} // namespace VidorudIvode
