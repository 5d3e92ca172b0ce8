#pragma once

#include "engine/render/Renderer.h"

#include <vector>

namespace engine {

struct DrawScope;

/// Where the interface is drawn: on the screen, over all that cameras see, or as a thing in the
/// world. Everything below it is laid out in design pixels, 1080 of them from the top of the
/// screen to its bottom, and drawn in the order of the tree. Higher orders lie on top. A canvas
/// inside another is a part of it like any.
class Canvas final : public Renderer {
public:
    void Fields(FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

    /// The topmost object of the interface under a point of the screen; none where touches go
    /// through to the world.
    static Object* Under(Vec2 pixel);
    /// All of them, the topmost first.
    static std::vector<Object*> AllUnder(Vec2 pixel);

    /// Those switched on, the topmost last.
    static std::vector<Ref<Canvas>> All();
    /// Where a pixel lies in the space of an object of the interface.
    static Vec2 ScreenToWorld(const Object& object, Vec2 pixel);
    static void RedrawAround(const Object& object);

    /// From here on it has the size and the place of its rectangle, in units of the world, and is
    /// drawn in order with what else stands there.
    void PutInWorld();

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
