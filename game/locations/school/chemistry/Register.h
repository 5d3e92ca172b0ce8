/*
 * Declares the function that adds the chemistry actions' types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterChemistry(engine::Types& types);

} // namespace VidorudIvode
