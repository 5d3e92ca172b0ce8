/*
 * Describes the road network as junctions that refer to each other, each link with its own
 * direction and sorting order. Links are one-way records: adding one to a junction does not add
 * the reverse link to the other.
 */
#pragma once

#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

#include <vector>

namespace VidorudIvode::TrafficSystem {

/// Direction of travel on the screen.
ENGINE_ENUM(WaypointDirection, Up = 0, Down = 1, Left = 2, Right = 3)
ENGINE_ENUM(WaypointType, Default = 0, Terminal = 1)

class Waypoint;

// One link, as seen from the junction that holds it. The member Waypoint has the same name as its
// class, so inside this struct the type must be written as class Waypoint.
struct WaypointConnectionInfo {
    WaypointConnectionInfo() = default;
    explicit WaypointConnectionInfo(class Waypoint* waypoint) : Waypoint(waypoint) {}

    engine::Ref<class Waypoint> Waypoint;
    WaypointDirection Direction = WaypointDirection::Up;
    int SortingOrder = 0;

    void Fields(engine::FieldVisitor& f);
};

/// A road junction and its connections.
class Waypoint final : public engine::Component {
public:
    WaypointType Type = WaypointType::Default;
    float Width = 1;

    engine::Vec2 GetPosition() const;
    void SetPreviousWaypoint(Waypoint* waypoint) { PreviousWaypoint = waypoint; }
    void SetNextWaypoint(Waypoint* waypoint) { NextWaypoint = waypoint; }
    void AddConnectingWaypoint(Waypoint* waypoint);
    // Copies the connection, so later changes to the argument do not reach the list.
    void AddConnectingWaypoint(const WaypointConnectionInfo* connection);
    /// A random connection other than the one to `arrivedFrom`; null if there is none.
    const WaypointConnectionInfo* GetNextRandomWaypointInfo(const Waypoint* arrivedFrom) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<Waypoint> PreviousWaypoint;
    engine::Ref<Waypoint> NextWaypoint;
    // The choices for GetNextRandomWaypointInfo, which does not consult PreviousWaypoint or
    // NextWaypoint.
    std::vector<WaypointConnectionInfo> ConnectingWaypoints;
};

} // namespace VidorudIvode::TrafficSystem
