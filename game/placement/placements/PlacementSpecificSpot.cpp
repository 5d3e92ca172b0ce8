/*
 * Places an item at one fixed point and settles what happens around it. CanInteractWith decides
 * whether a newcomer may take the spot, even from an occupant. StartAction then makes the occupant
 * give way, lets the base class place the newcomer and, for a person, clears away things they
 * would hide and turns parents so that their children show. StopAction lowers the shared flag that
 * StartAction raised for an avatar. The derived spots add a facing, a seed check or the dropping
 * of stacks.
 */
#include "game/placement/placements/PlacementSpecificSpot.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Renderer.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/InputHandler.h"
#include "game/locations/garden/SeedActions.h"
#include "game/people/SavableAvatar.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/placement/AtRest.h"
#include "game/placement/MakingRoom.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementSpecificItem.h"
#include "game/placement/placements/SurfaceView.h"

#include <algorithm>
#include <cmath>
#include <limits>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

namespace {

/// On the same furniture.
std::optional<Vec2> FindFreeSeatBeside(const PlacementSpecificSpot& taken, ItemBase& sitter)
{
    // A thing gets no seat beside, nor does someone who is held by another person.
    if (!sitter.IsAvatar() || taken.SelfItem()->IsAvatar())
        return {};
    constexpr float kBeside = 4.5f;
    std::optional<Vec2> nearest;
    const auto distance = [place = taken.GetPlacePos(sitter)](Vec2 seat) { return Distance(seat, place); };
    // The limit starts at 4.5 and shrinks to the best seat so far: of seats 3 and 2 away the
    // second wins, and one 5 away is never taken. The occupied test is needed beside
    // CanInteractWith, which may accept a taken seat whose occupant can be replaced.
    for (auto* seat : taken.SelfItem()->GetActionsOfType<PlacementSpecificSpot>()) {
        const Vec2 place = seat->GetPlacePos(sitter);
        if (seat->Reaction().IsSeat() && distance(place) < (nearest ? distance(*nearest) : kBeside) &&
            !seat->IsOccupied() && seat->CanInteractWith(sitter))
            nearest = place;
    }
    return nearest;
}

} // namespace

void PlacementSpecificSpot::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("placeSpot", placeSpot);
    f("allowOnlyOne", allowOnlyOne);
    f("replaceExistingItem", replaceExistingItem);
}

Vec2 PlacementSpecificSpot::GetPlacePos(ItemBase&) const { return placeSpot->GetTransform().Position().XY(); }

Vec2 PlacementSpecificSpot::GetMiddleOf(ItemBase& item) const
{
    return placeSpot->GetTransform().Position().XY() + AtRest::BoxTurned(item, PlacementRotation()).Center();
}

bool PlacementSpecificSpot::IsOccupied() const
{
    // A spot that takes avatars holds one item even when allowOnlyOne is off.
    const bool takesOne = allowOnlyOne || AllowAddAvatarOfType() != AvatarAgeCategory::None;
    return takesOne && GetItemsContainer() && GetItemsContainer()->HasItemsInside();
}

bool PlacementSpecificSpot::IsSeatUnder(const ItemDraggable& person, Vec2 at, bool isAcross)
{
    if (!person.IsAvatar() || !Reaction().IsSeat())
        return false;
    const Vec2 place = placeSpot->GetTransform().Position().XY();
    const Vec2 size = person.GetBoundsCollider()->GetSize(true), seat = place - at;
    constexpr float kBelly = 0.45f, kChest = 0.56f; // of the height
    constexpr float kFingerReach = 1.3f;
    // Comes before the test for an occupant, so pointing at a taken seat still counts. For a
    // height of 10 the seat must be less than 5.6 above the drop position.
    if (person.CurrentStateController && seat.y < kChest * size.y && // who is held by the head stands in front of it
        Distance(person.GetInputHandler()->GetWorldPos(), place) < kFingerReach)
        return true;
    if (IsOccupied()) // visitors stand beside a bed
        return false;
    const auto& avatar = *person.Get<SavableAvatar>();
    const Vec2 offset = Reaction().GetOffsetForAvatar(avatar); // short people sit higher
    const float rise = std::max(avatar.GetAvatarOffsetByHeight(offset, AllowAddAvatarOfType()).y, 0.0f);
    constexpr float kHalfSeat = 0.8f, kHeld = 2; // how far above where they would sit the feet may be
    // A person 2 wide and 4 high with a rise of 0.5 fits if the seat is less than 1.8 to either
    // side, and between 2.5 below and 1.8 above the drop position.
    return (isAcross || std::abs(seat.x) < size.x / 2 + kHalfSeat) && seat.y > -kHeld - rise &&
           seat.y < kBelly * size.y;
}

