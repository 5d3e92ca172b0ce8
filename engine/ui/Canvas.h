#pragma once

#include "engine/render/Renderer.h"

#include <vector>

namespace engine
{

/// Where the interface is drawn: on the screen, over all that cameras see, or as a thing in the
/// world. Everything below it is laid out in design pixels, 1080 of them from the top of the
/// screen to its bottom, and drawn in the order of the tree.
class Canvas final : public Renderer
{
public:
    void Fields(FieldVisitor &f) override;

    /// The topmost object of the interface under a point of the screen; none where touches go
    /// through to the world.
    static Object *Under(Vec2 pixel);
    /// All of them, the topmost first.
    static std::vector<Object *> AllUnder(Vec2 pixel);

    bool DrawsChildren() const override { return true; }
    bool IsOnScreen() const override { return !inWorld; }
    Rect LocalBounds() const override;
    void Draw(Painter &painter) const override;

private:
    bool inWorld = false;
};

} // namespace engine
