#pragma once

#include "engine/core/Vec.h"
#include "engine/input/Pointer.h"
#include "engine/reflection/Enum.h"
#include "engine/ui/Control.h"
#include "game/core/names/Forward.h"
#include "game/effects/motion/Pulsate.h"

#include <optional>

namespace VidorudIvode {

/// Common button behaviour: shrinks while pressed and springs back (ignoring the time scale), plays a click sound, and
/// optionally loads a scene or toggles an object.
class ButtonOnClick final : public engine::Component, public engine::PointerTarget {
public:
    static constexpr float SCALE_DURATION = 0.25f;
    static constexpr float DEFAULT_SCALE_DOWN_PERCENT = 20;

    /// Sets the rest scale unless it is already set.
    void InitializeScale(engine::Vec3 scale);
    void OverrideInitialScale(engine::Vec3 scale);
    void SetReducedScaleSize();
    static float GetDefaultScalePercent() { return DEFAULT_SCALE_DOWN_PERCENT; }
    void CancelTween();
    /// Pauses or resumes the button's Pulsate, if it has one.
    void SetPulsateState(bool active);

    void PointerDown(const engine::PointerEvent& event) override;
    void PointerUp(const engine::PointerEvent& event) override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOff() override;

private:
    void OnClick();
    bool ChangeScene();
    void MakeClickBounds();
    void AnimateScale(engine::Vec3 to, bool release);
    void SetBoundsScale(float scale);

    bool animateScale = true;
    bool overrideScaleDownPercent = false;
    float scaleDownPercent = 0;
    bool overrideScaleTarget = false;
    engine::Ref<engine::Object> scaleTarget;
    bool useCustomClickBounds = false;
    engine::Ref<engine::Object> customClickBounds;
    bool loadScene = false;
    SceneNames scene{};
    bool loadLastScene = false;
    bool loadLastAreaScene = false;
    bool playSound = true;
    bool toggleGameObject = false;
    engine::Ref<engine::Object> targetGameObject;

    bool isPressed = false;
    int tweenId = -1;
    std::optional<engine::Vec3> initialScale; // at rest
    engine::Vec3 reducedScale;                // while pressed
    engine::Ref<engine::Object> clickBounds;  // counter-scaled, so the touch area keeps its size
    engine::Ref<engine::Button> btn;
    engine::Ref<Pulsate> pulsate;
};

} // namespace VidorudIvode
