#pragma once

#include "engine/core/Rect.h"
#include "engine/render/Image.h"

#include <memory>
#include <optional>
#include <stdexcept>
#include <string>

namespace content {

/// What is wrong in the text of a drawing.
class SvgError : public std::runtime_error {
public:
    SvgError(int line, const std::string& what) : std::runtime_error(what), line(line) {}
    const int line; // 0 where it is not known
};

/// A vector drawing.
class Svg {
public:
    explicit Svg(const std::string& text); // throws SvgError

    // All in pixels, as the drawing says itself, y up.
    engine::Rect Whole() const { return {{0, 0}, size}; }
    /// The point (0, 0) of a drawing whose view box has it inside, in place of the corner.
    std::optional<engine::Vec2> Origin() const;
    /// The part that is not clear; the whole of a drawing that shows nothing.
    engine::Rect Visible() const;

    /// A part, made to fill an image.
    engine::Image Draw(const engine::Rect& part, int width, int height) const;

private:
    std::shared_ptr<void> handle;
    engine::Vec2 size;
};

} // namespace content
