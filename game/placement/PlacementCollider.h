#pragma once

#include "game/items/colliders/BoxColliderBase.h"

namespace VidorudIvode {

/// The part of an item on which others may lie.
class PlacementCollider final : public BoxColliderBase {};

} // namespace VidorudIvode
