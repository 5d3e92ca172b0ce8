/*
 * Runs the piano's memory game as a chain of routines. The start button begins level 1, BeginLevel
 * extends the tune and PlaySequence plays it; a key press then goes through CheckPress, which
 * waits for the next press or leads to the next level, to Fail or to CompleteGame. gameInProgress
 * decides whether a press is judged or merely sounded, and isPlayingSequence shuts out the keys
 * and the start button while the piano acts by itself. Of all this state just completed is saved,
 * and it also decides whether the safe can be opened.
 */
#include "game/puzzles/piano/SimonSaysController.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/analytics/Discoveries.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/clicks/feedback/ClickFeedback.h"
#include "game/sound/Sounds.h"

#include <algorithm>

using engine::Routine;
using engine::Seconds;

namespace VidorudIvode {

namespace {

// Horizontal scale that the bar gains per level: level 3 gives a scale of 3 * 1 = 3.
constexpr float PROGRESS_BAR_NOTCH_X_SIZE = 1;
constexpr float FLASH_ON_DURATION = 1;
constexpr float FLASH_OFF_DURATION = 0.5f;
constexpr float SHORT_BUFFER_AFTER_SEQUENCE = 0.2f;
// A press is judged when both times have passed, 0.5 + 0.2 = 0.7 s after the click.
constexpr float CLICK_FLASH_TIME_ON = 0.5f;
constexpr float CLICK_FLASH_TIME_OFF = 0.2f;
constexpr float CELEBRATION_PRE_DELAY = 0.5f;
constexpr float CELEBRATION_KEY_FLASH_DURATION = 0.2f;
// The first win comes at MAX_LEVEL; once completed is set, later games run on towards
// EXTENDED_MAX_LEVEL.
constexpr int MAX_LEVEL = 7;
constexpr int EXTENDED_MAX_LEVEL = 1000;
constexpr int FAIL_FLASH_COUNT = 3;
constexpr float FAIL_FLASH_ON_DURATION = 0.5f;
constexpr float FAIL_FLASH_OFF_DURATION = 0.25f;

} // namespace

void SimonSaysKeyClick::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("keyIndex", keyIndex);
    f("OnKeyClicked", OnKeyClicked);
}

void SimonSaysController::SimonSaysKeyData::Fields(engine::FieldVisitor& f)
{
    f("KeyRenderer", KeyRenderer);
    f("KeyClick", KeyClick);
    f("AudioClipName", Note);
}

void SimonSaysController::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("progressBarSpriteRenderer", progressBarSpriteRenderer);
    f("startButtonSpriteRenderer", startButtonSpriteRenderer);
    f("completeRenderer", completeRenderer);
    f("simonSaysKeys", simonSaysKeys);
    f("wallSafeClickHandler", wallSafeClickHandler);
    f("wallSafeStateChanger", wallSafeStateChanger);
    f("doorClickShakeEffect", doorClickShakeEffect);
    f("bgKeysRenderer", bgKeysRenderer);
    f("regularKeyColor", regularKeyColor);
    f("nonClickedKeyColor", nonClickedKeyColor);
    f("revealParticles", revealParticles);
    f("failAudio", failAudio);
    f("startAudio", startAudio);
    f("debug", debug);
    f.Shown("sequence", sequence);
    f.Shown("isPlayingSequence", isPlayingSequence);
}

void SimonSaysController::Started()
{
    SetAllKeysLit(false);
    for (const SimonSaysKeyData& key : simonSaysKeys)
        key.KeyClick->OnKeyClicked.Add(this, &SimonSaysController::OnKeyClicked);
    // Restore may have run first and applied its record. Otherwise completed is still false, which
    // empties the bar and blocks the safe.
    if (!loaded)
        ApplyCompletedState();
}

// Saved state

void SimonSaysController::Restore(const SimonSaysSaveData& record)
{
    completed = record.Completed;
    ApplyCompletedState();
    isModified = false;
    loaded = true;
}

SimonSaysSaveData SimonSaysController::State() const { return {completed}; }

ComponentState SimonSaysController::IsModified() const
{
    return isModified ? ComponentState::Modified : ComponentState::Unmodified;
}

