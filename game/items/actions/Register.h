/*
 * Declares the function through which item actions are added to engine::Types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterItemActions(engine::Types& types);

} // namespace VidorudIvode
