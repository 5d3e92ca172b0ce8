#pragma once

#include "engine/core/Color.h"
#include "engine/core/Rect.h"
#include "engine/scene/Component.h"
#include "engine/scene/Layers.h"

#include <memory>

namespace engine {

class Texture;

/// Orthographic camera looking along z. There is no depth clipping.
class Camera final : public Component {
public:
    void Fields(FieldVisitor& f) override;

    /// The first active camera, or null.
    static Camera* Main();

    /// Half the view height, in units.
    float Size() const { return size; }
    void SetSize(float halfHeight);
    float Aspect() const; // of the screen: width / height
    Rect View() const;    // visible area in world space

    // Screen points are in pixels, from the bottom left, y up.
    Vec3 ScreenToWorld(Vec2 pixel) const; // at the depth of the camera's object
    Vec2 WorldToScreen(Vec3 point) const;
    Vec2 WorldToViewport(Vec3 point) const; // 0 to 1
    Vec3 ViewportToWorld(Vec2 point) const;

    /// Renders the current state of the world into a new texture.
    std::shared_ptr<Texture> Render(int width, int height) const;
    /// Renders into an existing texture, which no visible renderer may be using.
    void RenderInto(const Texture& target) const;

    uint32_t layerMask = Layers::kAll;
    uint32_t hiddenMask = 0; // an object on one of these layers is not drawn, nor is anything under it
    Color background{0, 0, 0, 1};

    void Validate() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    Rect ViewFor(float aspect) const;

    float size = 10.8f;
    std::vector<std::string> hiddenLayers; // layer names from content, for hiddenMask
};

} // namespace engine
