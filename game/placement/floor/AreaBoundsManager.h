#pragma once

#include "engine/core/Rect.h"
#include "game/core/MonoSingleton.h"

namespace engine {
class BoxCollider;
}

namespace VidorudIvode {

/// The horizontal extent of the playable area, and how far beyond it the camera may scroll.
class AreaBoundsManager final : public MonoSingleton<AreaBoundsManager> {
public:
    using Vec2 = engine::Vec2;

    engine::BoxCollider* AreaBoundsCol() const { return areaBoundsCol.Get(); }
    Vec2 AreaBounds();        // left, right; cached on first use
    Vec2 ScrollBounds();      // the same for the camera's range
    Vec2 AreaYBounds() const; // top, bottom; not cached
    float ClampWithinAreaBounds(float xPos);

    Vec2 GetScrollBoundsExtraOffset() const { return scrollBoundsExtraOffset; }
    /// Sets the extra scroll range on the right and recomputes the bounds.
    void SetMaxScrollBoundsExtraOffset(float offset);
    /// Only the difference between two readings is meaningful.
    float GetMaxScrollBounds() const { return scrollBounds.x + scrollBoundsExtraOffset.y; }

    void Fields(engine::FieldVisitor& f) override;

private:
    void InitBounds();
    void InitBoundsIfNeeded();

    Vec2 scrollBoundsExtraOffset{3, 3}; // left, right
    engine::Ref<engine::BoxCollider> areaBoundsCol;
    bool boundsInitialized = false;
    Vec2 areaBounds;
    Vec2 scrollBounds;
};

} // namespace VidorudIvode
