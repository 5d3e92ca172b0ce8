/*
 * Derives the room's left and right limits from one collider, once, and keeps them until the right
 * scroll offset is set anew.
 */
#include "game/placement/floor/AreaBoundsManager.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"

using engine::Vec2;

namespace VidorudIvode {

void AreaBoundsManager::Fields(engine::FieldVisitor& f)
{
    f("scrollBoundsExtraOffset", scrollBoundsExtraOffset);
    f("areaBoundsCol", areaBoundsCol);
}

void AreaBoundsManager::InitBounds()
{
    const engine::Rect area = areaBoundsCol->Bounds();
    areaBounds = {area.min.x, area.max.x};
    // The offsets widen the range: an area from -10 to 10 with offsets of 3 and 3 scrolls from -13
    // to 13.
    scrollBounds = {area.min.x - scrollBoundsExtraOffset.x, area.max.x + scrollBoundsExtraOffset.y};
    boundsInitialized = true;
}

void AreaBoundsManager::InitBoundsIfNeeded()
{
    if (!boundsInitialized)
        InitBounds();
}

Vec2 AreaBoundsManager::AreaBounds()
{
    InitBoundsIfNeeded();
    return areaBounds;
}

Vec2 AreaBoundsManager::ScrollBounds()
{
    InitBoundsIfNeeded();
    return scrollBounds;
}

Vec2 AreaBoundsManager::AreaYBounds() const
{
    const engine::Rect area = areaBoundsCol->Bounds();
    return {area.max.y, area.min.y};
}

float AreaBoundsManager::ClampWithinAreaBounds(float xPos)
{
    const Vec2 area = AreaBounds();
    return xPos < area.x ? area.x : xPos > area.y ? area.y : xPos;
}

void AreaBoundsManager::SetMaxScrollBoundsExtraOffset(float offset)
{
    scrollBoundsExtraOffset.y = offset;
    // Calls InitBounds directly, because InitBoundsIfNeeded would keep the old range once the flag
    // is set.
    InitBounds();
}

} // namespace VidorudIvode
