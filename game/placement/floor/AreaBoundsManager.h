#pragma once

#include "engine/core/Rect.h"
#include "game/core/MonoSingleton.h"

namespace engine {
class BoxCollider;
}

namespace VidorudIvode {

/// From where to where the place reaches in which one can play, and how far beyond it the camera sees.
class AreaBoundsManager final : public MonoSingleton<AreaBoundsManager> {
public:
    using Vec2 = engine::Vec2;

    engine::BoxCollider* AreaBoundsCol() const { return areaBoundsCol.Get(); }
    Vec2 AreaBounds();        // left, right; as they were when first asked for
    Vec2 ScrollBounds();      // the same for what the camera may show
    Vec2 AreaYBounds() const; // top, bottom; as they are now
    float ClampWithinAreaBounds(float xPos);

    Vec2 GetScrollBoundsExtraOffset() const { return scrollBoundsExtraOffset; }
    /// More or less room to the right, from now on.
    void SetMaxScrollBoundsExtraOffset(float offset);
    /// For differences between two readings.
    float GetMaxScrollBounds() const { return scrollBounds.x + scrollBoundsExtraOffset.y; }

    void Fields(engine::FieldVisitor& f) override;

private:
    void InitBounds();
    void InitBoundsIfNeeded();

    Vec2 scrollBoundsExtraOffset{3, 3}; // to the left, to the right
    engine::Ref<engine::BoxCollider> areaBoundsCol;
    bool boundsInitialized = false;
    Vec2 areaBounds;
    Vec2 scrollBounds;
};

} // namespace VidorudIvode
