/*
 * Combines two items into the dish of their recipe. Dragging leads through CanInteractWith and
 * StartAction, the mixer calls MixWith, and ActionCombineAfterTime waits first; all of them end in
 * CombineWith, which makes the dish and then uses up both sides. An item that stays after
 * combining remembers in doneUnderneath what it lies over, so that it can be moved aside once it
 * is let go. A new drag clears that memory.
 */
#include "game/food/recipes/ActionCombine.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "game/food/ActionCook.h"
#include "game/food/FoodStats.h"
#include "game/food/IngredientsManager.h"
#include "game/food/ItemIngredients.h"
#include "game/food/recipes/HotSauce.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/spawning/ItemChange.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/LettingGo.h"
#include "game/placement/addons/ItemStorage.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementWithinAreaBase.h"
#include "game/placement/placements/SurfaceView.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

// False also for an item that cannot receive hot sauce at all.
bool HasHotSauce(const ItemBase& item)
{
    const auto* sauce = item.GetActionOfType<ActionHotSauceReceive>();
    return sauce && sauce->IsHotSauceEnabled();
}

struct PlaceBeside {
    engine::Vec2 at;
    PlacementWithinAreaBase* surface; // null: whatever takes a thing there
};

/// On the same surface and in view, where the fewest other things are in the way.
PlaceBeside FindPlaceBeside(const ItemBase& item, const ItemDraggable& placed)
{
    const engine::Vec2 center = item.GetTransform().Position().XY();
    const float width = placed.GetBoundsCollider()->GetWidth(false);
    const ItemsContainer* surface = item.GetParentContainer();
    const engine::Rect view = engine::Camera::Main()->View();
    float left = view.min.x, right = view.max.x;
    PlacementWithinAreaBase* sameArea = nullptr;
    if (surface && surface->SelfItem())
        for (auto* area : surface->SelfItem()->GetActionsOfType<PlacementWithinAreaBase>())
            if (area->GetItemsContainer() == surface) {
                sameArea = area;
                left = std::max(left, area->GetCenterPos().x - area->GetPlacementAreaMaxWidth() / 2);
                right = std::min(right, area->GetCenterPos().x + area->GetPlacementAreaMaxWidth() / 2);
            }

    SurfaceView others;
    if (surface)
        others.AddNeighbours(*surface, placed);
    if (surface && surface->SelfItem())
        others.AddMachines(*surface->SelfItem());
    // The limits are for the centre of the placed item, hence half its width off each side. With a
    // view from -10 to 10, an area centred on 2 and 6 wide, and an item 2 wide, the edges are -1
    // and 5 and the centre may lie from 0 to 4.
    const auto x = others.FindBeside(SurfaceView::At(item, center, item.GetBoundsCollider()->GetWidth(false)),
                                     SurfaceView::At(placed, center, width), {left + width / 2, right - width / 2});
    const auto* holder = surface && surface->SelfItem() ? surface->SelfItem()->As<ItemDraggable>() : nullptr;
    // A full tray sends the search on to the place beside the tray itself, and so on outwards
    // until something has room or the holder is not draggable.
    if (!x && holder)
        return FindPlaceBeside(*holder, placed);
    // With no room found, the place is one item width to the right and has no surface, which
    // leaves the choice of placement to the caller's other route.
    return {{x.value_or(center.x + width), center.y}, x ? sameArea : nullptr};
}

ItemDraggable& MakeOf(ItemBase& partner, ItemDraggable& prefab)
{
    const HandingOver toHolder(partner);
    return ItemDraggable::InstantiateAndInheritParams(prefab, partner);
}

ItemDraggable& MakeBeside(const ItemBase& partner, ItemDraggable& prefab)
{
    const engine::Vec3 from = partner.GetTransform().Position();
    const HandingOver toHolder(partner, HandingOver::Held::Stays);
    // The search runs before the dish exists, so the prefab supplies the width.
    const PlaceBeside place = FindPlaceBeside(partner, prefab);
    return place.surface && !HandingOver::FindHandFor(prefab)
               ? ItemDraggable::InstantiateAndStartAction(prefab, {place.at, from.z}, *place.surface)
               : ItemDraggable::InstantiateItemAtTargetPos(prefab, from.XY(), place.at);
}

} // namespace

void ActionCombine::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("ingredient", ingredient);
    f("destroySelfOnCombine", destroySelfOnCombine);
}

void ActionCombine::Created()
{
    ActionBase::Created();
    const auto* draggable = selfItem->As<ItemDraggable>();
    if (DragControllerBase* drag = draggable ? draggable->GetDragController() : nullptr)
        drag->OnDraggingStarted.Add(this, [this] {
            // Both marks belong to one drag. Kept longer, hasSteppedAside would make
            // CanInteractWith refuse every partner from then on.
            doneUnderneath = nullptr;
            hasSteppedAside = false;
        });
}

ItemResourceSO* ActionCombine::Resource() const
{
    return ingredient ? ingredient->GetResource() : selfItem->ResourceCategory();
}

