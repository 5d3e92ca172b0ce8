#pragma once

#include "engine/core/Event.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/drag/actions/DragActionBase.h"
#include "game/placement/Forward.h"

#include <optional>
#include <vector>

namespace VidorudIvode::HomeCustomization {

ENGINE_ENUM(Orientation, Default = 0, Flipped = 1)
/// Manual: by the flip button. Automatic: flipped in the right half of the scene.
ENGINE_ENUM(FlipType, None = 0, Manual = 1, Automatic = 2)

struct FlipData {
    bool isFlipped = false;
    void Fields(engine::FieldVisitor& f) { f("isFlipped", isFlipped); }
};

/// Mirrors a home item left to right. What lies on it moves along without being mirrored.
class ItemFlipController final : public DragActionBase, public SavableComponent<FlipData> {
public:
    /// Toggles. Only a flip by the button is an undo step.
    void FlipObject(bool fromFlipButton);
    void FlipObject(Orientation to);
    void SetToDefaultOrientation(bool isDefault)
    {
        FlipObject(isDefault ? Orientation::Default : Orientation::Flipped);
    }
    void HandleAutomaticFlip();

    bool IsFlipped() const { return orientation == Orientation::Flipped; }
    bool IsManualFlipType() const { return flipType == FlipType::Manual; }
    bool IsFlipDisabled() const { return isFlipDisabled; }
    void SetDisabledState(bool disabled) { isFlipDisabled = disabled; }

    engine::Event<bool> OnFlip; // true: flipped

    FlipData State() const override;
    void Restore(const FlipData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override { HandleAutomaticFlip(); }
    void Update() override { HandleAutomaticFlip(); }

protected:
    void OnDraggingStarted() override { SetFrames(flipType == FlipType::Automatic); }
    void OnDraggingStopped() override { SetFrames(false); }

private:
    void ApplyScale();

    Orientation orientation = Orientation::Default;
    FlipType flipType = FlipType::None;
    std::vector<engine::Ref<PlacementBase>> placements;
    std::vector<engine::Ref<engine::Object>> customFlipTransforms; // mirrored again, so they read the right way
    bool isFlipDisabled = false;
};

} // namespace VidorudIvode::HomeCustomization
