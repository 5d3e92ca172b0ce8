/*
 * Keeps a grid of cells over a stretch of floor, each with the highest draw order and the nearest
 * collider depth found there, and answers whether an item put at a point could be seen and
 * touched. The constructor sizes the grid and enters furniture, touchable colliders and the bar
 * button; AddItems, if called, adds other items to the cells and to the lists of people and
 * things. Shows then compares an item's order and depth with the cells, and its boxes with those
 * lists. Cells only ever get nearer, so the sequence in which sources are entered does not matter.
 */
#include "game/placement/floor/FloorView.h"

#include "engine/input/Pointer.h"
#include "engine/input/TouchedAt.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/Screen.h"
#include "engine/render/SortingGroup.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/looks/OrderController.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/placement/AtRest.h"
#include "game/placement/CellPainter.h"
#include "game/placement/floor/AreaBoundsManager.h"
#include "game/placement/floor/GroundHeightManager.h"

#include <algorithm>
#include <cmath>

using engine::Rect;
using engine::Vec2;
using engine::Vec3;

namespace VidorudIvode {

namespace {

constexpr float kCell = 0.25f;
constexpr int kSamples = 10;           // across and up an item
constexpr float kNeededInView = 0.65f; // of an item's box, which its picture does not fill
constexpr float kNeededFace = 0.8f;    // of a person's face
constexpr float kUnreachable = 0.1f;   // of the box: in view, but touches go to something else
constexpr float kTallest = 8;          // items, and how far they reach
constexpr float kMargin = 4;           // to either side
constexpr float kFinger = 0.35f;       // around the middle of an item
constexpr float kArmSwings = 0.5f;     // to each side of what people hold
constexpr float kBehindContents = 40;  // how far a collider may lie behind its item
constexpr float kNowhere = std::numeric_limits<float>::infinity();
constexpr int kAtBack = std::numeric_limits<int>::min();
constexpr int kOnTop = std::numeric_limits<int>::max(); // drawn in front of everything on the floor

// With a step of 0.01, order 300 lies at -3 and order 200 at -2, so what is drawn later also lies
// nearer.
float DepthAt(float y)
{
    return static_cast<float>(-OrderController::GetSortingOrderAtY(y)) * GlobalParams::Params().zStepByY;
}

/// The item that moves when this object is carried.
const ItemDraggable* CarrierOf(const engine::Object& object)
{
    const ItemDraggable* carrier = nullptr;
    // The walk goes on to the root instead of stopping at the first match, so the outermost
    // draggable wins. Null tells the callers that the object belongs to furniture.
    for (const engine::Object* at = &object; at; at = at->Parent())
        if (const auto* item = at->Get<ItemDraggable>())
            carrier = item;
    return carrier;
}

int OrderOf(const engine::Renderer& renderer)
{
    const engine::SortingGroup* group = engine::SortingGroup::Outermost(renderer.GetObject());
    const int layer = group ? group->SortingLayer() : renderer.SortingLayer();
    // Orders compare only within one layer, so any layer above 0 becomes kOnTop. Otherwise the
    // outermost group, if there is one, decides for all that it holds.
    return layer > 0 ? kOnTop : group ? group->Order() : renderer.Order();
}

Picture WithHair(Picture person)
{
    // The picture was passed by value, so the stored one keeps its narrow box. A box from 1 to 2
    // becomes one from 0.6 to 2.4.
    constexpr Vec2 kHair{0.4f, 0}; // beyond the box, to each side
    person.box = {person.box.min - kHair, person.box.max + kHair};
    return person;
}

} // namespace

/// Notes the nearest order of each cell.
class FloorView::OrderPainter final : public CellPainter {
public:
    OrderPainter(FloorView& view, int order) : CellPainter(view.area, kCell, view.columns), view(view), order(order) {}

private:
    // Cells that already have this order or a higher one stay closed, so a renderer farther back
    // cannot overwrite a nearer one that was drawn before it.
    bool IsOpen(size_t cell) const override { return view.cells[cell].order < order; }
    void Cover(size_t cell) override { view.cells[cell].order = order; }

