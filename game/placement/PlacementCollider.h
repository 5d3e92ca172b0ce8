#pragma once

#include "game/items/colliders/BoxColliderBase.h"

namespace VidorudIvode {

/// The area of an item on which other items can be placed.
class PlacementCollider final : public BoxColliderBase {};

} // namespace VidorudIvode
