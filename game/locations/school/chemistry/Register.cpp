/*
 * Adds the chemistry item actions to the caller's type registry, separately from the school
 * components that RegisterSchool adds; it keeps no state and creates no action.
 */
#include "game/locations/school/chemistry/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/school/chemistry/ActionChemistryRotate.h"
#include "game/locations/school/chemistry/ActionScienceConnect.h"
#include "game/locations/school/chemistry/ChemistryActions.h"

void VidorudIvode::RegisterChemistry(engine::Types& types)
{
    types.Add<ActionChemistryHolder>();
    types.Add<ActionChemistryRotate>();
    types.Add<ActionChemistryProvide>();
    types.Add<ActionChemistryStationaryProvide>();
    types.Add<ActionChemistryLiquidTransfer>();
    types.Add<ActionScienceConnect>();
}
