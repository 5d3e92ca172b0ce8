#include "engine/render/Screen.h"

#include "engine/core/PerRun.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "engine/render/gpu/RenderDevice.h"
#include "engine/render/gpu/ViewDrawing.h"

#include <algorithm>
#include <optional>

namespace engine {

namespace {

struct ScreenState {
    ViewDrawing world;
    ViewDrawing overWorld;
    Vec2 size{1920, Screen::kDesignHeight};
    Event<Vec2> onResized;
    ScreenOrientation orientation = ScreenOrientation::LandscapeLeft;
    Rect insets;
    std::optional<Texture> screenshot; // kept, because a new one for each costs more than reading it
};
PerRun<ScreenState> screenState;

DrawList::View OfCamera(const Camera* camera)
{
    return camera ? DrawList::View{camera->View(), camera->layerMask, DrawOrder::World, camera->hiddenMask}
                  : DrawList::View{Rect::Empty(), 0};
}
DrawList::View OfScreen() { return {{{0, 0}, Screen::Size()}, Layers::kAll, DrawOrder::Screen}; }
Color Background() { return Camera::Main() ? Camera::Main()->background : kBlack; }

void Draw()
{
    DrawList& list = DrawList::Known();
    if (const Camera* camera = Camera::Main())
        screenState->world.Draw(list, OfCamera(camera));
    screenState->overWorld.Draw(list, OfScreen());
}

} // namespace

Vec2 Screen::Size() { return screenState->size; }
float Screen::InterfaceScale() { return std::min(Size().y / kDesignHeight, Size().x / kLeastDesignWidth); }
Event<Vec2>& Screen::OnResized() { return screenState->onResized; }

void Screen::SetSize(Vec2 pixels)
{
    if (screenState->size == pixels || pixels.x < 1 || pixels.y < 1) // some systems give a minimised window no size
        return;
    screenState->size = pixels;
    screenState->onResized(pixels);
}

Rect Screen::SafeArea() { return {screenState->insets.min, Size() - screenState->insets.max}; }
ScreenOrientation Screen::Orientation() { return screenState->orientation; }

void Screen::SetOrientation(ScreenOrientation orientation, const Rect& insets)
{
    screenState->orientation = orientation;
    screenState->insets = insets;
}

void Screen::Step()
{
    DrawList& list = DrawList::Known();
    list.Refresh();
    list.See(std::array{OfCamera(Camera::Main()), OfScreen()});
    if (RenderDevice::HasWindow()) {
        RenderDevice::BeginWindow(Size(), Background());
        Draw();
    }
}

size_t Screen::DrawInto(const Texture& target)
{
    if (!RenderDevice::Start())
        return 0;
    RenderDevice::BeginTexture(target, Background());
    Draw();
    return screenState->world.DrawCalls() + screenState->overWorld.DrawCalls();
}

Image Screen::Read()
{
    const int width = static_cast<int>(Size().x), height = static_cast<int>(Size().y);
    std::optional<Texture>& target = screenState->screenshot;
    if (!target || target->Width() != width || target->Height() != height)
        target.emplace(width, height);
    DrawInto(*target);
    return target->Read();
}

} // namespace engine
