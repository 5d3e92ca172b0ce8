/*
 * Turns pointer events into a press animation and a click. Down and up both go to ScaleTo, while a
 * click has to pass CanClick before OnClick is raised and the sound is played.
 */
#include "game/widgets/buttons/SpriteButton.h"

#include "engine/time/Tween.h"
#include "game/sound/SoundManager.h"

using engine::PointerEvent;

namespace VidorudIvode {

void SpriteButton::Fields(engine::FieldVisitor& f)
{
    f("playScaleAnim", playScaleAnim);
    f("spriteRenderer", spriteRenderer);
    f("audioClipName", audioClipName);
    f("isInteractable", isInteractable);
    f("OnClick", OnClick);
}

void SpriteButton::Validate()
{
    if (!spriteRenderer)
        spriteRenderer = GetInChildren<engine::SpriteRenderer>(true);
}

void SpriteButton::Created() { originalScale = GetTransform().LocalScale().XY(); }

void SpriteButton::PointerDown(const PointerEvent&) { ScaleTo(SCALE); }

void SpriteButton::PointerUp(const PointerEvent&) { ScaleTo(1); }

void SpriteButton::ScaleTo(float factor)
{
    // The target is computed from originalScale, not from the current scale, so repeated presses
    // do not add up: an original 2 goes to 2.2 and back to 2.
    if (isInteractable && playScaleAnim)
        engine::Tween::Scale(*this, {originalScale * factor, 1}, DURATION).Ease(engine::Ease::OutBack);
}

void SpriteButton::PointerClick(const PointerEvent& event)
{
    if (!CanClick(event))
        return;
    OnClick();
    if (auto* sounds = SoundSystem::SoundManager::Instance())
        sounds->PlaySound(audioClipName);
}

bool SpriteButton::CanClick(const PointerEvent& event) const { return isInteractable && !IsTouchMoved(event); }

bool SpriteButton::IsTouchMoved(const PointerEvent& event)
{
    // Strictly greater: a drag of 72 by 54 pixels is exactly 90 long and still counts as a click.
    return Distance(event.position, event.pressPosition) > TOUCH_MOVED_THRESHOLD;
}

} // namespace VidorudIvode
