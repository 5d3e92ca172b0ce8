/*
 * Looks up a replacement template by avatar animation and swaps the held item for a copy of it
 * through ReplaceItemWith, which also destroys the old item.
 */
#include "game/items/spawning/ActionReplaceItemByAnimation.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/spawning/ItemChange.h"

#include <algorithm>

namespace VidorudIvode {

void ActionReplaceItemByAnimation::ReplaceItemData::Fields(engine::FieldVisitor& f)
{
    f("item", item);
    f("animationName", animationName);
}

void ActionReplaceItemByAnimation::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("data", data);
}

ItemDraggable* ActionReplaceItemByAnimation::ReplaceItem(AnimationName animationName)
{
    // The first entry for an animation wins, so a first entry without an item gives null even when
    // a later duplicate has one.
    const auto entry = std::ranges::find(data, animationName, &ReplaceItemData::animationName);
    if (entry == data.end() || !entry->item || selfItem->IsBeingDestroyed())
        return nullptr;
    return &ReplaceItemWith(*entry->item, *selfItem);
}

} // namespace VidorudIvode
