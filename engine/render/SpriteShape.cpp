#include "engine/render/SpriteShape.h"

#include "engine/render/WholePicture.h"
#include "engine/render/gpu/LookPainter.h"

#include <algorithm>
#include <vector>

namespace engine {

namespace {

/// One axis of a sprite and of the box that it fills.
struct Axis {
    float from, to;                // the box
    float length;                  // the sprite's native length
    float borderBefore, borderEnd; // nine-slice borders
};

struct ShapeStrip {
    float from, to;
    float uvFrom, uvTo;
};

constexpr size_t kMostTiles = 256; // per axis; the last tile is stretched over the rest

void AddTiles(std::vector<ShapeStrip>& strips, ShapeStrip middle, float tile)
{
    float from = middle.from;
    for (size_t count = 1; from + tile < middle.to && tile > 0 && count < kMostTiles; ++count, from += tile)
        strips.push_back({from, from + tile, middle.uvFrom, middle.uvTo});
    const float part = tile > 0 ? std::min((middle.to - from) / tile, 1.0f) : 1.0f;
    strips.push_back({from, middle.to, middle.uvFrom, Lerp(middle.uvFrom, middle.uvTo, part)});
}

/// Scale factor for borders that do not fit. It is the same on both axes, so round corners stay round.
float Shrinking(const Rect& border, Vec2 room)
{
    const Vec2 needed = border.min + border.max;
    const float across = needed.x > 0 ? room.x / needed.x : 1, up = needed.y > 0 ? room.y / needed.y : 1;
    return std::clamp(std::min(across, up), 0.0f, 1.0f);
}

std::vector<ShapeStrip> Divide(const Axis& axis, SpriteFill fill, float shrinking)
{
    if (axis.length <= 0)
        return {{axis.from, axis.to, 0, 1}};
    const ShapeStrip middle{axis.from + axis.borderBefore * shrinking, axis.to - axis.borderEnd * shrinking,
                            axis.borderBefore / axis.length, 1 - axis.borderEnd / axis.length};
    std::vector<ShapeStrip> strips;
    if (axis.borderBefore > 0)
        strips.push_back({axis.from, middle.from, 0, middle.uvFrom});
    if (fill == SpriteFill::Tiled)
        AddTiles(strips, middle, axis.length - axis.borderBefore - axis.borderEnd);
    else if (middle.to > middle.from)
        strips.push_back(middle);
    if (axis.borderEnd > 0)
        strips.push_back({middle.to, axis.to, middle.uvTo, 1});
    return strips;
}

} // namespace

void SpriteShape::Draw(Painter& painter, const Sprite& sprite, const Renderer& renderer) const
{
    const Affine& world = renderer.GetTransform().World();
    const Material* material = renderer.GetMaterial();
    if (!material)
        return DrawPlain(painter, sprite, world, renderer.LitColor());
    const Vec2 bottom{box.Center().x, box.min.y}, top{bottom.x, box.max.y};
    const PicturePlace whole{world.Point(bottom), world.Point(top) - world.Point(bottom)};
    LookPainter looked(painter, *material, whole, renderer.Shade());
    DrawPlain(looked, sprite, world, renderer.LitColor());
}

void SpriteShape::DrawPlain(Painter& painter, const Sprite& sprite, const Affine& place, Color color) const
{
    const uint32_t packed = color.Packed();
    const auto corner = [&](float x, float y, float u, float v) {
        const Vec2 point{flipX ? box.min.x + box.max.x - x : x, flipY ? box.min.y + box.max.y - y : y};
        return Vertex{place.Point(point), {u, v}, packed};
    };
    const auto quad = [&](const ShapeStrip& column, const ShapeStrip& row) {
        painter.Quad(sprite.GetTexture(), {corner(column.from, row.from, column.uvFrom, row.uvFrom),
                                           corner(column.to, row.from, column.uvTo, row.uvFrom),
                                           corner(column.to, row.to, column.uvTo, row.uvTo),
                                           corner(column.from, row.to, column.uvFrom, row.uvTo)});
    };
    const bool hasBorder = sprite.Border().min != Vec2{} || sprite.Border().max != Vec2{};
    if (fill == SpriteFill::Simple || (fill == SpriteFill::Sliced && !hasBorder))
        return DrawWhole(painter, sprite.GetTexture(),
                         {corner(box.min.x, box.min.y, 0, 0), corner(box.max.x, box.min.y, 1, 0),
                          corner(box.max.x, box.max.y, 1, 1), corner(box.min.x, box.max.y, 0, 1)});

    const Rect border{sprite.Border().min * unit, sprite.Border().max * unit};
    const Vec2 size = sprite.Size() * unit;
    const float shrinking = Shrinking(border, box.Size());
    const auto columns = Divide({box.min.x, box.max.x, size.x, border.min.x, border.max.x}, fill, shrinking);
    const auto rows = Divide({box.min.y, box.max.y, size.y, border.min.y, border.max.y}, fill, shrinking);
    for (const ShapeStrip& row : rows)
        for (const ShapeStrip& column : columns)
            quad(column, row);
}

} // namespace engine
