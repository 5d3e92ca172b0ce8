#pragma once

#include "game/people/animation/data/AnimationData.h"

namespace VidorudIvode {

/// Decides whether an avatar may play an animation right now.
class AnimationConditionBase : public engine::Asset {
public:
    /// `currentItem` is the held item that offers the animation, or null.
    virtual bool IsAvailable(ItemBase* /*currentItem*/, AnimationController&) const { return true; }
    /// Re-checked for running animations whenever the avatar puts something on.
    virtual bool IsAvailableWithStylingItems(AnimationController&) const { return true; }
    /// What the pose panel offers instead.
    AnimationData* FallbackAnimation() const { return fallbackAnimation.Get(); }

    void Fields(engine::FieldVisitor& f) override { f("fallbackAnimation", fallbackAnimation); }

private:
    engine::Ref<AnimationData> fallbackAnimation;
};

} // namespace VidorudIvode
