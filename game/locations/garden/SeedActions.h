#pragma once

#include "game/items/actions/FlagActions.h"
#include "game/locations/garden/Flowers.h"

namespace VidorudIvode {

class PlacementGarden;
class PlacementStackable;

/// Marks a seed, the only kind of item that a garden spot takes.
class ActionGardenSeed final : public FlagAction {
public:
    FlowerSeedType SeedType() const { return seedType; }
    void DisableStacking();

    void Fields(engine::FieldVisitor& f) override;

private:
    FlowerSeedType seedType = FlowerSeedType::None;
    engine::Ref<PlacementStackable> placementStackable;
};

/// A pack of seeds, which never runs out.
class ActionSeedPackProvide final : public ActionBase {
public:
    ItemDraggable* SeedPrefab() const { return seedPrefab.Get(); }

    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase&) override {}
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<ItemDraggable> seedPrefab;
};

/// An empty garden spot takes a seed from a pack that is carried over it.
class ActionSeedPackReceive final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& pack) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<PlacementGarden> placementGarden;
};

} // namespace VidorudIvode
