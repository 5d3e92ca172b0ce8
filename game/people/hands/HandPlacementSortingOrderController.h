#pragma once

#include "engine/scene/Component.h"

namespace engine {
class SortingGroup;
}

namespace VidorudIvode {

/// Owns the draw-order group of what one hand holds.
class HandPlacementSortingOrderController final : public engine::Component {
public:
    /// Sorts the hand among the scene's objects until ResetValues.
    void SetSortAtRoot(int order);
    void SetSortingOrder(int order, bool sortAtRoot);
    void ResetValues();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    engine::Ref<engine::SortingGroup> sortingGroup;
    int sortingOrder = 0; // what ResetValues returns to
};

} // namespace VidorudIvode
