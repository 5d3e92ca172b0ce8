/*
 * Predicts the boxes and faces of items and people once they rest on the floor, on an arm or on a
 * seat. Most results are relative to the item's place, so a caller can test a spot before anything
 * moves there; PlaceOf and PlaceUnderFinger supply such places. Faces come from the head bone
 * where a pose is known, and otherwise from fixed shares of the person's height. The code reads
 * poses and containers but changes neither.
 */
#include "game/placement/AtRest.h"

#include "engine/physics/BoxCollider.h"
#include "engine/skeleton/Skeleton.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/ClipNames.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

using engine::Rect;
using engine::Vec2;

namespace VidorudIvode {

namespace {

// Of a person's height:
constexpr float kFace = 0.3f; // its size
// Measured upwards from the person's position, which is taken to be at the feet: a height of 2
// puts the eyes at 1.54.
constexpr float kEyes = 0.77f;
constexpr float kLyingEyes = 0.3f;  // to the side of the place
constexpr float kThickness = 0.42f; // of whoever lies

Rect Moved(Rect box, Vec2 way) { return {box.min + way, box.max + way}; }

bool LiesOnFloor(const ItemDraggable& item)
{
    // Things without an animation controller never count as lying. Paused poses are searched too,
    // because a drag may have interrupted the one in which the person lay.
    const auto* animations = item.Get<AnimationController>();
    const auto isLying = [](const engine::Ref<AnimationData>& pose) {
        return pose->HasSettingOfType<AnimationSettingHorizontalRotation>() &&
               !pose->IsIncompatibleWith(AvatarState::Idle);
    };
    return animations && (std::ranges::any_of(animations->GetPausedAnimations(), isLying) ||
                          std::ranges::any_of(animations->GetActiveAnimations(), isLying));
}

float HeightOf(const ItemBase& person)
{
    const Vec2 size = person.GetBoundsCollider()->GetSize(false);
    // A box of 1.6 by 0.5 gives 1.6 whether the person stands or lies.
    return std::max(size.x, size.y); // it may lie
}

// Looks only at what the carrier's own containers hold, not at people carried by those items in
// turn.
std::vector<const ItemBase*> FindPeopleOn(const ItemBase& carrier)
{
    std::vector<const ItemBase*> people;
    for (const engine::Ref<ItemsContainer>& container : carrier.GetContainers())
        if (container)
            for (const engine::Ref<ItemBase>& carried : container->GetItems())
                if (carried && carried->IsAvatar())
                    people.push_back(carried.Get());
    return people;
}

std::shared_ptr<const engine::Clip> FindPose(PlacementReactionData& seat, const SavableAvatar& person,
                                             const engine::SkeletonData& figure)
{
    const AvatarAgeCategory age = person.GetAvatarAgeCategory();
    // The first usable pose decides. Empty entries are passed over, and a pose unfit for the
    // person's age is replaced by its toddler variant or, if it has none, skipped.
    for (const engine::Ref<AnimationData>& animation : seat.GetAnimationsData()) {
        const bool isForAll = !animation || animation->IsAgeCategoryCompatible(age);
        if (const AnimationData* pose = isForAll ? animation.Get() : animation->ToddlerAnimationVariant())
            return figure.FindClip(pose->MainAnimationName() + ClipNames::kLoop);
    }
    return nullptr;
}

} // namespace

Vec2 AtRest::PlaceOf(const ItemBase& item)
{
    const auto* draggable = item.Get<ItemDraggable>();
    if (!draggable || !draggable->PlacementTargetPos)
        return item.GetTransform().Position().XY();
    // Under an unturned, unscaled parent at (5, 2), a target of (1, 0) means the world place (6,
    // 2).
    const engine::Object* parent = item.GetObject().Parent(); // the target is relative to it
    const Vec2 target = *draggable->PlacementTargetPos;
    return parent ? parent->GetTransform().ToWorld(target).XY() : target;
}

Vec2 AtRest::PlaceUnderFinger(const ItemBase& item)
{
    const Vec2 place = item.GetTransform().Position().XY();
    const auto* draggable = item.Get<ItemDraggable>();
    // The cast gives null when the current state is not a drag; the item then counts as being
    // where it is.
    const auto* drag =
        draggable ? dynamic_cast<const DragControllerBase*>(draggable->CurrentStateController.Get()) : nullptr;
    if (!drag)
        return place;
    // With an offset of 1, an item at height 3 over a finger at 2.4 is lowered by 0.6, and over a
    // finger at 1 by just 1. A finger above the item lowers it by nothing. The offset must not be
    // negative, or the clamp has no valid range.
    const float raised = place.y - drag->GetInputPos().y;
    return place - Vec2{0, std::clamp(raised, 0.0f, GlobalParams::Params().dragHeightOffset)};
}

Rect AtRest::BoxTurned(const ItemBase& item, ItemRotation rotation)
{
    const BoundsCollider& bounds = *item.GetBoundsCollider();
    const Vec2 middle = bounds.GetTransform().LocalPosition().XY() + bounds.GetBoxCollider().Offset();
    const Vec2 size = bounds.GetSizeForItem(item, rotation);
    // Half the change in height moves the middle so that the foot stays. A box 1 wide and 2 high
    // with its middle at height 1 becomes 2 wide and 1 high with its middle at 0.5, and its foot
    // is at 0 both times.
    return Rect::At(middle + Vec2{0, (size.y - bounds.GetSize(false).y) / 2}, size);
}

Rect AtRest::BoxOnFloor(const ItemDraggable& item)
{
    if (!LiesOnFloor(item))
        return BoxTurned(item, ItemRotation::Horizontal);
    // Someone lying needs no further turn, so the box is built from the height alone: 2 gives a
    // width of 2 and a top at 0.84.
    const float height = HeightOf(item);
    return {{-height / 2, 0}, {height / 2, kThickness * height}};
}

std::vector<Rect> AtRest::FacesOnFloor(const ItemDraggable& item)
{
    if (!item.IsAvatar())
        return {};
    const float height = HeightOf(item);
    const Vec2 size = Vec2{kFace, kFace} * height;
    if (LiesOnFloor(item)) { // and has put everybody down
        const auto* facing = item.Get<FlipOnDragController>();
        // The head is on the left unless the figure is flipped, and a person without a flip
        // controller counts as unflipped. At height 2 the face centers on (-0.6, 0.42), or on
        // (0.6, 0.42) when flipped.
        const float side = facing && facing->IsFlipped() ? 1.0f : -1.0f;
        return {Rect::At(Vec2{side * kLyingEyes, kThickness / 2} * height, size)};
    }
    std::vector<Rect> faces{Rect::At({0, kEyes * height}, size)};
    const Vec2 place = item.GetTransform().Position().XY();
    // FaceOf is relative to the child, so the child's offset from the carrier is added to bring
    // all faces into one frame.
    for (const ItemBase* child : FindPeopleOn(item))
        faces.push_back(Moved(FaceOf(*child), child->GetTransform().Position().XY() - place));
    return faces;
}

std::vector<Rect> AtRest::ChildrenOnArm(const ItemBase& person)
{
    return person.IsAvatar() ? PeopleOn(person) : std::vector<Rect>();
}

std::vector<Rect> AtRest::PeopleOn(const ItemBase& carrier)
{
    std::vector<Rect> boxes;
    const Vec2 place = carrier.GetTransform().Position().XY();
    // Collider centers are in world space; subtracting the carrier's position makes the boxes
    // usable at another place.
    for (const ItemBase* person : FindPeopleOn(carrier))
        boxes.push_back(
            Rect::At(person->GetBoundsCollider()->GetCenterPos() - place, person->GetBoundsCollider()->GetSize(false)));
    return boxes;
}

Rect AtRest::FaceOf(const ItemBase& person)
{
    constexpr Vec2 kFromNeck{0.05f, 1};
    const float height = HeightOf(person);
    Vec2 eyes{0, kEyes * height};
    if (const auto* animations = person.Get<AnimationController>()) {
        engine::Skeleton& figure = animations->GetSkeleton();
        // Without skeleton data or a head bone, the estimate from the height stands.
        if (const int head = figure.Data() ? figure.Data()->FindBone("head") : -1; head >= 0)
            eyes = figure.GetTransform().ToWorld(figure.BonePlace(head).Point(kFromNeck)).XY() -
                   person.GetTransform().Position().XY();
    }
    return Rect::At(eyes, Vec2{kFace, kFace} * height);
}

// The person must have a SavableAvatar with an animation controller, as both are used unchecked.
Rect AtRest::FaceOnSeat(ItemBase& person, PlacementBase& seat)
{
    constexpr Vec2 kFromNeck{0.05f, 1.4f}; // to the eyes: hair that shows above furniture is not enough
    const float height = HeightOf(person);
    Vec2 eyes{0, kEyes * height};
    const auto& avatar = *person.Get<SavableAvatar>();
    engine::Skeleton& figure = avatar.GetAnimationController()->GetSkeleton();
    const int head = figure.Data() ? figure.Data()->FindBone("head") : -1;
    // A missing head bone or pose leaves the upright estimate. Data is dereferenced only once a
    // head was found, which proves that it exists.
    if (const auto pose = head < 0 ? nullptr : FindPose(seat.Reaction(), avatar, *figure.Data())) {
        // The bone is looked up in the seat's clip rather than in the current pose, as the person
        // is not seated yet.
        const Vec2 now = figure.BonePlaceIn(*pose, head).Point(kFromNeck);
        // Going through the person's local space removes their present position, so the offset can
        // be added to the seat's resting place.
        eyes = person.GetTransform().ToLocal(figure.GetTransform().ToWorld(now)).XY();
        const auto* facing = person.Get<FlipOnDragController>();
        // The eyes were found for the way the person faces now. If the seat wants the other way,
        // the offset is mirrored, so 0.2 to the right becomes 0.2 to the left.
        const bool isDefault = facing && !facing->IsFlipped();
        if (facing && seat.Reaction().avatarDirection != AvatarDirection::None &&
            isDefault != seat.Reaction().IsDefaultOrientationIn(seat.GetItemsContainer()))
            eyes.x = -eyes.x;
    }
    return Rect::At(seat.GetRestingPlaceOf(person) + eyes, Vec2{kFace, kFace} * height);
}

} // namespace VidorudIvode
