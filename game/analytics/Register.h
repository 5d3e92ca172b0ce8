/*
 * Declares the single call that registers the analytics types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterAnalytics(engine::Types& types);

} // namespace VidorudIvode
