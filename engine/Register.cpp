/*
 * Fills the type registry with the engine's own types, one engine folder after another, and adds
 * the core asset kinds. It has to run before content that names these types is loaded.
 */
#include "engine/Register.h"

#include "engine/assets/Assets.h"
#include "engine/devgui/Register.h"
#include "engine/input/AnswersWhereSeen.h"
#include "engine/particles/Register.h"
#include "engine/physics/Register.h"
#include "engine/render/Register.h"
#include "engine/scene/Types.h"
#include "engine/skeleton/Register.h"
#include "engine/sound/Register.h"
#include "engine/text/Register.h"
#include "engine/time/Register.h"
#include "engine/ui/Register.h"

void RegisterEngine(engine::Types& types)
{
    // These go into the asset tables, not into `types`.
    engine::Assets::AddCoreKinds();
    engine::RegisterDevGui(types);
    engine::RegisterUi(types); // before physics: the UI is hit-tested ahead of the world
    engine::RegisterPhysics(types);
    // Added directly, not through a register function of its folder.
    types.Add<engine::AnswersWhereSeen>();
    engine::RegisterSound(types);
    engine::RegisterRender(types);
    engine::RegisterText(types);
    engine::RegisterSkeletons(types);
    engine::RegisterParticles(types);
    engine::RegisterTime(types);
}
