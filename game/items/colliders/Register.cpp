/*
 * Adds the item collider components, the obstacles and the trigger forwarders to the engine's type
 * registry in a single call.
 */
#include "game/items/colliders/Register.h"

#include "engine/scene/Types.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/ColliderPriorityController.h"
#include "game/items/colliders/FrontCollider.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/items/colliders/ObstacleColliders.h"
#include "game/items/colliders/TriggerEnterComponent.h"

void VidorudIvode::RegisterItemColliders(engine::Types& types)
{
    // A new component of this folder needs its own line here. ObstacleColliderBase has none, since
    // its pure virtual methods rule out instances.
    types.Add<BoundsCollider>();
    types.Add<FrontCollider>();
    types.Add<GroundCollider>();
    types.Add<OverlapCollider>();
    types.Add<ObstacleColliderBox>();
    types.Add<ObstacleColliderBoxHomeEnvironment>();
    types.Add<ObstacleColliderPolygon>();
    types.Add<ColliderPriorityController>();
    types.Add<TriggerEnterComponent>();
    types.Add<TriggerStayComponent>();
}
