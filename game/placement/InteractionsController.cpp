/*
 * Decides which actions run between an item and whatever it overlaps, both during a drag and at
 * the moment of release. Trigger callbacks keep the list of touched receivers; a drag start
 * rebuilds the candidates from that list and files them as placements, drag-finish actions or
 * while-dragging actions. A pair that starts is also entered in activeInteractions, the record of
 * what has to be stopped later. On release the drag-finish actions run first; then a fresh physics
 * query looks for places that accept the item, and the floor takes it if none does.
 */
#include "game/placement/InteractionsController.h"

#include "engine/core/Lists.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemEvents.h"
#include "game/items/actions/PendingCalls.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/items/colliders/ObstacleColliderBase.h"
#include "game/items/colliders/TriggerEnterComponent.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/people/hands/HandPlacementBase.h"
#include "game/placement/AtRest.h"
#include "game/placement/LandingView.h"
#include "game/placement/LettingGo.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/placements/PlacementSelf.h"
#include "game/placement/placements/PlacementSpecificSpot.h"

#include <algorithm>
#include <utility>

using engine::Collider;
using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr const char* INTERACTION_TAG = "Overlap"; // also the layer name
constexpr const char* OBSTACLE_TAG = "Obstacle";
constexpr float INTERACTION_CHECK_DELAY = 0.1f;

// Gives one entry for each collider that yields a T, so the same T can appear twice if several
// colliders lead to it.
template <class T>
std::vector<T*> FindInBox(Vec2 center, Vec2 size, const char* layer)
{
    std::vector<Collider*> colliders;
    engine::Physics::OverlapBox(colliders, center, size, 0, engine::Layers::Mask({layer}));
    std::vector<T*> found;
    for (const Collider* collider : colliders)
        if (T* wanted = collider->Get<T>())
            found.push_back(wanted);
    return found;
}

/// Whether the game may set the item down there. People take no seat or post, but stand on what stays put.
bool MayBeSetDownOn(const ItemDraggable& item, PlacementBase& place)
{
    ItemBase& owner = *place.SelfItem();
    const auto* spot = place.As<PlacementSpecificSpot>();
    // Items for which Seating::IsOf holds are settled here, ahead of the avatar rule: a seat
    // without a specific spot qualifies, and one with a spot qualifies while nobody occupies it.
    if (place.Reaction().IsSeat() && Seating::IsOf(item))
        return !spot || !spot->IsOccupied();
    if (item.IsAvatar())
        return !spot && !place.Reaction().IsSeat() && !owner.As<ItemDraggable>();
    // For the remaining items, a person as owner needs the consent of HandingOver::IsTo, and a pet
    // is refused.
    return owner.IsAvatar() ? HandingOver::IsTo(owner) : owner.GetItemType() != ItemType::Pet;
}

} // namespace

void InteractionsController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("placementSelf", placementSelf);
    f("boundsTriggerEnterComponent", boundsTriggerEnterComponent);
    f("groundTriggerEnterComponent", groundTriggerEnterComponent);
    f.Getter("IsItemBeingPlaced", this, &InteractionsController::IsItemBeingPlaced);
}

void InteractionsController::Validate()
{
    // References that are already set are kept. selfItem has to be resolved first, because the
    // colliders below are reached through it.
    if (!selfItem)
        selfItem = Get<ItemDraggable>();
    if (!selfItem)
        return;
    if (!placementSelf)
        placementSelf = AutoSerializerItems::FindInItem<PlacementSelf>(*this);
    if (!boundsTriggerEnterComponent && selfItem->GetBoundsCollider())
        boundsTriggerEnterComponent = selfItem->GetBoundsCollider()->Get<TriggerEnterComponent>();
    if (!groundTriggerEnterComponent && selfItem->GetGroundCollider())
        groundTriggerEnterComponent = selfItem->GetGroundCollider()->Get<TriggerEnterComponent>();
}

void InteractionsController::Created()
{
    // Without a bounds trigger no touches are recorded, so overlapInteractions stays empty and
    // receivers are found by the box query at the drop alone.
    if (boundsTriggerEnterComponent) {
        boundsTriggerEnterComponent->OnTriggerEnterActions.Add(this, &InteractionsController::OnBoundsTriggerEnter);
        boundsTriggerEnterComponent->OnTriggerExitActions.Add(this, &InteractionsController::OnBoundsTriggerExit);
    }
    if (groundTriggerEnterComponent) {
        groundTriggerEnterComponent->OnTriggerEnterActions.Add(this, &InteractionsController::OnGroundTriggerEnter);
        groundTriggerEnterComponent->OnTriggerExitActions.Add(this, &InteractionsController::OnGroundTriggerExit);
    }
}

