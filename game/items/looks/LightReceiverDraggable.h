#pragma once

#include "game/items/Forward.h"
#include "game/lights/LightReceiver.h"

namespace engine {
class SpriteRenderer;
}

namespace VidorudIvode {
class ItemSpriteRenderersOriginal;
}

namespace LightsSystem {

/// The light receiver of a draggable item: lights all its sprites, including those added later. Large items get less
/// light from lamps.
class LightReceiverDraggable final : public LightReceiver {
public:
    void AddNewLitColor(LitColorBase& lit) override;
    engine::Vec2 GetItemCenter() const override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Started() override;

private:
    static constexpr float REDUCED_DYNAMIC_LIGHTS_SIZE_THRESHOLD = 8; // diagonal, in units
    static constexpr float DYNAMIC_LIGHTS_MAX_SIZE = 25;              // no lamp light at this size and above

    void AddNewSpriteRenderer(engine::SpriteRenderer& renderer);
    void ReduceForSize();

    engine::Ref<VidorudIvode::ItemSpriteRenderersOriginal> spriteRenderers;
    engine::Ref<VidorudIvode::ItemDraggableBase> selfItem;
};

} // namespace LightsSystem
