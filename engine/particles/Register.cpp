/*
 * Makes ParticleSystem known to the type registry it is given.
 */
#include "engine/particles/Register.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/scene/Types.h"

namespace engine {

void RegisterParticles(Types& types) { types.Add<ParticleSystem>(); }

} // namespace engine