void InteractionsController::Started()
{
    if (ItemEvents* events = ItemEvents::Instance())
        events->OnItemDestroy.Add(this, &InteractionsController::OnItemDestroy);
}

void InteractionsController::OnItemDestroy(ItemBase& item)
{
    // The event carries whichever item is being destroyed, as actor or as receiver, so all four
    // lists are searched for it.
    for (InteractionsContainer* list :
         {&activeInteractions, &placementInteractions, &whileDraggingInteractions, &onDragFinishInteractions})
        list->OnItemDestroy(item);
}

// Trigger contacts

void InteractionsController::OnBoundsTriggerEnter(Collider& other)
{
    auto* overlap = other.GetObject().Tag() == INTERACTION_TAG ? other.Get<OverlapInteraction>() : nullptr;
    if (!overlap)
        return;
    // Noted outside a drag as well, so that OnDragStart can file receivers which were touched
    // before the drag began.
    overlapInteractions.emplace_back(overlap);
    if (dynamic_cast<DragController*>(selfItem->CurrentStateController.Get()))
        HandleNewInteraction(*overlap, Wanted::All);
}

void InteractionsController::OnBoundsTriggerExit(Collider& other)
{
    auto* overlap = other.GetObject().Tag() == INTERACTION_TAG ? other.Get<OverlapInteraction>() : nullptr;
    if (!overlap)
        return;
    // One entry goes per exit, to match the one added per enter; an overlap that was entered twice
    // keeps its second entry.
    if (const auto one = std::ranges::find(overlapInteractions, overlap, &Ref<OverlapInteraction>::Get);
        one != overlapInteractions.end())
        overlapInteractions.erase(one);
    for (InteractionsContainer* list : {&onDragFinishInteractions, &whileDraggingInteractions, &placementInteractions})
        list->Remove(*overlap);
    // Running actions with another activation time outlast the contact; an exit ends just those
    // that depend on touching.
    activeInteractions.RemoveByActivateType(*overlap, ActivateTime::WhileDragging);
}

void InteractionsController::OnGroundTriggerEnter(Collider& other)
{
    if (other.GetObject().Tag() != OBSTACLE_TAG)
        return;
    if (auto* obstacle = other.Get<ObstacleColliderBase>())
        AddObstacleCollider(*obstacle);
}

void InteractionsController::OnGroundTriggerExit(Collider& other)
{
    if (other.GetObject().Tag() == OBSTACLE_TAG)
        std::erase(ObstacleColliders, other.Get<ObstacleColliderBase>());
}

void InteractionsController::AddObstacleCollider(ObstacleColliderBase& obstacle)
{
    // The ground trigger and the query in PlaceOnFloor can report the same obstacle, hence
    // AddOnce.
    engine::AddOnce(ObstacleColliders, obstacle);
}

// Candidate interactions

void InteractionsController::HandleNewInteraction(OverlapInteraction& overlap, Wanted wanted)
{
    ItemBase* receiver = overlap.SelfItem();
    if (!receiver || receiver->CurrentStateController)
        return; // the receiver is being dragged itself
    // The item's own actions take the receiver as their target, while the receiver's actions take
    // this item. A search for places needs the second kind alone, since it is the receiver's
    // placements that can hold this item.
    if (wanted == Wanted::All)
        FilterActions(*receiver, selfItem->GetActions(), overlap, wanted);
    FilterActions(*selfItem, overlap.GetActions(), overlap, wanted);
}

void InteractionsController::FilterActions(ItemBase& interactWithItem, const std::vector<Ref<ActionBase>>& actions,
                                           OverlapInteraction& overlap, Wanted wanted)
{
    // Empty references and actions marked ISelfInvokeAction are never filed here, so no pass over
    // the candidates starts them.
    for (const Ref<ActionBase>& action : actions)
        if (action && !action->As<ISelfInvokeAction>() && (wanted == Wanted::All || action->As<PlacementBase>()))
            FileInteraction({*selfItem, *action, interactWithItem, &overlap});
}

void InteractionsController::FileInteraction(const InteractionInfo& info)
{
    // A placement is a place to go only if its target is this item. One of this item's own
    // placements, which would take the receiver, is filed by its activation time like other
    // actions. A pass with Wanted::Placements therefore fills this list alone and never starts the
    // polling below.
    if (info.Action()->As<PlacementBase>() && info.InteractWithItem() == selfItem.Get()) {
        placementInteractions.Add(info);
    } else if (info.Action()->GetActivateTime() == ActivateTime::OnDragFinish) {
        onDragFinishInteractions.Add(info);
    } else {
        whileDraggingInteractions.Add(info);
        StartWhileDraggingInteractions();
    }
}

