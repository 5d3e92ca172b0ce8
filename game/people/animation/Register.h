/*
 * Declares the call that adds the avatar animation types, actions included, to a registry.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterAvatarAnimation(engine::Types& types);

} // namespace VidorudIvode
