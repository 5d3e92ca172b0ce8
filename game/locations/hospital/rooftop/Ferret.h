#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/placement/SpawnAreaInfo.h"

#include <string>

namespace VidorudIvode {

class ClickHandler;
class ItemDraggable;
class PlacementBase;

/// Puts a ferret into the helicopter on its first return.
class MedicopterFerretSpawner final : public engine::Component {
public:
    static constexpr const char* FERRET_SPAWNED_COUNT_KEY = "rooftop_ferret_spawned_count";

    void HelicopterReturning();

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Object> spawnTransform;
    engine::Ref<ItemDraggable> ferretPrefab;
    engine::Ref<PlacementBase> placementWithinArea;
};

struct KeySpawnData {
    bool spawnedKey = false;
    void Fields(engine::FieldVisitor& f);
};

/// The ferret drops a key when it is first tapped or picked up.
class FerretController final : public engine::Component, public SavableComponent<KeySpawnData> {
public:
    KeySpawnData State() const override;
    void Restore(const KeySpawnData& record) override;
    ComponentState IsModified() const override { return modifyState; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    void DropKey();
    bool SpawnKey() const;

    engine::Ref<ItemDraggable> selfItem;
    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<ItemDraggable> keyPrefab;
    SpawnAreaInfo keySpawnOrigin; // by default the ferret's position
    SpawnAreaInfo keySpawnTarget; // by default the origin
    bool overrideDropSpeed = false;
    float dropSpeed = 15;

    KeySpawnData keySpawnData;
    ComponentState modifyState = ComponentState::Unmodified;
};

} // namespace VidorudIvode
