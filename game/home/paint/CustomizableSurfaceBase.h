#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/home/Forward.h"
#include "game/home/paint/PaintableSurface.h"

namespace engine {
class RoundMask;
class SpriteRenderer;
} // namespace engine

namespace VidorudIvode::HomeCustomization {

/// Draws one pattern on a wall or floor. As a preview it shows only inside a growing mask.
class CustomizableSurfaceBase final : public engine::Component {
public:
    /// Stretches the tiled sprites over a surface of that size. Trims keep their height.
    void FitTo(engine::Vec2 size);
    void SetPaint(const ColorPalette& palette) { paintableSurfaces.SetPaint(palette); }
    const PaintableSurfaces& PaintableSurfaceSprites() const { return paintableSurfaces; }

    RoomSurfaceProperties* GetCurrentSurfaceProperties() const { return currentSurfaceProperties.Get(); }
    void SetSurfaceProperties(RoomSurfaceProperties* look);

    /// Paints it and hides it behind a mask of size zero.
    void SetupForPreview(const ColorPalette& palette);
    /// Grows the mask from that point. A second call moves it; the first growth still ends in its time.
    void StartPaintPreview(engine::Vec3 startPos);
    /// The mask covers the whole surface.
    bool IsPreviewApplied() const { return isPreviewApplied; }
    engine::Event<> onMaskScaleFinish;

    /// Shows it everywhere, whatever the mask does.
    void ApplyPaint();
    /// Returns the mask to its pool.
    void DisableMask();

    float GetMaskTweenScale(engine::Vec3 startPos) const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    static constexpr float SCALE_FACTOR = 150;
    static constexpr float kGrowthSeconds = 1;

    PaintableSurfaces paintableSurfaces;
    std::vector<engine::Ref<engine::SpriteRenderer>> trims;
    engine::Ref<engine::RoundMask> maskPrefab;

    engine::Ref<RoomSurfaceProperties> currentSurfaceProperties;
    engine::Ref<engine::RoundMask> activeMask;
    bool isPreviewApplied = false;
};

} // namespace VidorudIvode::HomeCustomization
