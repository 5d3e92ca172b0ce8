#pragma once

#include "engine/physics/Physics.h"

namespace VidorudIvode {

class CustomPhysicsUtility {
public:
    /// Sends the trigger events for everything that was just moved.
    static void SyncPhysics2D() { engine::Physics::Sync(); }
};

} // namespace VidorudIvode
