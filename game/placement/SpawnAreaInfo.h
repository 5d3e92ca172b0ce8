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

/// Two corners that span a rectangle.
struct CustomArea {
    engine::Ref<engine::Object> from;
    engine::Ref<engine::Object> to;

    void Fields(engine::FieldVisitor& f);
};

/// Where new items appear, or where they fly to: part of whatever makes items.
class SpawnAreaInfo {
public:
    using Vec2 = engine::Vec2;
    using Vec3 = engine::Vec3;

    /// By its type, for a maker that stands there.
    Vec3 GetPos(Vec3 itemPosition) const;
    Vec2 GetRandomCustomAreaPos() const { return GetRandomCustomAreaPos(customAreas); }
    static Vec2 GetRandomCustomAreaPos(const std::vector<CustomArea>& areas);
    Vec2 GetRandomCustomPlacementPos() const; // around (0, 0)

    /// The maker starts the placement itself, and sees to its lid.
    bool ShouldSpawnToPlacement() const { return spawnAreaType == SpawnAreaType::CustomPlacement; }
    PlacementBase* GetPlacement() const { return customPlacement.Get(); }
    ClickClosableContainerBase* GetClosableContainerBase() const;
    /// If the placement's box is closed, closes it once more, which disables what has arrived in it.
    void ReapplyClosedState() const;
    bool IsDefault() const { return spawnAreaType == SpawnAreaType::Default; }
    bool HasCustomAreas() const { return !customAreas.empty(); }

    /// For the maker's Validate.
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
