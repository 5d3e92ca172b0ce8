/*
 * Saves the touch flag after the renderer's own fields and takes its bounds from the object's
 * UiRect, if any.
 */
#include "engine/ui/UiGraphic.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/UiRect.h"

namespace engine {

void UiGraphic::Fields(FieldVisitor& f)
{
    Renderer::Fields(f);
    f("takesTouches", takesTouches);
}

Rect UiGraphic::LocalBounds() const
{
    const auto* rect = Get<UiRect>();
    return rect ? rect->Local() : Rect{};
}

} // namespace engine
