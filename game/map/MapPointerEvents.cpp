/*
 * Forwards map drags to the MapRotationController instance, and does nothing when there is none.
 * CancelScroll then returns false, as it also does when the lost finger isn't the one turning the
 * town.
 */
#include "game/map/MapPointerEvents.h"

#include "game/map/MapRotationController.h"

namespace VidorudIvode {

void MapPointerEvents::Scroll(const PointerEvent& event)
{
    if (MapRotationController* rotation = MapRotationController::Instance())
        rotation->PointerDown(event);
}

void MapPointerEvents::EndScroll(const PointerEvent& event)
{
    if (MapRotationController* rotation = MapRotationController::Instance())
        rotation->PointerUp(event);
}

bool MapPointerEvents::CancelScroll(int finger)
{
    MapRotationController* rotation = MapRotationController::Instance();
    return rotation && rotation->OnPointerDisable(finger);
}

} // namespace VidorudIvode
