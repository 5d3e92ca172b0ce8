/*
 * Shows one of two objects and hides the other, and a delayed call stored in `pressTweenId` brings
 * the default one back after `duration`.
 */
#include "game/effects/PressEffect.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"

using engine::Tween;

namespace VidorudIvode {

void PressEffect::Fields(engine::FieldVisitor& f)
{
    f("defaultGO", defaultGO);
    f("pressedGO", pressedGO);
    f("duration", duration);
    f.Method("PlayPressedVisual", this, &PressEffect::PlayPressedVisual);
}

void PressEffect::Show(bool pressed)
{
    if (defaultGO)
        defaultGO->SetActive(!pressed);
    if (pressedGO)
        pressedGO->SetActive(pressed);
}

void PressEffect::PlayPressedVisual()
{
    // A press during an earlier one starts the time afresh; otherwise the older call would end the
    // new press too soon.
    Tween::Cancel(pressTweenId);
    SetPressed();
    pressTweenId = Tween::Call(*this, duration, [this] { StopPressedVisual(); });
}

void PressEffect::StopPressedVisual()
{
    Tween::Cancel(pressTweenId);
    SetDefault();
}

} // namespace VidorudIvode
