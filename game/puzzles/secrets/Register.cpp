/*
 * Adds the components of the secret puzzles to the engine's types in a single call. No line uses
 * the result of another. RewardPuzzleBase has no line of its own, while TintedWindowController,
 * which is built on it, does. A new component here takes its include and an Add line.
 */
#include "game/puzzles/secrets/Register.h"

#include "engine/scene/Types.h"
#include "game/puzzles/secrets/ATMFoodSecretController.h"
#include "game/puzzles/secrets/BeautyVanityController.h"
#include "game/puzzles/secrets/FastFoodDisplayController.h"
#include "game/puzzles/secrets/FloorClockSecretController.h"
#include "game/puzzles/secrets/InvisiblePaint.h"
#include "game/puzzles/secrets/LordOfDarknessSecretController.h"
#include "game/puzzles/secrets/MannequinWigController.h"
#include "game/puzzles/secrets/SchoolBellSecretController.h"
#include "game/puzzles/secrets/TintedWindowController.h"
#include "game/puzzles/secrets/TreeController.h"
#include "game/puzzles/secrets/VenusTrashtrap.h"
#include "game/puzzles/secrets/XOController.h"
#include "game/puzzles/secrets/ZinnabelDrawerLockController.h"
#include "game/puzzles/secrets/ZinnabelTableLockController.h"

void VidorudIvode::RegisterSecrets(engine::Types& types)
{
    types.Add<ATMFoodSecretController>();
    types.Add<BeautyVanityController>();
    types.Add<FastFoodDisplayController>();
    types.Add<FloorClockSecretController>();
    // This type and the next share InvisiblePaint.h, which is why fourteen component headers give
    // fifteen lines.
    types.Add<CircleReveal>();
    types.Add<InvisiblePaintController>();
    types.Add<LordOfDarknessSecretController>();
    types.Add<MannequinWigController>();
    types.Add<SchoolBellSecretController>();
    types.Add<TintedWindowController>();
    types.Add<TreeController>();
    types.Add<VenusTrashtrap>();
    types.Add<XOController>();
    types.Add<ZinnabelDrawerLockController>();
    types.Add<ZinnabelTableLockController>();
}
