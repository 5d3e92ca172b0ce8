#pragma once

#include "engine/render/SpriteRenderer.h"

#include <vector>

namespace VidorudIvode {

/// Gives moving objects a sorting order by their height, so that they are drawn behind lower scenery.
class SpritesSortingOrderContainer final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    /// Fills each empty band with the scenery sprites below this object whose order is in its range.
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

/// Sorting-order overrides for cars at particular knots of a road.
class SplineContainerHelper final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;

    bool TryToGetSortingOrderByIndex(int index, int& sortingOrder) const; // `index` is the knot

private:
    struct SplineSortingOrderByKnotData {
        int SortingOrder = 0;
        bool ShouldOverride = false;
        void Fields(engine::FieldVisitor& f);
    };
    std::vector<SplineSortingOrderByKnotData> sortingOrdersPerKnot;
};

} // namespace VidorudIvode
