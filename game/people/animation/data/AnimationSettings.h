#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Vec.h"
#include "game/people/animation/Forward.h"

namespace VidorudIvode {

/// A marker in an animation's `customSettings`. Most kinds carry nothing but their type.
class AnimationSettingBase : public engine::Asset {};

/// Target and duration of the "rotate_item" event.
class AnimationParamsItemRotate final : public AnimationSettingBase {
public:
    float duration = 0;
    engine::Vec3 rotation;

    void Fields(engine::FieldVisitor& f) override;
};

/// The emotion that the "enable_emotion" event plays.
class AnimationSettingEnableEmotion final : public AnimationSettingBase {
public:
    void PlayAnimation(AnimationController& controller) const;
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<AnimationData> animationData;
};

/// The animation starts when its item lands in the hand that it animates.
class AnimationSettingSetAnimationOnPlacedInHand final : public AnimationSettingBase {
public:
    void TrySetAnimation(AnimationController& controller, AnimationData& data) const;
};

// clang-format off
/// Every plain marker; expanded once here to declare them, and once to register them.
#define ANIMATION_MARKER_SETTINGS(X) \
    /* How the clips play. */ \
    X(AnimationSettinIsSittingAnimation) /* has no ending, and makes a placement a seat */ \
    X(AnimationSettingCompleteLoopAnimationBeforeEndAnimation) \
    X(AnimationSettingDisableMixing) /* the start clip cuts in instead of being queued */ \
    X(AnimationSettingForcePlayEndAnimation) \
    X(AnimationSettingIsCustomIdle) \
    X(AnimationSettingSkipStartEnd) \
    /* Dragging, placing and saving the avatar. */ \
    X(AnimationSettingAllowInAvatarSelection) \
    X(AnimationSettingAllowParentChange) \
    X(AnimationSettingDoNotPlayAfterSceneChange) \
    X(AnimationSettingDropHeldItems) \
    X(AnimationSettingDropItemFromCharacterSelection) \
    X(AnimationSettingHorizontalRotation) /* the avatar lies down: its bounds turn */ \
    X(AnimationSettingIsPlacementOnlyAnimation) \
    X(AnimationSettingPersistOnDrag) \
    /* Hands and held items. */ \
    X(AnimationControllerIsSeekAnimation) \
    X(AnimationSettingBlockHandsPlacements) \
    X(AnimationSettingBlockLeftHandPlacements) \
    X(AnimationSettingBlockPlacementsWhileAnimationIsPlaying) \
    X(AnimationSettingBlockRightHandPlacements) \
    X(AnimationSettingCanOnlyBePlacedInAnimatedHand) \
    X(AnimationSettingDisableItemInteractions) \
    X(AnimationSettingHandsOnBar) /* a full left hand is held aside */ \
    X(AnimationSettingHoldWithBothHands) \
    X(AnimationSettingPlayItemAnimOnlyInAnimatedHand) \
    X(AnimationSettingPlayOnDressupAction) \
    X(AnimationSettingPlayOnPlacedInMouth) \
    X(AnimationSettingRemoveItemsFromBothHandsBeforeAnimationStart) \
    X(AnimationSettingRequireSpecificItemInHand) \
    X(AnimationSettingRestartOnItemReceived) \
    X(AnimationSettingSoftFollow) \
    /* Look. */ \
    X(AnimationSettingDoNotResetLayersOnAnimationInterrupOrFinish) \
    X(AnimationSettingHandleLayerChangeEventOnStart) \
    X(AnimationSettingIsStylingItemAnimation) /* offered by something worn */ \
    X(AnimationSettingRemoveClothes) \
    X(AnimationSettingSetDefaultMouth) \
    /* The pose panel. */ \
    X(AnimationSettingCallStartActionsOnly) \
    X(AnimationSettingHasPredefinedIcon) \
    X(AnimationSettingShowFullIcon) \
    X(AnimationSettingShowLoopIcon) \
    X(AnimationSettingSkipPreviousAnimationEnd) \
    X(AnimationSettingSkipStartAnimationInAnimationSelection) \
    X(AnimationSettingStopIncompatibleAnimations)

#define DECLARE_SETTING(Name) class Name final : public AnimationSettingBase {};
ANIMATION_MARKER_SETTINGS(DECLARE_SETTING)
#undef DECLARE_SETTING
// clang-format on

} // namespace VidorudIvode
