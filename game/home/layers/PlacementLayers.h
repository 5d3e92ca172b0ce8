#pragma once

#include "game/home/layers/HomeAreaItemPlacementBase.h"

namespace VidorudIvode::HomeCustomization {

/// Anywhere on the floor. It may overlap other furniture unless it is centred on it.
class HomeAreaItemPlacementFloor final : public HomeAreaItemPlacementBase {
public:
    void PlaceToAvailablePosition() override;

    void Created() override;
    void LateUpdate() override; // while dragged

protected:
    std::optional<Vec2> GetAvailablePos(Vec2 position) const override;
    FreePlaceSearch::Heights GetHeights(float x) const override;
    bool StandsOnFloor() const override { return true; }

private:
    static constexpr float PLACEMENT_OFFSET = 0.1f;

    /// Nudges an item that was dropped beyond the floor a little way in.
    float GetMinimumOffset() const;
};

/// Along the back wall; if that is full, a piece may stand before the others until it is moved. The item needs a
/// DragControllerGroundLevel.
class HomeAreaItemPlacementFloorEdge final : public HomeAreaItemPlacementBase {
protected:
    std::optional<Vec2> GetAvailablePos(Vec2 position) const override;
    FreePlaceSearch::Heights GetHeights(float x) const override;
    bool StandsOnFloor() const override { return true; }
    std::optional<FreePlaceSearch::Heights> GetOtherHeights(float x) const override;
};

/// On the floor, under all furniture.
class HomeAreaItemPlacementCarpet final : public HomeAreaItemPlacementBase {
protected:
    std::optional<Vec2> GetAvailablePos(Vec2 position) const override;
    FreePlaceSearch::Heights GetHeights(float x) const override;
};

class HomeAreaItemPlacementWall : public HomeAreaItemPlacementBase {
protected:
    std::optional<Vec2> GetAvailablePos(Vec2 position) const override;
    FreePlaceSearch::Heights GetHeights(float x) const override;
};

/// The item needs a DragControllerScreenTop, which keeps it in a band below the ceiling.
class HomeAreaItemPlacementCeiling final : public HomeAreaItemPlacementBase {
public:
    void PlaceAt(Vec2 place) override;

protected:
    std::optional<Vec2> GetAvailablePos(Vec2 position) const override;
    FreePlaceSearch::Heights GetHeights(float x) const override;
};

} // namespace VidorudIvode::HomeCustomization
