#pragma once

#include "game/items/drag/DragControllerBase.h"

namespace VidorudIvode {

/// For items that hang from the ceiling: keeps them in a band along the top of the view.
class DragControllerScreenTop final : public DragControllerBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    void UpdatePos(engine::Vec2 target) override;

private:
    float BandHeight() const;

    bool hasCustomPlacementOffset = false;
    float customOffset = 0;
    engine::Ref<ObstacleColliderBase> obstacle; // the item's own obstacle; it stays fully in view
};

} // namespace VidorudIvode
