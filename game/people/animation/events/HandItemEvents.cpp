/*
 * Changes what the avatar's hands hold at set moments of an animation: spawning, taking out,
 * replacing, putting down, opening and pouring. An Execute usually finds the item for the
 * animation data, looks for a fitting action on it and leaves the work to that action or to the
 * hands. What SpawnInHand creates is noted on the events controller, where EventDestroySpawnedItem
 * finds it. EventReplaceItem writes its replacement into the animation data, so that later events
 * work with the new item. EventRestartOnItemReceived instead waits for a hand to receive
 * something.
 */
#include "game/people/animation/events/HandItemEvents.h"

#include "engine/core/Log.h"
#include "game/food/ActionIngredientReceive.h"
#include "game/food/ItemIngredients.h"
#include "game/food/cooking/ActionCut.h"
#include "game/items/clicks/ClickClosableContainerBase.h"
#include "game/items/looks/OrderController.h"
#include "game/items/spawning/ActionReplaceItemByAnimation.h"
#include "game/items/spawning/ClickActionSpawn.h"
#include "game/items/spawning/ReplaceActions.h"
#include "game/locations/school/chemistry/ChemistryActions.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/animation/events/ItemParts.h"
#include "game/people/clothes/ClickActionSpawnStylingItem.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HeldItemActions.h"
#include "game/placement/LettingGo.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

using enum AnimatedBodyPart;

namespace {

/// False when the dispenser has no template.
bool SpawnInHand(AnimationEventsController& events, ClickActionSpawn& spawner, AnimatedBodyPart hand)
{
    const ItemDraggable* prefab = spawner.GetRandomPrefab();
    // Checked before the hand is emptied, so a dispenser without a template does not cost the
    // avatar what it holds.
    if (!prefab)
        return false;
    events.Hands().RemoveItemsFromHand(hand); // a finger may have filled it since the animation began
    ItemDraggable& spawned = events.Hands().InstantiateItemInHand(*prefab, hand);
    if (const auto* wardrobe = spawner.As<ClickActionSpawnStylingItem>())
        wardrobe->InitializeStylingItem(spawned);
    // There is one slot for this, so after two spawns EventDestroySpawnedItem destroys only the
    // later item.
    events.SetSpawnedDestroyableItem(&spawned);
    return true;
}

// Looks one level deep and takes the containers in order. If they hold 0, 2 and 1 items, the
// result is the first of the two.
ItemBase* FirstItemInside(const ItemBase& item)
{
    for (const Ref<ItemsContainer>& container : item.GetContainers())
        if (container->HasItemsInside())
            return container->GetItems().front().Get();
    return nullptr;
}

/// A bottle never runs out; a flask loses what it pours. Null when there is nothing to pour.
ItemIngredientSO* TakePortion(const ItemBase* item)
{
    if (const auto* bottle = ActionOf<ActionIngredientProvideAfterTime>(item))
        return bottle->Ingredient();
    const auto* flask = ActionOf<ActionChemistryHolder>(item);
    // The ingredient is read before it is consumed, because the flask may have nothing left to
    // report afterwards.
    ItemIngredientSO* portion = flask ? flask->GetItemIngredients()->Ingredient() : nullptr;
    if (portion)
        flask->GetItemIngredients()->ConsumeIngredient();
    return portion;
}

} // namespace

// Spawning

void EventSpawnItemLeft::Execute(AnimationData& data)
{
    // Happens before the item is looked up, so the hand ends up empty even if nothing can be
    // spawned.
    Hands().RemoveItemsFromHand(LeftArm);
    ItemBase* item = GetItemBase(data);
    if (!item)
        return;
    auto* spawner = ClickActionOf<ClickActionSpawn>(item);
    if (!spawner)
        engine::LogWarning("SpawnItem {}, actionSpawn is null", TemplateNameOf(*item));
    else if (!SpawnInHand(animationEventsController, *spawner, LeftArm))
        engine::LogWarning("SpawnItem {}, itemPrefab is null", TemplateNameOf(*item));
}

