#pragma once

#include "engine/render/SpriteRenderer.h"

namespace VidorudIvode {

/// Switches a tiled sprite between two sizes, e.g. a carpet rolled up or spread out.
class TileSizeRecorder final : public engine::Component {
public:
    void SetToTargetTileSize() { SetSize(targetSize); }
    void SetToInitialTileSize() { SetSize(initialSize); }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void SetSize(engine::Vec2 size);

    engine::Ref<engine::SpriteRenderer> visualSprite;
    engine::Vec2 initialSize;
    engine::Vec2 targetSize;
};

} // namespace VidorudIvode
