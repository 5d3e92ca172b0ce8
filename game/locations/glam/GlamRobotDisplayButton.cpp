/*
 * A tap on this arrow becomes one HandleButtonClick call on the robot, which is told the side; the
 * robot reference must be set, as it is used without a test.
 */
#include "game/locations/glam/GlamRobotDisplayButton.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/locations/glam/DiziVediruRobotController.h"

namespace VidorudIvode {

void GlamRobotDisplayButton::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("diziVediruRobotController", diziVediruRobotController);
    f("isLeftButton", isLeftButton);
}

void GlamRobotDisplayButton::CancelClickAction() { engine::LogInfo("CancelClickAction"); }
void GlamRobotDisplayButton::ExecuteClickAction() { diziVediruRobotController->HandleButtonClick(isLeftButton); }

} // namespace VidorudIvode
