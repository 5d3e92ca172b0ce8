/*
 * Runs a tool's work in each frame from the start of a drag until no state controller holds the
 * item. Dragging switches the frames on, Update calls Work while the item is held, and the first
 * frame without a holder calls Lift and switches the frames off again. Touched gives derived tools
 * the colliders under their tip.
 */
#include "game/puzzles/painting/DraggedTool.h"

#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Layers.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/drag/DragControllerBase.h"

namespace VidorudIvode {

void DraggedTool::Fields(engine::FieldVisitor& f)
{
    f("itemDraggable", itemDraggable);
    f("contactFilter", contactFilter);
}

void DraggedTool::Validate() { AutoSerializerItems::Require(itemDraggable, *this, "itemDraggable"); }

void DraggedTool::Created()
{
    SetFrames(false);
    itemDraggable->GetDragController()->OnDraggingStarted.Add(this, [this] { SetFrames(true); });
}

void DraggedTool::Update()
{
    if (itemDraggable->CurrentStateController)
        return Work();
    Lift();
    SetFrames(false);
}

void DraggedTool::KeepRoomStill()
{
    // With another kind of drag controller this does nothing.
    if (auto* drag = dynamic_cast<DragController*>(itemDraggable->GetDragController()))
        drag->KeepRoomStill();
}

std::vector<engine::Collider*> DraggedTool::Touched(const engine::Collider& tip) const
{
    constexpr size_t kMostResults = 10;
    // An empty filter starts from all layers; otherwise the mask starts at 0 and gains the named
    // ones.
    uint32_t layers = contactFilter.empty() ? engine::Layers::kAll : 0;
    for (const std::string& layer : contactFilter)
        layers |= engine::Layers::Mask({layer});

    std::vector<engine::Collider*> overlapResults;
    engine::Physics::OverlapCollider(overlapResults, tip, layers);
    // Of 14 hits the first 10 stay; 3 hits stay 3.
    overlapResults.resize(std::min(overlapResults.size(), kMostResults));
    return overlapResults;
}

} // namespace VidorudIvode
