/*
 * Replaces dough with another shape once a rolling pin has worked on it, or at once when
 * SpawnFormedDough is called directly. The candidates come from prefabList, less the shape the
 * dough already has. ActionFormBun adds the condition that the item is still raw.
 */
#include "game/food/cooking/ActionFormDough.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/food/ActionCook.h"
#include "game/food/FoodStats.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"
#include "game/items/spawning/ItemChange.h"

namespace VidorudIvode {

void ActionFormDough::Fields(engine::FieldVisitor& f)
{
    ContactWorkAction::Fields(f);
    f("formAfter", workAfter);
    f("prefabList", prefabList);
}

bool ActionFormDough::CanInteractWith(ItemBase& tool) const
{
    return tool.HasActionOfType<ActionInitiateFormDough>() && !selfItem->CurrentStateController;
}

void ActionFormDough::SpawnFormedDough(bool createdWithAnimation)
{
    if (!createdWithAnimation)
        TrackFoodInteraction("created_raw_bun_with_rolling_pin");
    // Without this, rolling could return the same shape: a dough made from B with the list A, B, C
    // is left with A and C. Empty references go too, so the check below sees only usable prefabs.
    std::erase_if(prefabList, [this](const engine::Ref<ItemDraggable>& prefab) {
        return !prefab || prefab->GetItemID().IsMatchingPrefabName(selfItem->GetItemID());
    });
    if (prefabList.empty())
        return engine::LogError("No prefabs left to spawn!");
    if (ItemDraggable* shape = ReplaceItemWithOneOf(prefabList, *selfItem))
        AnnounceItemChange(*shape, *selfItem);
}

void ActionFormBun::Fields(engine::FieldVisitor& f)
{
    ActionFormDough::Fields(f);
    f("actionCook", actionCook);
}

void ActionFormBun::Validate()
{
    ActionFormDough::Validate();
    // CanInteractWith reads actionCook without a null check, so the reference is mandatory.
    AutoSerializerItems::Require(actionCook, *this, "actionCook");
}

bool ActionFormBun::CanInteractWith(ItemBase& tool) const
{
    return actionCook->CurrentCookState() == ActionCook::CookState::Raw && ActionFormDough::CanInteractWith(tool);
}

bool ActionInitiateFormDough::CanInteractWith(ItemBase& item) const { return item.HasActionOfType<ActionFormDough>(); }

} // namespace VidorudIvode
