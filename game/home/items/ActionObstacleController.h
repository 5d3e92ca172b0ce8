#pragma once

#include "engine/core/Vec.h"
#include "game/items/actions/FlagActions.h"

#include <optional>

namespace VidorudIvode {
class ObstacleColliderBox;
}

namespace VidorudIvode::HomeCustomization {

/// Stretches the two obstacle boxes of a home item upwards, and restores them. Raises add up.
class ActionObstacleController final : public FlagAction {
public:
    static constexpr float OBSTACLE_MAX_HEIGHT = 30;

    void RaiseObstacleCollider(float amount) { obstacleCollider.Raise(amount); }
    void RaiseHomeAreaObstacleCollider(float amount) { homeItemObstacleCollider.Raise(amount); }
    void ResetObstacleCollider();

    void Fields(engine::FieldVisitor& f) override;

private:
    struct ColliderData {
        engine::Vec2 size;
        engine::Vec2 offset;
    };
    struct Obstacle {
        engine::Ref<ObstacleColliderBox> box;
        std::optional<ColliderData> initial; // set while it is raised

        void Raise(float amount);
        void Reset();
    };

    Obstacle obstacleCollider;         // in the way of play items
    Obstacle homeItemObstacleCollider; // in the way of other furniture
};

} // namespace VidorudIvode::HomeCustomization
