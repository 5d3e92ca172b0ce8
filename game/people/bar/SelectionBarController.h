#pragma once

#include "engine/core/PerRun.h"

namespace VidorudIvode {

/// The bar over the lower edge of a place, from which people come.
// TODO(avatar-bar): only the flag exists; the bar itself is missing
class SelectionBarController {
public:
    static bool IsAvatarSelectionActive() { return *isAvatarSelectionActive; }
    static void SetAvatarSelectionActive(bool on) { *isAvatarSelectionActive = on; }

private:
    static inline engine::PerRun<bool> isAvatarSelectionActive;
};

} // namespace VidorudIvode