void SimonSaysController::ApplyCompletedState()
{
    // A puzzle restored as solved counts as celebrated, so a later win goes straight back to idle.
    didPlayCelebration = completed;
    startButtonSpriteRenderer->SetEnabled(true);
    HighlightProgress(completed ? MAX_LEVEL : 0);
    SetupSafe(completed);
}

// The two blocks are opposites: the door shakes while the safe is locked, and the click handler
// takes over once it can open. The shake effect may be absent, but a missing handler is logged and
// ends the call.
void SimonSaysController::SetupSafe(bool canOpen)
{
    if (!wallSafeClickHandler)
        return engine::LogError("Wall safe click handler is null");
    wallSafeClickHandler->BlockClick = !canOpen;
    if (doorClickShakeEffect)
        doorClickShakeEffect->BlockInteraction = canOpen;
}

/// Once the marker is shown, the bar stays full.
void SimonSaysController::HighlightProgress(int level)
{
    if (completed && completeRenderer->IsEnabled())
        return;
    completeRenderer->SetEnabled(completed);
    engine::Transform& bar = progressBarSpriteRenderer->GetTransform();
    bar.SetLocalScale(bar.LocalScale().WithX(static_cast<float>(level) * PROGRESS_BAR_NOTCH_X_SIZE));
}

// The game

void SimonSaysController::ExecuteClickAction()
{
    // gameInProgress covers the player's turn and the pause before a tune. isPlayingSequence is
    // needed too, for the fail flashes and the celebration, when gameInProgress is already false.
    if (gameInProgress || isPlayingSequence)
        return;
    SoundSystem::PlayAt(startAudio, *this);
    startButtonSpriteRenderer->SetEnabled(false);
    gameInProgress = true;
    currentLevel = 1;
    // A won game leaves its tune behind, so the new one must start from an empty list.
    sequence.clear();
    SetAllKeysLit(false);
    StartRoutine(BeginLevel());
}

Routine SimonSaysController::BeginLevel()
{
    co_await Seconds(SHORT_BUFFER_AFTER_SEQUENCE);
    SetAllKeysLit(false);
    playerIndex = 0;
    clicksMadeThisRound = 0; // after the wait: a press during it is dropped below, and must not count
    if (debug)
        sequence.push_back(0);
    else if (std::ssize(sequence) < currentLevel)
        sequence.push_back(engine::Random::Whole(0, KeyCount()));

    // The list is emptied in the same step that stops the routines using it. A press left running
    // would call back() on an empty vector in ShowKeyBriefly.
    keyFlashingIndexList.clear();
    StopAllRoutines();
    StartRoutine(PlaySequence());
}

Routine SimonSaysController::PlaySequence()
{
    isPlayingSequence = true;
    HighlightProgress(currentLevel);
    // Loops over a copy, so that the waits inside the loop cannot meet a changed vector. A tune of
    // three keys takes 3 * (1 + 0.5) = 4.5 s.
    for (const int key : std::vector(sequence)) {
        co_await FlashKey(key, FLASH_ON_DURATION);
        co_await Seconds(FLASH_OFF_DURATION);
    }
    bgKeysRenderer->SetColor(regularKeyColor);
    isPlayingSequence = false;
}

void SimonSaysController::OnKeyClicked(int key)
{
    if (!isPlayingSequence)
        StartRoutine(gameInProgress ? CheckPress(key) : ShowKeyBriefly(key));
}

Routine SimonSaysController::CheckPress(int key)
{
    // Counts the press before the wait, while playerIndex moves after it. At level 3 a fourth
    // quick press is thus dropped without light or sound.
    if (++clicksMadeThisRound > currentLevel)
        co_return;
    co_await ShowKeyBriefly(key);
    if (!gameInProgress || playerIndex >= std::ssize(sequence))
        co_return; // an earlier press has ended the game or the level meanwhile

    isModified = true;
    // At level 3 the right presses take playerIndex from 0 to 1, 2 and 3; at 3 it equals the
    // tune's length and the level is done.
    if (key != sequence[static_cast<size_t>(playerIndex)]) {
        gameInProgress = false;
        StartRoutine(Fail());
    } else if (++playerIndex < std::ssize(sequence)) {
        co_return;
    } else if (currentLevel < (completed ? EXTENDED_MAX_LEVEL : MAX_LEVEL)) {
        ++currentLevel;
        StartRoutine(BeginLevel());
    } else {
        CompleteGame();
    }
}

