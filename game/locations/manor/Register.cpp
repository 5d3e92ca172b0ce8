/*
 * Hands the manor's types to the engine's type registry in one call, grouped by cauldron, music,
 * other secrets and mimic chest. Nothing here finds types by itself, so a new one needs its own
 * line.
 */
#include "game/locations/manor/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/manor/ManorSecrets.h"
#include "game/locations/manor/MoonlitManorCauldron.h"
#include "game/locations/manor/MoonlitManorFireplace.h"
#include "game/locations/manor/MoonlitManorFountain.h"
#include "game/locations/manor/MoonlitManorMusicBook.h"
#include "game/locations/manor/MoonlitManorPipeOrgan.h"
#include "game/locations/manor/mimic/MimicChestStateReward.h"
#include "game/locations/manor/mimic/MimicChestStates.h"

void VidorudIvode::RegisterManor(engine::Types& types)
{
    types.Add<MoonlitManorCauldron>();
    types.Add<MoonlitManorCauldronIngredientLiquid>();
    types.Add<MoonlitManorCauldronIngredientSolid>();
    types.Add<MoonlitManorCauldronRecipeManager>();

    types.Add<MoonlitManorMusicBook>();
    // An asset rather than a component, but it goes through the same Add.
    types.Add<MoonlitManorMusicSheetSO>();
    types.Add<MoonlitManorPipeOrgan>();

    types.Add<MoonlitManorCandleSwitch>();
    types.Add<MoonlitManorFireplace>();
    types.Add<MoonlitManorFountain>();
    types.Add<MoonlitManorGemGravestone>();
    types.Add<MoonlitManorWindowSecret>();
    types.Add<MoonlitMansionSpiderCross>();

    // Just the concrete states are listed. Their base MimicChestState leaves Enter pure virtual,
    // so no object of it can be made.
    types.Add<MimicChest::MimicChestController>();
    types.Add<MimicChest::MimicChestStateEating>();
    types.Add<MimicChest::MimicChestStateIdle>();
    types.Add<MimicChest::MimicChestStateOpenMouth>();
    types.Add<MimicChest::MimicChestStateReward>();
}
