/*
 * Maps between pixels, viewport and world for an orthographic view, and draws that view into
 * textures. The conversions share View, which takes its aspect from the screen, while RenderInto
 * takes it from the target. Cameras enter a list when switched on, and Main reads the front of it.
 */
#include "engine/render/Camera.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include "engine/render/gpu/RenderDevice.h"
#include "engine/render/gpu/ViewDrawing.h"

#include <algorithm>

namespace engine {

namespace {
// In the order of switching on, so when the front camera goes off, the next oldest becomes Main.
PerRun<std::vector<Camera*>> active;
}

void Camera::Fields(FieldVisitor& f)
{
    f("size", size);
    f("layerMask", layerMask);
    f("hiddenMask", hiddenMask);
    f("background", background);
    f("hiddenLayers", hiddenLayers);
}

// Only adds bits, so those already set in hiddenMask stay.
void Camera::Validate()
{
    for (const std::string& layer : hiddenLayers)
        hiddenMask |= Layers::Mask({layer});
}

Camera* Camera::Main() { return active->empty() ? nullptr : active->front(); }
void Camera::SwitchedOn() { active->push_back(this); }
void Camera::SwitchedOff() { std::erase(*active, this); }

void Camera::SetSize(float halfHeight) { size = halfHeight; }
float Camera::Aspect() const { return Screen::Aspect(); }

Rect Camera::ViewFor(float aspect) const
{
    // A size of 10.8 and an aspect of 2 give a view of 43.2 by 21.6 units.
    return Rect::At(GetTransform().Position().XY(), {2 * size * aspect, 2 * size});
}

Rect Camera::View() const { return ViewFor(Aspect()); }

Vec3 Camera::ScreenToWorld(Vec2 pixel) const
{
    const Vec2 screen = Screen::Size();
    return ViewportToWorld({pixel.x / screen.x, pixel.y / screen.y});
}

Vec2 Camera::WorldToScreen(Vec3 point) const { return WorldToViewport(point) * Screen::Size(); }

Vec2 Camera::WorldToViewport(Vec3 point) const
{
    const Rect view = View();
    const Vec2 way = point.XY() - view.min;
    return {way.x / view.Width(), way.y / view.Height()};
}

Vec3 Camera::ViewportToWorld(Vec2 point) const
{
    const Rect view = View();
    return {view.min + point * view.Size(), GetTransform().Position().z};
}

std::shared_ptr<Texture> Camera::Render(int width, int height) const
{
    auto picture = std::make_shared<Texture>(width, height);
    RenderInto(*picture);
    return picture;
}

void Camera::RenderInto(const Texture& target) const
{
    if (!RenderDevice::Start())
        return;
    // The visible height is the same for any target; a wider one shows more to the sides.
    const float aspect = static_cast<float>(target.Width()) / static_cast<float>(target.Height());
    RenderDevice::BeginTexture(target, background);
    ViewDrawing().Draw(DrawList::Known(), {ViewFor(aspect), layerMask, DrawOrder::World, hiddenMask});
}

} // namespace engine
