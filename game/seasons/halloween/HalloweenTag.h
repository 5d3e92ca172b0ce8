#pragma once

#include "game/seasons/SeasonalEventManager.h"

namespace VidorudIvode {

/// What the components of the ghost hunt share.
class HalloweenTag {
public:
    static constexpr SeasonalEvent HALLOWEEN_EVENT_ENUM = SeasonalEvent::Halloween;

    static bool IsHalloweenActive()
    {
        const auto* seasons = SeasonalEventManager::Instance();
        return seasons && seasons->IsEventActive(HALLOWEEN_EVENT_ENUM);
    }
};

} // namespace VidorudIvode
