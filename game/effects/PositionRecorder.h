#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "engine/time/Ease.h"

#include <functional>
#include <vector>

namespace VidorudIvode {

/// Knows two poses of its object in its parent, and takes it from one to the other: a secret door,
/// a lever, a curtain.
class PositionRecorder final : public engine::Component {
public:
    using Callback = std::function<void()>;

    void SetToInitial() { SetTo(initial); }
    void SetToTarget() { SetTo(target); }

    // A new move takes the place of the one before it, whose callback then never comes.
    void AnimateToTarget(Callback onFinish = {}) { AnimateToTarget(animationDuration, std::move(onFinish)); }
    void AnimateToTarget(float duration, Callback onFinish = {});
    void AnimateToInitial(Callback onFinish = {}) { AnimateToInitial(animationDuration, std::move(onFinish)); }
    void AnimateToInitial(float duration, Callback onFinish = {});
    /// To either pose. Without `animate` it snaps there, and the callback comes within the call.
    void MoveTo(bool toTarget, bool animate, Callback onFinish = {});
    void CancelPositionAnimation();

    bool IsAnimating() const;
    bool HasReachedTarget() const;

    bool AdjustDuration = true; // one that turns back midway takes only its share of the time
    engine::Ease TweenType = engine::Ease::Linear;

    void Fields(engine::FieldVisitor& f) override;

private:
    struct Pose {
        engine::Vec3 position;
        engine::Vec3 angles;
        engine::Vec3 scale{1, 1, 1};
    };
    void SetTo(const Pose& pose);
    void AnimateTo(const Pose& pose, float duration, Callback onFinish);
    float RemainingDuration(const Pose& from, const Pose& to, float fullDuration) const;

    float animationDuration = 1;
    bool ignoreTimeAdjustments = false;
    Pose initial;
    Pose target;
    int posTweenId = -1;
    int rotTweenId = -1;
    int scaleTweenId = -1;
};

/// Moves several as one.
class MultiplePositionRecorderControl final : public engine::Component {
public:
    using Callback = PositionRecorder::Callback; // comes once, when all have arrived

    void SetToInitial();
    void SetToTarget();
    void AnimateToTarget(Callback onFinish = {}); // each in its own time
    void AnimateToTarget(float duration, Callback onFinish = {});
    void AnimateToInitial(Callback onFinish = {});
    void AnimateToInitial(float duration, Callback onFinish = {});

    void Fields(engine::FieldVisitor& f) override;

private:
    template <class F>
    void ForEach(F&& call) const;
    template <class F>
    void Animate(Callback onFinish, F&& start) const;

    std::vector<engine::Ref<PositionRecorder>> positionRecorders;
};

} // namespace VidorudIvode
