#pragma once

#include "engine/core/Color.h"
#include "engine/core/Ref.h"
#include "engine/core/Vec.h"

#include <array>
#include <memory>

namespace engine {

class Material;
class Sprite;
struct Affine2;

/// A picture as it hangs on a bone. Several skins and slots may share one, so that a change of
/// its colour shows wherever it is worn.
struct Attachment {
    Ref<Sprite> sprite;
    Vec2 position;
    float rotation = 0;
    Vec2 scale{1, 1};
    Vec2 size; // in units; (0, 0): the sprite's own
    Color color;
    Ref<Material> material;

    void Fields(FieldVisitor& f);

    /// Bottom left, bottom right, top right, top left, as seen from the bone.
    std::array<Vec2, 4> Corners() const;

    enum class SizeFrom { This, Sprite };
    /// The same place on the bone with another picture.
    std::shared_ptr<Attachment> WithSprite(Sprite& other, SizeFrom sizeFrom) const;
};

} // namespace engine
