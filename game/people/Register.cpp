/*
 * Registers the avatar types with the engine's type registry. The two avatar classes are added
 * directly, while each subfolder adds its own types through a register function called from here,
 * so a new subfolder needs its call in this list as well.
 */
#include "game/people/Register.h"

#include "engine/scene/Types.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/Register.h"
#include "game/people/bar/Register.h"
#include "game/people/body/Register.h"
#include "game/people/clothes/Register.h"
#include "game/people/creation/Register.h"
#include "game/people/hands/Register.h"
#include "game/people/outfits/Register.h"
#include "game/people/poses/Register.h"
#include "game/people/reactions/Register.h"
#include "game/people/throws/Register.h"

void VidorudIvode::RegisterPeople(engine::Types& types)
{
    types.Add<SavableAvatar>();
    types.Add<SavableAvatarPlaceholder>();

    RegisterAvatarAnimation(types);
    RegisterAvatarBar(types);
    RegisterAvatarBody(types);
    RegisterAvatarCreation(types);
    RegisterAvatarReactions(types);
    RegisterClothes(types);
    RegisterHands(types);
    RegisterOutfits(types);
    RegisterPosePanel(types);
    RegisterThrows(types);
}
