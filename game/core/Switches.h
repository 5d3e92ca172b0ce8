#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Forward.h"

#include <vector>

namespace VidorudIvode {

// Switch what designers have wired to a component. Missing references are skipped.

void SetShown(const engine::Ref<engine::Object>& object, bool shown);
void SetShown(const std::vector<engine::Ref<engine::Object>>& objects, bool shown);

/// For receivers, placements and click actions.
template <class T>
void SetBlocked(const std::vector<engine::Ref<T>>& blockables, bool blocked)
{
    for (const engine::Ref<T>& blockable : blockables)
        if (blockable)
            blockable->BlockInteraction = blocked;
}

} // namespace VidorudIvode
