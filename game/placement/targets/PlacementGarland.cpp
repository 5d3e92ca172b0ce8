/*
 * Links garlands left and right into a chain, where an attached piece sits in the container of the
 * garland it joined. Pieces that land or are restored are linked at the end of the frame by
 * JoinAtEndOfFrame, and a removal undoes the link through ItemRemoved. A link is stored on both
 * neighbours, and ParentGarland tells which of them holds the other, so the three fields have to
 * change together. After either change the bounds are fitted again from the changed garland up to
 * the root.
 */
#include "game/placement/targets/PlacementGarland.h"

#include "engine/core/Log.h"
#include "engine/core/Rect.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/BoxColliderBase.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementStackable.h"

#include <algorithm>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float kTiltDegrees = 7.5f;
constexpr Vec2 kFallOffset{0.1f, -0.5f};

} // namespace

void PlacementGarland::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("leftPoint", leftPoint);
    f("rightPoint", rightPoint);
    f("boundsCollider", boundsCollider);
    f("overlapCollider", overlapCollider);
    f.Shown("leftConnection", leftConnection);
    f.Shown("rightConnection", rightConnection);
}

void PlacementGarland::Created()
{
    PlacementBase::Created();
    GetItemsContainer()->OnItemPlaced.Add(this, &PlacementGarland::ItemPlaced); // landed, or restored
    GetItemsContainer()->OnItemRemoved.Add(this, &PlacementGarland::ItemRemoved);
}

/// Catches up on pieces that were restored while this one was hidden, in a bin or a box.
void PlacementGarland::SwitchedOn()
{
    // ItemPlaced does nothing while the garland is off, so those pieces are linked here.
    if (GetItemsContainer()->HasItemsInside())
        StartRoutine(JoinAtEndOfFrame());
}

// Accepting

bool PlacementGarland::CanInteractWith(ItemBase& item) const
{
    const auto* other = item.GetActionOfType<PlacementGarland>();
    // Only a root takes new pieces; an attached garland refuses them because its ParentGarland is
    // set.
    if (!other || ParentGarland || !PlacementBase::CanInteractWith(item))
        return false;
    if (!UnlinkedPieces().empty())
        return false; // the side and the count are not settled yet
    // Both chains count in full: a chain of two takes a single garland, 2 + 1 = 3, but not another
    // pair, 2 + 2 = 4. Each of the two garlands also needs a free side to be joined by.
    return CanRemoveGarland() && other->CanRemoveGarland() &&
           GetAllConnectedGarlands().size() + other->GetAllConnectedGarlands().size() <= MAX_CHAIN_COUNT;
}

Vec2 PlacementGarland::GetPlacePos(ItemBase& item) const
{
    const auto* other = item.GetActionOfType<PlacementGarland>();
    const bool canLeft = other && !leftConnection && !other->rightConnection;
    const bool canRight = other && !rightConnection && !other->leftConnection;
    if (!canLeft && !canRight)
        return GetTransform().Position().XY();
    const bool left = canLeft && canRight ? DetermineWhichSideIsClosest(*other) : canLeft;
    // Opposite ends meet: a piece on the left is held by its right point. With the anchor at x 4
    // and that point 1 to the right of the piece's position, the piece goes to x 3.
    return Anchor(left) - RestingOffset(item, (left ? other->rightPoint : other->leftPoint).Get());
}

Vec2 PlacementGarland::GetPlacementLocalPosition(ItemsContainer& container, Vec2 target, ItemBase& item) const
{
    // Under a new parent the height starts at 0, and ConnectGarland corrects it once the piece is
    // tilted.
    return container.ChangesParent() ? Vec2{PlacementBase::GetPlacementLocalPosition(container, target, item).x, 0}
                                     : target;
}

bool PlacementGarland::DetermineWhichSideIsClosest(const PlacementGarland& other) const
{
    return Distance(Anchor(true), other.Anchor(false)) <= Distance(Anchor(false), other.Anchor(true));
}

std::vector<PlacementGarland*> PlacementGarland::GetAllConnectedGarlands() const
{
    // Get returns a non-const pointer to this garland, which the const method needs for its
    // result. The walk to the left end makes the order the same whichever piece is asked.
    PlacementGarland* first = Get<PlacementGarland>();
    while (first->leftConnection)
        first = first->leftConnection.Get();
    std::vector<PlacementGarland*> chain;
    for (PlacementGarland* piece = first; piece; piece = piece->rightConnection.Get())
        chain.push_back(piece);
    return chain;
}

std::vector<PlacementGarland*> PlacementGarland::UnlinkedPieces() const
{
    std::vector<PlacementGarland*> pieces;
    for (const Ref<ItemBase>& item : GetItemsContainer()->GetItems())
        if (auto* piece = item ? item->GetActionOfType<PlacementGarland>() : nullptr; piece && !piece->ParentGarland)
            pieces.push_back(piece);
    return pieces;
}

// Joining

void PlacementGarland::ItemPlaced(ItemBase&)
{
    if (IsOn())
        StartRoutine(JoinAtEndOfFrame());
}

/// A restored piece gets its position only after the container has announced it.
engine::Routine PlacementGarland::JoinAtEndOfFrame()
{
    co_await engine::EndOfFrame();
    for (PlacementGarland* piece : UnlinkedPieces()) {
        // A piece still on its way is left out; its own landing starts this routine again.
        if (IsPlacementStillActive(*piece->selfItem))
            continue;
        const bool left = DetermineWhichSideIsClosest(*piece);
        // Both facing sides must be free. Otherwise the piece stays unlinked, and CanInteractWith
        // accepts nothing while such a piece is in the container.
        if (left ? !leftConnection && !piece->rightConnection : !rightConnection && !piece->leftConnection)
            ConnectGarland(*piece, left);
    }
    UpdateGarlandChainBounds();
}

