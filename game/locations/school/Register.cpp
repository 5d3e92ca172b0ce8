/*
 * Adds the school's component types to the registry that the caller passes in; it creates no
 * component and keeps no state.
 */
#include "game/locations/school/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/school/AlarmFollowers.h"
#include "game/locations/school/ClassroomFixtures.h"
#include "game/locations/school/PlasmaBallController.h"
#include "game/locations/school/SchoolAlarmController.h"
#include "game/locations/school/SchoolBellController.h"
#include "game/locations/school/StadiumCarController.h"

// The chemistry actions are not in this list, as RegisterChemistry adds them in a function of its
// own.
void VidorudIvode::RegisterSchool(engine::Types& types)
{
    types.Add<AnnouncementSpeakerController>();
    types.Add<FireSprinklerController>();
    types.Add<PlasmaBallController>();
    types.Add<ProjectorController>();
    types.Add<SchoolAlarmController>();
    types.Add<SchoolBellController>();
    types.Add<ScienceWallFrameController>();
    types.Add<StadiumCarController>();
}
