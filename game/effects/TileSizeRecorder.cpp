/*
 * Gives a sprite one of two recorded sizes at once, without animation, after `Validate` has looked
 * for a renderer and checked its fill mode.
 */
#include "game/effects/TileSizeRecorder.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void TileSizeRecorder::Fields(engine::FieldVisitor& f)
{
    f("visualSprite", visualSprite);
    f("initialSize", initialSize);
    f("targetSize", targetSize);
}

void TileSizeRecorder::Validate()
{
    // A renderer that was assigned by hand is kept; the one on this object is only a fallback.
    if (!visualSprite)
        visualSprite = Get<engine::SpriteRenderer>();
    // Both problems are only logged, and the fill mode is left as it is.
    if (!visualSprite)
        engine::LogError("{} TileSizeRecorder component is missing visualSprite reference!", Name());
    else if (visualSprite->Fill() != engine::SpriteFill::Tiled)
        engine::LogError("{} sprite 'drawMode' is not set to {}!", visualSprite->Name(),
                         engine::NameOf(engine::SpriteFill::Tiled));
}

void TileSizeRecorder::SetSize(engine::Vec2 size)
{
    if (visualSprite)
        visualSprite->SetSize(size);
}

} // namespace VidorudIvode
