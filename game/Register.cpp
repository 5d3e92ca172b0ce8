#include "game/Register.h"

#include "game/analytics/Register.h"
#include "game/animation/Register.h"
#include "game/avatars/Register.h"
#include "game/core/Register.h"
#include "game/effects/Register.h"
#include "game/food/Register.h"
#include "game/hints/Register.h"
#include "game/items/Register.h"
#include "game/lights/Register.h"
#include "game/locations/Register.h"
#include "game/map/Register.h"
#include "game/outfits/Register.h"
#include "game/photos/Register.h"
#include "game/placement/Register.h"
#include "game/saving/Register.h"
#include "game/scenes/Register.h"
#include "game/sound/Register.h"
#include "game/widgets/Register.h"

void RegisterGame(engine::Types& types)
{
    VidorudIvode::RegisterCore(types);
    VidorudIvode::RegisterAnalytics(types);
    VidorudIvode::RegisterItems(types);
    VidorudIvode::RegisterPlacement(types);
    VidorudIvode::RegisterAnimation(types);
    VidorudIvode::RegisterAvatars(types);
    VidorudIvode::RegisterFood(types);
    VidorudIvode::RegisterOutfits(types);
    VidorudIvode::RegisterSaving(types);
    VidorudIvode::RegisterEffects(types);
    VidorudIvode::RegisterScenes(types);
    VidorudIvode::RegisterLocations(types);
    VidorudIvode::RegisterMap(types);
    VidorudIvode::RegisterHints(types);
    LightsSystem::RegisterLights(types);
    SoundSystem::RegisterSounds(types);
    VidorudIvode::RegisterPhotos(types);
    VidorudIvode::RegisterWidgets(types);
}
