/*
 * Decides whether an item released at a point may trigger an action of a receiver. IsEligible
 * first rules out what does not depend on that point, through Admits and, if set, the choice of
 * the nearest action. Then it checks whether the item stands before the furniture or is beyond a
 * hand's reach, and at last it compares the overlap with the action's rule. Admits can also be
 * asked alone, as the search for a free hand does. The item and the collider must be set
 * beforehand; Validate looks for them if they are empty.
 */
#include "game/placement/OverlapInteraction.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacement.h"
#include "game/placement/AtRest.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/floor/FloorPlacement.h"
#include "game/placement/placements/PlacementSpecificSpot.h"
#include "game/placement/placements/PlacementWithinAreaBase.h"

#include <algorithm>
#include <cmath>
#include <limits>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

namespace {

/// The furniture in which the place is, or that of whoever stands in it. Null for seats, and for what can be carried.
ItemBase* FindFurniture(PlacementBase& place)
{
    ItemBase* item = place.SelfItem();
    PlacementReactionData* reaction = &place.Reaction();
    // A place on a person has no furniture of its own, so the item around that person is taken
    // instead; without a container the result is null.
    if (item->IsAvatar()) {
        const ItemsContainer* around = item->GetParentContainer();
        const auto* animations = item->Get<AnimationController>();
        item = around ? around->SelfItem() : nullptr;
        reaction = animations ? animations->Hands().TryGetPlacementReactionData() : nullptr;
    }
    return item && reaction && !reaction->IsSeat() && !item->As<ItemDraggable>() ? item : nullptr;
}

/// Whoever is let go with their feet below the foot of furniture stands before it, not behind, in or on it, and so does
/// a cart before a stage. Seats take who is held over them, and a flush floor whoever is seen to stand on it.
bool StandsBefore(const ItemDraggable& item, Vec2 at, PlacementBase& place)
{
    const auto* floor = place.Get<FloorPlacement>();
    const bool isFlush = floor && floor->IsFlush();
    const bool mayStandBefore = item.IsAvatar() || (!isFlush && FloorPlacement::IsNeededBy(item));
    const ItemBase* furniture = mayStandBefore ? FindFurniture(place) : nullptr;
    // With the item at height 5 and its place under the finger at 3, raised is 2. Released at 4,
    // its feet count as being at 2, which is before furniture whose foot is at 2.5.
    const Vec2 raised = item.GetTransform().Position().XY() - AtRest::PlaceUnderFinger(item);
    const Vec2 feet = isFlush ? at : at - raised;
    return furniture && feet.y < furniture->GetTransform().Position().y;
}

} // namespace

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
    // This only logs; FindNearestAvailableAction skips null entries later.
    if (useSpecificActions &&
        (specificActions.empty() || std::ranges::find(specificActions, nullptr) != specificActions.end()))
        engine::LogError("OverlapInteraction component is using specific actions, but there is an issue with the "
                         "specificActions list!");
}

const std::vector<Ref<ActionBase>>& OverlapInteraction::GetActions() const
{
    return useSpecificActions ? specificActions : selfItem->GetActions();
}

Vec2 OverlapInteraction::GetPos() const { return overlapCollider->GetCenterPos(); }

bool OverlapInteraction::IsEligible(ItemDraggable& item, Vec2 targetPos, ActionBase& action) const
{
    // With returnOnlyNearestAction at most one action passes for an item, and none if no action
    // can interact with it.
    if (!Admits(item, action) || (returnOnlyNearestAction && FindNearestAvailableAction(item) != &action))
        return false;
    const BoundsCollider& bounds = *item.GetBoundsCollider();
    auto* placement = action.As<PlacementBase>();
    const bool goesByFeet = action.OverlapBounds() == InteractionOverlapBounds::Ground;
    if (placement && !goesByFeet && StandsBefore(item, targetPos, *placement))
        return false;
    if (const auto* hand = action.As<HandPlacement>(); hand && !hand->Reaches(item, targetPos))
        return false;

    const OverlapInfo info = GetOverlapInfo(bounds, targetPos);
    // The feet must be in the receiver and the width must overlap enough. The height does not
    // matter then, so a tall person can stand in a low box.
    const bool standsInside =
        info.OverlapCoefficient.x >= 1 && overlapCollider->Intersects(*item.GetGroundCollider(), targetPos);
    switch (action.OverlapBounds()) {
    case InteractionOverlapBounds::Ground: {
        auto* spot = action.As<PlacementSpecificSpot>();
        // A seat can also take somebody whose feet are not inside; it is told whether the width
        // overlaps enough.
        return standsInside || (spot && spot->IsSeatUnder(item, targetPos, info.OverlapCoefficient.x >= 1));
    }
    case InteractionOverlapBounds::AnyTouch:
        // Overlap along one axis is enough.
        return info.HasOverlap();
    case InteractionOverlapBounds::FullBounds:
        break;
    }
    return info.HasEligibleOverlap() || standsInside;
}

