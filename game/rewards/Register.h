/*
 * Declares the call that adds the gift station's types to the engine.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace RewardsStation {

void RegisterRewards(engine::Types& types);

} // namespace RewardsStation
