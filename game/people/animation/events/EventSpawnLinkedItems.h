#pragma once

#include "engine/scene/Forward.h"
#include "game/people/animation/events/EventActionBase.h"

#include <vector>

namespace engine {
struct PointerEvent;
}

namespace VidorudIvode {

struct LinkedItemsData;

/// Shows substitute pictures in the hands in place of the held items, until the animation ends or the scene is saved.
class EventSpawnLinkedItems final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;

    void Execute(AnimationData& data) override;
    void ResetLinkedItemsAction(AnimationData&) { RemoveSpawnedLinkedItems(); }

private:
    void SpawnHandVisual(const LinkedItemsData& entry);
    void RemoveSpawnedLinkedItems();
    void OnDragAction(const engine::PointerEvent& event);

    std::vector<engine::Ref<ItemBase>> disabledItems;
    std::vector<engine::Ref<engine::Object>> spawnedVisuals;
    std::vector<engine::Ref<engine::Object>> spawnedBounds; // by which the real item can be dragged out
};

} // namespace VidorudIvode
