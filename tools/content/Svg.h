#pragma once

#include "engine/core/Rect.h"
#include "engine/render/Image.h"

#include <memory>
#include <optional>
#include <stdexcept>
#include <string>

namespace content {

/// A syntax or validation error in an SVG.
class SvgError : public std::runtime_error {
public:
    SvgError(int line, const std::string& what) : std::runtime_error(what), line(line) {}
    const int line; // 0 if unknown
};

/// A parsed SVG document.
class Svg {
public:
    explicit Svg(const std::string& text); // throws SvgError

    // All coordinates are in the SVG's own pixels, y up.
    engine::Rect Whole() const { return {{0, 0}, size}; }
    /// Position of the SVG's point (0, 0), if the view box does not start there.
    std::optional<engine::Vec2> Origin() const;
    /// Bounding box of the visible pixels; Whole() if nothing is visible.
    engine::Rect Visible() const;

    /// Renders a region, scaled to the given image size.
    engine::Image Draw(const engine::Rect& part, int width, int height) const;

private:
    std::shared_ptr<void> handle;
    engine::Vec2 size;
};

enum class Rim { AroundDrawing, Alone };
/// The drawing with a light outline, or that outline alone. It has the colour of light skin, where it does not show.
std::string WithRim(const std::string& svg, Rim rim);

} // namespace content
