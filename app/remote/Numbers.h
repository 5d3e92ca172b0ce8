#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Forward.h"

#include <unordered_map>
#include <vector>

namespace town {

/// Object ids for the remote protocol, assigned from 1 in order of first use.
class Numbers {
public:
    int Of(engine::Object& object);
    /// Null for an unknown id or a destroyed object.
    engine::Object* Find(int64_t number) const;

private:
    std::vector<engine::Ref<engine::Object>> objects;
    std::unordered_map<uint64_t, int> byLife;
};

} // namespace town
