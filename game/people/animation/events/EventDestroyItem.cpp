/*
 * Destroys or transforms a held item when an animation clip calls for it. Execute looks the item
 * up, and DestroyItem then picks one of three ways: emptying something filled with liquid, running
 * a click action that destroys, or destroying a draggable together with what is connected to it.
 * The particle is shown only when one of the three applied. EventDough forms dough or replaces the
 * item instead.
 */
#include "game/people/animation/events/EventDestroyItem.h"

#include "game/analytics/Stats.h"
#include "game/food/ActionLiquidFill.h"
#include "game/food/FoodStats.h"
#include "game/food/cooking/ActionFormDough.h"
#include "game/food/toppings/ActionToppingReceiveGeneric.h"
#include "game/items/spawning/ActionReplaceItemByAnimation.h"
#include "game/items/spawning/ClickActionDestroySelf.h"
#include "game/items/spawning/ItemDestroyController.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/animation/events/ItemParts.h"
#include "game/people/hands/AvatarItemsController.h"

namespace VidorudIvode {

void EventDestroyItem::Execute(AnimationData& data) { DestroyItem(animationEventsController.GetItemBase(data)); }

void EventDestroyItem::DestroyItem(ItemBase* item) const
{
    // An item whose destroy callback is already added gets neither a second destruction nor
    // another particle.
    if (!item || item->DestroyCallbackAdded())
        return;
    if (auto* liquid = ActionOf<ActionLiquidFill>(item)) {
        if (liquid->ConsumeWhole())
            DestroyWhole(*item);
        ItemDestroyController::HandleLiquidFillItem(*item, Height(), *liquid);
        if (auto* toppings = ActionOf<ActionToppingReceiveGeneric>(item))
            toppings->ClearTopping();
    } else if (auto* pops = ClickActionOf<ClickActionDestroySelf>(item)) {
        pops->ExecuteActionFromOutside();
    } else if (item->As<ItemDraggable>()) {
        DestroyWhole(*item);
    } else {
        return;
    }
    animationEventsController.ShowDestroyParticle();
}

/// With the food that lies on it. Anything else is set down first.
void EventDestroyItem::DestroyWhole(ItemBase& item) const
{
    // Placements are blocked for this one call only, in which whatever is not food is set down.
    Hands().BlockPlacements(true);
    ItemDestroyController::DestroyFoodItems(item, Height());
    Hands().BlockPlacements(false);
    // Collected before the loop, so destroying cannot change the list being walked. It runs
    // backwards: A, B, C are destroyed as C, B, A.
    const std::vector<ItemBase*> eaten = item.GetAllConnectedItemsHashSet();
    for (auto last = eaten.rbegin(); last != eaten.rend(); ++last) {
        // Must come before DestroyItem, so that the hands ignore the removal it causes.
        Hands().IgnoreRemovalOf(**last);
        (*last)->SetIsBeingDestroyed();
        (*last)->DestroyItem(true, true);
    }
}

float EventDestroyItem::Height() const { return animationEventsController.GetTransform().Position().y; }

void EventDough::Execute(AnimationData& data)
{
    const ItemBase* item = animationEventsController.GetItemBase(data);
    if (auto* dough = ActionOf<ActionFormDough>(item)) {
        dough->SpawnFormedDough(true);
        TrackFoodInteraction(RuvuDiverAnalytics::Stats::CREATED_RAW_BUN_WITH_ANIMATION);
    }
    // Not an else: an item with both actions is formed first and replaced afterwards.
    if (auto* byAnimation = ActionOf<ActionReplaceItemByAnimation>(item))
        byAnimation->ReplaceItem(data.GetAnimationName());
}

} // namespace VidorudIvode
