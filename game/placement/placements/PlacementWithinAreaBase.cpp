/*
 * Places items along a surface or in a box, with optional separate places for an item that is too
 * wide or of the owner's own kind. CanInteractWith sorts an item into one of these cases, and
 * PlaceFor makes the choice from which both its position and its container follow. In the area
 * itself FindInside clamps the item to the bounds and looks for a place in view. TakePlace clears
 * people from an area for one before the base action runs. Boxes add a resting height, which is
 * also applied to saved contents.
 */
#include "game/placement/placements/PlacementWithinAreaBase.h"

#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/placement/AtRest.h"
#include "game/placement/MakingRoom.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementStackable.h"
#include "game/placement/placements/SurfaceView.h"

#include <algorithm>

using engine::Vec2;

namespace VidorudIvode {

void PlacementWithinAreaBase::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("allowWiderItems", allowWiderItems);
    f("allowWiderMaxWidth", allowWiderMaxWidth);
    f("addWiderItems", addWiderItems);
    f("widerItemPos", widerItemPos);
    f("widerItemContainer", widerItemContainer);
    f("addSameItemInside", addSameItemInside);
    f("sameItemPos", sameItemPos);
    f("sameItemContainer", sameItemContainer);
    f("treatSameItemAsWider", treatSameItemAsWider);
    f("areaContainer", areaContainer);
    f("isQueue", isQueue);
}

void PlacementWithinAreaBase::Validate()
{
    PlacementBase::Validate();
    if (selfItem && (addWiderItems || addSameItemInside) && selfItem->HasActionOfType<PlacementStackable>())
        engine::LogError("{} shouldn't use [PlacementStackable] component, as [{}] already handles optional stacking",
                         selfItem->Name(), Name());
    if (selfItem && allowWiderItems && addWiderItems)
        engine::LogError("{} shouldn't use both [allowWiderItems] and [addWiderItems] at the same time",
                         selfItem->Name());
}

bool PlacementWithinAreaBase::CanInteractWith(ItemBase& item) const
{
    if (!PlacementBase::CanInteractWith(item))
        return false;
    // The kind is tested before the width, so an item of the owner's kind that is also too wide
    // follows these rules alone. Without treatSameItemAsWider it needs addSameItemInside and empty
    // containers.
    if (IsSameKind(item)) {
        if (treatSameItemAsWider)
            return AcceptsWider(item);
        return !IsStackBlocked(item) && addSameItemInside && ContainedItems().empty();
    }
    if (IsWider(item))
        return !IsStackBlocked(item) && AcceptsWider(item);
    // An ordinary item is kept out by one of the owner's kind and, unless wider items are allowed
    // in the area, by a draggable one that is too wide.
    return std::ranges::none_of(ContainedItems(), [this](ItemBase* there) {
        return IsSameKind(*there) || (!allowWiderItems && there->As<ItemDraggable>() && IsWider(*there));
    });
}

bool PlacementWithinAreaBase::IsSameKind(ItemBase& item) const
{
    return item.GetItemID().IsMatchingMainID(selfItem->GetItemID());
}

bool PlacementWithinAreaBase::IsWider(const ItemBase& item) const
{
    const auto* garment = item.GetActionOfType<DragActionStylingItemUnfold>();
    // A foldable garment is judged by its folded width, so its unfolded size does not make it a
    // wide item.
    const float width = garment && garment->IsFoldable ? garment->GetFoldedBounds().x : GetItemWidth(item);
    return width > GetPlacementAreaMaxWidth();
}

bool PlacementWithinAreaBase::IsStackBlocked(const ItemBase& item) const
{
    const auto* blocks = item.GetActionOfType<ActionBlockPlacements>();
    return !allowWiderItems && blocks && blocks->IsPlacementBlocked(ActionBlockPlacements::BlockedPlacements::Stack);
}

