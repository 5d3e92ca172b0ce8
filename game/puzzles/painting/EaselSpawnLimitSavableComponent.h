#pragma once

#include "game/items/spawning/SpawnSavableComponents.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class PlacementEasel;
class SpawnedItemList;

/// Saves which canvases an easel has made, so that its limit holds across visits.
class EaselSpawnLimitSavableComponent final : public SpawnLimitSaverBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    const SpawnedItemList* SpawnedItems() const override;
    void LoadSpawnedItems(const SpawnLimitData& record) override;

private:
    engine::Ref<PlacementEasel> clickActionSpawn;
};

} // namespace VidorudIvode
