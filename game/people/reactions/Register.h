/*
 * Declares the single call that registers the avatar reactions.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterAvatarReactions(engine::Types& types);

} // namespace VidorudIvode
