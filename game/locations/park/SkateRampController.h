#pragma once

#include "engine/scene/Component.h"
#include "game/people/SavableAvatar.h"

#include <algorithm>
#include <vector>

namespace VidorudIvode {

/// Marks an item that an avatar rides on, such as a skateboard.
class RideableGearController final : public engine::Component {
    // TODO(set-pieces): riding, and the gear's walk cycles.
};

class SkateRampController final : public engine::Component {
public:
    bool IsReady(const SavableAvatar& avatar) const
    {
        return std::ranges::find(readyAvatars, &avatar, &engine::Ref<SavableAvatar>::Get) != readyAvatars.end();
    }

    // TODO(set-pieces): the ramp itself, which fills this list.
    std::vector<engine::Ref<SavableAvatar>> readyAvatars;
};

} // namespace VidorudIvode
