#pragma once

#include "engine/render/Renderer.h"

#include <vector>

namespace engine {

struct DrawScope;

/// Root of a UI tree, drawn on the screen over all cameras, or in the world.
/// Its children are laid out in design pixels (a screen is 1080 high, or higher if it is narrow) and drawn in tree
/// order. Canvases with a higher order are drawn on top. A nested canvas is treated as an ordinary part of the outer
/// one.
class Canvas final : public Renderer {
public:
    void Fields(FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

    /// The topmost UI object at a screen pixel, or
    /// null if touches there go through to the world.
    static Object* Under(Vec2 pixel);
    /// All UI objects at a screen pixel, topmost first.
    static std::vector<Object*> AllUnder(Vec2 pixel);

    /// The active root canvases, topmost last.
    static std::vector<Ref<Canvas>> All();
    /// Converts a screen pixel to the world space of the object's canvas.
    static Vec2 ScreenToWorld(const Object& object, Vec2 pixel);
    static void RedrawAround(const Object& object);

    bool DrawsChildren() const override { return true; }
    bool IsOnScreen() const override { return !inWorld; }
    Rect LocalBounds() const override;
    void Draw(Painter& painter) const override;

private:
    void FillScreen(Vec2 pixels);
    bool IsNested() const;
    static void DrawObject(const Object& object, Painter& painter, const DrawScope& outer);

    bool inWorld = false;
};

} // namespace engine
