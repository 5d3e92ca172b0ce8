#include "game/locations/glam/DiziVediruRobotController.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void DiziVediruRobotController::Fields(engine::FieldVisitor& f) { f.Shown("isAnimationPlaying", isAnimationPlaying); }

} // namespace VidorudIvode
