#pragma once

#include "engine/core/Vec.h"
#include "game/core/MonoSingleton.h"
#include "game/items/actions/ActionBase.h"

#include <optional>
#include <vector>

namespace engine {
class SortingGroup;
}

namespace VidorudIvode {

/// A rim to shoot at; its object stands at the rim's centre.
class BasketballRimController final : public engine::Component {
public:
    // Each call picks a new random point.
    engine::Vec2 PlacementPosition() const; // on the floor below the net
    engine::Vec2 RimPosition() const;

    /// Draws the rim's front part in front of a ball of that order.
    void BringLayerToTop(int order);
    void ResetLayerOrder();

    bool AllowToShootFromBehind = false; // for an avatar who is turned away

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    engine::Ref<engine::Object> placementPositionTransform;
    engine::Ref<engine::SortingGroup> frontVisual;
    float randomRimOffsetY = 1.5f;
    engine::Vec2 randomPlacementOffset; // min and max, for both axes
    std::optional<int> originalSortingOrder;
};

/// A ball that is let go over the rim drops through the net.
class ActionDunk final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& ball) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<BasketballRimController> rim;
    engine::Ref<ItemIDMapperContainer> balls;
};

/// The rims of a scene.
class BasketballRimsManager final : public MonoSingleton<BasketballRimsManager> {
public:
    static void InsertRim(BasketballRimController& rim);
    /// The nearest that an avatar can reach from there; null without one, or without a manager.
    static BasketballRimController* GetRim(engine::Vec2 avatar, bool isFlipped);

private:
    std::vector<engine::Ref<BasketballRimController>> basketballRims;
};

} // namespace VidorudIvode
