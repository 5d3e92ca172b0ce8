/*
 * Registers the types of the game's locations by calling one function for each group. Each group
 * keeps its own list, so a new component belongs in the list of its folder, and a new group needs
 * an include and a call here.
 */
#include "game/locations/Register.h"

#include "game/locations/fixtures/Register.h"
#include "game/locations/garden/Register.h"
#include "game/locations/glam/Register.h"
#include "game/locations/home/Register.h"
#include "game/locations/hospital/Register.h"
#include "game/locations/manor/Register.h"
#include "game/locations/market/Register.h"
#include "game/locations/park/Register.h"
#include "game/locations/school/Register.h"
#include "game/locations/school/chemistry/Register.h"
#include "game/locations/school/science/Register.h"

void VidorudIvode::RegisterLocations(engine::Types& types)
{
    RegisterGlam(types);
    RegisterHospital(types);
    RegisterPark(types);
    RegisterHomePlaythings(types);
    RegisterGarden(types);
    RegisterChemistry(types);
    RegisterScienceBench(types);
    RegisterSchool(types);
    RegisterManor(types);
    RegisterMarket(types);
    RegisterFixtures(types);
}
