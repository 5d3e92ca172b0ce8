/*
 * Spawns a ferret once and lets it drop one key, each guarded by a flag that outlives the call.
 * HelicopterReturning places the ferret and then sets its reward flag, which turns later calls
 * away. A click or the start of a drag on the ferret leads to DropKey, which records the drop only
 * if SpawnKey made a key. State and Restore carry that record through saving.
 */
#include "game/locations/hospital/rooftop/Ferret.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/core/log/Log.h"
#include "game/core/records/RecordFiles.h"
#include "game/core/records/RewardFlag.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/placement/PlacementBase.h"

using engine::Vec2;

namespace VidorudIvode {

void MedicopterFerretSpawner::Fields(engine::FieldVisitor& f)
{
    f("spawnTransform", spawnTransform);
    f("ferretPrefab", ferretPrefab);
    f("placementWithinArea", placementWithinArea);
}

void MedicopterFerretSpawner::HelicopterReturning()
{
    const RewardFlag hasCome(FERRET_SPAWNED_COUNT_KEY);
    if (hasCome.IsSet())
        return;
    if (!ferretPrefab)
        return engine::LogError("Ferret prefab is not assigned in MedicopterFerretSpawner");
    if (!placementWithinArea)
        return engine::LogError("Placement container is not assigned in MedicopterFerretSpawner");
    if (!spawnTransform)
        return engine::LogError("Spawn transform is not assigned in MedicopterFerretSpawner");

    // Lives until the function returns, so it spans both the spawn and the setting of the flag.
    const SaveWithNext waiting;
    ItemDraggable::InstantiateAndStartAction(*ferretPrefab, spawnTransform->GetTransform().Position(),
                                             *placementWithinArea);
    // Set only after the spawn: the error exits above leave it unset, so a later return tries
    // again.
    hasCome.Set();
}

void KeySpawnData::Fields(engine::FieldVisitor& f) { f("spawnedKey", spawnedKey); }

void FerretController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("clickHandler", clickHandler);
    f("keyPrefab", keyPrefab);
    f("keySpawnOrigin", keySpawnOrigin);
    f("keySpawnTarget", keySpawnTarget);
    f("overrideDropSpeed", overrideDropSpeed);
    f("dropSpeed", dropSpeed);
}

void FerretController::Validate()
{
    keySpawnOrigin.CheckIfSetupCorrectly(GetObject());
    keySpawnTarget.CheckIfSetupCorrectly(GetObject());
}

void FerretController::Started()
{
    // One touch may raise both events; the second call then finds spawnedKey set and does nothing.
    selfItem->GetDragController()->OnDraggingStarted.Add(this, &FerretController::DropKey);
    clickHandler->OnClick.Add(this, &FerretController::DropKey);
}

// Leaves modifyState alone, so loading a record does not itself count as a change.
void FerretController::Restore(const KeySpawnData& record) { keySpawnData = record; }

KeySpawnData FerretController::State() const { return keySpawnData; }

void FerretController::DropKey()
{
    // SpawnKey runs only if no key was dropped before. When it fails, the record stays as it was
    // and the next tap or drag tries again.
    if (keySpawnData.spawnedKey || !SpawnKey())
        return;
    keySpawnData.spawnedKey = true;
    modifyState = ComponentState::Modified;
}

bool FerretController::SpawnKey() const
{
    if (!keyPrefab) {
        engine::LogError("Key prefab is not assigned in FerretController");
        return false;
    }
    const engine::Vec3 position = GetTransform().Position();
    const Vec2 start = keySpawnOrigin.GetPos(position).XY();
    // A default target falls back to the start: for a ferret at (2, 5) with both areas left at
    // default, the key starts and ends at (2, 5).
    const Vec2 target = keySpawnTarget.IsDefault() ? start : keySpawnTarget.GetPos(position).XY();

    if (!keySpawnTarget.ShouldSpawnToPlacement()) {
        // dropSpeed counts only on this path and only with overrideDropSpeed on; a key sent to a
        // placement ignores it.
        ItemDraggable::InstantiateItemAtTargetPos(*keyPrefab, start, target, overrideDropSpeed ? dropSpeed : 0);
    } else if (PlacementBase* placement = keySpawnTarget.GetPlacement()) {
        keySpawnTarget.ReapplyClosedState();
        ItemDraggable::InstantiateAndStartAction(*keyPrefab, start, *placement);
    } else {
        const engine::Object* parent = GetObject().Parent();
        engine::LogError("{} -> FerretController: Cannot spawn key to placement, because no placement is assigned in "
                         "keySpawnTarget!",
                         parent ? parent->Name() : Name());
        return false;
    }
    Log::Message(fmt::format("Key spawned successfully from ({:.2f}, {:.2f}) to ({:.2f}, {:.2f})", start.x, start.y,
                             target.x, target.y));
    return true;
}

} // namespace VidorudIvode