void EventSpawnItemWorldSpace::Execute(AnimationData& data)
{
    const ItemBase* item = GetItemBase(data);
    if (auto* spawner = ActionOf<ActionSpawnItemWorldSpace>(item))
        spawner->SpawnItem(Hands());
    else if (item)
        engine::LogWarning("SpawnItem {}, spawner is null", TemplateNameOf(*item));
}

void EventClickActionSpawn::Execute(AnimationData& data)
{
    if (auto* spawner = ClickActionOf<ClickActionSpawn>(GetItemBase(data)))
        spawner->ExecuteSpawnAction();
}

void EventDestroySpawnedItem::Execute(AnimationData&)
{
    if (ItemDraggable* spawned = animationEventsController.SpawnedDestroyableItem())
        spawned->DestroyItem(true, true);
    // Clearing the slot keeps a second event from destroying the same item again.
    animationEventsController.SetSpawnedDestroyableItem(nullptr);
}

// Taking out and replacing

void EventTakeOutItemFromContainer::Execute(AnimationData& data)
{
    ItemBase* item = GetItemBase(data);
    if (!item)
        return;
    const AnimatedBodyPart part = data.BodyPart();
    // An item in the left arm gives to the right; any other part, BothArms included, gives to the
    // left. Moving an item out is limited to the three arm values, but the spawning further down
    // is not.
    const AnimatedBodyPart otherHand = part == LeftArm ? RightArm : LeftArm;
    if (ItemBase* taken = FirstItemInside(*item)) {
        if (part != LeftArm && part != RightArm && part != BothArms)
            return; // no hand to take it: it would hang in the air
        Hands().RemoveItemsFromHand(otherHand);
        // The item leaves its container with a reset draw order and active, so it is ready to be
        // seen when the hand takes it.
        taken->GetOrderController()->ResetOrder(*taken);
        taken->GetObject().SetActive(true);
        return Hands().AddItemToHand(*taken, otherHand);
    }
    // SpawnInHand returns false without a template, and the item then still gets its chance to be
    // replaced.
    if (auto* spawner = ClickActionOf<ClickActionSpawn>(item);
        spawner && SpawnInHand(animationEventsController, *spawner, otherHand))
        return;
    if (auto* replace = ClickActionOf<ClickActionReplace>(item); replace && replace->GetReplacePrefab())
        return replace->ExecuteActionFromOutside();
    engine::LogWarning("{} ClickActionSpawn or ClickActionReplace is not setup!", TemplateNameOf(*item));
}

void EventReplaceItem::Execute(AnimationData& data)
{
    ItemBase* item = SelectedItemBase() ? SelectedItemBase() : GetItemBase(data);
    if (!item || item->DestroyCallbackAdded())
        return;
    // Remembered now, because the item may have left its container by the time the replacement is
    // looked for there.
    const Ref<ItemsContainer> container = item->GetParentContainer();
    const HandingOver handingOver(*item); // cutting takes it out of the hand, and its replacement must still get there
    if (auto* cut = ClickActionOf<ClickActionCut>(item))
        cut->ExecuteActionFromOutside();
    if (auto* replace = ClickActionOf<ClickActionReplace>(item)) {
        Hands().IgnoreRemovalOf(*item);
        // The cut above may already have used the item up, and a used-up item needs the other way
        // of replacing.
        item->DestroyCallbackAdded() ? replace->ReplaceUsedUpItem() : replace->ExecuteActionFromOutside();
    }
    if (auto* replace = ActionOf<ActionReplace>(item)) {
        Hands().IgnoreRemovalOf(*item);
        replace->StartAction(*item);
    }
    // The item itself is asked first, then the one in the other hand. The first that has the
    // action ends the event, so the container is not searched and the animation data keeps its
    // item.
    for (const ItemBase* candidate : {item, GetItemBaseFromOtherHand(item)})
        if (auto* byAnimation = ActionOf<ActionReplaceItemByAnimation>(candidate)) {
            byAnimation->ReplaceItem(data.GetAnimationName());
            return;
        }
    if (!container)
        return engine::LogWarning("EventReplaceItem: currentContainer is null");

    container->GetTransform().SetAngles({});
    // The old item can still be in the container while it waits to be destroyed. If the container
    // holds the old item and then a new one, the old is skipped and the new one becomes the
    // replacement.
    const auto replacement = std::ranges::find_if(
        container->GetItems(), [](const Ref<ItemBase>& held) { return held && !held->DestroyCallbackAdded(); });
    if (replacement == container->GetItems().end())
        return;
    // Without this, later events of the animation would still ask for the old item.
    data.SetItemBase(replacement->Get(), Avatar());
    AvatarItemsController::FixItemPositionInHand(replacement->Get());
}