    FloorView& view;
    int order;
};

FloorView::FloorView(float left, float right, std::optional<int> fixedOrder) : fixedOrder(fixedOrder)
{
    // The bottom and the back come first: area is built from them, the cell counts from area, and
    // the steps that fill the cells need all of these.
    const float bottom = ScrollController::Instance()->MinScreenYBound();
    back = GroundHeightManager::Instance()->GetHeightAtPos((left + right) / 2);
    area = {{left - kMargin, bottom}, {right + kMargin, back + kTallest}};
    columns = static_cast<int>(std::ceil(area.Width() / kCell));
    rows = static_cast<int>(std::ceil(area.Height() / kCell));
    cells.resize(static_cast<size_t>(columns * rows));
    AddRenderers([](const engine::Object& object) { return !CarrierOf(object); });
    FindFurniture();
    // kAtBack is the lowest int, so these colliders change only the depth of their cells: what
    // catches touches need not hide anything.
    for (const engine::Collider* collider : FindTouchable())
        if (!CarrierOf(collider->GetObject()))
            Cover(collider->Bounds(), kAtBack, collider->GetTransform().Position().z);
    AddBarButton();
}

template <class Wanted>
void FloorView::AddRenderers(Wanted isWanted)
{
    // Shows rejects an item only where a cell's order is above its own. No item on the floor
    // stands farther back than this, so whatever has this order or a lower one cannot hide any.
    const int behind = fixedOrder.value_or(OrderController::GetSortingOrderAtY(back));
    for (const engine::Renderer* renderer : engine::DrawList::Known().Find({area, engine::Camera::Main()->layerMask})) {
        const int order = OrderOf(*renderer);
        if (order <= behind || renderer->GetMaskMode() != engine::MaskMode::None || !renderer->HidesWhatIsBehind() ||
            !isWanted(renderer->GetObject()))
            continue;
        OrderPainter painter(*this, order);
        renderer->Draw(painter);
    }
}

void FloorView::FindFurniture()
{
    // The cells do not remember whose picture covered them, and IsUnderFurniture needs the
    // pictures themselves to test a touch.
    for (const engine::Renderer* picture : engine::DrawList::Known().Find({area, engine::Camera::Main()->layerMask}))
        if (picture->HidesWhatIsBehind() && !CarrierOf(picture->GetObject()))
            furniture.push_back({picture, picture->Bounds(), OrderOf(*picture)});
}

/// At the end of the room, the camera cannot scroll the floor out from under the button.
void FloorView::AddBarButton()
{
    const Rect button = SelectionBarController::ButtonInCorner();
    AreaBoundsManager* room = AreaBoundsManager::Instance();
    if (button.IsEmpty() || !room)
        return;
    // World units per screen pixel: a view 10 units high on 1000 pixels gives 0.01, so a button
    // edge 200 pixels from the corner lies 2 units from it.
    const float unit = engine::Camera::Main()->View().Height() / engine::Screen::Size().y;
    const Vec2 corner{room->ScrollBounds().y, area.min.y};
    // A depth of minus infinity is nearer than that of any item, so Shows accepts no item whose
    // middle falls here. The box runs on to the right end of the area.
    Cover({corner + button.min * unit, {area.max.x, corner.y + button.max.y * unit}}, kOnTop, -kNowhere);
}

/// The colliders that can catch a touch on an item on the floor.
std::vector<engine::Collider*> FloorView::FindTouchable() const
{
    std::vector<engine::Collider*> found;
    engine::Physics::OverlapBox(found, area.Center(), area.Size());
    // Depth grows away from the viewer. A collider may lie kBehindContents past the back of the
    // floor and still count; what lies farther is dropped.
    std::erase_if(found, [behind = DepthAt(back) + kBehindContents](const engine::Collider* collider) {
        return collider->GetTransform().Position().z > behind || !engine::Pointers::TakesTouches(collider->GetObject());
    });
    return found;
}

void FloorView::AddItems(const ItemDraggable& except, People howClose)
{
    // Has to be set before the colliders are added, because AddItem chooses by it what goes into
    // things.
    closeness = howClose;
    // Leaves out furniture, which the constructor has entered, whatever is being dragged, and what
    // is under the excepted item, which would otherwise get in its own way.
    const auto findOther = [&](const engine::Object& object) {
        const ItemDraggable* carrier = CarrierOf(object);
        return carrier && !carrier->IsDragging() && !object.IsUnder(except.GetObject()) ? carrier : nullptr;
    };
    AddRenderers([&](const engine::Object& object) { // hair and hats reach beyond the collider
        const ItemDraggable* carrier = findOther(object);
        // Renderers of an item in flight are still drawn on its way, so they are skipped. Its
        // colliders do count, as AddItem moves them to the landing place.
        return carrier && !carrier->PlacementTargetPos;
    });
    for (const engine::Collider* collider : FindTouchable())
        if (const ItemDraggable* carrier = findOther(collider->GetObject()))
            AddItem(*collider, *carrier);
}

/// An item that is still in flight counts where it will land.
void FloorView::AddItem(const engine::Collider& collider, const ItemDraggable& carrier)
{
    const engine::SortingGroup* group = engine::SortingGroup::Outermost(collider.GetObject());
    int order = group ? group->Order() : 0;
    float z = collider.GetTransform().Position().z;
    Rect place = collider.Bounds();
    const bool isOnFloor = !carrier.GetObject().Parent();
    const Vec3 now = carrier.GetTransform().Position();
    const Vec2 rest = AtRest::PlaceOf(carrier), way = rest - now.XY();
    // The collider shifts as far as its carrier has to go: if the carrier is at x 2 and will rest
    // at 5, a box from 1.5 to 2.5 becomes one from 4.5 to 5.5.
    place = {place.min + way, place.max + way};
    if (carrier.PlacementTargetPos && isOnFloor) {
        // Exchanges the carrier's present depth for that of its landing place, while the collider
        // keeps its distance from the carrier. With the carrier at -1, the collider at -0.8 and a
        // landing depth of -3, the result is -2.8.
        z += DepthAt(rest.y) - now.z;
        order = OrderController::GetSortingOrderAtY(rest.y);
    }
    const bool isCarrier = carrier.GetBoundsCollider() == collider.Get<BoundsCollider>();
    const auto* item = collider.Get<BoundsCollider>() ? collider.GetInParents<ItemBase>() : nullptr;
    // Negated as in DepthAt, so that a higher order gives a smaller depth.
    const float depth = -static_cast<float>(order);
    if (item && item->IsAvatar()) { // also who sits, or is on somebody's arm
        const Rect face = AtRest::FaceOf(*item);
        const Vec2 head = item->GetTransform().Position().XY() + way;
        people.push_back({{place, depth}, {{face.min + head, face.max + head}, depth}});
    } else if (closeness == People::Uncovered ? item != nullptr : isCarrier && isOnFloor) {
        // With People::Uncovered, each item that has bounds of its own is listed, even on
        // furniture. Otherwise only a carrier that stands directly on the floor is, and not what
        // it holds.
        things.push_back({place, depth});
    }
    // What a person holds moves with the arm, so its box grows by 0.5 to each side. This comes
    // after the lists were filled and therefore affects only the cells.
    if (carrier.IsAvatar() && !isCarrier)
        place = Rect::At(place.Center(), place.Size() + Vec2{kArmSwings, kArmSwings} * 2);
    Cover(place, order, z);
}

void FloorView::Cover(const Rect& place, int order, float z)
{
    const auto cellOf = [](float distance, int count) {
        // Rounds to the nearest cell border, so a cell that is covered by less than half at an
        // edge stays free. From 0.1 to 0.6 gives borders 0 and 2, that is cells 0 and 1. A box
        // outside the area collapses to an empty range.
        return std::clamp(static_cast<int>(std::lround(distance / kCell)), 0, count);
    };
    const int right = cellOf(place.max.x - area.min.x, columns), top = cellOf(place.max.y - area.min.y, rows);
    for (int y = cellOf(place.min.y - area.min.y, rows); y < top; ++y)
        for (int x = cellOf(place.min.x - area.min.x, columns); x < right; ++x) {
            Cell& cell = cells[static_cast<size_t>(y * columns + x)];
            // Order and depth are kept independently: the nearest picture and the nearest collider
            // in a cell may belong to different objects.
            cell.order = std::max(cell.order, order);
            cell.z = std::min(cell.z, z);
        }
}

bool FloorView::Shows(const ItemDraggable& item, Vec2 at) const
{
    // AtRest gives boxes relative to the item's position, so the box, the faces and the children
    // are all moved to the place in question.
    const auto moved = [at](const Rect& box) { return Rect{box.min + at, box.max + at}; };
    const Rect place = moved(AtRest::BoxOnFloor(item));
    const int order = fixedOrder.value_or(OrderController::GetSortingOrderAtY(at.y));
    const float z = DepthAt(at.y) + item.GetBoundsCollider()->GetTransform().LocalPosition().z;
    // The middle and four points around it must be both visible and touchable, however much of the
    // rest is. This comes before the costlier sampling in Look.
    for (const Vec2 aside : {Vec2{}, Vec2{-kFinger, 0}, Vec2{kFinger, 0}, Vec2{0, -kFinger}, Vec2{0, kFinger}}) {
        const Cell& middle = CellAt(place.Center() + aside);
        if (order < middle.order || z > middle.z)
            return false;
    }
    // People answer wherever they are seen. Of smaller things, the legs of a stool may leave nothing to a finger.
    if (!item.IsAvatar() && IsUnderFurniture(place.Center(), order))
        return false;
    const Seen body = Look(place, order, z);
    // Two ways to fail: with 62 of 100 samples in reach, 0.62 is below 0.65; with 80 in view and
    // 68 in reach, the gap of 0.12 exceeds 0.1.
    if (body.inReach < kNeededInView || body.inView - body.inReach > kUnreachable)
        return false;
    const std::vector<Rect> faces = AtRest::FacesOnFloor(item);
    // Faces need a larger share than the body, but only in view: a touch may land elsewhere on the
    // person.
    if (std::ranges::any_of(faces, [&](const Rect& face) { return Look(moved(face), order, z).inView < kNeededFace; }))
        return false;
    const float depth = -static_cast<float>(order);
    const std::vector<Rect> children = AtRest::ChildrenOnArm(item);
    return !IsInTheWay({place, depth}, item.IsAvatar()) &&
           std::ranges::none_of(children, [&](const Rect& child) { return IsInTheWay({moved(child), depth}, true); });
}

const FloorView::Cell& FloorView::CellAt(Vec2 point) const
{
    // Points outside the area read the nearest cell at its edge, which keeps the index in range.
    const int x = std::clamp(static_cast<int>((point.x - area.min.x) / kCell), 0, columns - 1);
    const int y = std::clamp(static_cast<int>((point.y - area.min.y) / kCell), 0, rows - 1);
    return cells[static_cast<size_t>(y * columns + x)];
}

/// Whether furniture in front takes the touches there.
bool FloorView::IsUnderFurniture(Vec2 point, int order) const
{
    const Rect finger = Rect::At(point, Vec2{kFinger, kFinger} * 2);
    std::vector<const engine::Renderer*> inFront;
    // The boxes only narrow down the choice, and TouchedAmong decides. The sequence from back to
    // front carries over from furniture.
    for (const Furniture& piece : furniture)
        if (piece.order > order && piece.box.Intersects(finger))
            inFront.push_back(piece.picture);
    return !inFront.empty() && engine::TouchedAmong(inFront, point);
}

FloorView::Seen FloorView::Look(const Rect& place, int order, float z) const
{
    int inView = 0, inReach = 0;
    for (int row = 0; row < kSamples; ++row)
        for (int column = 0; column < kSamples; ++column) {
            // Samples lie at the centers of a 10 by 10 grid, so the first column is at 0.05 of the
            // width and the last at 0.95.
            const Vec2 part = Vec2{static_cast<float>(column) + 0.5f, static_cast<float>(row) + 0.5f} / kSamples;
            const Cell& cell = CellAt(place.min + part * place.Size());
            inView += order >= cell.order;
            // Reach also requires view, so inReach cannot exceed inView, and Shows can subtract
            // one from the other.
            inReach += order >= cell.order && z <= cell.z;
        }
    constexpr float all = kSamples * kSamples;
    return {static_cast<float>(inView) / all, static_cast<float>(inReach) / all};
}

/// A player may cover something much smaller: it is known to be there, and can be uncovered. But nothing hides a face.
bool FloorView::IsInTheWay(const Picture& item, bool isPerson) const
{
    constexpr float kApart = 0.15f; // of whoever is behind
    constexpr float kHiddenFace = 0.5f;
    const auto areaOf = [](const Rect& box) { return box.Width() * box.Height(); };
    if (closeness == People::Uncovered)
        return Covers(item);
    return std::ranges::any_of(people,
                               [&](const Person& other) {
                                   // Between two people it does not matter here who is in front,
                                   // since the one farther back would be covered either way.
                                   if (isPerson && closeness == People::Apart)
                                       return WithHair(item).Overlap(WithHair(other.body)) > kApart;
                                   return !item.IsBehind(other.face) && item.Overlap(other.face) > kHiddenFace;
                               }) ||
           std::ranges::any_of(things, [&](const Picture& other) {
               if (!isPerson && closeness == People::Apart)
                   return !item.IsBehind(other) && item.Overlap(other) > kApart;
               // An item with an area of 4 may cover a thing with an area of 2, but not one of
               // 2.5, if it stands in front and its box contains the thing's center.
               return 2 * areaOf(other.box) > areaOf(item.box) && !item.IsBehind(other) &&
                      item.box.Contains(other.box.Center());
           });
}

/// Whether it hides more than the edge of anybody or anything, on furniture too.
bool FloorView::Covers(const Picture& item) const
{
    // A thing may lose 0.35, the share that Shows also lets an item lack.
    constexpr float kEdgeOfPerson = 0.15f, kEdgeOfThing = 1 - kNeededInView;
    const auto hides = [&](const Picture& other, float edge) {
        return !item.IsBehind(other) && item.Overlap(other) > edge;
    };
    return std::ranges::any_of(people,
                               [&](const Person& other) {
                                   return hides(other.body, kEdgeOfPerson) || hides(other.face, kEdgeOfPerson);
                               }) ||
           std::ranges::any_of(things, [&](const Picture& other) { return hides(other, kEdgeOfThing); });
}

} // namespace VidorudIvode
