/*
 * Checks whether held items allow an animation. Some conditions judge the current item by itself,
 * through its liquid, cooking state or contents. Others go through all items in the avatar's hands
 * and compare the interaction animations or types they find. The track condition instead follows
 * the item to the avatar whose container it is in.
 */
#include "game/people/animation/data/HeldItemConditions.h"

#include "engine/reflection/Fields.h"
#include "game/food/ActionCook.h"
#include "game/food/ActionLiquidFill.h"
#include "game/food/cooking/ActionFormDough.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/items/spawning/ClickActionSpawn.h"
#include "game/items/spawning/ReplaceActions.h"
#include "game/locations/school/chemistry/ChemistryActions.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/events/ItemParts.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

using NameTest = bool (*)(AnimationName);

bool Offers(ItemBase& item, NameTest isWanted)
{
    return std::ranges::any_of(item.InteractionAnimations(), [=](const engine::Ref<AnimationData>& animation) {
        return animation && isWanted(animation->GetAnimationName());
    });
}

bool HoldsPairThatOffers(const AnimationController& controller, NameTest isWanted)
{
    const std::vector<ItemBase*> held = controller.Hands().GetHeldItems();
    // The size test must stay first, because held[0] and held[1] are read right after it. Two
    // sheets from the same template fail here, even if both offer the animation.
    return held.size() >= 2 && TemplateNameOf(*held[0]) != TemplateNameOf(*held[1]) &&
           std::ranges::all_of(held, [=](ItemBase* item) { return Offers(*item, isWanted); });
}

bool YieldsItemsOnTap(ItemBase& item)
{
    const auto* draggable = item.As<ItemDraggable>();
    return draggable && (draggable->HasClickActionOfType<ClickActionSpawn>() ||
                         draggable->HasClickActionOfType<ClickActionReplace>());
}

} // namespace

bool AnimationConditionCanDrink::IsAvailable(ItemBase* currentItem, AnimationController&) const
{
    const auto* liquid = ActionOf<ActionLiquidFill>(currentItem);
    return !liquid || (liquid->HasLiquid() && !liquid->HasChemicalLiquid());
}

bool AnimationConditionDrinkEmpty::IsAvailable(ItemBase* currentItem, AnimationController&) const
{
    const auto* liquid = ActionOf<ActionLiquidFill>(currentItem);
    // A missing fill action fails here but passes in AnimationConditionCanDrink. An item filled
    // with a chemical liquid meets neither condition.
    return liquid && !liquid->HasLiquid();
}

bool AnimationConditionDough::IsAvailable(ItemBase* currentItem, AnimationController&) const
{
    // A cook action takes precedence: an item that has one is judged by its state alone, and the
    // dough action counts only without it.
    if (const auto* cook = ActionOf<ActionCook>(currentItem))
        return cook->CurrentCookState() == ActionCook::CookState::Raw;
    return ActionOf<ActionFormDough>(currentItem) != nullptr;
}

void AnimationConditionPouringFlask::Fields(engine::FieldVisitor& f)
{
    AnimationConditionBase::Fields(f);
    f("animationData", animationData);
}

bool AnimationConditionPouringFlask::IsAvailable(ItemBase* currentItem, AnimationController& controller) const
{
    // A null item or an unset animationData counts as not pouring, so the condition cannot hold
    // while animationData is unset.
    const auto pours = [this](ItemBase* item) {
        return item && animationData && ItemBaseAnimationsExtensions::HasAnimationWithClipsOf(*item, *animationData);
    };
    const std::vector<ItemBase*> held = controller.Hands().GetHeldItems();
    // The current item is left out of this count and added below, which spares it the
    // ActionChemistryProvide test that its partners must pass.
    const auto partners = std::ranges::count_if(held, [&](ItemBase* item) {
        return item != currentItem && !item->HasActionOfType<ActionChemistryProvide>() && pours(item);
    });
    // The bool adds 0 or 1. One partner and a pouring current item give 1 + 1 = 2, which passes;
    // if the current item does not pour, 1 + 0 fails. Without a current item, two partners are
    // enough.
    return held.size() >= 2 && partners + pours(currentItem) > 1;
}

bool AnimationConditionCuttingPaper::IsAvailable(ItemBase*, AnimationController& controller) const
{
    return HoldsPairThatOffers(controller, AnimationNameExtensions::IsPaperCutoutAnimation);
}

bool AnimationConditionDrawingPaper::IsAvailable(ItemBase*, AnimationController& controller) const
{
    return HoldsPairThatOffers(controller, AnimationNameExtensions::IsDrawingOnPaperAnimation);
}

bool AnimationConditionHasToothbrush::IsAvailable(ItemBase*, AnimationController& controller) const
{
    const std::vector<ItemBase*> held = controller.Hands().GetHeldItems();
    // One item that offers brushing is enough; the other can be anything, even a second brush.
    return held.size() >= 2 && std::ranges::any_of(held, [](ItemBase* item) {
               return Offers(*item, [](AnimationName name) { return name == AnimationName::ItemBrushingTeeth; });
           });
}

void AnimationConditionHasItemsInside::Fields(engine::FieldVisitor& f)
{
    AnimationConditionBase::Fields(f);
    f("invertCondition", invertCondition);
}

bool AnimationConditionHasItemsInside::IsAvailable(ItemBase* currentItem, AnimationController&) const
{
    // The comparison flips the result when invertCondition is set: a full item then gives true !=
    // true, which is false. A null item fails with either setting, since it is tested first.
    return currentItem && (YieldsItemsOnTap(*currentItem) || currentItem->HasItemsInsideContainer()) != invertCondition;
}

void AnimationConditionHoldingItem::Fields(engine::FieldVisitor& f)
{
    AnimationConditionBase::Fields(f);
    f("isWhitelist", isWhitelist);
    f("itemTypes", itemTypes);
}

bool AnimationConditionHoldingItem::IsAvailable(ItemBase* currentItem, AnimationController& controller) const
{
    const bool holdsListed = std::ranges::any_of(controller.Hands().GetHeldItems(), [&](const ItemBase* item) {
        return item != currentItem && std::ranges::count(itemTypes, item->GetItemType()) > 0;
    });
    // With isWhitelist off, the condition holds while no listed type is found. An empty itemTypes
    // therefore passes as a ban and fails as a whitelist.
    return holdsListed == isWhitelist;
}

void AnimationConditionTrackIsEmpty::Fields(engine::FieldVisitor& f)
{
    AnimationConditionBase::Fields(f);
    f("trackName", trackName);
}

bool AnimationConditionTrackIsEmpty::IsAvailable(ItemBase* currentItem, AnimationController&) const
{
    // The avatar comes from the container around the item, not from the controller passed in. A
    // gap on the way ends as null, which IsTrackEmpty takes for an empty track, so an item that no
    // avatar holds passes.
    const ItemsContainer* container = currentItem ? currentItem->GetParentContainer() : nullptr;
    const ItemBase* owner = container ? container->SelfItem() : nullptr;
    return IsTrackEmpty(owner ? owner->Get<SavableAvatar>() : nullptr);
}

bool AnimationConditionTrackIsEmpty::IsTrackEmpty(const SavableAvatar* avatar) const
{
    return !avatar || !avatar->GetAnimationController()->IsAnimationActive(trackName);
}

} // namespace VidorudIvode
