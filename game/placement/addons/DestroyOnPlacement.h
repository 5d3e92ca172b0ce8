#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

class PositionRecorder;

/// Destroys whatever enters a container: at once, or after an object has made its move.
class DestroyOnPlacement final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnItemPlacementStart(ItemBase& item, bool onSceneStart);
    void OnMoveFinished();

    engine::Ref<ItemsContainer> placementContainer;
    engine::Ref<PositionRecorder> objectMoveAnim; // optional
};

} // namespace VidorudIvode
