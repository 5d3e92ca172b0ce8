#include "tests/support/Taps.h"

#include "engine/input/TouchedAt.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Canvas.h"
#include "game/items/drag/ScrollController.h"
#include "game/widgets/panels/SimplePanels.h"

#include <algorithm>

namespace {

bool TakesTouchAt(const engine::Collider& target, engine::Vec2 point)
{
    const engine::Camera& camera = *engine::Camera::Main();
    return camera.View().Contains(point) && !engine::Canvas::Under(camera.WorldToScreen(point)) &&
           engine::TouchedAt(point, ~engine::Layers::Mask({"LightSource"})) == &target.GetObject();
}

} // namespace

std::optional<engine::Vec2> UncoveredPointOf(const engine::Collider& target)
{
    constexpr float kOffsets[] = {0, 0.25f, -0.25f, 0.45f, -0.45f};
    if (!target.IsOn())
        return std::nullopt;
    const engine::Rect bounds = target.Bounds();
    VidorudIvode::ScrollController::Instance()->SetCameraXPos(bounds.Center().x);
    for (const float y : kOffsets)
        for (const float x : kOffsets)
            if (const auto point = bounds.Center() + engine::Vec2{x, y} * bounds.Size(); TakesTouchAt(target, point))
                return point;
    return std::nullopt;
}

bool HasASoundJustBegun()
{
    return std::ranges::any_of(engine::Sound::AllPlaying(), [](const engine::Sound::Playing& sound) {
        return sound.position < 0.02f && sound.volume > 0;
    });
}

void HideOpenPanel()
{
    const engine::Camera& camera = *engine::Camera::Main();
    const engine::Object* widget = engine::Canvas::Under(camera.WorldToScreen(camera.View().Center()));
    if (const auto* panel = widget ? widget->GetInParents<VidorudIvode::PopUpPanel>() : nullptr)
        panel->GetObject().SetActive(false);
}