bool InteractionsController::TryToStartInteraction(const InteractionInfo& info)
{
    if (!info.CanInteract())
        return false;
    activeInteractions.Add(info); // first: it may end within StartAction
    info.Action()->StartAction(*info.InteractWithItem());
    return true;
}

bool InteractionsController::IsWorking() const
{
    return std::ranges::any_of(activeInteractions.Interactions(), [](const InteractionInfo& info) {
        // Being registered is not enough: the action must implement IContactWork and report work
        // on this very receiver.
        const auto* work = dynamic_cast<const IContactWork*>(info.Action());
        return work && info.InteractWithItem() && work->IsWorkingOn(*info.InteractWithItem());
    });
}

void InteractionsController::NoteWork(ItemBase& tool, const ItemBase& item)
{
    const auto* draggable = tool.As<ItemDraggable>();
    // The note goes to the tool's controller and names containers, not items, so HasWorkedOn still
    // answers true after another item has replaced this one in the same container. Repeats do no
    // harm, because the list is only searched.
    if (ItemsContainer* container = item.GetParentContainer(); container && draggable)
        for (const Ref<ItemsContainer>& around : container->GetChain()) // the item may lie on a held plate
            draggable->GetInteractionsController()->workedIn.push_back(around);
}

bool InteractionsController::HasWorkedOn(const ItemBase& held) const
{
    return std::ranges::find(workedIn, held.GetParentContainer(), &Ref<ItemsContainer>::Get) != workedIn.end();
}

void InteractionsController::StopActiveInteractions()
{
    StopRoutine(std::exchange(whileDraggingCheck, 0));
    activeInteractions.StopAndClear();
}

// Dragging

void InteractionsController::NotePlaceBeforeDrag()
{
    // A null container, for an item that lay in none, later makes WasOnlyLiftedFrom answer false.
    containerBeforeDrag = selfItem->GetParentContainer();
    placeBeforeDrag = selfItem->GetTransform().Position().XY();
}

void InteractionsController::OnDragStart()
{
    workedIn.clear();
    // Running actions must be stopped through their own list, as clearing the candidates stops
    // nothing. The touched receivers are kept and filed again below, because a contact that simply
    // continues brings no new enter callback.
    StopActiveInteractions();
    placementInteractions.Clear();
    whileDraggingInteractions.Clear();
    onDragFinishInteractions.Clear();
    // Starting one interaction can end another contact: a hand that reaches for this item drops what it held.
    for (const Ref<OverlapInteraction>& overlap : std::vector(overlapInteractions))
        if (overlap && std::ranges::find(overlapInteractions, overlap) != overlapInteractions.end())
            HandleNewInteraction(*overlap, Wanted::All);
}

void InteractionsController::StartWhileDraggingInteractions()
{
    // One routine serves all candidates. Its id is reset in StopActiveInteractions and not when
    // the loop ends by itself, so OnDragStart has to call that before it files anything; a
    // leftover id would keep the next drag from polling.
    if (whileDraggingCheck == 0)
        whileDraggingCheck = StartRoutine(CheckWhileDragging());
}

engine::Routine InteractionsController::CheckWhileDragging()
{
    // An action that starts when the item is let go may move it on to others.
    while (selfItem->IsDragging() && dynamic_cast<DragControllerBase*>(selfItem->CurrentStateController.Get())) {
        CheckWhileDraggingOnce();
        // After each wait the loop condition is tested again before the next pass, so an item let
        // go in the meantime starts nothing more here.
        co_await engine::Seconds(INTERACTION_CHECK_DELAY);
    }
}

void InteractionsController::CheckWhileDraggingOnce()
{
    const Vec2 position = selfItem->GetTransform().Position().XY();
    // GetEligible returns a list of its own, so a starting action may change the candidates during
    // the loop. The HasInteraction test keeps an action that is already running from being started
    // again on each pass.
    for (const InteractionInfo& info : whileDraggingInteractions.GetEligible(position))
        if (!activeInteractions.HasInteraction(info))
            TryToStartInteraction(info);
    // This loops over a copy because stopping removes entries. Active entries that are not
    // while-dragging candidates, such as those registered by other code, are left running. An
    // action whose receiver moves out of reach between two passes ends at the next one, about 0.1
    // seconds later at most.
    for (const InteractionInfo& info : InteractionsContainer::List(activeInteractions.Interactions()))
        if (whileDraggingInteractions.HasInteraction(info) && !(info.IsEligible(position) && info.CanInteract()))
            activeInteractions.RemoveAndStopAction(*info.Action());
}

