/*
 * Keeps a rectangle, defined by anchors, pivot, offset and size, in step with the object's
 * transform. Position and size reads go through Current, which places the rectangle on first use
 * and later takes over transform changes made from outside. Setters do the same, then change their
 * fields and call Place. Place recomputes the cached values and writes the transform; if the box
 * changed, it also refreshes child rectangles, redraws renderers, marks the layout dirty and fires
 * OnResized.
 */
#include "engine/ui/UiRect.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiLayout.h"

namespace engine {

namespace {

// Vec2's operator== has a tolerance.
bool IsExactly(Vec2 a, Vec2 b) { return a.x == b.x && a.y == b.y; }

} // namespace

void UiRect::Fields(FieldVisitor& f)
{
    // Takes over an outside move first, so that the visitor gets the present position and Place
    // below does not undo the move.
    if (placed)
        FollowObject();
    f("anchorMin", anchorMin);
    f("anchorMax", anchorMax);
    f("pivot", pivot);
    f("position", position);
    f("size", sizeDelta);
    f("OnResized", OnResized);
    f.Getter("Size", this, &UiRect::Size);
    if (placed)
        Place(); // the visitor may have changed fields
}

void UiRect::Created() { Current(); }
void UiRect::SwitchedOn() { UiLayout::Note(); }
void UiRect::SwitchedOff() { UiLayout::Note(); }
void UiRect::Moved() { UiLayout::Note(); }
void UiRect::TreeChanged() { UiLayout::Note(); }

// Even a const read can write: the first one places the rectangle, which may move the transform
// and run OnResized handlers.
const UiRect& UiRect::Current() const
{
    auto& self = const_cast<UiRect&>(*this);
    if (placed)
        self.FollowObject();
    else
        self.Place();
    return *this;
}

void UiRect::Refresh()
{
    // Must precede Place, which would otherwise overwrite a transform that was moved directly.
    Current();
    Place();
}

void UiRect::FollowObject()
{
    const Vec2 at = GetTransform().LocalPosition().XY();
    const bool moved = !IsExactly(at, placedAt);
    if (parent != ParentLife()) {
        // Reparented: keep the object's local position and the rectangle's size.
        if (moved) {
            const Rect frame = Frame();
            position = at - Origin(frame);
            sizeDelta = local.Size() - frame.Size() * (anchorMax - anchorMin);
        }
        // If the transform was not moved, position and sizeDelta stay as they are and apply to the
        // new parent.
        Place();
    } else if (moved) {
        // With origin (50, 0), an object moved to (70, 10) gets position (20, 10). The box is
        // relative to the pivot, so it stays valid without Place.
        position = at - origin;
        placedAt = at;
    }
}

void UiRect::Place()
{
    const Rect frame = Frame();
    origin = Origin(frame);
    parent = ParentLife();
    placed = true;

    Transform& transform = GetTransform();
    const Vec3 at = transform.LocalPosition();
    // Recorded so that FollowObject does not take this write for an outside move.
    placedAt = origin + position;
    if (!IsExactly(at.XY(), placedAt))
        transform.SetLocalPosition({placedAt, at.z});

    // In a parent 400 wide, anchors 0 and 1 with a delta of -20 give a width of 380; pivot 0.5
    // puts the box from -190 to 190.
    const Vec2 size = frame.Size() * (anchorMax - anchorMin) + sizeDelta;
    const Rect box{-(pivot * size), size - pivot * size};
    // A change of position alone ends here, since the box does not depend on it.
    if (IsExactly(box.min, local.min) && IsExactly(box.max, local.max))
        return;
    local = box;
    const auto& children = GetObject().Children();
    for (size_t i = 0; i < children.size(); ++i) // by index: OnResized handlers may add children
        if (auto* rect = children[i]->Get<UiRect>())
            rect->Refresh();
    for (Component* component : GetObject().Components())
        if (auto* renderer = component->As<Renderer>())
            renderer->Redraw();
    UiLayout::Note();
    // Runs last, so that handlers find the child rectangles already refreshed.
    OnResized();
}

Rect UiRect::Frame() const
{
    const Object* around = GetObject().Parent();
    const auto* rect = around ? around->Get<UiRect>() : nullptr;
    return rect ? rect->Local() : Rect{};
}

Vec2 UiRect::Origin(const Rect& frame) const
{
    // For a parent from -200 to 200, anchors 0 and 0.5 with pivot 0.5 give -200 + 400 * 0.25 =
    // -100.
    return frame.min + frame.Size() * (anchorMin + (anchorMax - anchorMin) * pivot);
}

LifeId UiRect::ParentLife() const
{
    const Object* around = GetObject().Parent();
    return around ? around->Life() : LifeId{};
}

void UiRect::SetAnchors(Vec2 min, Vec2 max)
{
    Current();
    anchorMin = min;
    anchorMax = max;
    Place();
}

void UiRect::SetPosition(Vec2 to)
{
    Current();
    position = to;
    Place();
}

void UiRect::SetSizeDelta(Vec2 delta)
{
    Current();
    sizeDelta = delta;
    Place();
}

void UiRect::SetOffsets(Vec2 min, Vec2 max)
{
    Current();
    sizeDelta = max - min;
    // Offsets (10, 10) and (30, 50) give a delta of (20, 40) and, with a centred pivot, position
    // (20, 30).
    position = min + sizeDelta * pivot;
    Place();
}

// The anchors' share is taken off first: width 300 in a fully stretched parent of 400 needs a
// delta of -100.
void UiRect::SetSize(Vec2 size) { SetSizeDelta(size - Frame().Size() * (anchorMax - anchorMin)); }

std::array<Vec3, 4> UiRect::WorldCorners() const
{
    const Rect box = Local();
    const Affine& world = GetTransform().World();
    return {world.Point(Vec3{box.min}), world.Point(Vec3{box.min.x, box.max.y}), world.Point(Vec3{box.max}),
            world.Point(Vec3{box.max.x, box.min.y})};
}

bool UiRect::ContainsScreenPoint(Vec2 pixel) const
{
    const Vec2 point = Canvas::ScreenToWorld(GetObject(), pixel);
    const auto corners = WorldCorners();
    // Testing for both signs makes the result independent of winding, so mirrored rectangles work
    // too. A point exactly on an edge sets neither flag there and counts as inside.
    bool left = false, right = false;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Vec2 from = corners[i].XY(), to = corners[(i + 1) % corners.size()].XY();
        const float side = (to.x - from.x) * (point.y - from.y) - (to.y - from.y) * (point.x - from.x);
        left = left || side > 0;
        right = right || side < 0;
    }
    return left != right; // inside if on the same side of all edges; false for zero area
}

Vec2 UiRect::ScreenToLocal(Vec2 pixel) const
{
    return GetTransform().ToLocal(Vec3{Canvas::ScreenToWorld(GetObject(), pixel)}).XY();
}

} // namespace engine
