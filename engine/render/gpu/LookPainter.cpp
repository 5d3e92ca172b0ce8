/*
 * Works out a material's scrolling, gradient, sway and circle on the CPU, by cutting polygons and
 * changing their vertices. The constructor reads the material into fields; Quad and Triangles turn
 * their input into polygons for Draw. From there a polygon is split where scrolled UVs wrap, cut
 * into rows, coloured and swayed row by row, clipped to the circle if there is one, and handed to
 * the next painter. Heights run from 0 at the bottom of the sprite to 1 at its top. Colour and
 * position are interpolated linearly between vertices, which is why gradient stops and the curve
 * of the sway need cuts.
 */
#include "engine/render/gpu/LookPainter.h"

#include "engine/render/Material.h"
#include "engine/render/Polygon.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

Color Unpacked(uint32_t color)
{
    // Red is in the lowest byte and alpha in the highest: 0x80FF0000 is blue at about half alpha.
    const auto part = [color](int shift) { return static_cast<float>(color >> shift & 0xFF) / 255.0f; };
    return {part(0), part(8), part(16), part(24)};
}

} // namespace

// The next painter is held by reference and must outlive this one. The sway height stays above
// zero because SwayAt divides by it, and the feather is capped at the radius so that the inner
// edge of the circle does not turn negative.
LookPainter::LookPainter(Painter& next, const Material& material, const PicturePlace& place, Color shade)
    : next(next),
      place(place),
      shade(shade),
      tint(material.GetColor("_Color")),
      offset(material.GetVector("_Offset")),
      swayStart(material.GetNumber("_SwayStartY")),
      swayHeight(std::max(material.GetNumber("_SpriteHeight", place.up.Length()), 1e-3f)),
      hasCircle(material.Has("_Radius")),
      center(material.GetVector("_Center")),
      radius(material.GetNumber("_Radius")),
      feather(std::min(material.GetNumber("_Feather"), radius))
{
    const Color top = material.GetColor("_TopColor");
    // A gradient needs a sprite with some height, since HeightOf divides by its square. Otherwise
    // the top colour goes into the tint of the whole sprite.
    if (material.Has("_BottomColor") && place.up.LengthSquared() > 0) {
        const float pixels = material.GetNumber("_TextureHeight");
        // Offsets are in pixels of the texture: 50 and 150 of 200 become 0.25 and 0.75, with the
        // middle colour at 0.5. Without a texture height the gradient spans the whole sprite.
        const float from = pixels > 0 ? material.GetNumber("_CustomStartOffset") / pixels : 0;
        const float to = pixels > 0 ? material.GetNumber("_CustomEndOffset", pixels) / pixels : 1;
        gradient.push_back({from, material.GetColor("_BottomColor")});
        if (material.Has("_MiddleColor"))
            gradient.push_back({(from + to) / 2, material.GetColor("_MiddleColor")});
        // Keeps the top stop from falling below the bottom one.
        gradient.push_back({std::max(to, from), top});
        for (const Stop& stop : gradient)
            cuts.push_back(stop.height);
    } else {
        tint = tint * top;
    }

    const float most = material.GetNumber("_MaxSwayAmount", 1);
    const float amount = std::min(material.GetNumber("_SwayAmount"), most);
    // The right vector is up turned clockwise by a quarter: (0, 1) gives (1, 0). The sway
    // direction is thus relative to the sprite and turns with it.
    const Vec2 up = place.up.Normalized(), right{up.y, -up.x}, direction = material.GetVector("_SwayDirection", {1, 0});
    sway = (right * direction.x + up * direction.y) * (amount * std::cos(material.GetNumber("_SwayPhase")));
    constexpr int rows = 8;
    // Sway grows with the square of the height, so seven cuts, at 1/8 to 7/8, approximate its
    // curve with straight pieces.
    for (int i = 1; i < rows && amount > 0; ++i)
        cuts.push_back(static_cast<float>(i) / rows);
    // DrawInRows works upwards and needs ascending heights, but gradient stops and sway rows were
    // added one after the other.
    std::ranges::sort(cuts);
}

void LookPainter::Quad(const Texture& texture, const Vertex (&corners)[4])
{
    Draw(texture, {std::begin(corners), std::end(corners)});
}

void LookPainter::Triangles(const Texture& texture, std::span<const Vertex> vertices, std::span<const uint16_t> indices)
{
    // Indices left over at the end that make no whole triangle are ignored.
    for (size_t i = 0; i + 2 < indices.size(); i += 3)
        Draw(texture, {vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]});
}

void LookPainter::Draw(const Texture& texture, Polygon polygon)
{
    std::vector<Polygon> parts;
    if (offset == Vec2{})
        parts.push_back(std::move(polygon));
    else
        AddScrolled(std::move(polygon), parts);
    for (Polygon& part : parts)
        DrawInRows(texture, std::move(part));
}

