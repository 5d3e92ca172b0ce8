#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "game/placement/Forward.h"

#include <vector>

namespace engine {
class Object;
}

namespace VidorudIvode {

class ClickClosableContainerBase;

ENGINE_ENUM(SpawnAreaType, Default = 0, SpawnRadius = 1, SpecificPos = 2, CustomAreas = 3, CustomPlacement = 4)

/// A rectangle given by two corner objects.
struct CustomArea {
    engine::Ref<engine::Object> from;
    engine::Ref<engine::Object> to;

    void Fields(engine::FieldVisitor& f);
};

/// A spawner's settings for where its items appear or fly to.
class SpawnAreaInfo {
public:
    using Vec2 = engine::Vec2;
    using Vec3 = engine::Vec3;

    /// A position according to the area type, for a spawner at `itemPosition`.
    Vec3 GetPos(Vec3 itemPosition) const;
    Vec2 GetRandomCustomAreaPos() const { return GetRandomCustomAreaPos(customAreas); }
    static Vec2 GetRandomCustomAreaPos(const std::vector<CustomArea>& areas);
    Vec2 GetRandomCustomPlacementPos() const; // random offset within spawnRadius

    /// If true, the spawner must start the placement itself and handle its lid.
    bool ShouldSpawnToPlacement() const { return spawnAreaType == SpawnAreaType::CustomPlacement; }
    PlacementBase* GetPlacement() const { return customPlacement.Get(); }
    ClickClosableContainerBase* GetClosableContainerBase() const;
    /// If the placement's box is closed, closes it once more, which disables what has arrived in it.
    void ReapplyClosedState() const;
    bool IsDefault() const { return spawnAreaType == SpawnAreaType::Default; }
    bool HasCustomAreas() const { return !customAreas.empty(); }

    /// Call from the spawner's Validate.
    void CheckIfSetupCorrectly(const engine::Object& maker) const;

    void Fields(engine::FieldVisitor& f);

private:
    SpawnAreaType spawnAreaType = SpawnAreaType::Default;
    float spawnRadius = 2;
    engine::Ref<engine::Object> spawnSpecificPos;
    std::vector<CustomArea> customAreas;
    engine::Ref<PlacementBase> customPlacement;
    engine::Ref<ClickClosableContainerBase> clickClosableContainerBase;
};

} // namespace VidorudIvode
