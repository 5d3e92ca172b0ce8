#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "engine/scene/Forward.h"
#include "game/items/Forward.h"

namespace VidorudIvode {

/// Turns an item into another, or into a stack of several. Part of every component that replaces items.
struct ItemReplacement {
    bool useParticles = true;
    engine::Ref<ItemDraggable> replacePrefab;
    bool allowReplaceItemWhenAnimationIsPlaying = true;
    int spawnAdditionalCount = 0;         // the prefab then needs a PlacementStackable
    bool checkPlacementOnReplace = false; // the new items look for a place from where they are
    bool firstStaysInPlace = false;       // and only the additional ones do

    /// Makes the new items in the place of `old`, which the caller destroys afterwards. `offset`
    /// moves them, except in an avatar's hand. Returns the lowest, or null when nothing was made.
    ItemDraggable* SpawnInPlaceOf(ItemBase& old, engine::Vec3 offset = {}) const;
    /// The same, also for an item that something else has used up in this frame.
    ItemDraggable* Spawn(ItemBase& old, engine::Vec3 offset = {}) const;

    void Fields(engine::FieldVisitor& f);

private:
    void Finish(ItemDraggable& item, const ItemBase& old, bool mayMove) const;
};

} // namespace VidorudIvode
