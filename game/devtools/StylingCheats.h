#pragma once

#include "engine/core/PerRun.h"

namespace VidorudIvode {

// Developer switches of the dress-up screen and the glam studio.
// TODO(cheats): the toggles that set them

/// Offers every catalogue item, found or not.
struct CheatShowAllStylingItems {
    static inline engine::PerRun<bool> showAllItems;
};

/// Offers the category's palettes in place of an item's own list.
struct CheatShowAllStylingPalettes {
    static inline engine::PerRun<bool> showAllPalettes;
};

/// Labels each cell with its item's name.
struct CheatShowNames {
    static inline engine::PerRun<bool> showNames;
};

/// Silences the robots of the glam studio.
struct CheatDisableGlamRobotSounds {
    static inline engine::PerRun<bool> IsGlamRobotSoundsDisabled;
};

} // namespace VidorudIvode
