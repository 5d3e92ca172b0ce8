/*
 * Polls the renderer each frame and raises an event when it goes from visible to invisible.
 */
#include "game/people/body/AvatarVisibilityController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Renderer.h"

#include <utility>

namespace VidorudIvode {

void AvatarVisibilityController::Fields(engine::FieldVisitor& f)
{
    f("renderer", renderer);
    f("OnItemBecameInvisible", OnItemBecameInvisible);
}

void AvatarVisibilityController::Validate()
{
    if (!renderer)
        renderer = Get<engine::Renderer>();
}

void AvatarVisibilityController::Update()
{
    const bool isVisible = renderer->IsVisible();
    // The exchange stores this frame's state and yields the last one, so the event comes once per
    // disappearance, and not for a renderer that has never been visible.
    if (std::exchange(wasVisible, isVisible) && !isVisible)
        OnItemBecameInvisible();
}

} // namespace VidorudIvode
