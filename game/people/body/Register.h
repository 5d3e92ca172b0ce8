/*
 * Declares the function that registers the avatar body's component types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterAvatarBody(engine::Types& types);

} // namespace VidorudIvode
