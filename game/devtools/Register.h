/*
 * Declares the single call that registers the developer tools' types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterDevTools(engine::Types& types);

} // namespace VidorudIvode