Routine SimonSaysController::Fail()
{
    isPlayingSequence = true;
    bgKeysRenderer->SetColor(nonClickedKeyColor);
    SoundSystem::PlayAt(failAudio, *this);
    if (doorClickShakeEffect)
        doorClickShakeEffect->HandleClick();
    // The flashes last 3 * (0.5 + 0.25) = 2.25 s, longer than the 0.7 s of a press, so presses
    // still pending run out before a new game can start.
    for (int flash = 0; flash < FAIL_FLASH_COUNT; ++flash) {
        SetAllKeysLit(true);
        co_await Seconds(FAIL_FLASH_ON_DURATION);
        SetAllKeysLit(false);
        co_await Seconds(FAIL_FLASH_OFF_DURATION);
    }
    currentLevel = 0;
    sequence.clear();
    HighlightProgress(0);
    ReturnToIdle();
}

void SimonSaysController::CompleteGame()
{
    completed = true;
    gameInProgress = false;
    SetupSafe(true);
    RuvuDiverAnalytics::ReportSecret("arts_class_solved_piano_puzzle");
    if (!wallSafeStateChanger) {
        engine::LogWarning("No wall safe state changer");
    } else {
        if (wallSafeStateChanger->CurrentState() == 0)
            wallSafeStateChanger->SetClickState(1, true);
        if (revealParticles)
            revealParticles->Play();
    }
    // playerIndex equals the tune's length here, 7 on the first win. completed must be set before
    // this call, which then also shows the marker.
    HighlightProgress(playerIndex);

    if (std::exchange(didPlayCelebration, true))
        ReturnToIdle();
    else
        StartRoutine(Celebrate());
}

Routine SimonSaysController::Celebrate()
{
    isPlayingSequence = true;
    co_await Seconds(CELEBRATION_PRE_DELAY);
    // With eight keys, for example, the two runs take 2 * 8 * 0.2 = 3.2 s after the delay.
    for (int run = 0; run < 2; ++run)
        for (int key = 0; key < KeyCount(); ++key)
            co_await FlashKey(key, CELEBRATION_KEY_FLASH_DURATION);
    ReturnToIdle();
}

void SimonSaysController::ReturnToIdle()
{
    bgKeysRenderer->SetColor(regularKeyColor);
    startButtonSpriteRenderer->SetEnabled(true);
    SetAllKeysLit(false);
    isPlayingSequence = false;
}

// Lights

Routine SimonSaysController::FlashKey(int key, float seconds)
{
    // A copy of the entry, so the routine holds no reference into the vector across the wait. An
    // index outside the list throws from at(). The tint set below stays on until the caller clears
    // it.
    const SimonSaysKeyData data = simonSaysKeys.at(static_cast<size_t>(key));
    SoundSystem::PlayAt(data.Note, *this);
    data.KeyRenderer->SetEnabled(true);
    bgKeysRenderer->SetColor(nonClickedKeyColor);
    co_await Seconds(seconds);
    data.KeyRenderer->SetEnabled(false);
}

/// The keyboard stays tinted while a later press is still lit.
Routine SimonSaysController::ShowKeyBriefly(int key)
{
    keyFlashingIndexList.push_back(key);
    co_await FlashKey(key, CLICK_FLASH_TIME_ON);
    co_await Seconds(CLICK_FLASH_TIME_OFF);
    // If key 5 is pressed while 2 is lit, the list is {2, 5}: the end of 2 keeps the tint, the end
    // of 5 removes it.
    if (keyFlashingIndexList.back() == key)
        bgKeysRenderer->SetColor(regularKeyColor);
    keyFlashingIndexList.erase(std::ranges::find(keyFlashingIndexList, key));
}

void SimonSaysController::SetAllKeysLit(bool lit)
{
    for (const SimonSaysKeyData& key : simonSaysKeys)
        key.KeyRenderer->SetEnabled(lit);
}

} // namespace VidorudIvode
