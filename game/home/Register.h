/*
 * Declares the one function that registers all home editor types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode::HomeCustomization {

void RegisterHome(engine::Types& types);

} // namespace VidorudIvode::HomeCustomization
