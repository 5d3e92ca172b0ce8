/*
 * Looks for an x on a surface at which a newcomer is seen among the people and things there. The
 * Add methods collect pictures of what is around, and the Find methods then step outwards from a
 * starting x and compare overlaps. AddNeighbours also notes whether the newcomer is a person and
 * which children it carries, so it has to run before the searches that depend on this. Nothing
 * empties the lists, so an object describes one situation and one newcomer.
 */
#include "game/placement/placements/SurfaceView.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/SortingGroup.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/placement/AtRest.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float kAnything = std::numeric_limits<float>::infinity();
constexpr float kStep = 0.125f; // between the places that are tried
constexpr float kRounding = 0.001f;

/// Things lie at order 0; a driver or a DJ sits behind them.
bool IsInFront(const ItemsContainer& seat, const ItemBase& furniture)
{
    int order = 0;
    // The last group found on the way up counts, which is the outermost one below the furniture.
    for (const engine::Object* at = &seat.GetObject(); at && at != &furniture.GetObject(); at = at->Parent())
        if (const auto* group = at->Get<engine::SortingGroup>())
            order = group->Order();
    return order > 0;
}

/// Tries x to both sides, from one distance to another.
template <class IsGood>
std::optional<float> FindNearest(float x, float from, float to, SurfaceView::Range range, IsGood isGood)
{
    // Ends the search at the farther end of the range, even for an infinite limit. With x = 2 in a
    // range from 0 to 10, it goes no farther than 8.
    to = std::min(to, std::max(x - range.left, range.right - x) + kRounding);
    // At equal distance the left side is tried first and wins.
    for (float apart = from; apart <= to; apart += kStep)
        for (const float at : {x - apart, x + apart})
            if (at >= range.left - kRounding && at <= range.right + kRounding && isGood(at))
                return at;
    return {};
}

Picture MovedTo(float x, Picture picture)
{
    // Both edges move by the same amount, so width, height and depth stay as they were.
    const float way = x - picture.box.Center().x;
    picture.box.min.x += way;
    picture.box.max.x += way;
    return picture;
}

} // namespace

void SurfaceView::AddSitters(const ItemBase& furniture)
{
    constexpr float kHalfWidth = 1.4f, kBelow = 0.6f, kAbove = 3.5f; // what a person hides, from the seat
    if (furniture.IsAvatar())
        return;
    for (const Ref<ItemsContainer>& container : furniture.GetContainers())
        if (std::ranges::any_of(container->GetItems(), [](const auto& item) { return item && item->IsAvatar(); }) &&
            IsInFront(*container, furniture)) {
            const Vec2 seat = container->GetTransform().Position().XY();
            // A seat at (5, 1) gives a box from 3.6 to 6.4 across and from 0.4 to 4.5 upwards.
            sitters.push_back({{seat - Vec2{kHalfWidth, kBelow}, seat + Vec2{kHalfWidth, kAbove}}, -kAnything});
        }
}

void SurfaceView::AddPeopleInFront(const ItemsContainer& surface, Range range)
{
    constexpr float kHeadAndHair = 1.2f; // above a person's box
    // A surface that belongs to no item stands for the furniture itself in the tests below.
    const engine::Object& furniture = surface.SelfItem() ? surface.SelfItem()->GetObject() : surface.GetObject();
    const engine::Vec3 place = surface.GetTransform().Position();
    std::vector<engine::Collider*> colliders;
    // The box reaches from the surface down by the height of head and hair. A person whose
    // collider ends just below the surface is found too, because the hair still rises above it.
    engine::Physics::OverlapBox(colliders, {(range.left + range.right) / 2, place.y - kHeadAndHair / 2},
                                {std::max(range.right - range.left, 0.0f), kHeadAndHair});
    for (const engine::Collider* collider : colliders) {
        const auto* bounds = collider->Get<BoundsCollider>();
        const auto* person = bounds ? bounds->GetInParents<ItemDraggable>() : nullptr;
        // A smaller z is nearer to the viewer. People on the furniture, or holding it, are left
        // out, as is anyone being dragged.
        if (person && person->IsAvatar() && !person->IsDragging() && person->GetTransform().Position().z < place.z &&
            !person->GetObject().IsUnder(furniture) && !furniture.IsUnder(person->GetObject())) {
            engine::Rect box = At(*person, person->GetTransform().Position().XY(), bounds->GetWidth(false)).box;
            box.max.y += kHeadAndHair;
            sitters.push_back({box, -kAnything});
        }
    }
}

