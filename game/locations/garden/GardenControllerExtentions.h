#pragma once

namespace VidorudIvode {

/// The garden's once-only analytics. Outside the park their names begin with "1st_floor_".
class GardenControllerExtentions {
public:
    static void SendPlantedEvent() { Send("planted_any_flower"); }
    static void SendGrownEvent() { Send("grown_any_flower"); }
    static void SendPickedEvent() { Send("picked_any_flower"); }

private:
    static void Send(const char* parkStat);
};

} // namespace VidorudIvode
