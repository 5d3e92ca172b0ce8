/*
 * Draws a sprite, or a plain quad in its absence, over the object's rectangle, either whole or cut
 * down to a fraction. For a partial draw, Parts describes the visible area as polygons in a unit
 * box; Draw maps each one through the rectangle into world space and draws the whole image again,
 * clipped to that polygon. The override sprite takes precedence over the normal one for drawing
 * and for sizes. Setters that change the picture request a redraw themselves.
 */
#include "engine/ui/UiImage.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Painter.h"
#include "engine/render/SpriteShape.h"
#include "engine/ui/ScopedPainter.h"
#include "engine/ui/UiRect.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

using Polygon = std::vector<Vec2>; // in a box from (0, 0) to (1, 1)

// With amount 0.25 this is the strip from 0 to 0.25, or from 0.75 to 1 when reversed. A part other
// than Horizontal is cut along y.
Polygon Side(ImagePart part, float amount, bool reversed)
{
    const float from = reversed ? 1 - amount : 0, to = reversed ? 1 : amount;
    if (part == ImagePart::Horizontal)
        return {{from, 0}, {to, 0}, {to, 1}, {from, 1}};
    return {{0, from}, {1, from}, {1, to}, {0, to}};
}

/// A triangle covering a sector of up to 90 degrees, clockwise from the top. It extends past the box.
Polygon Sector(Vec2 center, float from, float to)
{
    // Angle 0 points up and 90 points right, hence sine for x. At distance 4, the far edge of a 90
    // degree triangle is still about 2.8 from the centre, beyond the box's diagonal of 1.41.
    const auto far = [&](float angle) {
        return center + Vec2{std::sin(angle * kRadians), std::cos(angle * kRadians)} * 4;
    };
    return {center, far(from), far(to)};
}

std::vector<Polygon> Parts(ImagePart part, float amount, bool reversed)
{
    if (part == ImagePart::Corner)
        return {reversed ? Sector({1, 1}, 180, 180 + 90 * amount) : Sector({0, 0}, 0, 90 * amount)};
    if (part != ImagePart::Radial)
        return {Side(part, amount, reversed)};
    std::vector<Polygon> sectors;
    const float turn = 360 * amount, way = reversed ? -1.0f : 1.0f;
    // One triangle cannot span a wide angle, so the turn is split every 90 degrees: amount 0.6
    // gives 216 degrees, as 0-90, 90-180 and 180-216. Amount 0 gives no sectors, and nothing is
    // drawn.
    for (float from = 0; from < turn; from += 90)
        sectors.push_back(Sector({0.5f, 0.5f}, from * way, std::min(from + 90, turn) * way));
    return sectors;
}

/// The largest box with the aspect ratio of `shape`, centred in `box`.
Rect Fitted(const Rect& box, Vec2 shape)
{
    // The tighter side decides: a 50 by 50 shape in a 200 by 100 box gets scale 2 and becomes 100
    // by 100.
    const float scale = std::min(box.Width() / shape.x, box.Height() / shape.y);
    return Rect::At(box.Center(), shape * scale);
}

} // namespace

void UiImage::Fields(FieldVisitor& f)
{
    UiGraphic::Fields(f);
    f("sprite", sprite);
    f("fill", fill);
    f("keepsAspect", keepsAspect);
    f("part", part);
    f("amount", amount);
    f("reversed", reversed);
    f.Getter("OverrideSprite", this, &UiImage::OverrideSprite);
}

void UiImage::SetSprite(Sprite* newSprite)
{
    sprite = newSprite;
    Redraw();
}

void UiImage::SetOverrideSprite(Sprite* newSprite)
{
    overrideSprite = newSprite;
    Redraw();
}

void UiImage::SetNativeSize()
{
    if (const Sprite* shown = Shown())
        Get<UiRect>()->SetSize(shown->SizeInPixels());
}

void UiImage::SetPart(ImagePart newPart, bool isReversed)
{
    part = newPart;
    reversed = isReversed;
    Redraw();
}

void UiImage::SetAmount(float newAmount)
{
    // Clamped before the comparison, so that going from 1 to 1.5 counts as no change and causes no
    // redraw.
    newAmount = Clamp01(newAmount);
    if (amount == newAmount)
        return;
    amount = newAmount;
    Redraw();
}

Sprite* UiImage::Shown() const { return overrideSprite ? overrideSprite.Get() : sprite.Get(); }

Vec2 UiImage::PreferredSize() const { return Shown() ? Shown()->SizeInPixels() : Vec2{}; }

void UiImage::Draw(Painter& painter) const
{
    const Rect box = LocalBounds();
    if (part == ImagePart::Whole || amount >= 1)
        return DrawWhole(painter, box);
    const Affine& world = GetTransform().World();
    for (Polygon& polygon : Parts(part, amount, reversed)) {
        // The clip polygon has to be in world space, like the vertices that DrawWhole passes on.
        for (Vec2& point : polygon)
            point = world.Point(box.min + box.Size() * point);
        DrawScope scope;
        scope.KeepInside(polygon);
        ScopedPainter cut(painter, scope);
        DrawWhole(cut, box);
    }
}

void UiImage::DrawWhole(Painter& painter, const Rect& box) const
{
    const Affine& world = GetTransform().World();
    if (const Sprite* shown = Shown()) {
        const Rect filled = keepsAspect ? Fitted(box, shown->Size()) : box;
        const SpriteShape shape{.box = filled, .fill = fill, .unit = shown->PixelsPerUnit()};
        return shape.Draw(painter, *shown, *this);
    }
    const uint32_t color = LitColor().Packed();
    painter.Quad(painter.White(), {{world.Point(box.min), {}, color},
                                   {world.Point(Vec2{box.max.x, box.min.y}), {}, color},
                                   {world.Point(box.max), {}, color},
                                   {world.Point(Vec2{box.min.x, box.max.y}), {}, color}});
}

} // namespace engine
