#pragma once

#include "engine/core/Vec.h"
#include "game/people/animation/events/EventActionBase.h"

namespace VidorudIvode {

class SoccerGoalController;
class ThrowData;

/// What the events that send something flying share. An unflipped avatar faces +x.
class ThrowEventBase : public EventActionBase {
public:
    using EventActionBase::EventActionBase;

protected:
    bool IsFlipped() const;
    float Direction() const { return IsFlipped() ? -1 : 1; }
    ItemDraggable* DraggableOf(const AnimationData& data) const;
    /// A random offset between the data's distances, ahead of the avatar.
    engine::Vec2 RandomDistance(const ThrowData& data) const;
    /// The animation goes on, without the item.
    void ReleaseFromHand(ItemDraggable& item) const;
    /// With the data's sound, curve and speed.
    void Launch(ItemDraggable& item, const ThrowData& data, engine::Vec2 target) const;
};

/// Throws a held item ahead.
class EventThrowItem final : public ThrowEventBase {
public:
    using ThrowEventBase::ThrowEventBase;
    void Execute(AnimationData& data) override;
};

/// The avatar leaps forward.
class EventJump final : public ThrowEventBase {
public:
    using ThrowEventBase::ThrowEventBase;
    void Execute(AnimationData& data) override;
};

/// Kicks a held ball, at a goal if one lies ahead.
class EventKickSoccerBall final : public ThrowEventBase {
public:
    using ThrowEventBase::ThrowEventBase;
    void Execute(AnimationData& data) override;

    /// Where the ball goes for a draw `r` in [0.01, 1]. A miss keeps the x of `target`.
    static engine::Vec2 Aim(const SoccerGoalController& goal, engine::Vec2 ball, engine::Vec2 target, float r);
};

/// Shoots a held ball at the rim that the avatar faces, or misses.
class EventShootBasketball final : public ThrowEventBase {
public:
    using ThrowEventBase::ThrowEventBase;
    void Execute(AnimationData& data) override;
};

} // namespace VidorudIvode
