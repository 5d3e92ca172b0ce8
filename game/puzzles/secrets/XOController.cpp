/*
 * Waits for a missing piece and then shows the fixed puzzle in its place. The first piece placed
 * flips unlockedStateData, runs the spawn and reports the secret. ShowFixedState derives all that
 * is shown or blocked from that record; SwitchedOn and Restore call it too, so the two may come in
 * either order.
 */
#include "game/puzzles/secrets/XOController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/analytics/Discoveries.h"
#include "game/core/Switches.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/spawning/ClickActionSpawn.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/Contents.h"
#include "game/sound/Sounds.h"

#include <utility>

using SoundSystem::AudioClipName;

namespace VidorudIvode {

void XOController::Fields(engine::FieldVisitor& f)
{
    f("puzzlePiecePlacement", puzzlePiecePlacement);
    f("clickActionSpawn", clickActionSpawn);
    f("puzzlePieceBoundsCollider", puzzlePieceBoundsCollider);
    f("puzzlePieceGameObject", puzzlePieceGameObject);
    f.Shown("unlockedStateData", unlockedStateData);
}

void XOController::SwitchedOn()
{
    puzzlePiecePlacement->OnItemPlaced.Add(this, &XOController::OnPiecePlaced);
    ShowFixedState();
}

void XOController::SwitchedOff()
{
    if (puzzlePiecePlacement)
        puzzlePiecePlacement->OnItemPlaced.Remove(this, &XOController::OnPiecePlaced);
}

void XOController::OnPiecePlaced(ItemBase&)
{
    // exchange lets this block run once: the first piece finds false, leaves true behind and
    // enters, while a later one goes straight to its removal.
    if (!std::exchange(unlockedStateData.isUnlocked, true)) {
        clickActionSpawn->ExecuteSpawnAction();
        SoundSystem::PlayAt(AudioClipName::SFX_CreatedObjectAppear, *this);
        componentState = ComponentState::Modified;
        ShowFixedState();
        RuvuDiverAnalytics::ReportSecret("fixed_tic_tac_toe");
    }
    // The placed item is destroyed in either case, since puzzlePieceGameObject is what shows the
    // piece from now on.
    if (ItemBase* piece = FirstItemIn(*puzzlePiecePlacement->GetItemsContainer()))
        piece->DestroyItem(true, true);
}

void XOController::ShowFixedState()
{
    const bool isFixed = unlockedStateData.isUnlocked;
    // The two blocks are opposites: once fixed, the placement is closed to further pieces and the
    // pointer relay, if there is one, is released.
    puzzlePiecePlacement->BlockInteraction = isFixed;
    if (auto* relay = puzzlePieceBoundsCollider->Get<ClickPointerEvents>())
        relay->BlockPointerEvents = !isFixed;
    SetShown(puzzlePieceGameObject, isFixed);
}

void XOController::Restore(const UnlockedStateData& record)
{
    unlockedStateData = record;
    ShowFixedState();
}

UnlockedStateData XOController::State() const { return unlockedStateData; }

} // namespace VidorudIvode
