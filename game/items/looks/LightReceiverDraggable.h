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

/// Of an item that can be carried: all that it shows is lit, also what it gets later. Large things
/// take less from lamps.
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
    static constexpr float REDUCED_DYNAMIC_LIGHTS_SIZE_THRESHOLD = 8; // across, in units
    static constexpr float DYNAMIC_LIGHTS_MAX_SIZE = 25;              // from here on none is left

    void AddNewSpriteRenderer(engine::SpriteRenderer& renderer);
    void ReduceForSize();

    engine::Ref<VidorudIvode::ItemSpriteRenderersOriginal> spriteRenderers;
    engine::Ref<VidorudIvode::ItemDraggableBase> selfItem;
};

} // namespace LightsSystem