/// Scrolls the UVs, splitting the polygon where they wrap around the sprite's edges.
void LookPainter::AddScrolled(Polygon polygon, std::vector<Polygon>& parts) const
{
    // Whole turns change nothing, so the fraction is enough: 2.25 becomes 0.25 and -0.25 becomes
    // 0.75. UVs from 0 to 1 then stay below 2 and wrap at most once in each direction.
    const Vec2 shift{offset.x - std::floor(offset.x), offset.y - std::floor(offset.y)};
    for (Vertex& v : polygon)
        v.uv += shift;
    const auto pastX = [](const Vertex& v) { return v.uv.x - 1; };
    const auto pastY = [](const Vertex& v) { return v.uv.y - 1; };
    const auto sides = [](const Polygon& whole, auto&& past) {
        return std::pair(Cut(whole, [&](const Vertex& v) { return -past(v); }), Cut(whole, past));
    };
    // The halves share the cut at u = 1, which turns into 0 in the right one; a vertex at 0.9
    // shifted by 0.25 ends at 0.15. Without the cut, a triangle across the wrap would run
    // backwards through the picture.
    auto [left, right] = sides(polygon, pastX);
    for (Vertex& v : right)
        v.uv.x -= 1;
    for (const Polygon& half : {left, right}) {
        auto [lower, upper] = sides(half, pastY);
        for (Vertex& v : upper)
            v.uv.y -= 1;
        parts.push_back(std::move(lower));
        parts.push_back(std::move(upper));
    }
}

void LookPainter::DrawInRows(const Texture& texture, Polygon polygon)
{
    // Each cut draws the row below it and carries on with the rest above; what lies over the last
    // cut is drawn after the loop.
    for (const float height : cuts) {
        DrawRow(texture, Cut(polygon, [&](const Vertex& v) { return height - HeightOf(v); }));
        polygon = Cut(polygon, [&](const Vertex& v) { return HeightOf(v) - height; });
    }
    DrawRow(texture, std::move(polygon));
}

void LookPainter::DrawRow(const Texture& texture, Polygon row)
{
    for (Vertex& v : row) {
        // Must be read before the sway moves the vertex, as it depends on the position.
        const float height = cuts.empty() ? 0 : HeightOf(v);
        const Color own = Unpacked(v.color), look = ColorAt(height);
        // The material scales the part of the colour without the light's additive share: own 0.7,
        // shade 0.2 and look 0.5 give 0.2 + 0.5 * 0.5 = 0.45.
        v.color = Color{shade.r + look.r * (own.r - shade.r), shade.g + look.g * (own.g - shade.g),
                        shade.b + look.b * (own.b - shade.b), own.a * look.a}
                      .Packed();
        v.position += SwayAt(height);
    }
    // The circle is applied after the sway, so it stays in place while the picture moves inside
    // it.
    if (hasCircle)
        DrawInCircle(texture, row);
    else
        DrawPolygon(next, texture, row);
}

Color LookPainter::ColorAt(float height) const
{
    if (gradient.empty())
        return tint;
    // Finds the first stop strictly above the height, so the two stops used below differ in height
    // and the division is by more than zero. Height 0.5 between stops at 0.25 and 0.75 mixes them
    // evenly; outside the stops the nearest colour holds.
    const auto above = std::ranges::find_if(gradient, [&](const Stop& stop) { return stop.height > height; });
    if (above == gradient.begin())
        return tint * above->color;
    const Stop& below = *(above - 1);
    if (above == gradient.end())
        return tint * below.color;
    return tint * Lerp(below.color, above->color, (height - below.height) / (above->height - below.height));
}

Vec2 LookPainter::SwayAt(float height) const
{
    // The start is a distance above the sprite's bottom, and nothing below it moves. With start 0
    // and sway height 2, a point 1 up moves by a quarter of the sway and a point 2 up by all of
    // it.
    const float above = (height * place.up.Length() - swayStart) / swayHeight;
    return above > 0 ? sway * (above * above) : Vec2{};
}

/// Clips to the circle sector by sector, splitting each at the start and end of the feathered edge.
void LookPainter::DrawInCircle(const Texture& texture, const Polygon& polygon)
{
    constexpr int slices = 48;
    constexpr float halfSlice = kPi / slices;
    // Each slice spans 7.5 degrees and ends in a straight edge whose corners lie on the circle.
    // The cosine gives the distance of that edge from the centre, measured along the middle of the
    // slice.
    const float inner = (radius - feather) * std::cos(halfSlice), outer = radius * std::cos(halfSlice);
    const auto toward = [](float angle) { return Vec2{std::cos(angle), std::sin(angle)}; };
    for (int i = 0; i < slices && radius > 0; ++i) {
        const float angle = static_cast<float>(2 * i) * halfSlice;
        const Vec2 middle = toward(angle), left = toward(angle + halfSlice), right = toward(angle - halfSlice);
        const auto distance = [&](const Vertex& v) { return Dot(v.position - center, middle); };
        const auto beside = [&](Vec2 edge, float side) {
            return [=, this](const Vertex& v) {
                const Vec2 way = v.position - center;
                // The cross product is positive counter-clockwise of the edge, so side 1 keeps
                // what lies beyond the right edge and side -1 what lies before the left one.
                return side * (edge.x * way.y - edge.y * way.x);
            };
        };
        const Polygon slice = Cut(Cut(Cut(polygon, beside(right, 1)), beside(left, -1)),
                                  [&](const Vertex& v) { return outer - distance(v); });
        if (slice.empty())
            continue;
        DrawPolygon(next, texture, Cut(slice, [&](const Vertex& v) { return inner - distance(v); }));
        // Without a feather the inner and outer edges coincide; skipping the ring also avoids
        // dividing by zero below.
        Polygon edge = feather > 0 ? Cut(slice, [&](const Vertex& v) { return distance(v) - inner; }) : Polygon{};
        for (Vertex& v : edge) {
            // Runs from 1 at the inner edge to 0 at the outer one and scales the alpha byte alone.
            const float seen = Clamp01((outer - distance(v)) / (outer - inner));
            v.color = (v.color & 0x00FFFFFF) |
                      static_cast<uint32_t>(std::lround(static_cast<float>(v.color >> 24) * seen)) << 24;
        }
        DrawPolygon(next, texture, edge);
    }
}

} // namespace engine
