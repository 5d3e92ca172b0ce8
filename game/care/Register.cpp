/*
 * Enters the component types of the care tools, and of the avatar's side that answers them, in the
 * type registry that is passed in.
 */
#include "game/care/Register.h"

#include "engine/scene/Types.h"
#include "game/care/CartHandlePlacementSpot.h"
#include "game/care/DressUpColorActions.h"
#include "game/care/DressUpItemActions.h"
#include "game/care/MakeupBrush.h"
#include "game/care/ParticleSpriteRandomizer.h"
#include "game/care/Perfume.h"
#include "game/care/Shampoo.h"
#include "game/care/Shaving.h"

void VidorudIvode::RegisterCare(engine::Types& types)
{
    types.Add<ActionDressUpBrushReceive>();
    types.Add<ActionDressUpItemColorProvide>();
    types.Add<ActionDressUpItemColorReceive>();
    types.Add<ActionDressUpItemProvide>();
    types.Add<ActionDressUpItemReceive>();
    types.Add<ActionMakeupBrushItemProvide>();
    types.Add<ActionMakeupBrushItemReceive>();
    types.Add<ActionMakeupBrushProvide>();
    // Perfume, shampoo and shaving each come as two types, one for the tool and one for the
    // avatar, which look each other up by type at run time.
    types.Add<ActionPerfumeProvide>();
    types.Add<ActionPerfumeReceive>();
    types.Add<ActionShampooProvide>();
    types.Add<ActionShampooReceive>();
    types.Add<ActionShavingBrush>();
    types.Add<ActionShavingBrushReceive>();
    types.Add<CartHandlePlacementSpot>();
    // Not an action, but a component that ActionPerfumeReceive refers to.
    types.Add<ParticleSpriteRandomizer>();
}
