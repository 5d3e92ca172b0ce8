#pragma once

#include "engine/core/Event.h"
#include "engine/core/Rect.h"
#include "engine/render/Image.h"

namespace engine {

class Texture;

enum class ScreenOrientation { LandscapeLeft, LandscapeRight };

/// The screen, in pixels. The game is designed for 1080 rows: a camera sees 21.6 units vertically, and the width
/// follows from the aspect ratio.
class Screen {
public:
    static Vec2 Size();
    static void SetSize(Vec2 pixels);
    static float Aspect() { return Size().x / Size().y; }
    static Event<Vec2>& OnResized();
    /// The part that no notch or rounded corner of the device hides.
    static Rect SafeArea();
    static ScreenOrientation Orientation();
    /// Called by the platform. `insets` are in pixels; min: left and bottom, max: right and top.
    static void SetOrientation(ScreenOrientation orientation, const Rect& insets = {});

    /// Once per frame, after all movement: updates visibility, and renders if there is a window.
    static void Step();
    /// Renders the current view into a screen-sized texture. Returns the number of draw calls.
    static size_t DrawInto(const Texture& target);
    /// Takes a screenshot.
    static Image Read();

    static constexpr float kDesignHeight = 1080;
    /// Least width of the interface, in design pixels: on narrower screens, such as half a desktop, it shrinks to fit.
    static constexpr float kLeastDesignWidth = 1440;
    /// Screen pixels to a design pixel of the interface.
    static float InterfaceScale();
};

} // namespace engine
