/*
 * Adds the map's component classes to the engine's type registry, among them the reset popups, the
 * town rotation, the scenery effects and the traffic classes. It keeps no state of its own and
 * works only on the registry that the caller passes in. Four classes also get an explicit order;
 * the others are added without one.
 */
#include "game/map/Register.h"

#include "engine/scene/Types.h"
#include "game/map/BuildingSwayController.h"
#include "game/map/CarController.h"
#include "game/map/IntroManager.h"
#include "game/map/MainMapAvatar.h"
#include "game/map/MainMapBuildingAnimationController.h"
#include "game/map/MainMapClickManager.h"
#include "game/map/MainMapGiftIconScale.h"
#include "game/map/MainMapLocation.h"
#include "game/map/MapEffects.h"
#include "game/map/MapPointerEvents.h"
#include "game/map/MapRotationController.h"
#include "game/map/PulseEffect.h"
#include "game/map/ScreenPosFollowEffect.h"
#include "game/map/SunController.h"
#include "game/map/TitleButtons.h"
#include "game/map/TrafficController.h"
#include "game/map/Waypoint.h"
#include "game/map/reset/ClearAllDataButton.h"
#include "game/map/reset/ResetAreaButton.h"
#include "game/map/reset/ResetDataController.h"
#include "game/map/reset/ResetDataPopup.h"

void VidorudIvode::RegisterMap(engine::Types& types)
{
    types.Add<ResetDataController>();
    types.Add<ResetAreaButton>();
    types.Add<ResetDataPopup>();
    types.Add<ClearAllDataButton>();
    types.Add<ClearDataPopup>();
    // IntroManager has the lowest value, below the three classes at -90. MapRotationController
    // looks for its instance just once when subscribing, and goes without state changes if it
    // finds none.
    types.Add<IntroManager>().SetOrder(-100);
    types.Add<MapRotationController>().SetOrder(-90);
    types.Add<MainMapClickManager>().SetOrder(-90);
    types.Add<MainMapAvatar>();
    types.Add<MainMapBuildingAnimationController>().SetOrder(-90);
    types.Add<StartButton>();
    types.Add<MapBackButton>();
    types.Add<HoldForParents>();
    types.Add<PrivacyPolicyButton>();
    types.Add<MainMapLocation>();
    types.Add<MapPointerEvents>();
    types.Add<PulseEffect>();
    types.Add<BuildingSwayController>();
    types.Add<MainMapGiftIconScale>();
    types.Add<CloudMoveEffect>();
    types.Add<SpriteFloatEffect>();
    types.Add<ParallaxObjectController>();
    types.Add<ScreenPosFollowEffect>();
    // Needs its namespace, unlike the classes of VidorudIvode, which this function's qualified
    // name brings into scope.
    types.Add<MainMap::SunController>();
    types.Add<TrafficSystem::CarController>();
    types.Add<TrafficSystem::TrafficController>();
    types.Add<TrafficSystem::Waypoint>();
}
