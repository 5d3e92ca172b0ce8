/*
 * Turns each picture, an SVG drawing or a named icon, into the bytes of a packed sprite with its
 * size, pivot and border. BuildPictures works in parallel and calls BuildSprite for what the cache
 * lacks; that takes the SVG text, recolours it for a season, lets FramingOf choose region and
 * scale, and has Rasterise draw it. An SvgError on the way becomes a fault, and that picture is
 * left out of the result.
 */
#include "tools/content/Pictures.h"

#include "engine/reflection/Records.h"
#include "engine/render/Sprite.h"
#include "engine/render/pictures/StoredSprite.h"
#include "tools/content/Parallel.h"
#include "tools/content/SeasonColours.h"
#include "tools/content/Svg.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace content {

using engine::PackedPicture;
using engine::Rect;
using engine::Vec2;

namespace {

/// The region of an SVG that makes the picture.
struct Framing {
    Rect part;
    Vec2 size; // in units
    Vec2 pivot;
};

Framing FramingOf(const Svg& svg, const PictureLook& look)
{
    // Icons are trimmed, because their empty margin would make them float. Our own SVGs keep their declared size unless
    // "trim" is set.
    const bool isIcon = !look.icon.empty(), isTrimmed = isIcon || look.trim;
    const Rect shape = isTrimmed ? svg.Visible() : svg.Whole();
    float unitsPerPixel = 1 / engine::Sprite::kAuthoredPixelsPerUnit;
    // The size asked for is that of the shape without its margin. A shape of 40 by 80 with height
    // 2 gets 2 / 80 = 0.025 units per pixel and becomes 1 unit wide; a width of 3 as well
    // stretches it to 3 / 40 = 0.075 across.
    if (look.height > 0)
        unitsPerPixel = look.height / shape.Height();
    else if (look.width > 0)
        unitsPerPixel = look.width / shape.Width();
    Vec2 scale(unitsPerPixel, unitsPerPixel);
    if (look.height > 0 && look.width > 0)
        scale.x = look.width / shape.Width();

    // A transparent one-pixel border keeps the outline smooth.
    const Vec2 margin = isTrimmed ? Vec2(1, 1) / engine::Sprite::kAuthoredPixelsPerUnit : Vec2();
    const Vec2 inDrawing(margin.x / scale.x, margin.y / scale.y);
    const Rect part{shape.min - inDrawing, shape.max + inDrawing};
    const Vec2 size = part.Size() * scale;
    const auto origin = isIcon ? std::nullopt : svg.Origin();
    // A drawing's own origin wins over look.pivot. Both are measured from the corner of the shape,
    // so the margin is added before dividing by the full size.
    const Vec2 pivotPoint = margin + (origin ? *origin - shape.min : look.pivot * shape.Size()) * scale;
    return {part, size, {pivotPoint.x / size.x, pivotPoint.y / size.y}};
}

/// A picture that would be too large for the atlas gets a lower resolution.
engine::Image Rasterise(const Svg& svg, const Framing& framing, float detail)
{
    const Vec2 pixels = framing.size * (engine::Sprite::kAuthoredPixelsPerUnit * detail);
    // One factor for both sides keeps the proportions. The size in units stays, so the sprite only
    // gets coarser.
    const float fit = std::min(1.0f, PackedPicture::kLargest / std::max(pixels.x, pixels.y));
    const auto whole = [&](float length) { return std::max(1, static_cast<int>(std::lround(length * fit))); };
    return svg.Draw(framing.part, whole(pixels.x), whole(pixels.y));
}

Rect BorderOf(const PictureLook& look)
{
    // The index wraps, so two numbers mean left and right, then bottom and top.
    const auto side = [&](size_t i) { return look.border.empty() ? 0 : look.border[i % look.border.size()]; };
    return {{side(0), side(1)}, {side(2), side(3)}};
}

/// Throws SvgError.
std::vector<char> BuildSprite(const Picture& picture, IconSets& icons)
{
    const PictureLook& look = picture.look;
    std::string text = look.icon.empty() ? picture.drawing : icons.Find(look.icon, look.rotation);
    if (text.empty())
        throw SvgError(0, fmt::format("there is no icon \"{}\"", look.icon));
    if (!picture.season.empty())
        text = InSeason(std::move(text), picture.season);
    // The rim is added after the season's colours, which therefore leave it alone.
    const Svg svg(look.rim ? WithRim(text, Rim::AroundDrawing) : text);
    const Framing framing = FramingOf(svg, look);
    const engine::Image image = Rasterise(svg, framing, look.detail);
    const std::vector<char> packed = PackedPicture::Pack(image);
    return engine::StoredSprite{framing.size, framing.pivot, BorderOf(look), {image.Width(), image.Height(), packed}}
        .Write();
}

} // namespace

std::vector<Product> BuildPictures(const std::vector<Picture>& pictures, IconSets& icons, const Cache& cache,
                                   Faults& faults)
{
    const std::string iconsVersion = icons.Version();
    std::vector<Product> products(pictures.size());
    ForEachInParallel(pictures, [&](const Picture& picture) {
        // An icon has no drawing, so the version of the icon sets stands for it in the key.
        const std::string key = engine::ToJson(picture.look) + picture.season +
                                (picture.look.icon.empty() ? picture.drawing : iconsVersion);
        try {
            auto bytes = cache.Find(key);
            if (!bytes)
                cache.Store(key, bytes.emplace(BuildSprite(picture, icons)));
            // The element's address gives its index, so each worker fills its own slot and the
            // order of `pictures` is kept. This needs references to the elements, not copies.
            products[static_cast<size_t>(&picture - pictures.data())] = {picture.pack, picture.path, "sprite",
                                                                         std::move(*bytes), picture.source};
        } catch (const SvgError& error) {
            faults.Add(picture.source, error.line > 0 ? error.line : picture.line, error.what());
        }
    });
    std::erase_if(products, [](const Product& faulty) { return faulty.bytes.empty(); });
    return products;
}

} // namespace content
