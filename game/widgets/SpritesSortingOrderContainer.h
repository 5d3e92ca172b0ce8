#pragma once

#include "engine/render/SpriteRenderer.h"

#include <vector>

namespace VidorudIvode {

/// Tells what moves through the scenery where to draw itself: behind all that stands lower.
class SpritesSortingOrderContainer final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    /// A band without sprites takes those below this object whose order lies in its range.
    void Validate() override;

    int GetSortingOrderByHeight(float yPos) const;

private:
    struct SortingOrderData {
        engine::Vec2 Range; // the lowest and the highest order
        std::vector<engine::Ref<engine::SpriteRenderer>> SpriteRenderers;
        void Fields(engine::FieldVisitor& f);
    };
    std::vector<SortingOrderData> orderData;
};

/// Orders that some knots of a road set for whoever drives by.
class SplineContainerHelper final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;

    bool TryToGetSortingOrderByIndex(int index, int& sortingOrder) const; // of the knot

private:
    struct SplineSortingOrderByKnotData {
        int SortingOrder = 0;
        bool ShouldOverride = false;
        void Fields(engine::FieldVisitor& f);
    };
    std::vector<SplineSortingOrderByKnotData> sortingOrdersPerKnot;
};

} // namespace VidorudIvode
