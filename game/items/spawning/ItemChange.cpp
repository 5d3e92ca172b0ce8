/*
 * Shared steps for changing one item into another: the effect, the sound and the replacement
 * itself. ReplaceItemWith makes the new item while the old one still exists, because the copy
 * takes its parameters from it, and then marks and destroys the old one.
 */
#include "game/items/spawning/ItemChange.h"

#include "game/core/names/AudioClipName.h"
#include "game/effects/EffectsManager.h"
#include "game/items/ItemDraggable.h"
#include "game/items/spawning/SpawnedItemList.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

void ShowItemChange(ItemBase& item)
{
    if (EffectsManager* effects = EffectsManager::Instance())
        effects->SpawnItemChangeParticles(item);
}

void AnnounceItemChange(ItemBase& item, const engine::Component& source)
{
    ShowItemChange(item);
    SoundSystem::PlayAt(SoundSystem::AudioClipName::SFX_CreatedObjectAppear, source);
}

// Does not test whether the old item is already being destroyed. The caller must do so, as
// ReplaceItemWithOneOf does, or one item could yield two replacements.
ItemDraggable& ReplaceItemWith(const ItemDraggable& prefab, ItemBase& old)
{
    ItemDraggable& made = ItemDraggable::InstantiateAndInheritParams(prefab, old);
    AvatarItemsController::FixItemPositionInHand(&made);
    old.SetIsBeingDestroyed(); // a hand that holds it then goes on with its animation
    old.DestroyItem(true, true);
    return made;
}

ItemDraggable* ReplaceItemWithOneOf(const std::vector<engine::Ref<ItemDraggable>>& prefabs, ItemBase& old)
{
    const ItemDraggable* prefab = old.IsBeingDestroyed() ? nullptr : PickRandomPrefab(prefabs, old);
    return prefab ? &ReplaceItemWith(*prefab, old) : nullptr;
}

} // namespace VidorudIvode