bool PlacementWithinAreaBase::AcceptsWider(const ItemBase& item) const
{
    // Either wide items share the area up to a maximum width, or a single one takes its own place
    // while all the containers are empty.
    return allowWiderItems ? GetItemWidth(item) <= allowWiderMaxWidth : addWiderItems && ContainedItems().empty();
}

std::vector<ItemBase*> PlacementWithinAreaBase::ContainedItems() const
{
    std::vector<ItemBase*> all;
    // If two fields name the same container, its items are listed twice. The callers ask only
    // whether there are any or whether one matches, so this does not matter to them.
    for (const engine::Ref<ItemsContainer>& container : {widerItemContainer, sameItemContainer, areaContainer})
        if (container)
            for (const engine::Ref<ItemBase>& item : container->GetItems())
                if (item)
                    all.push_back(item.Get());
    return all;
}

PlacementWithinAreaBase::Place PlacementWithinAreaBase::PlaceFor(ItemBase& item) const
{
    const bool isSame = IsSameKind(item);
    // Must agree with CanInteractWith. A wide item that is merely allowed, without addWiderItems,
    // belongs to the area.
    if (isSame && addSameItemInside && !treatSameItemAsWider)
        return Place::SameItem;
    return (isSame && treatSameItemAsWider) || (addWiderItems && IsWider(item)) ? Place::Wider : Place::Area;
}

Vec2 PlacementWithinAreaBase::GetPlacePos(ItemBase& item) const
{
    const Place place = PlaceFor(item);
    const engine::Object* point = place == Place::Wider      ? widerItemPos.Get()
                                  : place == Place::SameItem ? sameItemPos.Get()
                                                             : nullptr;
    return point ? point->GetTransform().Position().XY() : GetAreaPlacePos(item);
}

Vec2 PlacementWithinAreaBase::GetMiddleOf(ItemBase& item) const
{
    return GetPlacePos(item) + AtRest::BoxTurned(item, PlacementRotation()).Center();
}

ItemsContainer* PlacementWithinAreaBase::GetItemsContainer(ItemBase& item) const
{
    const Place place = PlaceFor(item);
    return place == Place::Wider      ? widerItemContainer.Get()
           : place == Place::SameItem ? sameItemContainer.Get()
                                      : areaContainer.Get();
}

namespace {

/// Clamps x so that the item lies inside the area, with all people on it. An item that is too wide is centered.
float InsideByWidth(const BoxColliderBase& area, ItemBase& item, float width)
{
    const float x = item.GetTransform().Position().x;
    // People on the item count towards its extent. For a width of 2 and a person reaching from
    // -1.5 to 0.5, left is 1.5 and right stays 1, so x must keep 1.5 from the left edge and 1 from
    // the right one.
    float left = width / 2, right = width / 2;
    for (const engine::Rect& person : AtRest::PeopleOn(item)) {
        left = std::max(left, -person.min.x);
        right = std::max(right, person.max.x);
    }
    // Centers the whole extent, not the origin: with 1.5 and 1 the origin goes 0.25 to the right
    // of the middle, which leaves 1.25 on both sides.
    const float middle = area.GetCenterPos().x + (left - right) / 2;
    if (area.GetWidth(true) < left + right)
        return middle;
    return std::max(area.GetSidePosition(ColSide::Left, true) + left,
                    std::min(x, area.GetSidePosition(ColSide::Right, true) - right));
}

} // namespace

