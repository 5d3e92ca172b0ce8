#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

class PlacementWithinCustomShape;

/// One belt of the market's checkout. It carries its items to the left and queues them up at that end.
/// Its container's origin must lie at the x of `selfItem`.
class ConveyerPlacementController final : public engine::Component {
public:
    int ItemsCount() const;
    void AddItem(ItemBase& item);
    void RemoveItem(ItemBase& item);

    /// On every pass, for an item that rests at the far end. Handlers may take items off the belt.
    engine::Event<ItemBase&> OnTargetReachedPlacementSide;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    static constexpr float DISTANCE_MARGIN_ERROR = 0.01f;

    void OnItemPlaced(ItemBase& item);
    void OnItemRemoved(ItemBase& item);
    void Run();
    engine::Routine MoveItems();
    void MoveItem(ItemBase& item);
    const ItemBase* FindItemAhead(const ItemBase& item) const;
    float TargetX(const ItemBase& item, const ItemBase* ahead) const;

    engine::Ref<ItemBase> selfItem;
    engine::Ref<ItemsContainer> container;
    engine::Ref<PlacementWithinCustomShape> placement;
    float ignoreYDiffAt = 1; // items further apart in y pass each other
    float conveyerSpeed = -3;
    float overlapAmount = 0.2f;
    bool trackPlacedItemEvent = false;
    SoundSystem::AudioClipName audioClip = SoundSystem::AudioClipName::SFX_ConveyorSmall;

    bool hasSceneStarted = false;
    engine::RoutineId beltRoutine = 0;
    int stationaryObjects = 0;
    float placementCornerXPos = 0; // the far end, local
    SoundSystem::LoopingSound beltSound;
};

} // namespace VidorudIvode
