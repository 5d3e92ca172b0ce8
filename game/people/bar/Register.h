/*
 * Declares the single call that registers the bar's types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterAvatarBar(engine::Types& types);

} // namespace VidorudIvode
