#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"

namespace engine {
class UiRect;
}

namespace VidorudIvode::HomeCustomization {

/// The flip button that floats above the selected item, on a canvas in the world.
class ItemCustomizationCanvasController final : public engine::Component {
public:
    void ShowItemCustomizationCanvas(ItemBase& item);
    void HideCanvas();
    void ResetCustomizationCanvas();
    void OnFlipButtonClick();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override { HideCanvas(); }
    void LateUpdate() override;

private:
    engine::Vec3 TargetPosition() const;

    engine::Ref<engine::Object> buttonsParent;
    float yOffset = 1.5f;            // above the item's top
    float canvasLerpDuration = 0.3f; // share of the remaining way covered each frame
    engine::Ref<engine::UiRect> flipButtonRect;

    engine::Ref<ItemBase> targetItem;
};

} // namespace VidorudIvode::HomeCustomization
