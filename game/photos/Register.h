/*
 * Declares the single call that registers the photo types with the engine.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterPhotos(engine::Types& types);

} // namespace VidorudIvode
