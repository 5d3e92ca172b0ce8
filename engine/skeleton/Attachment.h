#pragma once

#include "engine/core/Color.h"
#include "engine/core/Ref.h"
#include "engine/core/Vec.h"

#include <array>
#include <memory>
#include <vector>

namespace engine {

class Material;
class Sprite;
struct Affine2;

/// A sprite and its transform relative to a bone. Skins and slots may share one, so changing its colour affects all of
/// them.
struct Attachment {
    Ref<Sprite> sprite;
    Vec2 position;
    float rotation = 0;
    Vec2 scale{1, 1};
    Vec2 size; // in units; (0, 0): the sprite's own
    Color color;
    Ref<Material> material;
    /// A convex polygon in bone space, which cuts the slots that name this one in their "cutBy".
    std::vector<Vec2> outline;

    void Fields(FieldVisitor& f);

    /// Bottom left, bottom right, top right, top left, in bone space.
    std::array<Vec2, 4> Corners() const;

    enum class SizeFrom { This, Sprite };
    /// A copy with another sprite.
    std::shared_ptr<Attachment> WithSprite(Sprite& other, SizeFrom sizeFrom) const;
};

} // namespace engine
