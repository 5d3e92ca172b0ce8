#include "game/map/MapPointerEvents.h"

#include "engine/core/Lists.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"
#include "game/map/MapRotationController.h"

#include <utility>

namespace VidorudIvode {

void MapPointerEvents::PointerDown(const PointerEvent& event)
{
    if (BlockPointerEvents)
        return;
    Log::Message("[" + Name() + "] pointer DOWN!", Colors::lightBlue, {LogArea::PointerEvents, this});
    std::erase(mapRotationPointerIds, event.finger);
    OnPointerDownActions(event);
}

void MapPointerEvents::Drag(const PointerEvent& event)
{
    if (BlockPointerEvents)
        return;
    if (OnDragActions.HasSubscribers())
        return OnDragActions(event);
    engine::AddOnce(mapRotationPointerIds, event.finger);
    if (MapRotationController* rotation = MapRotationController::Instance())
        rotation->PointerDown(event);
}

void MapPointerEvents::PointerUp(const PointerEvent& event)
{
    if (std::erase(mapRotationPointerIds, event.finger) > 0) {
        if (MapRotationController* rotation = MapRotationController::Instance())
            rotation->PointerUp(event);
        return;
    }
    Log::Message("[" + Name() + "] pointer UP!", Colors::lightPurple, {LogArea::PointerEvents, this});
    OnPointerUpActions(event);
}

void MapPointerEvents::SwitchedOff()
{
    MapRotationController* rotation = MapRotationController::Instance();
    for (const int finger : std::exchange(mapRotationPointerIds, {}))
        if (rotation && rotation->OnPointerDisable(finger))
            break;
}

} // namespace VidorudIvode
