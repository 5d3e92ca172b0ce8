/*
 * Puts a curtain item on a holder or on the wall and updates the CurtainsManager registration to
 * match. The holder searches share FindHolder and differ in the area they cover and the condition
 * they pass. GetAvailablePos turns a wanted position into a snapped one without claiming anything,
 * while TakeHolderAt does the claiming. PlaceAt needs both, in the order snap, take, snap.
 */
#include "game/home/layers/HomeAreaItemPlacementCurtains.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/home/items/Curtains.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/home/paint/ActionColorChange.h"
#include "game/items/ItemID.h"

using engine::Vec2;

namespace VidorudIvode::HomeCustomization {

void HomeAreaItemPlacementCurtains::Fields(engine::FieldVisitor& f)
{
    HomeAreaItemPlacementWall::Fields(f);
    f("placementOffset", placementOffset);
    f("selfArea", selfArea);
    f("curtainsController", curtainsController);
}

void HomeAreaItemPlacementCurtains::Validate()
{
    HomeAreaItemPlacementWall::Validate();
    // FindHolder uses this reference without a test, so an empty one is filled from the same item;
    // one that is already set stays.
    if (!curtainsController)
        curtainsController = Get<CurtainsController>();
}

// Collects the colliders in the box on the holder layer and keeps the holder whose PlacePos is
// nearest to `position`, which need not be the nearest collider. Holders of an unfitting type are
// dropped before `isWanted` sees them. On equal distance the first one found stays; no match gives
// null.
template <class Condition>
const CurtainsHolder* HomeAreaItemPlacementCurtains::FindHolder(Vec2 position, const engine::Rect& area,
                                                                Condition isWanted) const
{
    std::vector<engine::Collider*> colliders;
    engine::Physics::OverlapBox(colliders, area.Center(), area.Size(), 0,
                                engine::Layers::Mask({CURTAINS_HOLDER_LAYER}));
    const CurtainsHolder* nearest = nullptr;
    for (const engine::Collider* collider : colliders)
        if (const auto* holder = collider->Get<CurtainsHolder>();
            holder && curtainsController->HasCurtainsType(holder->GetCurtainsType()) && isWanted(*holder))
            if (!nearest || Distance(holder->PlacePos(), position) < Distance(nearest->PlacePos(), position))
                nearest = holder;
    return nearest;
}

const CurtainsHolder* HomeAreaItemPlacementCurtains::FindNearestHolder(Vec2 position) const
{
    // The item's own size is tested, moved up by half its height: an item 3 high is tested 1.5
    // above `position`.
    const Vec2 size = selfArea->Size();
    return FindHolder(position, engine::Rect::At(position + Vec2{0, size.y / 2}, size), [](auto&) { return true; });
}

const CurtainsHolder* HomeAreaItemPlacementCurtains::FindFreeHolderInView(Vec2 position) const
{
    // A holder on which this very item is registered does not count as free here, unlike in
    // IsFree.
    return FindHolder(position, RoomInView(), [](const CurtainsHolder& holder) {
        return !CurtainsManager::Instance()->CurtainsOn(holder.ID());
    });
}

/// One with other curtains, so that tap after tap changes all of a window.
const CurtainsHolder* HomeAreaItemPlacementCurtains::FindHolderToReplace(Vec2 position) const
{
    auto& own = *Get<ItemHomeArea>();
    // An empty holder is not wanted here. Palettes are compared only if the prefab names match, so
    // the same curtain in another palette still counts as different.
    const auto looksOther = [&](const CurtainsHolder& holder) {
        ItemHomeArea* there = CurtainsManager::Instance()->CurtainsOn(holder.ID());
        return there && !(there->GetItemID().PrefabName() == own.GetItemID().PrefabName() &&
                          there->GetActionOfType<ActionColorChange>()->GetCurrentPalette() ==
                              own.GetActionOfType<ActionColorChange>()->GetCurrentPalette());
    };
    const CurtainsHolder* other = FindHolder(position, RoomInView(), looksOther);
    // When all curtains in view already look like this one, the nearest fitting holder has to do.
    return other ? other : FindHolder(position, RoomInView(), [](auto&) { return true; });
}

std::optional<Vec2> HomeAreaItemPlacementCurtains::GetAvailablePos(Vec2 position) const
{
    const CurtainsHolder* holder = FindNearestHolder(position);
    if (!holder) {
        // The wall search includes its own fallback, so holders further away are tried only after
        // both have failed. A wall position is returned without `placementOffset`, which applies
        // to holders alone.
        if (const std::optional<Vec2> wall = HomeAreaItemPlacementWall::GetAvailablePos(position))
            return wall;
        holder = FindFreeHolderInView(position);
        if (!holder)
            holder = FindHolderToReplace(position);
    }
    return holder ? std::optional(holder->PlacePos() + placementOffset) : std::nullopt;
}

void HomeAreaItemPlacementCurtains::TakeHolderAt(Vec2 position)
{
    // This comes before the search and also happens when no holder is found, so an item moved to
    // the bare wall gives up its old holder.
    curtainsController->RemoveCurtainsFromManager();
    if (const CurtainsHolder* holder = FindNearestHolder(position)) {
        curtainsController->AddToHolder(*holder);
        ItemsSelectionController::Instance()->ShowItemCustomizationCanvasIfNeeded(Get<ItemHomeArea>());
    }
}

void HomeAreaItemPlacementCurtains::PlaceAt(Vec2 place)
{
    if (Get<ItemHomeArea>()->IsBeingDestroyed())
        return;
    place = AvailablePosOrLast(place);
    TakeHolderAt(place);
    // Snaps again from the same place that TakeHolderAt searched, so the item ends on the holder
    // it took, even if the offset brought it nearer to another one.
    PerformPlacement(AvailablePosOrLast(place));
}

bool HomeAreaItemPlacementCurtains::IsFree(Vec2 place) const
{
    const CurtainsHolder* holder = FindNearestHolder(place);
    if (!holder)
        return HomeAreaItemPlacementWall::IsFree(place);
    const ItemHomeArea* there = CurtainsManager::Instance()->CurtainsOn(holder->ID());
    // The item's own holder is free for it, so it can be put back where it hangs.
    return !there || there == Get<ItemHomeArea>();
}

void HomeAreaItemPlacementCurtains::PlaceToAvailablePositionAt(Vec2 target)
{
    const CurtainsHolder* holder = FindFreeHolderInView(target);
    // PlacePos goes in without the offset, because GetAvailablePos adds it during PlaceAt.
    PlaceAt(holder ? holder->PlacePos() : FindPlaceWhereSeen(target).value_or(target));
}

void HomeAreaItemPlacementCurtains::TryToPerformPlacement(Vec2 target)
{
    TakeHolderAt(target);
    // Snapping works in two dimensions, so the depth is carried over from the transform.
    TransformExtensions::SetPosition(GetTransform(), {AvailablePosOrLast(target), GetTransform().Position().z});
}

} // namespace VidorudIvode::HomeCustomization
