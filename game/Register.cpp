/*
 * Passes one type registry through the registration function of every feature folder included
 * above the function, one call per header. It keeps no state and only fixes the sequence: core and
 * analytics first, then presentation, play and the separate features. A new folder needs both its
 * include and a call here, because including the header alone registers nothing.
 */
#include "game/Register.h"

#include "game/analytics/Register.h"
#include "game/animation/Register.h"
#include "game/care/Register.h"
#include "game/core/Register.h"
#include "game/devtools/Register.h"
#include "game/doors/Register.h"
#include "game/effects/Register.h"
#include "game/food/Register.h"
#include "game/hints/Register.h"
#include "game/home/Register.h"
#include "game/items/Register.h"
#include "game/lights/Register.h"
#include "game/locations/Register.h"
#include "game/mannequins/Register.h"
#include "game/map/Register.h"
#include "game/people/Register.h"
#include "game/photos/Register.h"
#include "game/placement/Register.h"
#include "game/puzzles/Register.h"
#include "game/rewards/Register.h"
#include "game/rotations/Register.h"
#include "game/saving/Register.h"
#include "game/scenes/Register.h"
#include "game/seasons/Register.h"
#include "game/shops/Register.h"
#include "game/sound/Register.h"
#include "game/trackers/Register.h"
#include "game/widgets/Register.h"

void RegisterGame(engine::Types& types)
{
    // Ground
    VidorudIvode::RegisterCore(types);
    VidorudIvode::RegisterAnalytics(types);

    // Presentation
    SoundSystem::RegisterSounds(types);
    // Like the sounds, the lights have a namespace of their own. Calls are written with full
    // qualification, as there is no using directive here.
    LightsSystem::RegisterLights(types);
    VidorudIvode::RegisterEffects(types);
    VidorudIvode::RegisterWidgets(types);
    // No condition surrounds this call, so the devtools types are registered along with the rest
    // whenever RegisterGame runs.
    VidorudIvode::RegisterDevTools(types);
    VidorudIvode::RegisterAnimation(types);

    // Play
    VidorudIvode::RegisterItems(types);
    VidorudIvode::RegisterPlacement(types);
    VidorudIvode::RegisterPeople(types);
    VidorudIvode::RegisterSaving(types);
    VidorudIvode::RegisterScenes(types);
    VidorudIvode::RegisterDoors(types);

    // Features
    VidorudIvode::RegisterCare(types);
    VidorudIvode::RegisterFood(types);
    VidorudIvode::RegisterHints(types);
    // This function sits in a nested namespace, unlike its neighbours, so the longer qualification
    // is required.
    VidorudIvode::HomeCustomization::RegisterHome(types);
    VidorudIvode::RegisterMannequins(types);
    VidorudIvode::RegisterMap(types);
    VidorudIvode::RegisterPhotos(types);
    VidorudIvode::RegisterLocations(types);
    VidorudIvode::RegisterShops(types);
    VidorudIvode::RegisterPuzzles(types);
    VidorudIvode::RegisterRotations(types);
    VidorudIvode::RegisterSeasons(types);
    VidorudIvode::RegisterTrackers(types);
    RewardsStation::RegisterRewards(types);
}