// Dropping

void InteractionsController::OnDragFinish()
{
    if (IsItemBeingPlaced()) // by a listener to the end of the drag
        return;
    StopActiveInteractions();
    const Vec2 position = selfItem->GetTransform().Position().XY();
    const ItemBase* last = nullptr;
    for (const InteractionInfo& info :
         onDragFinishInteractions.GetEligibleAndSorted(position, *selfItem->GetBoundsCollider())) {
        // Whoever has taken the item keeps it: in two hands it would be saved twice.
        const ItemBase* receiver = info.Overlap()->SelfItem();
        // Once the item is being placed, further actions are tried only if they belong to the
        // receiver that started last. If a plate takes the item and has a second action next in
        // order, both may run, while those of a neighbouring plate are passed over.
        if ((receiver == last || !IsItemBeingPlaced()) && TryToStartInteraction(info))
            last = receiver;
    }
    // PerformPlacement asks for this through LettingGo::Consume, so the object has to be made
    // before the call. It is how a release by finger is told from a placement requested by the
    // game.
    const LettingGo byFinger(*selfItem);
    PerformPlacement(position, AtRest::PlaceUnderFinger(*selfItem));
}

void InteractionsController::PerformPlacement(Vec2 targetPos, std::optional<Vec2> floorPos)
{
    placementInteractions.Clear();
    // Consumed before the early return, so that the mark of this release cannot be taken for that
    // of a later placement.
    const bool isLetGo = LettingGo::Consume(*selfItem);
    if (IsItemBeingPlaced() || selfItem->DestroyCallbackAdded()) // a drag-finish action may have used it up
        return;
    StopOldPlacements();
    // When the game places the item, a suitable hand comes before the whole search, and neither
    // other places nor the floor are tried.
    if (HandPlacementBase* hand = isLetGo ? nullptr : HandingOver::FindHandFor(*selfItem))
        return selfItem->StartInteractionFromOutside(*hand);
    auto inOrder = FindPlacesAt(targetPos);
    if (!isLetGo)
        std::erase_if(inOrder, [this](const InteractionInfo& info) {
            return !MayBeSetDownOn(*selfItem, *info.Action()->As<PlacementBase>());
        });
    // The partition is stable, so the place the person was lifted from moves to the front and the
    // others keep their order: A, B, old becomes old, A, B. This is a preference only, as the old
    // place must still pass the tests below.
    if (floorPos)
        std::ranges::stable_partition(inOrder,
                                      [&](const InteractionInfo& info) { return WasOnlyLiftedFrom(info, *floorPos); });
    // The search does the placing itself: any_of ends at the first place that starts.
    // TryToStartInteraction has to stay the last term, because it has effects and must not run for
    // a place that is out of view.
    const bool isTaken = std::ranges::any_of(inOrder, [this](const InteractionInfo& info) {
        return info.CanInteract() && IsInViewAt(info) && TryToStartInteraction(info);
    });
    placementInteractions.Clear();
    if (!isTaken)
        PlaceOnFloor(floorPos.value_or(targetPos));
}

void InteractionsController::PlaceOnFloor(Vec2 position)
{
    // Contacts from the trigger belong to where the item is now, which may differ from the given
    // position, so the obstacles are gathered anew around that position before the placement runs.
    ObstacleColliders.clear();
    for (ObstacleColliderBase* obstacle :
         FindInBox<ObstacleColliderBase>(position, selfItem->GetGroundCollider()->GetSize(true), OBSTACLE_TAG))
        AddObstacleCollider(*obstacle);
    // Registered before the call, as in TryToStartInteraction, but without asking CanInteract,
    // since this is the last resort. With the item as its own receiver, IsItemBeingPlaced and
    // StopOldPlacements handle the floor like any other placement.
    activeInteractions.Add({*selfItem, *placementSelf, *selfItem, nullptr});
    placementSelf->PlaceToAvailablePosition(*selfItem, position);
}

/// Whoever is lifted for a moment goes back to the same seat or arm, if they are seen there.
bool InteractionsController::WasOnlyLiftedFrom(const InteractionInfo& info, Vec2 floorPos) const
{
    constexpr float kResting = 0.6f, kInSeat = 1.4f; // how far a finger strays that means to stay
    if (!selfItem->IsAvatar() || !selfItem->CurrentStateController || !containerBeforeDrag)
        return false;
    // At a distance of 1.0 from the old position, a seat takes the person back, as 1.0 is below
    // 1.4, but another place does not, as 1.0 is above 0.6.
    auto* place = info.Action()->As<PlacementBase>();
    return place->GetItemsContainer(*selfItem) == containerBeforeDrag.Get() &&
           Distance(floorPos, placeBeforeDrag) < (place->Reaction().IsSeat() ? kInSeat : kResting);
}

