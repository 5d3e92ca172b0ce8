#pragma once

#include "engine/core/Event.h"
#include "engine/core/Rect.h"
#include "engine/render/Image.h"

namespace engine {

class Texture;

enum class ScreenOrientation { LandscapeLeft, LandscapeRight };

/// The picture that the player sees, in pixels. The town is drawn for 1080 rows: a camera sees
/// 21.6 units from top to bottom, and more or less to the sides.
class Screen {
public:
    static Vec2 Size();
    static void SetSize(Vec2 pixels);
    static float Aspect() { return Size().x / Size().y; }
    static Event<Vec2>& OnResized();
    /// The part that no notch or rounded corner of the device hides.
    static Rect SafeArea();
    static ScreenOrientation Orientation();
    /// Told by the device. `insets` are in pixels; min: left and bottom, max: right and top.
    static void SetOrientation(ScreenOrientation orientation, const Rect& insets = {});

    /// Once a frame, when all has moved: works out what is in view, and draws it if there is a window.
    static void Step();
    /// Draws what the player sees now into a texture of the screen's size. Returns the number of draw calls.
    static size_t DrawInto(const Texture& target);
    /// What the player sees now.
    static Image Read();

    static constexpr float kDesignHeight = 1080;
};

} // namespace engine
