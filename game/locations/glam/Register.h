/*
 * Declares the call that registers the glam location's types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterGlam(engine::Types& types);

} // namespace VidorudIvode
