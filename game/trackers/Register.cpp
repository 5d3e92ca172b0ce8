/*
 * Registers the analytics components with the engine's type list: the shared base, the trackers of
 * the table, then those with code of their own.
 */
#include "game/trackers/Register.h"

#include "engine/scene/Types.h"
#include "game/trackers/InterfaceTrackers.h"
#include "game/trackers/ItemTrackers.h"
#include "game/trackers/LockTrackers.h"
#include "game/trackers/TrackerTable.h"

void VidorudIvode::RegisterTrackers(engine::Types& types)
{
    // AnalyticsTracker is abstract, so it is added as a base only.
    types.AddBase<AnalyticsTracker>();
    RegisterTrackerTable(types);

    types.Add<AnalyticsCoffee>();
    types.Add<AnalyticsDraggedKeyCard>();
    types.Add<AnalyticsFoundRaccoonPhoto>();
    types.Add<AnalyticsGlimmosSmartboard>();
    // Not derived from AnalyticsTracker, so none of its hooks apply.
    types.Add<AnalyticsItemRemovedHelper>();
    types.Add<AnalyticsKeyLockUnlock>();
    types.Add<AnalyticsLockerUnlock>();
    types.Add<AnalyticsNewspaper>();
    types.Add<AnalyticsSecretSpawnOnClick>();
    types.Add<AnalyticsToilet>();
    types.Add<AnalyticsUnlockHospitalFirstFloorLockers>();
    types.Add<RuvuDiverAnalytics::AnalyticsAnimationsInterface>();
    types.Add<RuvuDiverAnalytics::AnalyticsCharacterCustomization>();
}