// Putting down, opening, pouring

void EventPlaceDownBaby::Execute(AnimationData& data)
{
    ItemBase* item = GetItemBase(data);
    auto* draggable = item ? item->As<ItemDraggable>() : nullptr;
    if (!draggable)
        return;
    // The hands let go first and then refuse placements, so the drop cannot put the item straight
    // back. The Seating object lives until the end of the function and so spans the whole drop.
    Hands().OnItemRemovedSilently(*item);
    Hands().BlockPlacements(true);
    const Seating besideParent(*item);
    draggable->DropItemWithOffset({});
    Hands().BlockPlacements(false);
}

void EventOpenBox::Execute(AnimationData& data)
{
    ItemBase* item = GetItemBase(data);
    if (!item || !item->As<ItemDraggable>())
        engine::LogWarning("ItemDraggable is null. Cannot execute EventOpenBox.");
    else if (auto* box = ClickActionOf<ClickClosableContainerBase>(item))
        box->OnOpen();
}

void EventCloseBox::Execute(AnimationData& data)
{
    if (auto* box = ClickActionOf<ClickClosableContainerBase>(GetItemBase(data)))
        box->OnClose();
}

void EventPourLiquid::Execute(AnimationData& data)
{
    const ItemBase* item = SelectedItemBase() ? SelectedItemBase() : GetItemBase(data);
    ItemIngredientSO* poured = TakePortion(item);
    const ItemBase* other = GetItemBaseFromOtherHand(item);
    // The other item must be a chemistry holder as well as a receiver; with anything else nothing
    // is added.
    if (auto* receiver = ActionOf<ActionIngredientReceive>(other);
        poured && receiver && ActionOf<ActionChemistryHolder>(other))
        receiver->TryToAddIngredient(*poured, false);
}

// Restarting

void EventRestartOnItemReceived::Execute(AnimationData& data)
{
    StopListening(data); // each of its clips arms it
    // Kept because the placement callback passes only the item, not the animation it should
    // restart.
    restarted = data;
    Hands().LeftHandContainer().OnItemPlaced.Add(this, &EventRestartOnItemReceived::OnItemReceived);
    Hands().RightHandContainer().OnItemPlaced.Add(this, &EventRestartOnItemReceived::OnItemReceived);
    AtInterruptOrFinish(data.Track(), {this, &EventRestartOnItemReceived::StopListening});
}

void EventRestartOnItemReceived::StopListening(AnimationData&)
{
    Hands().LeftHandContainer().OnItemPlaced.RemoveAll(this);
    Hands().RightHandContainer().OnItemPlaced.RemoveAll(this);
}

void EventRestartOnItemReceived::OnItemReceived(ItemBase&)
{
    if (Hands().IsSwitchingHands())
        return; // nothing new has arrived
    AnimationData& data = *restarted;
    // Listening stops before the restart, so a placement made while the animation stops and starts
    // cannot cause another restart. The event arms itself again when the restarted animation
    // reaches it.
    StopListening(data);
    AnimationController& controller = animationEventsController.Controller();
    controller.StopAnimation(data, false);
    controller.PlayAnimation(data, {.tryStop = true});
}

} // namespace VidorudIvode
