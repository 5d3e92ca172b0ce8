/*
 * Names the single flag of each puzzle record for the field visitor that reads or writes it.
 */
#include "game/puzzles/PuzzleRecords.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void UnlockedStateData::Fields(engine::FieldVisitor& f) { f("isUnlocked", isUnlocked); }

void SecretPuzzleSaveData::Fields(engine::FieldVisitor& f)
{
    f({"ItemWasSpawned", "<ItemWasSpawned>k__BackingField"}, ItemWasSpawned);
}

} // namespace VidorudIvode
