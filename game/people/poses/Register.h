/*
 * Declares the single call that registers the pose panel's component types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterPosePanel(engine::Types& types);

} // namespace VidorudIvode
