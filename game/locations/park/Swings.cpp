/*
 * Drives two kinds of swing from the contents of their item containers. The picnic swing starts
 * its item's looping animation when a seat is taken and ends it when the last seat empties. The
 * dog swing lowers a set of objects by tweens while its container holds something and raises them
 * afterwards.
 */
#include "game/locations/park/Swings.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/ItemAnimationActions.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <utility>

using engine::Ref;
using engine::Tween;

namespace VidorudIvode {

// The picnic swing

void PicnicSwingController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("sitContainers", sitContainers);
}

void PicnicSwingController::Validate()
{
    // An item that was assigned by hand is kept.
    if (!selfItem)
        selfItem = GetInParents<ItemBase>();
}

void PicnicSwingController::Created()
{
    for (const Ref<ItemsContainer>& seat : sitContainers)
        if (seat) {
            seat->OnItemPlaced.Add(this, &PicnicSwingController::OnItemPlaced);
            seat->OnItemRemoved.Add(this, &PicnicSwingController::OnItemRemoved);
        }
}

// Null if there is no item or it has no such action; both handlers then do nothing.
ActionPlayItemAnimation* PicnicSwingController::ItemAnimation() const
{
    return selfItem ? selfItem->GetActionOfType<ActionPlayItemAnimation>() : nullptr;
}

void PicnicSwingController::OnItemPlaced(ItemBase&)
{
    if (ActionPlayItemAnimation* animation = ItemAnimation())
        animation->StartLoopingAnimation();
}

void PicnicSwingController::OnItemRemoved(ItemBase&)
{
    // Looks at every seat, not just the one that was left: with two sitters, the first to leave
    // does not stop the swing.
    const auto isTaken = [](const Ref<ItemsContainer>& seat) { return seat && seat->HasItemsInside(); };
    if (ActionPlayItemAnimation* animation = ItemAnimation(); animation && std::ranges::none_of(sitContainers, isTaken))
        animation->StartEndingAnimation();
}

// The dog swing

void DogSwingController::Fields(engine::FieldVisitor& f)
{
    f("dropOffset", dropOffset);
    f("dropDuration", dropDuration);
    f("dropTweenType", dropTweenType);
    f("itemsContainer", itemsContainer);
    f("dropObjects", dropObjects);
}

void DogSwingController::Created()
{
    // Taken before any tween moves the objects. UpdateHeight uses the same index for both lists.
    for (const Ref<engine::Object>& object : dropObjects)
        initialHeights.push_back(object->GetTransform().LocalPosition().y);
}

void DogSwingController::SwitchedOn()
{
    itemsContainer->OnItemPlaced.Add(this, &DogSwingController::OnContentsChanged);
    itemsContainer->OnItemRemoved.Add(this, &DogSwingController::OnContentsChanged);
    // The contents may have changed while nothing was subscribed.
    UpdateHeight();
}

void DogSwingController::SwitchedOff()
{
    if (!itemsContainer)
        return;
    itemsContainer->OnItemPlaced.RemoveAll(this);
    itemsContainer->OnItemRemoved.RemoveAll(this);
}

void DogSwingController::UpdateHeight()
{
    // Tweens that still run would pull the same objects towards the old height.
    for (const int id : std::exchange(tweenIds, {}))
        Tween::Cancel(id);
    const float drop = itemsContainer->HasItemsInside() ? dropOffset : 0;
    for (size_t i = 0; i < dropObjects.size(); ++i) {
        // Measured from the initial height, so that further items do not add up: with a start at 3
        // and an offset of 1, the target is 2 for one item or several, and 3 again when empty.
        const engine::Vec3 to = dropObjects[i]->GetTransform().LocalPosition().WithY(initialHeights[i] - drop);
        tweenIds.push_back(Tween::MoveLocal(*dropObjects[i], to, dropDuration).Ease(dropTweenType));
    }
}

} // namespace VidorudIvode