void PlacementGarland::ConnectGarland(PlacementGarland& other, bool placedOnLeftAnchor)
{
    (placedOnLeftAnchor ? leftConnection : rightConnection) = other;
    (placedOnLeftAnchor ? other.rightConnection : other.leftConnection) = this;
    other.ParentGarland = this;
    other.SetAttached(true);
    // What is stacked on the piece has to come off, since SetAttached has just blocked its
    // stacking.
    if (const auto* stackable = other.selfItem->GetActionOfType<PlacementStackable>())
        other.selfItem->DropStackedItemsForContainers({stackable->GetItemsContainer()});

    engine::Transform& transform = other.selfItem->GetTransform();
    // The tilt comes before the gap is measured, because turning the piece moves its anchor.
    transform.SetLocalAngles({0, 0, placedOnLeftAnchor ? -kTiltDegrees : kTiltDegrees});
    if (const engine::Object* parent = other.selfItem->GetObject().Parent()) {
        const engine::Transform& space = parent->GetTransform();
        // Both anchors are measured in the parent's space, the one the local position uses. With
        // this anchor at height 1.0 and the other at 0.8, the gap is 0.2 and the piece is raised
        // by that much.
        const float gap =
            space.ToLocal(Anchor(placedOnLeftAnchor)).y - space.ToLocal(other.Anchor(!placedOnLeftAnchor)).y;
        TransformExtensions::SetLocalPositionY(transform, transform.LocalPosition().y + gap);
    }
}

/// An attached piece is touched through the root's bounds, and nothing can be stacked on it.
void PlacementGarland::SetAttached(bool attached)
{
    boundsCollider->GetBoxCollider().SetEnabled(!attached);
    if (auto* stackable = selfItem->GetActionOfType<PlacementStackable>())
        stackable->BlockInteraction = attached;
}

/// Stretches this garland's bounds over itself and the pieces that hang on it, then does the same up to the root.
void PlacementGarland::UpdateGarlandChainBounds()
{
    const engine::Transform& space = boundsCollider->GetObject().Parent()->GetTransform();
    engine::Rect covered = engine::Rect::Empty();
    const auto include = [&](const BoxColliderBase& box) {
        const Vec2 center = box.GetCenterPos(), half = box.GetSize(true) / 2;
        covered.Include(space.ToLocal(center - half).XY());
        covered.Include(space.ToLocal(center + half).XY());
    };
    include(*overlapCollider);
    // Neighbours held by this garland add their full bounds, which already cover whatever hangs on
    // them. The garland that holds this one is left out; its bounds include these, so the two
    // would feed each other.
    for (const Ref<PlacementGarland>& neighbour : {leftConnection, rightConnection})
        if (neighbour && neighbour->ParentGarland == this)
            include(*neighbour->boundsCollider);

    // By offset, not by position: drop tests measure a box from the object that carries it.
    engine::BoxCollider& box = boundsCollider->GetBoxCollider();
    box.SetSize(covered.Size());
    // With the covered centre at x 3 and the collider's object at x 1, the offset is 2.
    box.SetOffset(covered.Center() - boundsCollider->GetTransform().LocalPosition().XY());
    if (ParentGarland)
        ParentGarland->UpdateGarlandChainBounds();
}

// Leaving

void PlacementGarland::ItemRemoved(ItemBase& item)
{
    auto* other = item.GetActionOfType<PlacementGarland>();
    // A piece that was taken out before it was linked has nothing to undo.
    if (!other || other->ParentGarland != this)
        return;
    DisconnectGarland(*other);
    // Both sides are fitted again. The removed piece is a root now, so its update ends with
    // itself, and it keeps the pieces that hang on it.
    other->UpdateGarlandChainBounds();
    UpdateGarlandChainBounds();
}

void PlacementGarland::DisconnectGarland(PlacementGarland& other)
{
    // Each branch clears the link on both garlands; one left behind would keep that side occupied
    // and GetAllConnectedGarlands would still follow it.
    if (rightConnection == &other)
        rightConnection = other.leftConnection = nullptr;
    else
        leftConnection = other.rightConnection = nullptr;
    other.ParentGarland = nullptr;
    other.SetAttached(false);
    other.selfItem->ResetRotation();
}

void PlacementGarland::DisconnectGarland(Vec2 clickedPoint)
{
    const std::vector<PlacementGarland*> chain = GetAllConnectedGarlands();
    // The chain holds at least this garland, so there is a minimum to dereference.
    PlacementGarland& nearest = **std::ranges::min_element(chain, {}, [&](const PlacementGarland* piece) {
        return Distance(piece->selfItem->GetTransform().Position().XY(), clickedPoint);
    });
    // A lone garland has nothing to come off, and the middle one of three has both sides taken, so
    // a tap on it does nothing.
    if (chain.size() < 2 || !nearest.CanRemoveGarland())
        return;
    auto* piece = nearest.selfItem->As<ItemDraggable>();
    if (!piece)
        return engine::LogError("Could not cast to item Draggable");

    // Measured from the garland that was asked, not from the piece that comes off: from (2, 3) the
    // target is (2.1, 2.5).
    const Vec2 target = selfItem->GetTransform().Position().XY() + kFallOffset;
    piece->DropStackedItemsForContainers({nearest.GetItemsContainer()}); // a root leaves the rest behind
    piece->FindPlacementAtTargetPos(piece->GetTransform().Position().XY(), target);
}

} // namespace VidorudIvode
