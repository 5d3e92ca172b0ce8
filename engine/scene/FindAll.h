#pragma once

#include "engine/scene/Scenes.h"

#include <vector>

namespace engine {

/// Every component of a type in the loaded scenes, persistent objects included. Visits all objects: for tools, not for
/// what runs in every frame of play.
template <class T>
std::vector<T*> FindAll(bool alsoInactive = false)
{
    std::vector<T*> all;
    for (const Scene* scene : Scenes::All())
        for (const Object* root : scene->Roots())
            for (T* component : root->GetAllInChildren<T>(alsoInactive))
                all.push_back(component);
    return all;
}

} // namespace engine
