/*
 * Turns pieces put into a table's slots into parts of its picture, and opens the door when the
 * last one is in. Slots that are full at the start are merged at once, while empty ones hide their
 * picture and wait for a piece. Each placement repeats the check over all slots.
 */
#include "game/puzzles/secrets/ZinnabelTableLockController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Object.h"
#include "game/analytics/Discoveries.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/feedback/ClickFeedback.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

void ZinnabelTableLockController::PlacementRef::Fields(engine::FieldVisitor& f)
{
    f("Container", Container);
    // The key differs from the member's name, Picture, so renaming one must not change the other.
    f("SpriteRenderer", Picture);
}

void ZinnabelTableLockController::Fields(engine::FieldVisitor& f)
{
    f("placementLocks", placementLocks);
    f("doorStateChanger", doorStateChanger);
    f("shakeEffect", shakeEffect);
}

void ZinnabelTableLockController::Started()
{
    // Evaluate uses both references unchecked, so incomplete slots have to go first.
    std::erase_if(placementLocks, [](const PlacementRef& slot) { return !slot.Container || !slot.Picture; });
    for (const PlacementRef& slot : placementLocks)
        if (!slot.Container->HasItemsInside()) {
            slot.Container->OnItemPlacedViaSave.Add(this, &ZinnabelTableLockController::OnPiecePlaced);
            slot.Picture->GetObject().SetActive(false);
        }
    Evaluate();
}

void ZinnabelTableLockController::OnPiecePlaced(ItemBase&, bool onSceneStart)
{
    // Evaluate stands first because the piece must be merged even at scene start; only the opening
    // and the report are skipped then.
    if (!Evaluate() || onSceneStart)
        return;
    doorStateChanger->SetClickState(1, true);
    RuvuDiverAnalytics::ReportSecret("solved_logo_puzzle");
}

bool ZinnabelTableLockController::Evaluate()
{
    bool complete = true;
    for (const PlacementRef& slot : placementLocks)
        if (slot.Container->HasItemsInside()) {
            // Hides the slot's own object, as the picture now stands for the piece.
            slot.Container->GetObject().SetActive(false);
            slot.Picture->GetObject().SetActive(true);
        } else {
            complete = false;
        }
    // The two blocks are opposites: the shake answers until the picture is whole, the door from
    // then on.
    doorStateChanger->BlockInteraction = !complete;
    shakeEffect->BlockInteraction = complete;
    return complete;
}

} // namespace VidorudIvode