std::optional<Vec2> PlacementWithinAreaBase::FindInside(const BoxColliderBase& area, ItemBase& item, float y) const
{
    const Vec2 place{InsideByWidth(area, item, GetItemWidth(item)),
                     std::clamp(y, area.GetSidePosition(ColSide::Bot, true), area.GetSidePosition(ColSide::Top, true))};
    // People in queues and in areas for one skip the search for a view; in the latter, TakePlace
    // makes room for them.
    if (item.IsAvatar() && (isQueue || IsForOne(area, item)))
        return place;
    // True if clamping left the thing at its own x: with limits of 1 and 7, an x of 3 is chosen,
    // but 9 becomes 7 and is not.
    const bool isChosen = !item.IsAvatar() && place.x == item.GetTransform().Position().x;
    const float width = GetItemWidth(item);
    const SurfaceView::Range range{area.GetSidePosition(ColSide::Left, true) + width / 2,
                                   area.GetSidePosition(ColSide::Right, true) - width / 2};
    SurfaceView view;
    if (!item.IsAvatar())
        view.AddSitters(*selfItem);
    if (const ItemsContainer* surface = GetItemsContainer(item)) {
        if (!item.IsAvatar())
            view.AddPeopleInFront(*surface, range);
        view.AddNeighbours(*surface, item);
    }
    const auto x = view.FindInView(SurfaceView::At(item, place, width), range, isChosen);
    return x ? std::optional(Vec2{*x, place.y}) : std::nullopt;
}

bool PlacementWithinAreaBase::IsForOne(const BoxColliderBase& area, const ItemBase& person) const
{
    constexpr float kForTwo = 1.8f; // of a person's width
    // For a person 2 wide the limit is 3.6: an area of 3 is for one, an area of 4 is shared.
    return !isQueue && area.GetWidth(true) < kForTwo * GetItemWidth(person);
}

namespace {

/// The last place for people on that side of it: who steps down from a podium hides nobody on the next step.
Vec2 EdgeOf(const ItemBase& furniture, Vec2 place, ItemBase& person)
{
    // Searches outward: from x = 2 on furniture at 0, steps at 3 and 5 that accept the person give
    // 5, and one at -1 is ignored.
    const float side = place.x < furniture.GetTransform().Position().x ? -1.0f : 1.0f;
    for (const auto* step : furniture.GetActionsOfType<PlacementWithinArea>())
        if (step->CanInteractWith(person) && side * (step->GetCenterPos().x - place.x) > 0)
            place.x = step->GetCenterPos().x;
    return place;
}

} // namespace

void PlacementWithinAreaBase::TakePlace(const BoxColliderBase& area, ItemBase& newcomer)
{
    constexpr float kHidden = 0.5f;
    ItemsContainer* people = newcomer.IsAvatar() && IsForOne(area, newcomer) ? GetItemsContainer(newcomer) : nullptr;
    const Vec2 place = GetPlacePos(newcomer);
    const Picture picture = SurfaceView::At(newcomer, place, GetItemWidth(newcomer));
    // A copy is walked because making room can take people out of the container. The others are
    // pictured at the newcomer's place, not at their own, so where they stand does not matter.
    for (const engine::Ref<ItemBase>& other : people ? people->GetItemsCopy() : std::vector<engine::Ref<ItemBase>>())
        if (auto* person = other && other != &newcomer && other->IsAvatar() ? other->As<ItemDraggable>() : nullptr;
            person && picture.Overlap(SurfaceView::At(*person, place, GetItemWidth(*person))) > kHidden)
            MakingRoom::For(newcomer, *person, *this,
                            MakingRoom::Beside(EdgeOf(*selfItem, place, newcomer), *this, *person, newcomer), {});
}

void PlacementWithinArea::Fields(engine::FieldVisitor& f)
{
    PlacementWithinAreaBase::Fields(f);
    f("placementArea", placementArea);
}

Vec2 PlacementWithinArea::GetCenterPos() const { return placementArea->GetCenterPos(); }
float PlacementWithinArea::GetPlacementAreaMaxWidth() const { return placementArea->GetWidth(false); }
float PlacementWithinArea::GetTopY() const { return placementArea->GetSidePosition(ColSide::Top, false); }
float PlacementWithinArea::GetBottomY() const { return placementArea->GetSidePosition(ColSide::Bot, false); }

bool PlacementWithinArea::CanInteractWith(ItemBase& item) const
{
    return PlacementWithinAreaBase::CanInteractWith(item) &&
           FindInside(*placementArea, item, AtRest::PlaceUnderFinger(item).y);
}

