/*
 * Plays two tweens in turn on a UI image: one value drives both the fade and the rise, and its
 * completion starts the bounce. Both work from the rest position stored in Created, and Show and
 * Hide stop them first so that no old tween keeps moving the image.
 */
#include "game/hints/HintAnimation.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"

using engine::Tween;
using engine::Vec3;

namespace VidorudIvode {

namespace {

constexpr float APPEAR_Y_OFFSET = -0.5f;
constexpr float APPEAR_DURATION = 0.3f;
constexpr float BOUNCE_HEIGHT = 15;
constexpr float BOUNCE_DURATION = 1; // one full cycle

} // namespace

void HintAnimation::Fields(engine::FieldVisitor& f)
{
    f("image", image);
    f.Method("Show", this, &HintAnimation::Show);
    f.Method("Hide", this, &HintAnimation::Hide);
}

void HintAnimation::Validate()
{
    if (!image)
        image = Get<engine::UiImage>();
}

void HintAnimation::Created()
{
    // Must be read before Appear(0) shifts the transform, or the offset would become part of the
    // rest position.
    originalPosition = GetTransform().LocalPosition();
    Appear(0);
}

void HintAnimation::Stop()
{
    Tween::Cancel(appearTweenId);
    Tween::Cancel(bounceTweenId);
}

void HintAnimation::Appear(float way)
{
    image->SetColor(image->GetColor().WithAlpha(way));
    // The image starts 0.5 below its rest position, is 0.25 below at way 0.5, and reaches it at
    // way 1.
    GetTransform().SetLocalPosition(originalPosition + Vec3(0, (1 - way) * APPEAR_Y_OFFSET));
}

void HintAnimation::Show()
{
    Stop();
    Appear(0);
    appearTweenId = Tween::Value(*this, 0.0f, 1.0f, APPEAR_DURATION, [this](float way) {
                        Appear(way);
                    }).OnComplete([this] { Bounce(); });
}

void HintAnimation::Bounce()
{
    bounceTweenId = Tween::MoveLocal(*this, originalPosition + Vec3(0, BOUNCE_HEIGHT), BOUNCE_DURATION / 2)
                        .Ease(engine::Ease::InOutSine)
                        .PingPong()
                        .Loops(0);
}

void HintAnimation::Hide()
{
    // The position stays where the bounce stopped; the next Show resets it through Appear(0).
    Stop();
    image->SetColor(image->GetColor().WithAlpha(0));
}

} // namespace VidorudIvode
