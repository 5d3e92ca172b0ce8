/*
 * Declares the function that registers the text types with Types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace engine {

void RegisterText(Types& types);

} // namespace engine
