#pragma once

#include "engine/core/Event.h"
#include "engine/core/Rect.h"
#include "engine/render/Image.h"

namespace engine {

/// The picture that the player sees, in pixels. The town is drawn for 1080 rows: a camera sees
/// 21.6 units from top to bottom, and more or less to the sides.
class Screen {
public:
    static Vec2 Size();
    static void SetSize(Vec2 pixels);
    static float Aspect() { return Size().x / Size().y; }
    static Event<Vec2>& OnResized();
    /// What no notch and no rounded corner of the device hides: all of it, on those that we know.
    static Rect SafeArea() { return {{}, Size()}; }

    /// Once a frame, when all has moved: works out what is in view, and draws it if there is a window.
    static void Step();
    /// What the player sees now.
    static Image Read();

    static constexpr float kDesignHeight = 1080;
};

} // namespace engine
