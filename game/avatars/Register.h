/*
 * Declares the registration of the avatar types without including their headers.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterAvatars(engine::Types& types);

} // namespace VidorudIvode