float PlacementSpecificSpot::DistanceFromLegs(ItemBase& person, Vec2 at) const
{
    constexpr float kHips = 0.3f; // of the height
    const Vec2 seat = GetPlacePos(person) - at;
    const float hips = kHips * person.GetBoundsCollider()->GetSize(true).y;
    // Height does not count while the seat is between feet and hips. For a height of 10 the hips
    // are at 3: a seat at 2 adds nothing, one at 5 adds 2, one at -1 adds 1.
    return Vec2{seat.x, seat.y - std::clamp(seat.y, 0.0f, hips)}.Length();
}

bool PlacementSpecificSpot::CanInteractWith(ItemBase& item) const
{
    if (!PlacementBase::CanInteractWith(item))
        return false;
    if (IsOccupied()) {
        // Things do not push anybody away, nor a toy off a seat or out of a bed.
        const Ref<ItemBase>& occupant = GetItemsContainer()->GetItems().front();
        const bool isForPeople = AllowAddAvatarOfType() != AvatarAgeCategory::None && !selfItem->IsAvatar();
        // With replacement on, an avatar may evict any occupant. A thing may do so only if the
        // occupant is no avatar and the spot is not a place for people on furniture, so a toy can
        // replace a toy in a hand, but not on a seat.
        return replaceExistingItem && !MakingRoom::IsGoingOn() && // who makes room pushes nobody else away
               (item.IsAvatar() || !occupant || !(isForPeople || occupant->IsAvatar()));
    }
    const auto* blocks = item.GetActionOfType<ActionBlockPlacements>();
    return !blocks || blocks->IgnoreSpecificSpotBlocking() ||
           !blocks->IsPlacementBlocked(ActionBlockPlacements::BlockedPlacements::Stack);
}

void PlacementSpecificSpot::StartAction(ItemBase& item)
{
    // Must come first, while the front item of the container is still the old occupant, since
    // MakeRoomFor takes it from there.
    if (IsOccupied())
        MakeRoomFor(item);
    if (item.IsAvatar()) {
        *isAnyAvatarBeingPlaced = true;
        item.OnDestroyItem.Add(this, [] { *isAnyAvatarBeingPlaced = false; }); // an unloaded scene stops no action
    }
    PlacementBase::StartAction(item);
    if (item.IsAvatar()) {
        UncoverThings();
        TurnToShowChildren(*selfItem);
    }
}

/// Whatever the person who sits down here would hide moves aside, but not into anybody's hands.
void PlacementSpecificSpot::UncoverThings()
{
    // Things are collected before anything moves, because FindNewPlacement can take them out of
    // the containers walked here.
    std::vector<Ref<ItemBase>> people, things;
    for (const Ref<ItemsContainer>& container : selfItem->GetContainers())
        for (const Ref<ItemBase>& item : container->GetItems())
            if (item)
                (item->IsAvatar() ? people : things).push_back(item);
    // While people's items refuse interactions, a thing that moves aside finds no hand to go to.
    // The last loop lifts this again for the same people.
    for (const Ref<ItemBase>& person : people)
        person->AddDisableStateForAllItems(ItemDisableType::DisableInteractions, GetObject());
    SurfaceView view;
    view.AddSitters(*selfItem);
    for (const Ref<ItemBase>& thing : things)
        if (auto* draggable = thing ? thing->As<ItemDraggable>() : nullptr;
            draggable &&
            view.IsBehindSitters(SurfaceView::At(*thing, thing->GetTransform().Position().XY(), GetItemWidth(*thing))))
            draggable->FindNewPlacement();
    for (const Ref<ItemBase>& person : people)
        person->RemoveDisableStateForAllItems(ItemDisableType::DisableInteractions, GetObject());
}

