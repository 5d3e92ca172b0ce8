#pragma once

#include "game/people/animation/data/AnimationActionBase.h"
#include "game/people/animation/data/AnimationData.h"

namespace VidorudIvode {

// Animation actions on the avatar's other animations.

/// Pauses a track, or resumes what is paused there.
class AnimationActionPauseAnimationTrack final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    TrackName trackName = TrackName::None;
    bool pause = false;
};

/// Slows the clip down by the height value: the shorter the avatar, the slower.
class AnimationActionSetTimeScaleByAvatarAlpha final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    float multiplier = 0.5f;
};

/// Stops an animation with its ending, if it is active.
class AnimationActionStopAnimation final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<AnimationData> animationData;
};

/// Stops a track without an ending.
class AnimationActionStopAnimationTrack final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    TrackName animationTrack = TrackName::None;
};

/// Lets the avatar walk, or keeps it from walking.
class AnimationActionToggleCharacterWalkController final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    bool enable = false;
};

/// Loops offset clips while the avatar is on one of some items or plays one of some animations; else stops them.
class OverrideOffset final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    struct AnimationOffset {
        engine::Ref<AnimationData> Animation;
        TrackName track = TrackName::None;
        std::string suffix;

        std::string FullAnimationName() const { return Animation->MainAnimationName() + suffix; }
        void Fields(engine::FieldVisitor& f);
    };

    bool Applies(const AnimationController& controller) const;

    AnimationData::List isAnyAnimationActive;
    std::vector<AnimationOffset> offsets;
    std::vector<std::string> prefabNames;
};

} // namespace VidorudIvode
