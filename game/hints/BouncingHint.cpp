/*
 * Moves a marker through its phases with tweens: Show slides it in and then starts the bounce, and
 * HideWithAnimation fades it away. Show and both ways of hiding call StopTweens first, so that no
 * older tween goes on moving the marker.
 */
#include "game/hints/BouncingHint.h"

#include "engine/time/Tween.h"

using engine::Tween;
using engine::Vec3;

namespace VidorudIvode {

void BouncingHint::Validate()
{
    if (!graphic)
        graphic = GetInChildren<engine::Renderer>(true);
}

void BouncingHint::Show()
{
    StopTweens();
    SetVisible(true);
    // The same value drives alpha and position. At 0.25 the marker is a quarter opaque and three
    // quarters of appearOffset away from rest, which is -0.375 of -0.5 for kMapTagMotion.
    const auto appear = [this](float way) { Place(way, OriginalPosition() + Vec3(motion.appearOffset * (1 - way))); };
    appear(0);
    showTweenId = Tween::Value(*this, 0.0f, 1.0f, APPEAR_DURATION, appear).OnComplete([this] { Bounce(); });
}

void BouncingHint::Bounce()
{
    // Each leg takes half of BOUNCE_DURATION, because PingPong adds the way back.
    showTweenId = Tween::MoveLocal(HintTransform(), OriginalPosition() + Vec3(motion.bounceOffset), BOUNCE_DURATION / 2)
                      .Ease(engine::Ease::InOutSine)
                      .PingPong()
                      .Loops(0);
}

void BouncingHint::Hide()
{
    StopTweens();
    SetAlpha(0);
    SetVisible(false);
}

void BouncingHint::HideWithAnimation(std::function<void()> onHidden)
{
    StopTweens();
    // The bounce may have moved the marker, so it leaves from where it is now and not from its
    // rest position.
    const Vec3 start = HintTransform().GetTransform().LocalPosition();
    const auto leave = [this, start](float way) { Place(way, start + Vec3(motion.hideOffset * (1 - way))); };
    disappearTweenId = Tween::Value(*this, graphic->GetColor().a, 0.0f, motion.hideDuration, leave)
                           .OnComplete([this, onHidden = std::move(onHidden)] {
                               // Hidden first, so onHidden already finds the hint invisible and
                               // may show it again.
                               SetVisible(false);
                               if (onHidden)
                                   onHidden();
                           });
}

bool BouncingHint::IsFadingOut() const { return Tween::IsRunning(disappearTweenId); }

void BouncingHint::SetAlpha(float alpha)
{
    if (graphic)
        graphic->SetColor(graphic->GetColor().WithAlpha(alpha));
}

void BouncingHint::Place(float alpha, Vec3 position)
{
    SetAlpha(alpha);
    HintTransform().GetTransform().SetLocalPosition(position);
}

void BouncingHint::StopTweens()
{
    Tween::Cancel(showTweenId);
    Tween::Cancel(disappearTweenId);
}

} // namespace VidorudIvode
