#pragma once

#include "engine/render/Renderer.h"
#include "engine/render/Sprite.h"

namespace engine {

/// Shows its picture's outline to all renderers of the world whose mask mode is not none. Several
/// masks count as one.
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