void SurfaceView::AddNeighbours(const ItemsContainer& surface, const ItemBase& newcomer)
{
    isForPerson = newcomer.IsAvatar();
    children = AtRest::ChildrenOnArm(newcomer);
    // People are compared with people and things with things. The newcomer may already be in the
    // container and must not be in its own way.
    for (const Ref<ItemBase>& other : surface.GetItems())
        if (other && other != &newcomer && other->IsAvatar() == newcomer.IsAvatar() && !other->IsBeingDestroyed()) {
            const Vec2 place = AtRest::PlaceOf(*other);
            neighbours.push_back(At(*other, place, other->GetBoundsCollider()->GetWidth(false)));
            // Infinitely far back, so the newcomer counts as lying in front of it whatever their
            // heights.
            if (!isForPerson && surface.IsNewestInFront())
                neighbours.back().depth = kAnything;
            // A child on an arm gets its own picture, moved to where its carrier rests, so that it
            // is not covered unnoticed.
            for (const engine::Rect& child : AtRest::ChildrenOnArm(*other))
                neighbours.push_back(Picture{child, 0}.At(place));
        }
}

void SurfaceView::AddMachines(const ItemBase& furniture)
{
    // An item that can be dragged is no fixture and is skipped. The box kept is that of the
    // receiver's overlap collider, not the bounds of the item.
    for (const auto* receiver : furniture.GetObject().GetAllInChildren<OverlapInteraction>())
        if (ItemBase* machine = receiver->SelfItem(); machine && machine != &furniture && !machine->As<ItemDraggable>())
            machines.push_back({receiver->Get<OverlapCollider>()->GetBoxCollider().Bounds(), -kAnything});
}

Picture SurfaceView::At(const ItemBase& item, Vec2 place, float width)
{
    constexpr float kHair = 0.8f; // and arms, beyond a person's box
    if (item.IsAvatar())
        width += kHair;
    const float height = item.GetBoundsCollider()->GetSize(false).y;
    // The place is the middle of the bottom edge, and its y serves as depth. A thing of width 2
    // and height 1.5 at (3, 1) spans 2 to 4 and 1 to 2.5, with depth 1.
    return {{place - Vec2{width / 2, 0}, place + Vec2{width / 2, height}}, place.y};
}

bool SurfaceView::IsBehindSitters(const Picture& thing) const
{
    constexpr float kHidden = 0.5f;
    float hidden = 0;
    // Shares add up: two sitters who cover 0.3 each hide the thing together, though neither would
    // alone.
    for (const Picture& sitter : sitters)
        hidden += thing.Overlap(sitter);
    return hidden > kHidden;
}

/// The largest share of one of them that is covered.
float SurfaceView::Hidden(const Picture& newcomer, Counts counts) const
{
    float most = HiddenAlone(newcomer, counts);
    // The children move along with the newcomer, from the middle of its bottom edge. A place is as
    // bad as its worst covered member.
    for (const engine::Rect& child : children)
        most = std::max(most, HiddenAlone(Picture{child, 0}.At({newcomer.box.Center().x, newcomer.box.min.y}), counts));
    return most;
}

float SurfaceView::HiddenAlone(const Picture& newcomer, Counts counts) const
{
    // Everything in front of the newcomer covers it jointly, so those shares are added. Neighbours
    // behind it are judged one by one, so the largest share counts. Shares of 0.2 and 0.3 make 0.5
    // in the first case and 0.3 in the second.
    float ofNewcomer = 0, ofNeighbours = 0;
    for (const Picture& other : neighbours)
        if (newcomer.IsBehind(other))
            ofNewcomer += newcomer.Overlap(other);
        else
            ofNeighbours = std::max(ofNeighbours, newcomer.Overlap(other));
    return counts == Counts::Newcomer ? ofNewcomer : std::max(ofNewcomer, ofNeighbours);
}

