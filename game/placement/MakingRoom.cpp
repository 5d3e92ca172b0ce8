/*
 * Moves an occupant off a placement and lists that placement as busy meanwhile, so that
 * IsGoingOnAt can tell callers not to land there. While the list has entries,
 * HandingOver::FindHandFor offers no hand either. Beside computes a spot next to the holder where
 * the occupant can be seen.
 */
#include "game/placement/MakingRoom.h"

#include "engine/core/PerRun.h"
#include "engine/render/Camera.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/LettingGo.h"
#include "game/placement/PlacementBase.h"

#include <algorithm>
#include <vector>

using engine::Vec2;

namespace VidorudIvode {

namespace {

engine::PerRun<std::vector<const PlacementBase*>> busy; // only within a call

} // namespace

void MakingRoom::For(ItemBase& newcomer, ItemDraggable& occupant, PlacementBase& placement, Vec2 floor,
                     std::optional<Vec2> freePlace)
{
    newcomer.AddDisableStateForAllItems(ItemDisableType::DisableInteractions, placement.GetObject());
    busy->push_back(&placement);
    occupant.StopActivePlacementInteraction(); // it may still be flying here
    // While this lives, HandingOver::Keeps is true of held things other than the occupant, so none
    // of them makes way for it.
    const HandingOver otherHand(occupant);
    std::optional<LettingGo> ontoSeat;
    // The optional keeps the permission alive past the if, through the search below.
    if (freePlace && occupant.IsAvatar())
        ontoSeat.emplace(occupant);
    if (freePlace)
        occupant.FindPlacementAtTargetPos(occupant.GetTransform().Position().XY(), *freePlace);
    else
        occupant.FindNewPlacement(floor);
    busy->pop_back();
    newcomer.RemoveDisableStateForAllItems(ItemDisableType::DisableInteractions, placement.GetObject());
}

bool MakingRoom::IsPortable(ItemBase& holder) { return !holder.IsAvatar() && holder.As<ItemDraggable>(); }

Vec2 MakingRoom::Beside(Vec2 spot, const PlacementBase& placement, const ItemBase& occupant, const ItemBase& newcomer)
{
    constexpr float kGap = 0.5f;
    ItemBase& holder = *placement.SelfItem();
    const bool isHolderInFront = holder.IsAvatar() || IsPortable(holder);
    const ItemBase& inFront = isHolderInFront ? holder : newcomer;
    const Vec2 place = holder.GetTransform().Position().XY();
    const float middle = isHolderInFront ? place.x : spot.x;
    const float distance = placement.GetItemHalfWidth(inFront) + placement.GetItemHalfWidth(occupant) + kGap;
    const float aside = spot.x < place.x ? -distance : distance;
    const engine::Camera* camera = engine::Camera::Main();
    // With half widths 1 and 0.5 the distance is 2. From a middle of 3 the occupant goes to x 5,
    // or to 1 if the spot is left of the holder. The test looks 1.5 times as far, here at 6, and
    // if that is out of view the side is swapped.
    const bool isInView = !camera || camera->View().Contains({middle + 1.5f * aside, camera->View().Center().y});
    return {middle + (isInView ? aside : -aside), place.y};
}

bool MakingRoom::IsGoingOnAt(const PlacementBase& placement)
{
    return std::ranges::find(*busy, &placement) != busy->end();
}

bool MakingRoom::IsGoingOn() { return !busy->empty(); }

} // namespace VidorudIvode
