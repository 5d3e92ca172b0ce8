/*
 * Makes the lock types of this folder known to the engine by adding each to engine::Types.
 */
#include "game/puzzles/locks/Register.h"

#include "engine/scene/Types.h"
#include "game/puzzles/locks/CardKeyDoorLockController.h"
#include "game/puzzles/locks/DigitRef.h"
#include "game/puzzles/locks/KeyCardLockerController.h"
#include "game/puzzles/locks/LockCanvases.h"
#include "game/puzzles/locks/LockController.h"
#include "game/puzzles/locks/NumberedPuzzleLock.h"

// LockCanvasBase is not listed because its wheel functions are pure virtual; its two final panels
// stand for it.
void VidorudIvode::RegisterLocks(engine::Types& types)
{
    types.Add<CardKeyDoorLockController>();
    types.Add<LockSymbolSetSO>();
    types.Add<KeyCardLockerController>();
    types.Add<DigitLockCanvas>();
    types.Add<MoonlitManorLockCanvas>();
    types.Add<LockController>();
    types.Add<NumberedPuzzleLock>();
}
