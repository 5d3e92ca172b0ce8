#pragma once

#include "engine/scene/Forward.h"

#include <vector>

namespace engine {

/// Calls the moments of components, in their order. What the engine's frame and scenes use;
/// everyone else makes, switches and destroys objects.
class Lifecycle {
public:
    /// Puts objects into effect whose parents are: created, then switched on, one component after
    /// the other, lower order numbers first. Their start follows with StartPending.
    static void Wake(const std::vector<Object*>& roots);
    static void Wake(Component& added);
    static void PutToRest(Object& root);
    static void PutToRest(Component& component);

    /// Also starts what is made meanwhile.
    static void StartPending();

    static void PhysicsStep();
    static void Update();
    static void LateUpdate();

    static void Destroy(Object& object);
    static void Destroy(Component& component);
    static void DestroyNow(const std::vector<Object*>& roots);
    /// The end of a frame: what was destroyed goes.
    static void Purge();

    static void SetFrames(Component& component, bool wanted);

    static void Pause(bool paused);
    static void Focus(bool focused);
    static void Quit();
};

} // namespace engine
