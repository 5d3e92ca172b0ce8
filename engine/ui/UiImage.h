#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/ui/UiGraphic.h"
#include "engine/ui/UiLayout.h"

namespace engine {

/// Fill mode for an amount below 1. The image fills from the left, from the bottom, clockwise from the top around the
/// centre, or clockwise around the bottom left corner. Reversed, it fills from the opposite side or corner, and Radial
/// runs counter-clockwise.
ENGINE_ENUM(ImagePart, Whole = 0, Horizontal = 1, Vertical = 2, Radial = 3, Corner = 4)

/// Fills a UI rectangle with a sprite, or with a solid colour if there is no sprite.
class UiImage final : public UiGraphic, public UiSized {
public:
    void Fields(FieldVisitor& f) override;

    Sprite* GetSprite() const { return sprite.Get(); }
    void SetSprite(Sprite* newSprite);
    /// Shown instead of the sprite while not null.
    Sprite* OverrideSprite() const { return overrideSprite.Get(); }
    void SetOverrideSprite(Sprite* newSprite);

    /// Resizes the rectangle to the sprite's size in pixels.
    void SetNativeSize();

    void SetPart(ImagePart newPart, bool isReversed = false);
    float Amount() const { return amount; }
    void SetAmount(float newAmount);

    void Draw(Painter& painter) const override;
    Vec2 PreferredSize() const override;

private:
    Sprite* Shown() const;
    void DrawWhole(Painter& painter, const Rect& box) const;

    Ref<Sprite> sprite;
    Ref<Sprite> overrideSprite;
    SpriteFill fill = SpriteFill::Simple;
    bool keepsAspect = false;
    ImagePart part = ImagePart::Whole;
    float amount = 1;
    bool reversed = false;
};

} // namespace engine
