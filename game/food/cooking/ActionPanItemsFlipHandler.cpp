/*
 * Carries a pan's food through a toss. PlayAnimation starts the clip and the CarryItems routine,
 * which notes how far each item's centre lies from the followed point and then, frame by frame for
 * the length of the clip, restores that distance and copies the point's rotation. StopAnimation
 * ends both early, but only while the food lies level. Positions are worked out for centres and
 * turned back into pivots, so items turn about their middle.
 */
#include "game/food/cooking/ActionPanItemsFlipHandler.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Routines.h"
#include "engine/time/Time.h"
#include "game/animation/AnimationsController.h"
#include "game/core/TransformExtensions.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

using engine::Ref;
using engine::Transform;
using engine::Vec3;

namespace VidorudIvode {

namespace {

/// From the item's pivot to its centre, in the world.
Vec3 ToCenter(const ItemBase& item)
{
    // The centre is taken to lie half the height along the item's own up axis, so for an item
    // turned upside down this vector points down. Normalizing keeps the axis scale out of the
    // length.
    return item.GetTransform().World().yAxis.Normalized() * item.GetBoundsCollider()->GetHalfHeight(true);
}

bool IsTilted(const Transform& transform)
{
    constexpr float kRoundingError = 0.01f; // degrees
    return std::abs(engine::AngleStep(0, transform.LocalAngles().z)) > kRoundingError;
}

} // namespace

void ActionPanItemsFlipHandler::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("container", container);
    f("followTransform", followTransform);
    f("animController", animController);
    f("flipAnimName", flipAnimName);
    f.Method("PlayAnimation", this, &ActionPanItemsFlipHandler::PlayAnimation);
}

void ActionPanItemsFlipHandler::PlayAnimation()
{
    animController->SetEmptyAnimation(0, 0);
    const float duration = animController->SetAnimation(flipAnimName, 0).GetCurrentAnimationDuration();
    // A new toss replaces a running one, and its offsets are measured from where the items are at
    // that moment.
    StopRoutine(carryRoutine);
    carryRoutine = StartRoutine(CarryItems(duration));
}

void ActionPanItemsFlipHandler::StopAnimation()
{
    const auto isTilted = [](const Ref<ItemBase>& item) { return item && IsTilted(item->GetTransform()); };
    // Stopping the carry now would leave a tilted item as it is, because the routine that turns it
    // back would be gone.
    if (!engine::Routines::IsRunning(carryRoutine) || std::ranges::any_of(container->GetItems(), isTilted))
        return;
    StopRoutine(std::exchange(carryRoutine, 0));
    animController->SetEmptyAnimation(0);
}

engine::Routine ActionPanItemsFlipHandler::CarryItems(float duration)
{
    const auto follow = [this]() -> const Transform& { return followTransform->GetTransform(); };
    const auto parent = [this]() -> const Transform& { return followTransform->Parent()->GetTransform(); };

    std::vector<std::pair<Ref<ItemBase>, Vec3>> offsets; // of each centre from the followed point
    // Offsets are kept in the space of the point's parent, so the food also follows when that
    // parent moves. A centre at (3, 1) with the point at (1, 1) gives (2, 0); when the clip lifts
    // the point to (1, 4), the centre goes to (3, 4).
    for (const Ref<ItemBase>& item : container->GetItems())
        if (item)
            offsets.emplace_back(item, parent().ToLocal(item->GetTransform().Position() + ToCenter(*item)) -
                                           follow().LocalPosition());

    for (float elapsed = 0; elapsed < duration; elapsed += engine::Time::Delta()) {
        for (const auto& [item, offset] : offsets) {
            // Items that were destroyed or left the pan during the toss are no longer moved.
            if (!item || !container->ContainsItem(*item))
                continue;
            if (item->HasItemsInsideContainer() && IsTilted(follow()))
                DropWhatIsStackedOn(*item);
            // The angles must be set before the position: ToCenter below reads the item's
            // rotation, and in the other order it would use that of the previous frame.
            item->GetTransform().SetLocalAngles(follow().LocalAngles());
            const Vec3 center = parent().ToWorld(follow().LocalPosition() + offset);
            TransformExtensions::SetPosition(item->GetTransform(), center - ToCenter(*item),
                                             TransformActionTag::BoneFollower);
        }
        co_await engine::NextFrame();
    }
}

/// With the pan and its contents disabled, nothing lands back in them.
void ActionPanItemsFlipHandler::DropWhatIsStackedOn(ItemBase& item)
{
    // Kept in a local list, so that the same items are enabled again even if the drop changes what
    // is inside.
    const std::vector<ItemBase*> blocked = container->GetAllItemsInside(true);
    for (ItemBase* inside : blocked)
        inside->AddDisableState(ItemDisableType::DisableInteractions, *this);
    item.DropStackedItems();
    for (ItemBase* inside : blocked)
        inside->RemoveDisableState(ItemDisableType::DisableInteractions, *this);
}

} // namespace VidorudIvode
