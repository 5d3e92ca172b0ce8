#pragma once

#include "game/items/spawning/ClickActionSpawn.h"
#include "game/people/outfits/Forward.h"

namespace VidorudIvode {

/// A dispenser of garments: each is a random entry of a list of catalogue items.
class ClickActionSpawnStylingItem final : public ClickActionSpawn {
public:
    /// The generic template. Also chooses the entry for InitializeStylingItem.
    ItemDraggable* GetRandomPrefab() override;
    void InitializeStylingItem(ItemDraggable& spawned) const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    void SpawnItem() override;

private:
    void Report(std::string_view problem) const;

    engine::Ref<ItemDraggable> stylingItemPrefab;
    std::vector<engine::Ref<ItemBaseSO>> itemSOs;
    engine::Ref<ItemBaseSO> lastSelectedItemSO;
};

} // namespace VidorudIvode