std::optional<float> SurfaceView::FindInView(const Picture& newcomer, Range range, bool isChosen) const
{
    constexpr float kFarthest = 1.5f; // of the width
    constexpr float kCovered = 0.9f;  // so much of a neighbour, and it can neither be seen nor taken
    const float tolerated = isForPerson ? 0.15f : isChosen ? 0.5f : 0.75f;
    const float x = newcomer.box.Center().x;
    // Widening the range to include x means that the newcomer's own position is always among the
    // places tried.
    range = {std::min(range.left, x), std::max(range.right, x)}; // what is too wide lies in the middle
    const bool isHidden = Hidden(newcomer, Counts::Newcomer) > tolerated;
    const bool isBehindSitters = IsBehindSitters(newcomer);
    // The newcomer stays where it is if this is good enough. A chosen thing may cover up to 0.9 of
    // a neighbour here, but may itself be hidden by no more than 0.5.
    if (!isBehindSitters && !isHidden && Hidden(newcomer, Counts::Both) <= (isChosen ? kCovered : tolerated))
        return x;
    // Limits are tried from strict to loose over the whole distance, so a clearer place farther
    // off beats a crowded one nearby.
    const auto wanted =
        isForPerson || (isChosen && isHidden) ? std::array{0.15f, 0.45f, 0.7f} : std::array{0.5f, 0.75f, 0.875f};
    // Behind sitters the whole range is searched, since they may block a wide stretch. Otherwise a
    // thing of width 2 moves by less than 3; the rounding excludes the step at exactly 3.
    const float farthest = isBehindSitters ? kAnything : kFarthest * newcomer.box.Width() - kRounding;
    const auto find = [&](float allowed) {
        return FindNearest(x, 0, farthest, range, [&](float at) {
            const Picture there = MovedTo(at, newcomer);
            return !IsBehindSitters(there) && Hidden(there, Counts::Both) <= allowed + kRounding;
        });
    };
    for (const float allowed : wanted)
        if (const auto found = find(allowed))
            return found;
    std::optional<float> best; // the surface is full
    float least = kAnything;
    // The callback never accepts a place, so every step is visited and the result of FindNearest
    // is ignored. The least covered place is kept in best; a later one must be better by more than
    // the rounding, so near ties go to the nearer place.
    FindNearest(x, 0, farthest, range, [&](float at) {
        const Picture there = MovedTo(at, newcomer);
        const float hiddenThere = Hidden(there, Counts::Both);
        if (!IsBehindSitters(there) && hiddenThere < least - kRounding) {
            best = at;
            least = hiddenThere;
        }
        return false;
    });
    // Still empty if sitters hide every place that was tried.
    return best;
}

std::optional<float> SurfaceView::FindBeside(const Picture& partner, const Picture& newcomer, Range range) const
{
    constexpr float kNear = 1.5f, kFarthest = 4;
    // Half of both widths: the two boxes just touch. For widths 2 and 1 the search starts 1.5 from
    // the partner's middle.
    const float nearest = (partner.box.Width() + newcomer.box.Width()) / 2;
    const auto find = [&](float farthest, float allowed) {
        return FindNearest(partner.box.Center().x, nearest, nearest + farthest, range, [&](float at) {
            constexpr float kTouched = 0.2f;
            const Picture there = MovedTo(at, newcomer);
            // Machines are checked apart from the neighbours, so even the loosest pass keeps off
            // them.
            return Hidden(there, Counts::Both) <= allowed + kRounding &&
                   std::ranges::none_of(machines, [&](const Picture& one) { return there.Overlap(one) > kTouched; });
        });
    };
    // Staying close matters more than being clear: up to half covered within 1.5 units is accepted
    // before an empty place farther away.
    for (const float allowed : {0.0f, 0.25f, 0.5f})
        if (const auto found = find(kNear, allowed))
            return found;
    // The last pass accepts any overlap with neighbours, so only the range and the machines can
    // still rule a place out.
    for (const float allowed : {0.0f, 0.5f, kAnything})
        if (const auto found = find(kFarthest, allowed))
            return found;
    return {};
}

} // namespace VidorudIvode
