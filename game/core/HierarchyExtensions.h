#pragma once

#include "engine/scene/Object.h"

#include <vector>

namespace VidorudIvode {

class HierarchyExtensions {
public:
    /// The object itself, then everything below it, each child followed by its own children.
    static std::vector<engine::Object*> GetAllChildren(engine::Object& parent)
    {
        std::vector<engine::Object*> all{&parent};
        for (engine::Object* child : parent.Children())
            for (engine::Object* each : GetAllChildren(*child))
                all.push_back(each);
        return all;
    }
};

} // namespace VidorudIvode
