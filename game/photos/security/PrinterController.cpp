/*
 * Answers a click by playing a shake and starting a blinking light together, with all three
 * partners supplied through the reflected fields.
 */
#include "game/photos/security/PrinterController.h"

#include "engine/reflection/Fields.h"
#include "game/effects/FadeBlinkingEffect.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/clicks/ClickHandler.h"

namespace VidorudIvode {

void PrinterController::Fields(engine::FieldVisitor& f)
{
    f("clickHandler", clickHandler);
    f("shakeEffect", shakeEffect);
    f("blinkingEffect", blinkingEffect);
}

// The click handler must be set before creation, because it is used here at once.
void PrinterController::Created() { clickHandler->OnClick.Add(this, &PrinterController::AnimatePrinter); }

void PrinterController::AnimatePrinter()
{
    shakeEffect->PlayShakeEffect();
    blinkingEffect->StartBlinking();
}

} // namespace VidorudIvode
