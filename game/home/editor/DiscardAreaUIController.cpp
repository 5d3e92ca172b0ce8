/*
 * Moves, scales and tilts the trash bin with tweens. The slide and the hiding share one move tween
 * id, so the latest request replaces the one under way, while the tilt has its own id and can run
 * beside them.
 */
#include "game/home/editor/DiscardAreaUIController.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"

using engine::Ease;
using engine::Tween;

namespace VidorudIvode::HomeCustomization {

void DiscardAreaUIController::Fields(engine::FieldVisitor& f)
{
    f("closedTrashBinIcon", closedTrashBinIcon);
    f("openedTrashBinIcon", openedTrashBinIcon);
    f.Method("ShowDiscardAreaButtonImageWithAnimation", this,
             &DiscardAreaUIController::ShowDiscardAreaButtonImageWithAnimation);
    f.Method("HideDiscardAreaButtonImageWithAnimation", this,
             &DiscardAreaUIController::HideDiscardAreaButtonImageWithAnimation);
}

void DiscardAreaUIController::SlideOut(bool out)
{
    // Old tweens are cancelled first, or two would pull at the same transform. Out ends at x 50
    // and scale 1.1, back at x 0 and scale 1.
    Tween::Cancel(moveTweenId);
    Tween::Cancel(scaleTweenId);
    const float scale = out ? TRASHBIN_SCALE_COEF : 1;
    moveTweenId =
        Tween::MoveLocal(*this, {out ? TRASHBIN_MOVE_X_OFFSET : 0, 0}, DISCARD_ICON_MOVE_DURATION).Ease(Ease::OutBack);
    scaleTweenId = Tween::Scale(*this, {scale, scale, 1}, DISCARD_ICON_MOVE_DURATION).Ease(Ease::OutBack);
}

void DiscardAreaUIController::SetOpen(bool open)
{
    closedTrashBinIcon->SetActive(!open);
    openedTrashBinIcon->SetActive(open);
    Tween::Cancel(rotationTweenID);
    rotationTweenID =
        Tween::Rotate(*this, {0, 0, open ? -DISCARD_ICON_FULL_ROTATION_DEGREES : 0}, DISCARD_ICON_ROTATION_DURATION)
            .Ease(Ease::OutBack);
}

// The resting place is the parent's origin, so sliding back also brings the bin in after it was
// hidden.
void DiscardAreaUIController::ShowDiscardAreaButtonImageWithAnimation() { SlideOut(false); }

void DiscardAreaUIController::HideDiscardAreaButtonImageWithAnimation()
{
    // Measured from the parent, so a slide in progress does not shift the target: a parent at x
    // 120 sends the bin to x -120.
    const engine::Vec3 shown = GetObject().Parent()->GetTransform().Position(); // in screen pixels
    Tween::Cancel(moveTweenId);
    moveTweenId = Tween::Move(*this, shown.WithX(-shown.x), DISCARD_ICON_MOVE_DURATION).Ease(Ease::InBack);
}

} // namespace VidorudIvode::HomeCustomization