bool OverlapInteraction::Admits(const ItemDraggable& item, ActionBase& action) const
{
    const BoundsCollider& bounds = *item.GetBoundsCollider();
    const auto* placement = action.As<PlacementBase>();
    // A placement may turn the item, so the size is measured for the placement's rotation.
    return !BlockInteraction && !selfItem->InteractionsDisabled() &&
           AdmitsSize(placement ? bounds.GetSizeForItem(item, placement->PlacementRotation()) : bounds.GetSize(false));
}

bool OverlapInteraction::AdmitsSize(Vec2 size) const
{
    // Sizes equal to a limit pass, here and in the tests below.
    if (useSizeLimit && (size.x > sizeLimit.x || size.y > sizeLimit.y))
        return false;
    if (useMinSize && (size.x < minSize.x || size.y < minSize.y))
        return false;
    return !allowOnlySmallerWidth || size.x <= overlapCollider->GetWidth(true);
}

OverlapInfo OverlapInteraction::GetOverlapInfo(const BoundsCollider& bounds, Vec2 itemPos) const
{
    const Vec2 overlap{overlapCollider->GetHorizontalOverlap(bounds, itemPos),
                       overlapCollider->GetVerticalOverlap(bounds, itemPos)};
    const Vec2 receiver = overlapCollider->GetSize(true), item = bounds.GetSize(true);
    // If the needed share is 0.5, an item 2 wide that overlaps by 0.8 gets 0.8 / (2 * 0.5) = 0.8,
    // and with an overlap of 1 it gets 1. A receiver only 0.4 wide could not give that much, so
    // covering it whole counts as 1.
    const auto share = [](float covered, float receiverSize, float itemSize) {
        constexpr float kWhole = 0.01f;        // tolerance for covering the whole receiver
        return covered > receiverSize - kWhole // more than that if the receiver is tilted, as a mouth may be
                   ? 1
                   : covered / (itemSize * GlobalParams::Params().overlapNeededToInteract);
    };
    return {{share(overlap.x, receiver.x, item.x), share(overlap.y, receiver.y, item.y)}, overlap};
}

const ActionBase* OverlapInteraction::FindNearestAvailableAction(ItemDraggable& item) const
{
    // Measured from where the item is now, not from the target point given to IsEligible.
    const Vec2 from = item.GetTransform().Position().XY();
    const ActionBase* nearest = nullptr;
    float shortest = std::numeric_limits<float>::max();
    for (const Ref<ActionBase>& action : GetActions()) {
        if (!action) {
            engine::LogError("Action is null! {}", Name());
            continue;
        }
        // Actions that cannot take the item are skipped, so that a nearer one does not shut out a
        // farther one that can.
        if (!action->CanInteractWith(item))
            continue;
        const auto* area = action->As<PlacementWithinAreaBase>();
        const float distance = Distance(from, area ? area->GetCenterPos() : action->GetTransform().Position().XY());
        // On a tie the action listed first stays.
        if (distance < shortest) {
            shortest = distance;
            nearest = action.Get();
        }
    }
    return nearest;
}

bool OverlapInteraction::HasPriorityOver(const OverlapInteraction& other) const
{
    // The priority lists belong to draggable items, so a receiver on another item has no priority
    // of this kind.
    const auto* item = selfItem ? selfItem->As<ItemDraggable>() : nullptr;
    return item && std::ranges::find(item->PriorityOverOverlaps(), &other, &Ref<OverlapInteraction>::Get) !=
                       item->PriorityOverOverlaps().end();
}

} // namespace VidorudIvode
