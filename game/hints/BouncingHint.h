#pragma once

#include "engine/render/Renderer.h"
#include "game/hints/HintDisplayBase.h"

#include <functional>

namespace VidorudIvode {

/// How a marker moves, as offsets from its rest position: in world units on the map, in canvas units in the UI.
struct HintMotion {
    engine::Vec2 appearOffset; // where it fades in from
    engine::Vec2 bounceOffset;
    engine::Vec2 hideOffset; // where it fades out to
    float hideDuration = HintDisplayBase::APPEAR_DURATION;
};

/// A hint that slides in, bounces, and drifts away. Its kinds decide when.
class BouncingHint : public HintDisplayBase {
public:
    static constexpr float BOUNCE_DURATION = 1; // there and back
    static constexpr HintMotion kMapTagMotion{{0, -0.5f}, {0, 0.2f}, {0, 0.5f}};

    void Validate() override;

protected:
    explicit BouncingHint(const HintMotion& motion) : motion(motion) {}

    void Show() override;
    void Hide() override; // at once
    /// It counts as visible until the fade is over.
    void HideWithAnimation(std::function<void()> onHidden = {});
    bool IsFadingOut() const;
    virtual void SetAlpha(float alpha);

    engine::Ref<engine::Renderer> graphic; // each kind lists it under its own name

private:
    void Place(float alpha, engine::Vec3 position);
    void Bounce();
    void StopTweens();

    HintMotion motion;
    int showTweenId = -1; // the appearance, then the bounce
    int disappearTweenId = -1;
};

} // namespace VidorudIvode
