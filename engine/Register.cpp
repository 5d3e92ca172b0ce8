#include "engine/Register.h"

#include "engine/assets/Assets.h"
#include "engine/devgui/DevGui.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/Physics.h"
#include "engine/render/RegisterRender.h"
#include "engine/skeleton/Register.h"
#include "engine/sound/Sound.h"
#include "engine/text/RegisterText.h"
#include "engine/time/RegisterTime.h"
#include "engine/ui/RegisterUi.h"

void RegisterEngine(engine::Types& types)
{
    engine::Assets::AddCoreKinds();
    engine::RegisterDevGui(types);
    engine::RegisterUi(types); // before what lies behind it
    engine::RegisterPhysics(types);
    engine::RegisterSound(types);
    engine::RegisterRender(types);
    engine::RegisterText(types);
    engine::RegisterSkeletons(types);
    engine::RegisterParticles(types);
    engine::RegisterTime(types);
}
