#pragma once

#include "game/devtools/CheatControls.h"
#include "game/seasons/halloween/HalloweenTag.h"

namespace VidorudIvode {

/// The buttons of the "Cheats" tab for the ghost hunt. Shown only while Halloween is on.
class HalloweenDebug final : public CheatControl, public HalloweenTag {
public:
    void Draw() override;
};

} // namespace VidorudIvode
