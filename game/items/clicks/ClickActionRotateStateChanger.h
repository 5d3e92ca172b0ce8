#pragma once

#include "engine/core/Vec.h"
#include "game/items/Forward.h"
#include "game/items/clicks/ClickActionStateChanger.h"

#include <vector>

namespace VidorudIvode {

/// Rotates an object to one angle per state: a lid, a lever, a sign.
class ClickActionRotateStateChanger final : public ClickActionStateChanger {
public:
    /// Animated if the player caused it, otherwise instant.
    void RotateObject(engine::Vec3 rotation, bool playerClicked, float duration);
    engine::Event<bool> OnRotateFinish; // whether the player caused it

    void Fields(engine::FieldVisitor& f) override;

protected:
    void ExecuteStateChangeActions(bool playerClicked) override;
    size_t ListedStates() const override { return objectStates.size(); }

private:
    struct ChangeInfo {
        engine::Vec3 rotation;
        bool changeCollider = false;
        engine::Vec2 colliderOffset;
        engine::Vec2 colliderSize;
        void Fields(engine::FieldVisitor& f);
    };

    engine::Ref<engine::Object> objectToRotate;
    std::vector<ChangeInfo> objectStates;
    engine::Ref<BoundsCollider> boundsCollider;
    float rotationDuration = 0;
    int animationTweenId = -1;
};

} // namespace VidorudIvode
