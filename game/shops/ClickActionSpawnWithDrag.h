#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/core/names/AudioClipName.h"
#include "game/food/ActionCook.h"
#include "game/items/Forward.h"
#include "game/items/spawning/CustomSpawnRule.h"
#include "game/items/spawning/SpawnSavableComponents.h"
#include "game/items/spawning/SpawnedItemList.h"
#include "game/placement/Forward.h"
#include "game/placement/SpawnAreaInfo.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// A stack or box to pull new items from. A drag puts the new item under the finger; a tap lets it fly to
/// the target area. At its limit it first removes an untouched one, if there is any (SpawnedItemList::MakeRoom).
class ClickActionSpawnWithDrag : public engine::Component {
public:
    const SpawnedItemList& SpawnedItems() const { return spawnedItems; }
    void LoadSpawnedItems(const SpawnLimitData& record);
    ItemDraggable* GetRandomPrefab() const { return PickRandomPrefab(itemPrefabs, *this); }

    engine::Event<> ActionsBeforeSpawn;
    engine::Event<> ActionsAfterSpawn;
    engine::Event<ItemDraggable&> OnItemSpawnAction;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    /// Null when there is no template.
    virtual ItemDraggable* SpawnItem();

private:
    void OnDragAction(const engine::PointerEvent& event);
    void OnPointerUpAction(const engine::PointerEvent& event);
    engine::Routine HandOverAtEndOfFrame(engine::PointerEvent event);
    ItemDraggable* Spawn();

    int maxSpawnCount = 7; // -1: no limit
    std::vector<engine::Ref<ItemDraggable>> itemPrefabs;
    engine::Ref<ClickPointerEvents> clickPointerEvents;
    CustomSpawnRule rule;
    SpawnAreaInfo spawnOriginInfo;
    SpawnAreaInfo spawnTargetInfo;
    std::vector<engine::Ref<OverlapInteraction>> blockInteractionsForSpawn;
    SoundSystem::AudioClipName spawnSound = SoundSystem::AudioClipName::SFX_CreatedObjectAppear;

    SpawnedItemList spawnedItems;
    engine::Ref<ItemDraggable> currSpawnedItem; // made by a drag, and not yet handed to the finger
};

/// Its food comes out in a given cook state.
class ClickActionSpawnWithDragCooked final : public ClickActionSpawnWithDrag {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    ActionCook::CookState cookState = ActionCook::CookState::Raw;
};

class SpawnWithDragLimitSavableComponent final : public SpawnLimitSaverBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    const SpawnedItemList* SpawnedItems() const override;
    void LoadSpawnedItems(const SpawnLimitData& record) override { clickActionSpawn->LoadSpawnedItems(record); }

private:
    engine::Ref<ClickActionSpawnWithDrag> clickActionSpawn;
};

} // namespace VidorudIvode
