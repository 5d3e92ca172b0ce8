/*
 * Stores the links between road junctions and picks a random way onward. Links are added one by
 * one, and GetNextRandomWaypointInfo filters out the one a traveller came from before it picks. A
 * null argument to either add method is logged and leaves the list unchanged.
 */
#include "game/map/Waypoint.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"

namespace VidorudIvode::TrafficSystem {

void WaypointConnectionInfo::Fields(engine::FieldVisitor& f)
{
    f("Waypoint", Waypoint);
    f("Direction", Direction);
    f("SortingOrder", SortingOrder);
}

void Waypoint::Fields(engine::FieldVisitor& f)
{
    f("Type", Type);
    f("PreviousWaypoint", PreviousWaypoint);
    f("NextWaypoint", NextWaypoint);
    f("ConnectingWaypoints", ConnectingWaypoints);
    f("Width", Width);
}

engine::Vec2 Waypoint::GetPosition() const { return GetTransform().Position().XY(); }

void Waypoint::AddConnectingWaypoint(Waypoint* waypoint)
{
    if (!waypoint)
        return engine::LogWarning("Attempted to add a null waypoint to the connecting waypoints list.");
    // The link gets the default direction Up and sorting order 0.
    ConnectingWaypoints.emplace_back(waypoint);
}

void Waypoint::AddConnectingWaypoint(const WaypointConnectionInfo* connection)
{
    if (!connection)
        return engine::LogWarning("Attempted to add a null waypoint connection info to the connecting waypoints list.");
    ConnectingWaypoints.push_back(*connection);
}

const WaypointConnectionInfo* Waypoint::GetNextRandomWaypointInfo(const Waypoint* arrivedFrom) const
{
    // Holds pointers into ConnectingWaypoints, so the result is valid until that list changes.
    std::vector<const WaypointConnectionInfo*> candidates;
    for (const WaypointConnectionInfo& connection : ConnectingWaypoints)
        if (!arrivedFrom || connection.Waypoint.Get() != arrivedFrom)
            candidates.push_back(&connection);
    // A dead end, whose one link leads back to arrivedFrom, gives null, and callers must handle
    // that.
    if (candidates.empty()) {
        engine::LogWarning("No connecting waypoints available.");
        return nullptr;
    }
    return engine::Random::Pick(candidates);
}

} // namespace VidorudIvode::TrafficSystem
