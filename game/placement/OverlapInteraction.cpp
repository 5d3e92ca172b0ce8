#include "game/placement/OverlapInteraction.h"

#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/GroundCollider.h"
#include "game/items/ItemDraggable.h"

#include <algorithm>

namespace VidorudIvode {

void OverlapInteraction::Fields(engine::FieldVisitor& f)
{
    f("priority", priority);
    f("returnOnlyNearestAction", returnOnlyNearestAction);
    f("useSpecificActions", useSpecificActions);
    f("specificActions", specificActions);
    f("allowOnlySmallerWidth", allowOnlySmallerWidth);
    f("useSizeLimit", useSizeLimit);
    f("sizeLimit", sizeLimit);
    f("useMinSize", useMinSize);
    f("minSize", minSize);
    f("overlapCollider", overlapCollider);
    f("blockInteraction", BlockInteraction);
    f("selfItem", selfItem);
}

void OverlapInteraction::Validate()
{
    if (!selfItem)
        selfItem = GetInParents<ItemBase>();
    if (!overlapCollider)
        overlapCollider = Get<OverlapCollider>();
}

const std::vector<engine::Ref<ActionBase>>& OverlapInteraction::GetActions() const
{
    return useSpecificActions ? specificActions : selfItem->GetActions();
}

engine::Vec2 OverlapInteraction::GetPos() const { return overlapCollider->GetCenterPos(); }

bool OverlapInteraction::IsEligible(ItemDraggable&, engine::Vec2, ActionBase&) const { return !BlockInteraction; }

bool OverlapInteraction::HasPriorityOver(const OverlapInteraction& other) const
{
    const auto* item = selfItem ? selfItem->As<ItemDraggable>() : nullptr;
    return item && std::ranges::find(item->PriorityOverOverlaps(), &other, &engine::Ref<OverlapInteraction>::Get) !=
                       item->PriorityOverOverlaps().end();
}

} // namespace VidorudIvode
