#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/ui/UiGraphic.h"
#include "engine/ui/UiLayout.h"

namespace engine {

/// The part of a picture that shows when its amount is below 1. It grows from the left, from the
/// bottom, clockwise from the top around the middle, or clockwise around the bottom left corner;
/// reversed, from the opposite side or corner, and counter-clockwise around the middle.
ENGINE_ENUM(ImagePart, Whole = 0, Horizontal = 1, Vertical = 2, Radial = 3, Corner = 4)

/// A picture that fills a rectangle of the interface; without one, a plain colour does.
class UiImage final : public UiGraphic, public UiSized {
public:
    void Fields(FieldVisitor& f) override;

    Sprite* GetSprite() const { return sprite.Get(); }
    void SetSprite(Sprite* newSprite);
    /// Shown in place of the picture until it is set to none.
    Sprite* OverrideSprite() const { return overrideSprite.Get(); }
    void SetOverrideSprite(Sprite* newSprite);

    void SetFill(SpriteFill newFill);
    bool KeepsAspect() const { return keepsAspect; }
    void SetKeepsAspect(bool on);
    /// As large as the picture was drawn.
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
