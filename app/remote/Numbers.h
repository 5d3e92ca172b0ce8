#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Forward.h"

#include <unordered_map>
#include <vector>

namespace town {

/// Numbers by which the remote speaks of objects: from 1 up, in the order in which it first met them.
class Numbers {
public:
    int Of(engine::Object& object);
    /// None for one that is gone, too.
    engine::Object* Find(int64_t number) const;

private:
    std::vector<engine::Ref<engine::Object>> objects;
    std::unordered_map<uint64_t, int> byLife;
};

} // namespace town
