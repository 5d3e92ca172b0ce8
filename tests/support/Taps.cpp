/*
 * Finds out where a finger can reach something on the screen, by trying points within its bounds
 * until a touch hits the wanted object. The two searches differ in what counts as a hit and in
 * whether they scroll first. The remaining helpers deal with lift timing, fresh sounds and open
 * panels.
 */
#include "tests/support/Taps.h"

#include "engine/input/TouchedAt.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Canvas.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/ScrollController.h"
#include "game/widgets/panels/SimplePanels.h"

#include <algorithm>

namespace {

/// Null if a touch there reaches nothing in the room.
engine::Object* TouchedInView(engine::Vec2 point)
{
    const engine::Camera& camera = *engine::Camera::Main();
    // A widget over the point takes the touch before the room does.
    if (!camera.View().Contains(point) || engine::Canvas::Under(camera.WorldToScreen(point)))
        return nullptr;
    // Lamps have colliders too, so their layer is left out of the search.
    return engine::TouchedAt(point, ~engine::Layers::Mask({"LightSource"}));
}

// Tries up to 25 points, the center first and then the rest of the middle row. For a center of (2,
// 1) and a size of 4 by 2, the second point is (3, 1) and the last is (0.2, 0.1), still inside the
// edges.
template <class IsWanted>
std::optional<engine::Vec2> FindPoint(const engine::Rect& bounds, IsWanted isWanted)
{
    constexpr float kOffsets[] = {0, 0.25f, -0.25f, 0.45f, -0.45f};
    for (const float y : kOffsets)
        for (const float x : kOffsets) {
            const engine::Vec2 point = bounds.Center() + engine::Vec2{x, y} * bounds.Size();
            if (const engine::Object* touched = TouchedInView(point); touched && isWanted(*touched))
                return point;
        }
    return std::nullopt;
}

} // namespace

std::optional<engine::Vec2> UncoveredPointOf(const engine::Collider& target)
{
    if (!target.IsOn())
        return std::nullopt;
    const engine::Rect bounds = target.Bounds();
    // Scrolling is horizontal, so a target above or below the view still yields no point.
    VidorudIvode::ScrollController::Instance()->SetCameraXPos(bounds.Center().x);
    // The collider's own object must be hit; a child of it doesn't count here, unlike in
    // SeenPointOf.
    return FindPoint(bounds, [&](const engine::Object& touched) { return &touched == &target.GetObject(); });
}

std::optional<engine::Vec2> SeenPointOf(const engine::Object& thing, const engine::Rect& bounds)
{
    return FindPoint(bounds, [&](const engine::Object& touched) { return touched.IsUnder(thing); });
}

engine::Vec2 TouchPointOf(const VidorudIvode::ItemDraggable& item)
{
    const VidorudIvode::BoundsCollider& bounds = *item.GetBoundsCollider();
    // Falls back to the center even when it is covered, so a touch there may reach something else.
    return SeenPointOf(item.GetObject(), bounds.Get<engine::Collider>()->Bounds()).value_or(bounds.GetCenterPos());
}

double LiftSeconds()
{
    constexpr double kSpare = 0.1;
    return VidorudIvode::GlobalParams::Params().pickupThresholdDuration + kSpare;
}

bool HasASoundJustBegun()
{
    return std::ranges::any_of(engine::Sound::AllPlaying(), [](const engine::Sound::Playing& sound) {
        // A frame at 60 per second lasts about 0.017, just under this limit, and two frames exceed
        // it. Muted sounds don't count.
        return sound.position < 0.02f && sound.volume > 0;
    });
}

void HideOpenPanel()
{
    const engine::Camera& camera = *engine::Camera::Main();
    // Looks at the center of the view alone, so a panel that leaves the center free stays open.
    const engine::Object* widget = engine::Canvas::Under(camera.WorldToScreen(camera.View().Center()));
    if (const auto* panel = widget ? widget->GetInParents<VidorudIvode::PopUpPanel>() : nullptr)
        panel->GetObject().SetActive(false);
}
