#pragma once

#include "engine/physics/Physics.h"

namespace VidorudIvode {

class CustomPhysicsUtility {
public:
    /// Triggers hear at once of what was just moved.
    static void SyncPhysics2D() { engine::Physics::Sync(); }
};

} // namespace VidorudIvode