void PlacementSpecificSpot::TurnToShowChildren(const ItemBase& furniture)
{
    constexpr float kSlightly = 0.1f; // not worth a turn
    std::vector<std::pair<const ItemBase*, Picture>> all;
    for (const engine::Renderer* part : furniture.GetObject().GetAllInChildren<engine::Renderer>())
        if (const auto* owner = part->GetInParents<ItemBase>(); owner && !owner->IsAvatar())
            all.push_back({owner, {part->Bounds(), 0}});
    for (const Ref<ItemsContainer>& container : furniture.GetContainers())
        for (const Ref<ItemBase>& item : container->GetItems())
            if (item && item->IsAvatar())
                all.emplace_back(item.Get(), SurfaceView::At(*item, AtRest::PlaceOf(*item),
                                                             item->GetBoundsCollider()->GetWidth(false)));
    for (auto* seat : furniture.GetActionsOfType<PlacementSpecificSpot>()) {
        const ItemsContainer* sitters = seat->GetItemsContainer();
        const ItemBase* parent = sitters && sitters->HasItemsInside() ? sitters->GetItems().front().Get() : nullptr;
        auto* facing = parent ? parent->Get<FlipOnDragController>() : nullptr;
        if (!facing || seat->Reaction().avatarDirection != AvatarDirection::None)
            continue;
        // Adds up how much of the parent's children the others would cover, with side 1 as they
        // are held now and -1 mirrored. Infinite depth puts the child behind everything, so
        // whatever overlaps it counts.
        const auto hidden = [&](float side) {
            constexpr float kBehindAll = std::numeric_limits<float>::infinity();
            float sum = 0;
            for (const engine::Rect& child : AtRest::ChildrenOnArm(*parent)) {
                const Vec2 middle = AtRest::PlaceOf(*parent) + Vec2{side * child.Center().x, child.Center().y};
                const Picture there{engine::Rect::At(middle, child.Size()), kBehindAll};
                for (const auto& [other, picture] : all)
                    sum += other == parent ? 0 : there.Overlap(picture);
            }
            return sum;
        };
        // With 0.5 covered now and 0.3 after a turn the parent turns; with 0.42 and 0.35 the gain
        // is too small. SetOrientation takes the opposite of flipped, as in
        // PlacementSpecificSpotWithDirection, so passing IsFlipped() reverses the facing.
        if (hidden(-1) + kSlightly < hidden(1))
            facing->SetOrientation(facing->IsFlipped());
    }
}

void PlacementSpecificSpot::StopAction(ItemBase& item)
{
    if (item.IsAvatar()) {
        *isAnyAvatarBeingPlaced = false;
        // Drops the handler added in StartAction, which could otherwise clear the flag later,
        // while another avatar is on its way.
        item.OnDestroyItem.RemoveAll(this);
    }
    PlacementBase::StopAction(item);
}

void PlacementSpecificSpot::MakeRoomFor(ItemBase& item)
{
    ItemBase* occupant = GetItemsContainer()->GetItems().front().Get();
    auto* draggable = occupant ? occupant->As<ItemDraggable>() : nullptr;
    if (!draggable)
        return;
    const Vec2 beside = BesideSpot(*draggable, item);
    // Empty for a thing, so unless the holder is portable MakingRoom::For gets no place for it.
    std::optional<Vec2> place = FindFreeSeatBeside(*this, *occupant);
    if (!occupant->IsAvatar() && MakingRoom::IsPortable(*selfItem))
        place = beside; // on the table, if that is where the holder stands
    MakingRoom::For(item, *draggable, *this, beside, place);
}

Vec2 PlacementSpecificSpot::BesideSpot(const ItemDraggable& occupant, const ItemBase& newcomer) const
{
    return MakingRoom::Beside(placeSpot->GetTransform().Position().XY(), *this, occupant, newcomer);
}

void PlacementSpecificSpot::DropLooseStack(ItemBase& item)
{
    std::vector<Ref<ItemsContainer>> stacks = item.GetContainers();
    for (const PlacementSpecificItem* fixed : item.GetActionsOfType<PlacementSpecificItem>())
        std::erase(stacks, fixed->GetItemsContainer());
    // Keeps the falling items from landing on this very spot. The old value is put back, so a spot
    // that was blocked before stays blocked.
    const bool wasBlocked = std::exchange(BlockInteraction, true);
    item.DropStackedItemsForContainers(stacks);
    BlockInteraction = wasBlocked;
}

void PlacementSpecificSpotWithDirection::Fields(engine::FieldVisitor& f)
{
    PlacementSpecificSpot::Fields(f);
    f("isFlipped", isFlipped);
    f("affectAvatar", affectAvatar);
    f("affectNonAvatar", affectNonAvatar);
}

void PlacementSpecificSpotWithDirection::StartAction(ItemBase& item)
{
    // The facing is set last, so it overrides a turn made by TurnToShowChildren in the base
    // action.
    PlacementSpecificSpot::StartAction(item);
    auto* facing = item.Get<FlipOnDragController>();
    if (facing && (item.IsAvatar() ? affectAvatar : affectNonAvatar))
        facing->SetOrientation(!isFlipped);
}

bool PlacementGarden::CanInteractWith(ItemBase& item) const
{
    return PlacementSpecificSpot::CanInteractWith(item) && item.HasActionOfType<ActionGardenSeed>();
}

void PlacementWithoutStacks::Created()
{
    PlacementSpecificSpot::Created();
    if (GetItemsContainer())
        GetItemsContainer()->OnItemRemoved.Add(this, &PlacementWithoutStacks::OnItemLeft);
}

void PlacementWithoutStacks::StartAction(ItemBase& item)
{
    DropLooseStack(item);
    // Lifted again in OnItemLeft, when the container reports the removal.
    item.AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    PlacementSpecificSpot::StartAction(item);
}

void PlacementWithoutStacks::OnItemLeft(ItemBase& item)
{
    item.RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
}

} // namespace VidorudIvode