bool InteractionsController::IsInViewAt(const InteractionInfo& info) const
{
    return LandingView::Shows(*info.Action()->As<PlacementBase>(), *selfItem);
}

bool InteractionsController::HasReceiver() const
{
    // Reads the candidates collected so far, without a new query and without testing the view,
    // unlike FindPersonHere.
    return std::ranges::any_of(placementInteractions.GetEligible(selfItem->GetTransform().Position().XY()),
                               &InteractionInfo::CanInteract);
}

const ItemBase* InteractionsController::FindPersonHere()
{
    // Applies the order and tests of a release by finger but starts nothing. FindPlacesAt leaves
    // placementInteractions empty, so what HasReceiver read before this call is gone until
    // contacts are filed again.
    const auto inOrder = FindPlacesAt(selfItem->GetTransform().Position().XY());
    const auto taker = std::ranges::find_if(
        inOrder, [this](const InteractionInfo& info) { return info.CanInteract() && IsInViewAt(info); });
    // The first taker decides. If a table comes first and a person second, the answer is null.
    const ItemBase* owner = taker == inOrder.end() ? nullptr : taker->Action()->SelfItem();
    return owner && owner->IsAvatar() ? owner : nullptr;
}

/// Otherwise a placement whose owner is being destroyed would keep moving the item until the frame ends.
void InteractionsController::StopOldPlacements()
{
    // Wider than StopActivePlacementInteraction: placements that report themselves inactive, or
    // whose owner is being destroyed, are stopped too.
    for (const InteractionInfo& info : InteractionsContainer::List(activeInteractions.Interactions()))
        if (info.Action() && info.Action()->As<PlacementBase>() && info.InteractWithItem() == selfItem.Get())
            activeInteractions.RemoveAndStopAction(*info.Action());
}

void InteractionsController::UpdatePlacements(Vec2 targetPos)
{
    constexpr float kAboveSeat = 3.5f; // where the feet of somebody small who is held over a seat may be
    const Vec2 size = selfItem->GetBoundsCollider()->GetSize(true);
    const Vec2 below{0, selfItem->IsAvatar() ? kAboveSeat : 0};
    // The target position is the bottom of the item, so the box is shifted up by half its height
    // and, for people, stretched downwards. With a height of 2 it reaches from 3.5 below the
    // target to 2 above it for a person, and from 0 to 2 for a thing. The item's own overlaps are
    // skipped.
    for (OverlapInteraction* overlap :
         FindInBox<OverlapInteraction>(targetPos + (Vec2{0, size.y} - below) / 2, size + below, INTERACTION_TAG))
        if (overlap->SelfItem() != selfItem.Get())
            HandleNewInteraction(*overlap, Wanted::Placements);
}

InteractionsContainer::List InteractionsController::FindPlacesAt(Vec2 targetPos)
{
    // The member list serves as a scratch area: emptied, filled by the query, sorted into a
    // separate result and emptied again. Candidates gathered from touches do not survive this
    // call.
    placementInteractions.Clear();
    UpdatePlacements(targetPos);
    auto inOrder = placementInteractions.GetEligibleAndSorted(targetPos, *selfItem->GetBoundsCollider());
    placementInteractions.Clear(); // whoever makes room for the item refreshes its contacts, which files them anew
    return inOrder;
}

bool InteractionsController::IsItemBeingPlacedByInteraction(const InteractionInfo& info) const
{
    const auto* placement = info.Action() ? info.Action()->As<PlacementBase>() : nullptr;
    // An entry can remain in the active list after its placement has lost effect, so the placement
    // itself is asked. One whose owner is being destroyed does not count, which leaves the item
    // free to be placed elsewhere at once.
    return placement && info.InteractWithItem() == selfItem.Get() && !placement->SelfItem()->DestroyCallbackAdded() &&
           placement->IsPlacementStillActive(*selfItem);
}

bool InteractionsController::IsItemBeingPlaced() const
{
    return std::ranges::any_of(activeInteractions.Interactions(),
                               [this](const InteractionInfo& info) { return IsItemBeingPlacedByInteraction(info); });
}

void InteractionsController::StopActivePlacementInteraction()
{
    for (const InteractionInfo& info : InteractionsContainer::List(activeInteractions.Interactions()))
        if (IsItemBeingPlacedByInteraction(info))
            activeInteractions.RemoveAndStopAction(*info.Action());
}

} // namespace VidorudIvode
