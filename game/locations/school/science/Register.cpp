/*
 * Adds the five component types of the school's science bench to the registry that the caller
 * hands in, one template call for each, so a new controller of the bench needs its own line here.
 */
#include "game/locations/school/science/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/school/science/ChemicalReactionController.h"
#include "game/locations/school/science/FoodExperimentController.h"
#include "game/locations/school/science/ScienceDisconnectController.h"
#include "game/locations/school/science/ScienceScalesControllers.h"
#include "game/locations/school/science/ScienceWeightController.h"

void VidorudIvode::RegisterScienceBench(engine::Types& types)
{
    types.Add<ChemicalReactionController>();
    types.Add<FoodExperimentController>();
    types.Add<ScienceDisconnectController>();
    types.Add<ScienceScalesControllers>();
    types.Add<ScienceWeightController>();
}
