/*
 * Holds a dragged item in a height band below the upper screen bound, whatever the finger's
 * height; x follows the target without the limits of the base class.
 */
#include "game/items/drag/DragControllerScreenTop.h"

#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/ObstacleColliderBase.h"
#include "game/items/drag/ScrollController.h"

#include <algorithm>

namespace VidorudIvode {

void DragControllerScreenTop::Fields(engine::FieldVisitor& f)
{
    DragControllerBase::Fields(f);
    f("hasCustomPlacementOffset", hasCustomPlacementOffset);
    f("customOffset", customOffset);
    f("obstacle", obstacle);
}

void DragControllerScreenTop::Validate()
{
    if (!obstacle)
        obstacle = AutoSerializerItems::FindInItem<ObstacleColliderBase>(*this);
}

// How far the item may rise above its lowest place. A custom offset replaces the calculation;
// otherwise a height of 3 with an obstacle of 1 gives 2.
float DragControllerScreenTop::BandHeight() const
{
    if (hasCustomPlacementOffset)
        return customOffset;
    const float height = CurrBoundsCollider()->GetSize(false).y;
    return obstacle ? height - obstacle->GetSize(true).y : height;
}

void DragControllerScreenTop::UpdatePos(engine::Vec2 target)
{
    const float lowest = ScrollController::Instance()->MaxScreenYBound() - CurrBoundsCollider()->GetSize(false).y;
    // With a bound of 10, a height of 3 and a band of 2, y stays between 7 and 9. The outer max
    // makes `lowest` win if the band is negative.
    target.y = std::max(lowest, std::min(target.y, lowest + BandHeight()));
    TransformExtensions::SetLocalPosition(GetTransform(), target, TransformActionTag::OnDrag);
}

} // namespace VidorudIvode
