/*
 * Registers the physics components with the given Types. Collider goes in through AddBase, as its
 * pure virtual Cover means it cannot be instantiated.
 */
#include "engine/physics/Register.h"

#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/scene/Types.h"

namespace engine {

void RegisterPhysics(Types& types)
{
    types.AddBase<Collider>();
    types.Add<Body>();
    types.Add<BoxCollider>();
    types.Add<CircleCollider>();
    types.Add<PolygonCollider>();
}

} // namespace engine
