#include "tools/content/Svg.h"

#include <librsvg/rsvg.h>

#include <charconv>
#include <cmath>
#include <cstring>

namespace content {

using engine::Image;
using engine::Pixel;
using engine::Rect;

namespace {

/// Parses librsvg's message: "… on line 3 column 6 of data: opening and ending tag mismatch"
[[noreturn]] void Throw(const char* message)
{
    std::string what = message;
    int line = 0;
    constexpr std::string_view before = " on line ", after = " of data: ";
    if (const size_t place = what.find(before); place != what.npos) {
        std::from_chars(what.data() + place + before.size(), what.data() + what.size(), line);
        if (const size_t end = what.find(after); end != what.npos)
            what.erase(0, end + after.size());
    }
    throw SvgError(line, what.substr(0, what.find('\n')));
}

/// Converts from Cairo's premultiplied ARGB, top row first.
Image ToImage(cairo_surface_t* surface)
{
    cairo_surface_flush(surface);
    Image image(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
    const uint8_t* row = cairo_image_surface_get_data(surface);
    for (int y = image.Height() - 1; y >= 0; --y, row += cairo_image_surface_get_stride(surface))
        for (int x = 0; x < image.Width(); ++x) {
            uint32_t word;
            std::memcpy(&word, row + x * 4, sizeof word);
            const uint32_t alpha = word >> 24;
            if (alpha == 0)
                continue;
            const auto part = [&](int shift) {
                return static_cast<uint8_t>((((word >> shift) & 0xFF) * 255 + alpha / 2) / alpha);
            };
            image.At(x, y) = {part(16), part(8), part(0), static_cast<uint8_t>(alpha)};
        }
    return image;
}

} // namespace

Svg::Svg(const std::string& text)
{
    GError* error = nullptr;
    RsvgHandle* made = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), text.size(), &error);
    if (!made) {
        const std::unique_ptr<GError, void (*)(GError*)> held(error, g_error_free);
        Throw(error->message);
    }
    handle = std::shared_ptr<void>(made, g_object_unref);
    double width = 0, height = 0;
    if (!rsvg_handle_get_intrinsic_size_in_pixels(made, &width, &height) || width <= 0 || height <= 0)
        throw SvgError(1, "a picture needs a width and a height in pixels");
    size = {static_cast<float>(width), static_cast<float>(height)};
}

std::optional<engine::Vec2> Svg::Origin() const
{
    gboolean hasWidth, hasHeight, hasBox;
    RsvgLength width, height;
    RsvgRectangle box;
    rsvg_handle_get_intrinsic_dimensions(static_cast<RsvgHandle*>(handle.get()), &hasWidth, &width, &hasHeight, &height,
                                         &hasBox, &box);
    if (!hasBox || (box.x == 0 && box.y == 0))
        return {};
    return size * engine::Vec2(static_cast<float>(-box.x / box.width), static_cast<float>(1 + box.y / box.height));
}

Rect Svg::Visible() const
{
    const float scale = 512 / std::max(size.x, size.y); // resolution for finding the edges
    const Image image =
        Draw(Whole(), std::max(1, static_cast<int>(size.x * scale)), std::max(1, static_cast<int>(size.y * scale)));
    const engine::Vec2 pixel(size.x / static_cast<float>(image.Width()), size.y / static_cast<float>(image.Height()));
    Rect visible = Rect::Empty();
    for (int y = 0; y < image.Height(); ++y)
        for (int x = 0; x < image.Width(); ++x)
            if (image.At(x, y).a > 0) {
                const engine::Vec2 corner(static_cast<float>(x), static_cast<float>(y));
                visible.Include(Rect{corner * pixel, (corner + engine::Vec2(1, 1)) * pixel});
            }
    return visible.IsEmpty() ? Whole() : visible;
}

Image Svg::Draw(const Rect& part, int width, int height) const
{
    const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    const std::unique_ptr<cairo_t, void (*)(cairo_t*)> pen(cairo_create(surface.get()), cairo_destroy);
    cairo_scale(pen.get(), width / part.Width(), height / part.Height());
    cairo_translate(pen.get(), -part.min.x, part.max.y - size.y);
    const RsvgRectangle whole{0, 0, size.x, size.y};
    GError* error = nullptr;
    if (!rsvg_handle_render_document(static_cast<RsvgHandle*>(handle.get()), pen.get(), &whole, &error)) {
        const std::unique_ptr<GError, void (*)(GError*)> held(error, g_error_free);
        Throw(error->message);
    }
    return ToImage(surface.get());
}

std::string WithRim(const std::string& svg, Rim rim)
{
    const size_t start = svg.find('>', svg.find("<svg")) + 1, end = svg.rfind("</svg>");
    if (start == 0 || end == svg.npos || end < start)
        return svg;
    return svg.substr(0, start) +
           R"svg(<filter id="rim" filterUnits="userSpaceOnUse" x="-128" y="-192" width="256" height="336")svg"
           R"svg( color-interpolation-filters="sRGB"><feGaussianBlur in="SourceAlpha" stdDeviation="1.2"/>)svg"
           R"svg(<feComponentTransfer result="shape"><feFuncA type="linear" slope="5"/></feComponentTransfer>)svg"
           R"svg(<feFlood flood-color="#F2C09A" flood-opacity="0.6"/><feComposite in2="shape" operator="in" result="rim"/>)svg" +
           (rim == Rim::Alone ? "" : R"svg(<feComposite in="SourceGraphic" in2="rim" operator="over"/>)svg") +
           R"svg(</filter><g filter="url(#rim)">)svg" + svg.substr(start, end - start) + "</g></svg>";
}

} // namespace content
