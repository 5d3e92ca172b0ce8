#include "game/food/recipes/ActionCombine.h"

#include "engine/reflection/Fields.h"
#include "game/food/ActionCook.h"
#include "game/food/FoodStats.h"
#include "game/food/IngredientsManager.h"
#include "game/food/ItemIngredients.h"
#include "game/food/recipes/HotSauce.h"
#include "game/items/ItemDraggable.h"
#include "game/items/spawning/ItemChange.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

bool HasHotSauce(const ItemBase& item)
{
    const auto* sauce = item.GetActionOfType<ActionHotSauceReceive>();
    return sauce && sauce->IsHotSauceEnabled();
}

} // namespace

void ActionCombine::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("ingredient", ingredient);
    f("destroySelfOnCombine", destroySelfOnCombine);
}

ItemResourceSO* ActionCombine::Resource() const
{
    return ingredient ? ingredient->GetResource() : selfItem->ResourceCategory();
}

bool ActionCombine::CanInteractWith(ItemBase& partner) const
{
    auto* action = partner.GetActionOfType<ActionCombine>();
    return selfItem->CurrentStateController && action && !action->As<ActionCombineAfterTime>() &&
           !partner.HasItemsInsideContainer() && FindRecipeWith(*action);
}

/// A recipe that only mixes ingredients makes no item, and so combines nothing.
RecipeSO* ActionCombine::FindRecipeWith(const ActionCombine& partner) const
{
    const IngredientsManager* manager = IngredientsManager::Instance();
    if (!manager || selfItem->IsBeingDestroyed() || partner.selfItem->IsBeingDestroyed())
        return nullptr;
    RecipeSO* recipe = manager->FindValidRecipe(RecipeSO::Ingredient::Describe(Resource(), SelfItem()),
                                                RecipeSO::Ingredient::Describe(partner.Resource(), partner.SelfItem()));
    return recipe && recipe->ProduceItem() ? recipe : nullptr;
}

void ActionCombine::CombineWith(ItemBase& partner)
{
    auto* partnerAction = partner.GetActionOfType<ActionCombine>();
    RecipeSO* recipe = partnerAction ? FindRecipeWith(*partnerAction) : nullptr;
    if (!recipe)
        return;
    TrackFoodInteraction(recipe->EventName());

    const engine::Vec2 position = partner.GetTransform().Position().XY();
    ItemDraggable& result = partnerAction->destroySelfOnCombine
                                ? ItemDraggable::InstantiateAndInheritParams(*recipe->ProduceItem(), partner)
                                : ItemDraggable::InstantiateItemAtTargetPos(*recipe->ProduceItem(), position, position);
    if (recipe->ShouldKeepCookState())
        ActionCook::CopyCookState(partner, result);
    if (auto* sauce = result.GetActionOfType<ActionHotSauceReceive>();
        sauce && (HasHotSauce(*selfItem) || HasHotSauce(partner)))
        sauce->EnableHotSauceParticles();
    AnnounceItemChange(result, *selfItem);

    UseUp();
    partnerAction->UseUp();
}

void ActionCombine::UseUp()
{
    if (ingredient && ingredient->HasIngredient())
        ingredient->ConsumeIngredient();
    else if (!ingredient && destroySelfOnCombine)
        selfItem->DestroyItem(true, true);
}

void ActionCombineAfterTime::Fields(engine::FieldVisitor& f)
{
    ActionCombine::Fields(f);
    f("combineAfter", combineAfter);
}

void ActionCombineAfterTime::StartAction(ItemBase& partner)
{
    itemsInQueue.emplace_back(partner);
    if (pendingCalls.IsEmpty())
        PerformActionWith(partner);
}

void ActionCombineAfterTime::StopAction(ItemBase& partner)
{
    pendingCalls.Cancel(partner);
    if (const auto first = std::ranges::find(itemsInQueue, engine::Ref(partner)); first != itemsInQueue.end())
        itemsInQueue.erase(first);
    std::erase(itemsInQueue, nullptr);
    if (pendingCalls.IsEmpty() && !itemsInQueue.empty())
        PerformActionWith(*itemsInQueue.front());
}

void ActionCombineAfterTime::PerformActionWith(ItemBase& partner)
{
    pendingCalls.Start(*this, partner, combineAfter, [this](ItemBase& item) {
        CombineWith(item);
        StopAction(item);
    });
}

} // namespace VidorudIvode
