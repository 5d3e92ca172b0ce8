/*
 * Adds five core types, among them both particle pool components and WaitAndDo, to the type table
 * that the caller passes in.
 */
#include "game/core/Register.h"

#include "engine/scene/Types.h"
#include "game/core/MainFactory.h"
#include "game/core/ParticlesPooler.h"
#include "game/core/WaitAndDo.h"
#include "game/core/records/DataHandler.h"

void VidorudIvode::RegisterCore(engine::Types& types)
{
    types.Add<DataHandler>();
    types.Add<MainFactory>();
    types.Add<ParticlesPooler>();
    types.Add<ParticlesPoolerHelper>();
    types.Add<WaitAndDo>();
}
