/*
 * Declares the single call that adds this folder's types to the registry.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterClothes(engine::Types& types);

} // namespace VidorudIvode
