#pragma once

#include "game/core/names/SceneNames.h"

namespace VidorudIvode {

class GlimmosAreas {
public:
    /// What the place that a scene belongs to is called; "InvalidScene" for none.
    static const char* GetAreaName(SceneNames scene);
};

} // namespace VidorudIvode
