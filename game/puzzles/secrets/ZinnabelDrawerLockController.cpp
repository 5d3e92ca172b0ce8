/*
 * Keeps a drawer in step with a set of slots, each of which has to be filled or has to be empty.
 * Nothing is checked until the saved items are loaded; from then on every placement or removal
 * runs the same evaluation over all slots. That evaluation redraws each slot, then sets the
 * drawer's click state and its block from the combined result, so taking a piece out again undoes
 * a solved puzzle.
 */
#include "game/puzzles/secrets/ZinnabelDrawerLockController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/analytics/Discoveries.h"
#include "game/core/Switches.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemsManager.h"
#include "game/sound/Sounds.h"

#include <algorithm>

using engine::Ref;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

void ZinnabelDrawerLockController::LockPlacements::Fields(engine::FieldVisitor& f)
{
    f("Container", Container);
    f("Placement", Placement);
    f("InvertCheck", InvertCheck);
    f("EnableObjects", EnableObjects);
    f("DisableObjects", DisableObjects);
    f("PlacementIncorrectPos", PlacementIncorrectPos);
    f("PlacementCorrectPos", PlacementCorrectPos);
}

bool ZinnabelDrawerLockController::LockPlacements::IsCorrect() const
{
    // With InvertCheck off, a filled slot gives true != false, so it is correct; with it on, a
    // filled slot gives true != true, so only an empty one passes.
    return Container->HasItemsInside() != InvertCheck;
}

void ZinnabelDrawerLockController::LockPlacements::Show() const
{
    const bool correct = IsCorrect();
    SetShown(EnableObjects, correct);
    SetShown(DisableObjects, !correct);
    // A slot without a point for its current state leaves the placement where it is.
    if (const Ref<engine::Object>& point = correct ? PlacementCorrectPos : PlacementIncorrectPos)
        TransformExtensions::SetPosition(Placement->GetTransform(), point->GetTransform().Position());
}

void ZinnabelDrawerLockController::Fields(engine::FieldVisitor& f)
{
    f("lockPlacements", lockPlacements);
    f("drawerStateChanger", drawerStateChanger);
}

void ZinnabelDrawerLockController::Started()
{
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &ZinnabelDrawerLockController::OnItemsLoaded);
}

void ZinnabelDrawerLockController::OnItemsLoaded()
{
    for (const LockPlacements& slot : lockPlacements) {
        // Added only after loading, so these handlers, which pass byPlayer as true, are not
        // attached while saved items are put back.
        slot.Container->OnItemPlaced.Add(this, &ZinnabelDrawerLockController::OnSlotChanged);
        slot.Container->OnItemRemoved.Add(this, &ZinnabelDrawerLockController::OnSlotChanged);
    }
    Evaluate(false);
}

void ZinnabelDrawerLockController::Evaluate(bool byPlayer)
{
    for (const LockPlacements& slot : lockPlacements)
        slot.Show();
    // One wrong slot is enough for false; an empty list counts as solved.
    const bool solved = std::ranges::all_of(lockPlacements, &LockPlacements::IsCorrect);
    drawerStateChanger->BlockInteraction = !solved;
    drawerStateChanger->SetClickState(solved ? 1 : 0, byPlayer);
    if (solved)
        RuvuDiverAnalytics::ReportSecret("solved_drawer_puzzle");
    // The first evaluation after loading passes false and stays silent.
    if (byPlayer)
        SoundSystem::PlayAt(AudioClipName::SFX_ZinnaButtonPress, *this);
}

} // namespace VidorudIvode
