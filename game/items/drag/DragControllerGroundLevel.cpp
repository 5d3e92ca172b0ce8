/*
 * Replaces the height of a dragged item with that of the floor below it.
 */
#include "game/items/drag/DragControllerGroundLevel.h"

#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/placement/floor/GroundHeightManager.h"

namespace VidorudIvode {

void DragControllerGroundLevel::Fields(engine::FieldVisitor& f)
{
    DragControllerBase::Fields(f);
    f("groundLevelOffset", groundLevelOffset);
}

void DragControllerGroundLevel::UpdatePos(engine::Vec2 target)
{
    // The finger's y is dropped: a floor at 1.5 and an offset of 0.25 give 1.75. The base version
    // is not called, so its axis and view limits do not apply.
    target.y = GroundHeightManager::Instance()->GetHeightAtPos(target.x) + groundLevelOffset;
    TransformExtensions::SetLocalPosition(GetTransform(), target, TransformActionTag::OnDrag);
}

} // namespace VidorudIvode
