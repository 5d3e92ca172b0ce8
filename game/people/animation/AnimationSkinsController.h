#pragma once

#include "engine/skeleton/Forward.h"
#include "game/people/animation/data/AnimationData.h"

namespace VidorudIvode {

/// Shows what animations change of an avatar's look: item skins, an emote's face, the talking mouth.
/// Owned by the animation controller, whose events it follows.
class AnimationSkinsController final : public engine::Referable {
public:
    explicit AnimationSkinsController(AnimationController& owner);

private:
    void OnAnimationStart(AnimationData& data, engine::TrackEntry& entry, bool skipStart);
    void OnAnimationStop(AnimationData& data);
    void OnAnimationRemove(AnimationData& data);
    void OnAnimationPause(AnimationData& data, bool paused);

    void ShowItemSkins(const AnimationData& data) const;
    void ShowFace(const AnimationData& started) const;
    void UpdateMouth(const AnimationData& started) const;
    void ReEnableEmoteMouth() const;

    AnimationController& animationController;
    engine::Ref<AnimationData> activeEmotionsAnimation;
};

} // namespace VidorudIvode
