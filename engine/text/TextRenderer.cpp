/*
 * Supplies the box and the scale with which Text lays out world-space text; a new size triggers a
 * new layout.
 */
#include "engine/text/TextRenderer.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"

namespace engine {

void TextRenderer::Fields(FieldVisitor& f)
{
    Text::Fields(f);
    f("size", size);
}

void TextRenderer::SetSize(Vec2 units)
{
    size = units;
    LayOutAnew();
}

float TextRenderer::Unit() const { return 1 / Sprite::kAuthoredPixelsPerUnit; }

} // namespace engine
