#pragma once

#include "engine/core/Color.h"
#include "engine/core/Rect.h"
#include "engine/scene/Component.h"
#include "engine/scene/Layers.h"

#include <memory>

namespace engine {

class Texture;

/// Looks along z at what stands before it, without perspective. Depth never clips.
class Camera final : public Component {
public:
    void Fields(FieldVisitor& f) override;

    /// The first active one, or none.
    static Camera* Main();

    /// Half the height that it sees, in units.
    float Size() const { return size; }
    void SetSize(float halfHeight);
    float Aspect() const; // width to height, of what it draws into
    Rect View() const;    // what it sees of the world

    // Screen points are in pixels, from the bottom left, y up.
    Vec3 ScreenToWorld(Vec2 pixel) const; // at the depth of the camera's object
    Vec2 WorldToScreen(Vec3 point) const;
    Vec2 WorldToViewport(Vec3 point) const; // 0 to 1
    Vec3 ViewportToWorld(Vec2 point) const;

    /// Draws what stands in the world at this very moment into a new texture.
    std::shared_ptr<Texture> Render(int width, int height) const;
    /// The same into an existing texture, which nothing in view may be showing.
    void RenderInto(const Texture& target) const;

    uint32_t layerMask = Layers::kAll;
    Color background{0, 0, 0, 1};

    void Validate() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    Rect ViewFor(float aspect) const;

    float size = 10.8f;
    std::vector<std::string> hiddenLayers; // by name, for content: taken out of the layer mask
};

} // namespace engine
