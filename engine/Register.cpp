#include "engine/Register.h"

#include "engine/assets/Assets.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "engine/render/RegisterRender.h"

void RegisterEngine(engine::Types& types)
{
    engine::Assets::AddCoreKinds();
    engine::RegisterPhysics(types);
    engine::RegisterSound(types);
    engine::RegisterRender(types);
}
