#include "game/placement/InteractionsContainer.h"

#include "engine/core/Log.h"
#include "engine/render/DrawnAt.h"
#include "engine/render/Renderer.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/ActionGetHooked.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementSpecificSpot.h"
#include "game/placement/placements/PlacementWithinAreaBase.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <ranges>
#include <tuple>

using engine::Vec2;

namespace VidorudIvode {

namespace {

/// The item's reference point for a drop at `pos`: its base, its centre, or its hook point. A tall thing that is let go
/// on a shelf would reach nearer to the next one, so surfaces go by its lower part.
Vec2 PlaceOf(const InteractionInfo& info, Vec2 pos, const BoundsCollider& itemBounds)
{
    const auto* hooked =
        info.Action()->As<IHookPosHandler>() ? info.InteractWithItem()->GetActionOfType<ActionGetHooked>() : nullptr;
    if (hooked && hooked->HookPos())
        return hooked->HookPos()->GetTransform().Position().XY();
    const bool byFeet = info.Action()->OverlapBounds() == InteractionOverlapBounds::Ground;
    constexpr float kUsualMiddle = 0.8f;
    const bool isOnSurface = !info.InteractWithItem()->IsAvatar() && info.Action()->As<PlacementWithinAreaBase>();
    const float middle = itemBounds.GetHalfHeight(true);
    return byFeet ? pos : pos + Vec2{0, isOnSurface ? std::min(middle, kUsualMiddle) : middle};
}

/// Whether a thing is let go just where this surface lays it, as after a short lift. Such surfaces come first.
bool LiesThere(const InteractionInfo& info, Vec2 pos, const BoundsCollider& itemBounds)
{
    constexpr float kLift = 0.6f, kSink = 0.1f;
    const auto* surface = info.Action()->As<PlacementWithinAreaBase>();
    ItemBase& item = *info.InteractWithItem();
    if (!surface || item.IsAvatar() || item.GetBoundsCollider() != &itemBounds)
        return false;
    const float above = pos.y - surface->GetPlacePos(item).y;
    return above > -kSink && above < kLift;
}

/// Whether a person would reach for what was let go beside them. Furniture that takes it comes first.
bool IsBesidePerson(const InteractionInfo& info, Vec2 pos)
{
    constexpr float kHand = 0.6f; // how far a hand hangs beside the body; it reaches out for what is dragged
    const ItemBase& receiver = *info.Action()->SelfItem();
    if (!receiver.IsAvatar() || !info.Action()->As<PlacementBase>())
        return false;
    const BoundsCollider& body = *receiver.GetBoundsCollider();
    return std::abs(pos.x - body.GetCenterPos().x) > body.GetWidth(false) / 2 + kHand;
}

enum class Around { Other, FurnitureBehind, SeatsBelow };

/// What the place is for the person on whom a child is let go. The child does not want to go to furniture before which
/// they stand, nor to the seats on which they sit.
Around PlaceAround(const ItemBase& person, const InteractionInfo& info)
{
    auto* place = info.Action()->As<PlacementBase>();
    if (!place || place->SelfItem()->IsAvatar())
        return Around::Other;
    const ItemsContainer* holder = person.GetParentContainer();
    const bool isInside = holder && holder->SelfItem() == place->SelfItem();
    if (place->Reaction().IsSeat())
        return isInside ? Around::SeatsBelow : Around::Other;
    return isInside ? Around::Other : Around::FurnitureBehind;
}

/// A seat for the avatar that this interaction would place; null for anything else.
const PlacementSpecificSpot* SeatOf(const InteractionInfo& info)
{
    const bool isSeat = info.InteractWithItem()->IsAvatar() && !info.Action()->SelfItem()->IsAvatar();
    return isSeat ? info.Action()->As<PlacementSpecificSpot>() : nullptr;
}

/// Sorts only the interactions that are meant; the others keep their places in the order.
template <class IsMeant, class Sort>
void SortAmongThemselves(InteractionsContainer::List& all, IsMeant isMeant, Sort sort)
{
    InteractionsContainer::List meant;
    std::ranges::copy_if(all, std::back_inserter(meant), isMeant);
    const InteractionsContainer::List before = all;
    sort(meant);
    auto next = meant.begin();
    for (size_t i = 0; i < all.size(); ++i)
        if (isMeant(before[i]))
            all[i] = *next++;
}

/// Free seats before taken ones, and the nearest to the legs first.
void SortSeats(InteractionsContainer::List& sorted, Vec2 pos)
{
    SortAmongThemselves(sorted, SeatOf, [pos](InteractionsContainer::List& seats) {
        std::ranges::stable_sort(seats, {}, [pos](const InteractionInfo& info) {
            return SeatOf(info)->DistanceFromLegs(*info.InteractWithItem(), pos);
        });
        std::ranges::stable_partition(seats, [](const InteractionInfo& info) { return !SeatOf(info)->IsOccupied(); });
    });
}

bool IsForPerson(const InteractionInfo& info) { return info.Overlap()->SelfItem()->IsAvatar(); }

/// Whose picture is in front where the middle of the item is let go, if anybody there could take it.
const ItemBase* FindPersonUnder(const InteractionsContainer::List& receivers, Vec2 pos,
                                const BoundsCollider& itemBounds)
{
    if (std::ranges::none_of(receivers, IsForPerson))
        return nullptr;
    const engine::Object& item = itemBounds.GetInParents<ItemBase>()->GetObject();
    const Vec2 middle = pos + itemBounds.GetCenterPos() - item.GetTransform().Position().XY();
    for (const engine::Renderer* picture : engine::DrawnAt(middle))
        if (!picture->GetObject().IsUnder(item)) {
            const auto* owner = picture->GetInParents<ItemBase>();
            return owner && owner->IsAvatar() ? owner : nullptr;
        }
    return nullptr;
}

} // namespace

bool InteractionsContainer::HasInteraction(const InteractionInfo& info) const
{
    return std::ranges::find(interactions, info) != interactions.end();
}

bool InteractionsContainer::HasItem(const ItemBase& item) const
{
    return std::ranges::any_of(interactions, [&](const InteractionInfo& info) { return info.HasItem(item); });
}

void InteractionsContainer::Add(const InteractionInfo& info)
{
    if (HasInteraction(info))
        engine::LogError("Trying to add same interaction twice! {}", info.ToString());
    else
        interactions.push_back(info);
}

void InteractionsContainer::Remove(const OverlapInteraction& overlap)
{
    std::erase_if(interactions, [&](const InteractionInfo& info) { return info.HasOverlap(overlap); });
}

void InteractionsContainer::StopWhere(const std::function<bool(const InteractionInfo&)>& isMeant)
{
    const auto kept = std::ranges::stable_partition(interactions, std::not_fn(isMeant));
    const List stopped(kept.begin(), kept.end());
    interactions.erase(kept.begin(), kept.end());
    for (const InteractionInfo& info : std::views::reverse(stopped))
        info.StopAction();
}

void InteractionsContainer::RemoveAndStopAction(const ActionBase& action)
{
    StopWhere([&](const InteractionInfo& info) { return info.Action() == &action; });
}

void InteractionsContainer::RemoveByActivateType(const OverlapInteraction& overlap, ActivateTime activateTime)
{
    List left;
    std::ranges::copy_if(interactions, std::back_inserter(left), [&](const InteractionInfo& info) {
        return info.HasOverlap(overlap) && info.Action() && info.Action()->GetActivateTime() == activateTime;
    });
    // An item may have two receivers. An action that is stopped at one must start anew at the other.
    StopWhere([&](const InteractionInfo& info) {
        return std::ranges::any_of(left, [&](const InteractionInfo& one) {
            return one.Action() == info.Action() && one.InteractWithItem() == info.InteractWithItem();
        });
    });
}

void InteractionsContainer::OnItemDestroy(const ItemBase& item)
{
    StopWhere([&](const InteractionInfo& info) { return info.HasItem(item); });
}

void InteractionsContainer::StopAndClear()
{
    for (const InteractionInfo& info : List(interactions))
        info.StopAction();
    Clear();
}

InteractionsContainer::List InteractionsContainer::GetEligible(Vec2 pos) const
{
    List eligible;
    std::ranges::copy_if(interactions, std::back_inserter(eligible),
                         [&](const InteractionInfo& info) { return info.IsEligible(pos); });
    return eligible;
}

InteractionsContainer::List InteractionsContainer::GetEligibleAndSorted(Vec2 pos,
                                                                        const BoundsCollider& itemBounds) const
{
    List eligible = GetEligible(pos);
    const ItemBase* person = FindPersonUnder(eligible, pos, itemBounds);
    const bool isThing = !itemBounds.GetInParents<ItemBase>()->IsAvatar();
    const auto isForThatPerson = [person](const InteractionInfo& info) { return info.Overlap()->SelfItem() == person; };
    const auto distance = [&](const InteractionInfo& info) {
        const float apart = (PlaceOf(info, pos, itemBounds) - info.Overlap()->GetPos()).LengthSquared();
        const bool isOnPerson = isThing && isForThatPerson(info);
        return std::tuple(!LiesThere(info, pos, itemBounds), !isOnPerson, apart);
    };
    const auto priority = [&](const InteractionInfo& info) {
        constexpr int last = std::numeric_limits<int>::lowest();
        if (IsBesidePerson(info, pos))
            return last;
        const Around around = !isThing && person ? PlaceAround(*person, info) : Around::Other;
        return around == Around::Other ? info.Overlap()->Priority() : last + static_cast<int>(around);
    };

    std::ranges::stable_sort(eligible, {}, distance);
    SortSeats(eligible, pos);
    std::ranges::stable_sort(eligible, std::greater(), priority);
    SortAmongThemselves(eligible, IsForPerson, [&](List& people) { // before people behind, whatever their priorities
        std::ranges::stable_partition(people, isForThatPerson);
    });
    List sorted;
    for (const InteractionInfo& info : eligible)
        sorted.insert(std::ranges::find_if(sorted,
                                           [&](const InteractionInfo& other) {
                                               return info.Overlap()->HasPriorityOver(*other.Overlap());
                                           }),
                      info);
    return sorted;
}

} // namespace VidorudIvode
