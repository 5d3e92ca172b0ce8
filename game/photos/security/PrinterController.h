#pragma once

#include "engine/scene/Component.h"

namespace VidorudIvode {

class ClickHandler;
class FadeBlinkingEffect;
class ShakeEffect;

/// The look of a printer at work: a shake and a blinking light.
class PrinterController final : public engine::Component {
public:
    void AnimatePrinter();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<ShakeEffect> shakeEffect;
    engine::Ref<FadeBlinkingEffect> blinkingEffect;
};

} // namespace VidorudIvode
