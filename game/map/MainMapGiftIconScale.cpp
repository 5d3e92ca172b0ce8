/*
 * Grows an object from nothing to the scale it had in the scene, with an adjustable elastic swing.
 */
#include "game/map/MainMapGiftIconScale.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"

namespace VidorudIvode {

void MainMapGiftIconScale::Fields(engine::FieldVisitor& f)
{
    f("scaleTime", scaleTime);
    f("overshoot", overshoot);
    f.Shown("initialScale", initialScale);
}

void MainMapGiftIconScale::Started()
{
    initialScale = GetTransform().LocalScale();
    GetTransform().SetLocalScale({0, 0, 1});
    engine::Tween::Value(*this, 0.0f, 1.0f, scaleTime, [this](float way) {
        // Only the part above 1 is multiplied: with an overshoot of 0.5, a way of 1.2 gives 1.1.
        GetTransform().SetLocalScale(initialScale * (way > 1 ? 1 + (way - 1) * overshoot : way));
    }).Ease(engine::Ease::OutElastic);
}

} // namespace VidorudIvode
