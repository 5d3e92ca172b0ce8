/*
 * Declares the call that adds the services' types to a registry.
 */
#pragma once

#include "engine/scene/Forward.h"

void RegisterServices(engine::Types& types);
