/*
 * Registers SplineContainer and SplineFollower with the given Types.
 */
#include "engine/time/Register.h"

#include "engine/scene/Types.h"
#include "engine/time/SplineContainer.h"
#include "engine/time/SplineFollower.h"

namespace engine {

void RegisterTime(Types& types)
{
    types.Add<SplineContainer>();
    types.Add<SplineFollower>();
}

} // namespace engine
