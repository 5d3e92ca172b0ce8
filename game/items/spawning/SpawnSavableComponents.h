#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/spawning/SpawnedItemList.h"

#include <optional>

namespace VidorudIvode {

class ClickActionSpawn;

/// Saves which items a spawner has made, so that its limit holds across visits. The ids are handed
/// back once the scene's items are loaded.
class SpawnLimitSaverBase : public engine::Component, public SavableComponent<SpawnLimitData> {
public:
    SpawnLimitData State() const override;
    void Restore(const SpawnLimitData& record) override;
    SpawnLimitData Defaults() const override { return {}; }
    ComponentState IsModified() const override;

protected:
    /// Null when there is no spawner; nothing is handed back then.
    virtual const SpawnedItemList* SpawnedItems() const = 0;
    virtual void LoadSpawnedItems(const SpawnLimitData& record) = 0;

private:
    void HandBackItems();

    std::optional<SpawnLimitData> loadedData;
    bool isWaitingForItems = false; // a save meanwhile keeps the loaded record
};

class SpawnLimitSavableComponent final : public SpawnLimitSaverBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    const SpawnedItemList* SpawnedItems() const override;
    void LoadSpawnedItems(const SpawnLimitData& record) override;

private:
    engine::Ref<ClickActionSpawn> clickActionSpawn;
};

struct SequentialSpawnData {
    int currSequentialIndex = 0;
    void Fields(engine::FieldVisitor& f) { f("currSequentialIndex", currSequentialIndex); }
};

/// Saves where a sequential dispenser is in its list.
class SpawnSequentialSavableComponent final : public engine::Component, public SavableComponent<SequentialSpawnData> {
public:
    SequentialSpawnData State() const override;
    void Restore(const SequentialSpawnData& record) override;
    ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<ClickActionSpawn> clickActionSpawn;

    int lastSavedIndex = -1;
};

} // namespace VidorudIvode
