#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "game/core/names/AvatarEnums.h"
#include "game/items/Forward.h"
#include "game/people/animation/AnimationData.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

class SavableAvatar;

ENGINE_ENUM(AvatarDirection, None, Default, Flipped)

/// How a person reacts to being put somewhere.
struct PlacementReactionData {
    std::vector<engine::Ref<AnimationData>> animationsData;
    engine::Vec2 offset; // of the seat
    bool useCustomOffsetForToddler = false;
    engine::Vec2 toddlerOffset;
    AvatarState avatarState = AvatarState::Idle;
    bool randomAnimation = true;
    AvatarDirection avatarDirection = AvatarDirection::None;
    int defaultAnimationIndex = 0;
    std::vector<TrackName> disabledAnimationsTracks;
    std::vector<engine::Ref<AnimationData>> disabledAnimations;
    bool blockAvatarIfHoldsToddler = false;

    // Of the last flight that ended here.
    float FallDistance = 0;
    engine::Ref<PlacementBase> TargetPlacement;

    bool HasPlacementAnimations() const { return !animationsData.empty(); }
    /// Takes out what people cannot do here of their own accord.
    void RemoveUnavailableAnimations(std::vector<engine::Ref<AnimationData>>& animations) const;
    /// One that suits the person's age, or none.
    AnimationData* GetPlacementAnimation(const SavableAvatar& avatar);
    bool CanAddAvatar(ItemBase& avatar) const;
    /// Turns the person as the place wants it, which may itself be mirrored.
    void TrySetAvatarDirection(ItemBase& avatar) const;
    engine::Vec2 GetOffsetForAvatar(const SavableAvatar& avatar) const;

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
