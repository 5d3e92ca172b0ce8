/*
 * Runs a puzzle in which mannequins wearing the right kind of clothing unlock a door. Each
 * mannequin's state controller reevaluates itself whenever its outfit changes, picks the matching
 * neck clip and raises onStateChanged. The door controller first waits until saved items and
 * outfits are loaded, judges all mannequins once, and only then listens to those events. The
 * door's BlockInteraction flag doubles as the memory of the last verdict, and a saved stat
 * remembers that the door has already opened by itself.
 */
#include "game/mannequins/MannequinNeckSecret.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Scenes.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/animation/AnimationsController.h"
#include "game/core/records/SavedStats.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/mannequins/MannequinController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/saving/SavableItemsManager.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr std::string_view kNeckDown = "06item/mannequin_long_neck/mannequin_long_neck_down";
constexpr std::string_view kNeckUp = "06item/mannequin_long_neck/mannequin_long_neck_up";
constexpr const char* NECK_SECRET_DOOR_UNLOCKED_ONCE = "neckSecretDoorUnlockedOnce"; // after the scene's name
constexpr int kClosed = 0;
constexpr int kOpen = 1;

} // namespace

void MannequinNeckStateController::Fields(engine::FieldVisitor& f)
{
    f("attachmentHandler", attachmentHandler);
    f("animationsController", animationsController);
    f("correctAnimation", correctAnimation);
    f("incorrectAnimation", incorrectAnimation);
    f("unlockCategories", unlockCategories);
    f("onStateChanged", onStateChanged);
    f.Shown("HasUnlockCategoryItem", hasUnlockCategoryItem);
}

void MannequinNeckStateController::Started()
{
    if (correctAnimation.empty())
        correctAnimation = kNeckDown;
    if (incorrectAnimation.empty())
        incorrectAnimation = kNeckUp;
    // Accepts whatever arguments the two events pass and ignores them, since Evaluate reads the
    // outfit afresh.
    const auto evaluate = [this](auto&&...) { Evaluate(); };
    attachmentHandler->OnItemAdded.Add(this, evaluate);
    attachmentHandler->OnItemRemoved.Add(this, evaluate);
    Evaluate(); // a bare mannequin raises neither
}

bool MannequinNeckStateController::IsLoading() const
{
    // A figure without a MannequinController has no outfit to wait for and never counts as
    // loading.
    const auto* mannequin = attachmentHandler->Get<MannequinController>();
    return mannequin && mannequin->IsLoading();
}

void MannequinNeckStateController::Evaluate()
{
    // One worn item from the listed categories is enough. An empty list is never satisfied, so the
    // neck stays in its incorrect clip.
    hasUnlockCategoryItem = std::ranges::any_of(
        unlockCategories, [this](Category category) { return attachmentHandler->IsItemSelected(category); });
    // A finished clip would start again from its first pose.
    if (const std::string& clip = hasUnlockCategoryItem ? correctAnimation : incorrectAnimation;
        animationsController->GetAnimationName(0) != clip)
        animationsController->SetAnimation(clip, 0);
    // Raised even when the result is the same as before; the door controller filters out what
    // cannot matter to it.
    onStateChanged(hasUnlockCategoryItem);
}

// The door

void MannequinNeckSecretController::Fields(engine::FieldVisitor& f)
{
    f("doorStateChanger", doorStateChanger);
    f("lockedAction", lockedAction);
    f("mannequins", mannequins);
}

void MannequinNeckSecretController::Started()
{
    // Keeps the door shut to taps until the routine has made its first judgement.
    BlockDoor(true);
    StartRoutine(WatchMannequins());
}

/// Judging before the outfits are restored would shut a door that the player has left open.
engine::Routine MannequinNeckSecretController::WatchMannequins()
{
    co_await engine::Until([this] {
        return SavableItemsManager::OnItemsLoaded().HasFired() &&
               std::ranges::none_of(mannequins, [](const auto& mannequin) { return mannequin->IsLoading(); });
    });
    // Comes before the subscriptions, so the restored state is judged once as a whole and not
    // marked as the player's doing.
    Evaluate(false);
    for (const auto& mannequin : mannequins)
        mannequin->onStateChanged.Add(this, &MannequinNeckSecretController::OnMannequinStateChanged);
}

void MannequinNeckSecretController::OnMannequinStateChanged(bool isCorrect)
{
    // Equal values mean this mannequin may overturn the verdict: a blocked door and a correct
    // mannequin, or a usable door and an incorrect one. For example, with two mannequins and a
    // blocked door, the first to become correct leads to a full check, which still fails because
    // of the second.
    if (doorStateChanger->BlockInteraction == isCorrect)
        Evaluate(true);
}

void MannequinNeckSecretController::Evaluate(bool byPlayer)
{
    // Asks every mannequin again, because the event tells only about one. An empty list counts as
    // solved.
    const bool isSolved =
        std::ranges::all_of(mannequins, [](const auto& mannequin) { return mannequin->HasUnlockCategoryItem(); });
    BlockDoor(!isSolved);
    if (!isSolved) {
        if (doorStateChanger->CurrentState() != kClosed) // a closed door must not slam again
            doorStateChanger->SetClickState(kClosed, byPlayer);
        return;
    }
    // The stat is kept per scene, as its name begins with the scene's. Once it is set, solving the
    // puzzle only unblocks the door and leaves opening it to the player.
    if (const std::string stat = GetScene().Name() + NECK_SECRET_DOOR_UNLOCKED_ONCE; SavedStats::GetInt(stat) == 0) {
        doorStateChanger->SetClickState(kOpen, byPlayer);
        SavedStats::SetInt(stat, 1);
    }
    RuvuDiverAnalytics::ReportSecret(RuvuDiverAnalytics::Stats::SOLVED_MANNEQUINS_PUZZLE);
}

void MannequinNeckSecretController::BlockDoor(bool blocked)
{
    // The two flags are always opposite, so a tap goes either to the door or to the locked action,
    // not to both.
    doorStateChanger->BlockInteraction = blocked;
    if (lockedAction)
        lockedAction->BlockInteraction = !blocked;
}

} // namespace VidorudIvode