bool ActionCombine::CanInteractWith(ItemBase& partner) const
{
    auto* action = partner.GetActionOfType<ActionCombine>();
    if (!selfItem->CurrentStateController || hasSteppedAside) // let go on two partners, it is combined with one
        return false;
    // What was already combined is accepted without a recipe, since StartAction must still be
    // reached to move this item off it. Other partners must be empty, not kept in a storage and
    // not of the kind that combines after a time.
    return doneUnderneath == &partner ||
           (action && !action->As<ActionCombineAfterTime>() && !partner.HasItemsInsideContainer() &&
            !ItemStorage::Keeps(partner) && FindRecipeWith(*action));
}

void ActionCombine::StartAction(ItemBase& partner)
{
    // While the item is still dragged, the first call combines and leaves it in the hand. When it
    // is let go over the same thing, combining is skipped and it only steps aside.
    if (doneUnderneath != &partner)
        CombineWith(partner);
    if (auto* item = doneUnderneath ? selfItem->As<ItemDraggable>() : nullptr; item && !item->IsDragging()) {
        const engine::Vec2 from = item->GetTransform().Position().XY();
        const HandingOver toHolder(*doneUnderneath, HandingOver::Held::Stays);
        item->FindPlacementAtTargetPos(from, FindPlaceBeside(*doneUnderneath, *item).at);
        hasSteppedAside = true;
    }
}

/// A recipe that only mixes ingredients makes no item, and so combines nothing.
RecipeSO* ActionCombine::FindRecipeWith(const ActionCombine& partner) const
{
    const IngredientsManager* manager = IngredientsManager::Instance();
    // An item that is being destroyed may still be around for a while and must not be used in a
    // second dish.
    if (!manager || selfItem->IsBeingDestroyed() || partner.selfItem->IsBeingDestroyed())
        return nullptr;
    RecipeSO* recipe = manager->FindValidRecipe(RecipeSO::Ingredient::Describe(Resource(), SelfItem()),
                                                RecipeSO::Ingredient::Describe(partner.Resource(), partner.SelfItem()));
    return recipe && recipe->ProduceItem() ? recipe : nullptr;
}

void ActionCombine::CombineWith(ItemBase& partner)
{
    auto* partnerAction = partner.GetActionOfType<ActionCombine>();
    // Looked up again here, because a delayed call comes after the first check and the items may
    // have changed meanwhile.
    RecipeSO* recipe = partnerAction ? FindRecipeWith(*partnerAction) : nullptr;
    if (!recipe)
        return;
    TrackFoodInteraction(recipe->EventName());

    ItemDraggable& dish = *recipe->ProduceItem();
    // A partner that stays keeps its place and the dish goes beside it; one that is used up hands
    // its place to the dish.
    ItemDraggable& result = partnerAction->StaysAfterCombining() ? MakeBeside(partner, dish) : MakeOf(partner, dish);
    if (StaysAfterCombining()) {
        // The partner is about to be used up unless it stays, so in that case the dish is what
        // lies underneath.
        ItemBase& underneath = partnerAction->StaysAfterCombining() ? partner : result;
        selfItem->GetActionOfType<ActionCombine>()->doneUnderneath = &underneath;
        InteractionsController::NoteWork(*selfItem, underneath);
    }
    if (recipe->ShouldKeepCookState())
        ActionCook::CopyCookState(partner, result);
    if (auto* sauce = result.GetActionOfType<ActionHotSauceReceive>();
        sauce && (HasHotSauce(*selfItem) || HasHotSauce(partner)))
        sauce->EnableHotSauceParticles();
    AnnounceItemChange(result, *selfItem);

    // Comes last, because the cook state, the hot sauce and the announcement above still read both
    // items.
    UseUp();
    partnerAction->UseUp();
}

bool ActionCombine::MixWith(ItemBase& partner)
{
    const auto* action = partner.GetActionOfType<ActionCombine>();
    if (!action || action->StaysAfterCombining() || !FindRecipeWith(*action))
        return false;
    CombineWith(partner);
    // CombineWith may have marked a staying source. No drag is under way here, and a mark left
    // behind would let CanInteractWith accept that item without a recipe.
    doneUnderneath = nullptr;
    return true;
}

// An ingredient gives up its content and its item remains, even if nothing was left to consume.
// Only an item without an ingredient is destroyed, and only when destroySelfOnCombine is set.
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
    // Partners are served one at a time in order of arrival. The one being timed stays at the
    // front of the queue until StopAction removes it.
    itemsInQueue.emplace_back(partner);
    if (pendingCalls.IsEmpty())
        PerformActionWith(partner);
}

void ActionCombineAfterTime::StopAction(ItemBase& partner)
{
    // Cancelled before the emptiness check below, which would otherwise still see this call and
    // not start the next partner.
    pendingCalls.Cancel(partner);
    if (const auto first = std::ranges::find(itemsInQueue, engine::Ref(partner)); first != itemsInQueue.end())
        itemsInQueue.erase(first);
    // Empty entries must go first, since front() is dereferenced.
    std::erase(itemsInQueue, nullptr);
    if (pendingCalls.IsEmpty() && !itemsInQueue.empty())
        PerformActionWith(*itemsInQueue.front());
}

void ActionCombineAfterTime::PerformActionWith(ItemBase& partner)
{
    pendingCalls.Start(*this, partner, combineAfter, [this](ItemBase& item) {
        CombineWith(item);
        // Takes the finished partner out and starts the next, even if no recipe fitted. With
        // combineAfter at 2, two partners that arrive together have their turns after 2 and 4.
        StopAction(item);
    });
}

} // namespace VidorudIvode
