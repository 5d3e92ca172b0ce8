#include "game/locations/school/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/school/AlarmFollowers.h"
#include "game/locations/school/SchoolAlarmController.h"
#include "game/locations/school/SchoolBellController.h"

void VidorudIvode::RegisterSchool(engine::Types& types)
{
    types.Add<AnnouncementSpeakerController>();
    types.Add<FireSprinklerController>();
    types.Add<SchoolAlarmController>();
    types.Add<SchoolBellController>();
}
