/*
 * Picks a random spin, size, lifetime and sprite once in Started, then leaves the rest to tweens:
 * one scales the particle in, another waits for its lifetime and starts FadeOut, which ends by
 * destroying the object. Update does nothing but turn it.
 */
#include "game/effects/CustomParticle.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"

using engine::Random;
using engine::Tween;
using engine::Vec2;

namespace VidorudIvode {

namespace {
float PickIn(Vec2 range) { return Random::Number(range.x, range.y); }
} // namespace

void CustomParticle::Fields(engine::FieldVisitor& f)
{
    f("scaleInTime", scaleInTime);
    f("fadeOutDuration", fadeOutDuration);
    f("img", img);
    f("rotationIntensityRange", rotationIntensityRange);
    f("sizeRange", sizeRange);
    f("lifetimeRange", lifetimeRange);
    f("sprites", sprites);
}

void CustomParticle::Validate()
{
    if (!img)
        img = Get<engine::UiImage>();
}

void CustomParticle::Started()
{
    const float direction = Random::Whole(0, 2) == 1 ? 1 : -1;
    turn = direction * PickIn(rotationIntensityRange);
    const float size = PickIn(sizeRange), lifetime = PickIn(lifetimeRange);
    if (img && !sprites.empty())
        img->SetSprite(Random::Pick(sprites).Get());
    GetTransform().SetLocalScale({0, 0, 0});
    Tween::Scale(*this, {size, size, size}, scaleInTime);
    // The lifetime includes the scaling in: with 2 seconds and a scaleInTime of 0.5, the particle
    // stays at full size for 1.5 seconds before it fades.
    Tween::Call(*this, lifetime, [this] { FadeOut(); });
}

void CustomParticle::FadeOut()
{
    const auto show = [this](float alpha) {
        if (img)
            img->SetColor(img->GetColor().WithAlpha(alpha));
    };
    // Without an image the tween runs from 0 to 0; it is still needed, since its completion
    // destroys the object.
    Tween::Value(*this, img ? img->GetColor().a : 0, 0.0f, fadeOutDuration, show).OnComplete([this] {
        Destroy(GetObject());
    });
}

void CustomParticle::Update()
{
    engine::Transform& own = GetTransform();
    own.SetLocalAngles(own.LocalAngles() + engine::Vec3(0, 0, turn * engine::Time::Delta()));
}

} // namespace VidorudIvode
