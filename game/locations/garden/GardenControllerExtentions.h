#pragma once

namespace VidorudIvode {

/// The garden's once-only analytics. The park has one set of stats, all other scenes share another.
class GardenControllerExtentions {
public:
    static void SendPlantedEvent();
    static void SendGrownEvent();
    static void SendPickedEvent();
};

} // namespace VidorudIvode
