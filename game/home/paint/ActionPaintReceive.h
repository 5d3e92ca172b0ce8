#pragma once

#include "engine/core/Vec.h"
#include "game/core/records/SavableComponent.h"
#include "game/home/Forward.h"
#include "game/home/paint/RoomSurfaceProperties.h"
#include "game/items/actions/FlagActions.h"

namespace engine {
class BoxCollider;
}

namespace VidorudIvode::HomeCustomization {

/// A wall or floor that can be painted. It owns the visual of its look, and that of a spreading preview.
class ActionPaintReceive final : public FlagAction, public SavableComponent<LookData> {
public:
    DecorCategory GetSurfaceType() const { return surfaceType; }
    /// The look chosen last, also while it is still spreading. Null if the catalogue does not have it.
    RoomSurfaceProperties* GetCurrentSurfaceProperties() const;
    bool IsSurfaceAlreadyApplied(const RoomSurfaceProperties& look) const;
    /// The look fits this kind of surface, and is not the one that it shows.
    bool Accepts(const RoomSurfaceProperties& look) const;

    /// Paint hovers over it: after `combineAfter` a preview spreads from where `source` is by then.
    void PrepareForPreview(RoomSurfaceProperties& look, engine::Object& source);
    /// The paint has left: the preview goes at the end of the frame, unless it is dropped before that.
    void TryToStopPreview();
    /// Makes the look the surface's own, spreading from `startPos`.
    void TryToApplyPaint(RoomSurfaceProperties& look, engine::Vec3 startPos);

    /// Despite its name: whether the preview has finished growing.
    bool IsSurfaceMaskTweening() const;
    CustomizableSurfaceBase* CurrentSurface() const { return currentCustomizableSurface.Get(); }
    CustomizableSurfaceBase* PreviewSurface() const { return previewSurface.Get(); }

    LookData State() const override { return surfaceData; }
    void Restore(const LookData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    enum class Preview {
        Idle,
        Prepared,  // the preview waits behind its mask for the hover delay
        Spreading, // on hover; it goes when the paint leaves
        Dropped,   // it replaces the current visual when the mask is full
    };
    void SetPreview(Preview next, engine::Vec3 startPos = {});

    bool ShowPreviewOf(RoomSurfaceProperties& look);
    void OnSpreadFinished();
    void ApplyPaint();
    engine::Routine RemovePreviewAtEndOfFrame();
    void StopSoundLoop();

    void InitSurfaceData();
    engine::Routine ShowSavedLook();
    void UpdateSurfaceData(TexturePattern pattern, const ColorPalette& palette);
    CustomizableSurfaceBase* SpawnSurfaceVisual(const std::string& path);

    DecorCategory surfaceType = DecorCategory::Wallpapers;
    engine::Ref<HomeCustomizationPrefabReferences> homeCustomizationPrefabReferences;
    engine::Ref<engine::BoxCollider> area; // the surface's extent; it stands on the item's position
    float combineAfter = 0.15f;
    engine::Ref<ColorPalette> defaultColorPalette;
    TexturePattern defaultPattern = TexturePattern::None;

    Preview preview = Preview::Idle;
    LookData surfaceData; // always the look chosen last
    TexturePattern currentTexturePattern = TexturePattern::None;
    engine::Ref<CustomizableSurfaceBase> currentCustomizableSurface;
    engine::Ref<CustomizableSurfaceBase> previewSurface;
    int previewDelayTweenId = -1;
    engine::RoutineId removal = 0;
    engine::RoutineId loading = 0;
    bool isInitialized = false;
    std::string audioSourceId;
};

} // namespace VidorudIvode::HomeCustomization
