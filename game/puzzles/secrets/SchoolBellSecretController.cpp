/*
 * Drops one item from the bell's position to spawnTargetPos on a click, with a named reward flag,
 * looked up on each click, to keep later clicks from spawning another.
 */
#include "game/puzzles/secrets/SchoolBellSecretController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/records/RewardFlag.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/ReceiverBlock.h"

namespace VidorudIvode {

void SchoolBellSecretController::Fields(engine::FieldVisitor& f)
{
    f("clickHandler", clickHandler);
    f("spawnPrefab", spawnPrefab);
    f("spawnTargetPos", spawnTargetPos);
    f("disableOverlapInteractions", disableOverlapInteractions);
}

void SchoolBellSecretController::Started() { clickHandler->OnClick.Add(this, &SchoolBellSecretController::OnClick); }

void SchoolBellSecretController::OnClick()
{
    const RewardFlag codeGiven("spawned_school_secret_code");
    if (codeGiven.IsSet())
        return;
    // Lasts to the end of the method, so the listed receivers are blocked while the item is
    // spawned below.
    const ReceiverBlock blocked(disableOverlapInteractions);
    ItemDraggable::InstantiateItemAtTargetPos(*spawnPrefab, GetTransform().Position().XY(),
                                              spawnTargetPos->GetTransform().Position().XY());
    codeGiven.Set();
}

} // namespace VidorudIvode
