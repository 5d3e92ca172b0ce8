#pragma once

#include "engine/render/Renderer.h"
#include "engine/render/Sprite.h"

namespace engine {

/// Masks all world renderers whose mask mode is not None with the shape of its sprite. Several masks combine into their
/// union.
class SpriteMask final : public Renderer {
public:
    void Fields(FieldVisitor& f) override;

    Sprite* GetSprite() const { return sprite.Get(); }
    void SetSprite(Sprite* newSprite);

    bool IsMask() const override { return true; }
    Rect LocalBounds() const override;
    void Draw(Painter& painter) const override;

private:
    Ref<Sprite> sprite;
};

} // namespace engine
