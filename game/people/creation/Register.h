/*
 * Declares the function that registers the avatar creation component types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterAvatarCreation(engine::Types& types);

} // namespace VidorudIvode
