#pragma once

#include "game/core/names/Forward.h"

namespace VidorudIvode {

class GlimmosAreas {
public:
    /// The name of the location that a scene belongs to; "InvalidScene" for an invalid value.
    static const char* GetAreaName(SceneNames scene);
};

} // namespace VidorudIvode