Vec2 PlacementWithinArea::GetAreaPlacePos(ItemBase& item) const
{
    // The center is the answer when no place is in view, so a caller still gets a position.
    return FindInside(*placementArea, item, AtRest::PlaceUnderFinger(item).y).value_or(placementArea->GetCenterPos());
}

void PlacementWithinArea::StartAction(ItemBase& item)
{
    TakePlace(*placementArea, item);
    PlacementWithinAreaBase::StartAction(item);
}

void PlacementWithinBox::Fields(engine::FieldVisitor& f)
{
    PlacementWithinAreaBase::Fields(f);
    f("placementArea", placementArea);
}

void PlacementWithinBox::StartAction(ItemBase& item)
{
    TakePlace(*placementArea, item);
    PlacementWithinAreaBase::StartAction(item);
}

Vec2 PlacementWithinBox::GetCenterPos() const { return placementArea->GetCenterPos(); }
float PlacementWithinBox::GetPlacementAreaMaxWidth() const { return placementArea->GetWidth(false); }

Vec2 PlacementWithinBox::GetAreaPlacePos(ItemBase& item) const
{
    const float y = RestingY(item, placementArea->GetSidePosition(ColSide::Bot, true),
                             placementArea->GetSidePosition(ColSide::Top, true));
    return FindInside(*placementArea, item, y).value_or(placementArea->GetCenterPos());
}

float PlacementWithinBox::RestingY(const ItemBase& item, float bottom, float rim) const
{
    const BoundsCollider& box = *item.GetBoundsCollider();
    const float height = box.GetHeightForItem(item, PlacementRotation());
    const float foot =
        box.GetTransform().LocalPosition().y + box.GetBoxCollider().Offset().y - box.GetHalfHeight(false);
    const float most = height * kMaxAbove;
    const bool fits = GetItemWidth(item) <= GetPlacementAreaMaxWidth();
    // An item too wide for the box shows the most that is allowed; others get a minimum that is
    // capped by the same amount.
    const float shown = fits ? std::min(std::max(height * MIN_OBJECT_ABOVE_PLACEMENT, kMinAbove), most) : most;
    // Puts the item's top above the rim by the amount in shown, then keeps its origin between
    // bottom and rim. With a rim of 5, a foot of -1, a height of 4 and shown at 1, y is 5 + 1 - 4
    // + 1 = 3: the foot is at 2 and the top at 6.
    return std::clamp(rim - foot - height + shown, bottom, rim);
}

/// Since its contents were saved, an update may have changed the box. They would float in it, or hide behind its front.
void PlacementWithinBox::Started()
{
    const ItemsContainer* container = GetItemsContainer();
    // Heights are compared in the space of the items' parent, so a container that does not change
    // the parent is left alone.
    if (!container || !container->ChangesParent())
        return;
    constexpr float kSunk = 0.3f; // units of it that must show above the lowest place
    const Vec2 middle = placementArea->GetBoxCollider().Offset(), half = placementArea->GetSize(false) / 2;
    const auto heightAt = [&](float y) { // for the items, also if the box is tilted
        const engine::Vec3 point = placementArea->GetTransform().ToWorld({middle.x, y, 0});
        return container->GetItemsParent()->GetTransform().ToLocal(point).y;
    };
    for (const engine::Ref<ItemBase>& item : container->GetItems())
        if (item && !item->IsAvatar()) {
            const float bottom = heightAt(middle.y - half.y), now = item->GetTransform().LocalPosition().y;
            const float highest = RestingY(*item, bottom, heightAt(middle.y + half.y));
            const bool isSunk = now + item->GetBoundsCollider()->GetSize(false).y < bottom + kSunk;
            // Take a bottom of 0, a highest place of 2 and an item 1 high. At 5 it comes down to
            // 2, at 1 it stays, and at -0.9 only 0.1 of it shows, less than kSunk, so it is lifted
            // to 2.
            TransformExtensions::SetLocalPositionY(item->GetTransform(), isSunk ? highest : std::min(now, highest));
        }
}

} // namespace VidorudIvode
