#pragma once

#include "engine/scene/Forward.h"

#include <vector>

namespace engine {

/// Calls the lifecycle hooks of components in order. For the engine's frame and scenes only:
/// game code creates, activates and destroys objects instead.
class Lifecycle {
public:
    /// Activates objects whose parents are active: Created, then SwitchedOn, component by component,
    /// lower execution order first. Started follows with StartPending.
    static void Wake(const std::vector<Object*>& roots);
    static void Wake(Component& added);
    static void PutToRest(Object& root);
    static void PutToRest(Component& component);

    /// Also starts components that are created during the call.
    static void StartPending();

    static void PhysicsStep();
    static void Update();
    static void LateUpdate();

    static void Destroy(Object& object);
    static void Destroy(Component& component);
    static void DestroyNow(const std::vector<Object*>& roots);
    /// End of frame: frees the objects that were destroyed.
    static void Purge();

    static void SetFrames(Component& component, bool wanted);

    static void Pause(bool paused);
    static void Focus(bool focused);
    static void Quit();
};

} // namespace engine
