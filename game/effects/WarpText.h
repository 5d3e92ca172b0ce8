#pragma once

#include "engine/text/Text.h"
#include "engine/time/Curve.h"

namespace VidorudIvode {

/// Bends the line of text on its object along a curve, as on a sign or a banner.
class WarpText final : public engine::Component {
public:
    void CurveText();
    /// If true, the text is laid out and bent again.
    void SetPropertiesChanged(bool value);
    void SetPropertiesChangedOnNextFrame(bool value) { StartRoutine(ChangeAfterFrame(value)); }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    void Bend();
    engine::Routine ChangeAfterFrame(bool value);

    engine::Curve vertexCurve{{{0, 0, 0, 10}, {0.5f, 2, 0, 0}, {1, 0, -10, 0}}}; // 0 to 1 across the text
    float curveScale = 1;
    engine::Ref<engine::Text> textComponent;
};

} // namespace VidorudIvode
