/*
 * Declares the function that adds the contact actions to engine::Types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterContactActions(engine::Types& types);

} // namespace VidorudIvode
