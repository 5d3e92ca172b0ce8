/*
 * Lines the sun up with a marker when it is created and after each resize, and changes the day
 * cycle on a click.
 */
#include "game/map/SunController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "game/lights/GlobalLightsData.h"

namespace MainMap {

void SunController::Fields(engine::FieldVisitor& f) { f("sunPosition", sunPosition); }

void SunController::Created()
{
    StandUnderMark(engine::Screen::Size());
    engine::Screen::OnResized().Add(this, &SunController::StandUnderMark);
}

void SunController::StandUnderMark(engine::Vec2)
{
    const engine::Vec3 mark = sunPosition->GetTransform().Position();
    engine::Transform& own = GetTransform();
    // The marker's position is read as screen coordinates. Only x is taken over; height and depth
    // stay.
    own.SetPosition(own.Position().WithX(engine::Camera::Main()->ScreenToWorld(mark.XY()).x));
}

void SunController::PointerClick(const engine::PointerEvent&) { LightsSystem::GlobalLightsData::ChangeDayCycle(); }

} // namespace MainMap
