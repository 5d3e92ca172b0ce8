#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "engine/time/Ease.h"

#include <functional>
#include <vector>

namespace VidorudIvode {

/// Stores two local poses of its object and animates between
/// them, e.g. for a secret door, a lever or a curtain.
class PositionRecorder final : public engine::Component {
public:
    using Callback = std::function<void()>;

    void SetToInitial() { SetTo(initial); }
    void SetToTarget() { SetTo(target); }

    // A new move cancels the previous one without calling its callback.
    void AnimateToTarget(Callback onFinish = {}) { AnimateToTarget(animationDuration, std::move(onFinish)); }
    void AnimateToTarget(float duration, Callback onFinish = {});
    void AnimateToInitial(Callback onFinish = {}) { AnimateToInitial(animationDuration, std::move(onFinish)); }
    void AnimateToInitial(float duration, Callback onFinish = {});
    /// Without `animate` it snaps to the pose and calls the callback immediately.
    void MoveTo(bool toTarget, bool animate, Callback onFinish = {});
    void CancelPositionAnimation();

    bool IsAnimating() const;
    bool HasReachedTarget() const;

    bool AdjustDuration = true; // shorten the duration when starting from midway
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

/// Controls several PositionRecorders together.
class MultiplePositionRecorderControl final : public engine::Component {
public:
    using Callback = PositionRecorder::Callback; // called once, when all have finished

    void SetToInitial();
    void SetToTarget();
    void AnimateToTarget(Callback onFinish = {}); // each with its own duration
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
