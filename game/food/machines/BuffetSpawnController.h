#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"
#include "game/sound/Sounds.h"

#include <vector>

namespace engine {
class UiImage;
}

namespace VidorudIvode {

/// Keeps serving spots stocked: taking a dish starts a timer, after which the empty spots are refilled one by one.
class BuffetSpawnController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    /// Spots that share a list of dishes.
    struct SpawnItemsInfo {
        std::vector<engine::Ref<ItemDraggable>> ItemDraggables;
        std::vector<engine::Ref<ItemsContainer>> SpawnContainers;
        bool SetToCooked = false;
        void Fields(engine::FieldVisitor& f);
    };

    /// The new dish; null if the spot is taken or the group has no dishes.
    static ItemDraggable* FillSpot(const SpawnItemsInfo& group, ItemsContainer& spot);
    ItemDraggable* FillFromFirstGroup(ItemsContainer& spot) const;
    std::vector<engine::Ref<ItemsContainer>> EmptySpots() const;

    void OnDishTaken(ItemBase& dish);
    engine::Routine Refill();
    engine::Routine MoveTimer(float duration, float fromAngle, float toAngle, bool reversedFill);

    std::vector<SpawnItemsInfo> spawnInfo;
    float timerResetTime = 0;
    float delayStartSpawning = 0;
    float delayBetweenSpawns = 0;
    engine::Ref<engine::Object> timerArrow;
    engine::Vec3 initialArrowRot;
    engine::Vec3 targetArrowRot;
    engine::Ref<engine::UiImage> backCircle;

    engine::RoutineId refillRoutine = 0;
    SoundSystem::LoopingSound ticking;
};

} // namespace VidorudIvode
