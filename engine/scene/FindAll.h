#pragma once

#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"

#include <vector>

namespace engine {

/// Every component of a type in one scene. Visits all its objects: not for what runs in every frame of play.
template <class T>
std::vector<T*> FindAllIn(const Scene& scene, bool alsoInactive = false)
{
    std::vector<T*> all;
    for (const Object* root : scene.Roots())
        for (T* component : root->GetAllInChildren<T>(alsoInactive))
            all.push_back(component);
    return all;
}

/// The same for all loaded scenes, persistent objects included.
template <class T>
std::vector<T*> FindAll(bool alsoInactive = false)
{
    std::vector<T*> all;
    for (const Scene* scene : Scenes::All())
        for (T* component : FindAllIn<T>(*scene, alsoInactive))
            all.push_back(component);
    return all;
}

} // namespace engine
