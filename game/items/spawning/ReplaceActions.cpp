/*
 * Replaces an item through ItemReplacement, on a click or when ReplaceItem is called. The new item
 * is made first and the old one removed only if that worked, so a refused replacement leaves the
 * old item as it was. A click removes it with UseUp, while ActionReplace marks and destroys it
 * directly.
 */
#include "game/items/spawning/ReplaceActions.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"

#include <algorithm>

namespace VidorudIvode {

void ClickActionReplace::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    replacement.Fields(f);
    f("selfItem", selfItem);
}

void ClickActionReplace::Validate()
{
    if (!selfItem)
        selfItem = GetInParents<ItemBase>();
}

ItemDraggable* ClickActionReplace::GetReplacePrefab() const { return replacement.replacePrefab.Get(); }

void ClickActionReplace::ReplaceUsedUpItem() const
{
    // Spawn is used because a used up item may already be marked as being destroyed, which
    // SpawnInPlaceOf would refuse. selfItem must be set here. A new item outside any container
    // then looks for a placement.
    if (ItemDraggable* made = replacement.Spawn(*selfItem); made && !made->IsInsideContainer())
        made->FindNewPlacement();
}

void ClickActionReplace::ExecuteClickAction()
{
    if (!selfItem || !replacement.SpawnInPlaceOf(*selfItem))
        return;
    selfItem->UseUp();
}

void ClickActionReplaceWithCondition::Fields(engine::FieldVisitor& f)
{
    ClickActionReplace::Fields(f);
    f("blockConditions", blockConditions);
}

void ClickActionReplaceWithCondition::ExecuteClickAction()
{
    // One condition that is met blocks the click, and an empty list blocks nothing.
    if (std::ranges::any_of(blockConditions, &GenericCondition::IsConditionMet))
        return engine::LogInfo("Conditions is not met");
    ClickActionReplace::ExecuteClickAction();
}

void ActionReplace::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    replacement.Fields(f);
    f("hasAdditionalOffset", hasAdditionalOffset);
    f("replaceOffset", replaceOffset);
    f.Method("ReplaceItem", this, &ActionReplace::ReplaceItem);
}

void ActionReplace::ReplaceItem()
{
    if (!replacement.SpawnInPlaceOf(*selfItem, hasAdditionalOffset ? replaceOffset : engine::Vec3()))
        return;
    selfItem->SetIsBeingDestroyed(); // a hand that holds it then goes on with its animation
    selfItem->DestroyItem(true, true);
}

} // namespace VidorudIvode
