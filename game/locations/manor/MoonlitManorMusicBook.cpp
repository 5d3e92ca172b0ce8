/*
 * Shows the open sheet's sprite and loops its tune. Page turns, the organ's start and stop calls
 * and the room's music toggle meet in PlayCurrentSheet and StopTune, which share tuneId as the
 * handle on the tune they started. A tune starts when musicActive, set by the organ's calls, and
 * canPlayMusic, taken from MusicObjectsController, are both true.
 */
#include "game/locations/manor/MoonlitManorMusicBook.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/analytics/Discoveries.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/sound/MusicObjectsController.h"
#include "game/sound/SoundManager.h"

using SoundSystem::MusicObjectsController;
using SoundSystem::SoundManager;

namespace VidorudIvode {

namespace {

constexpr float kCrossFade = 0.5f;
constexpr float MUSIC_STATE_TOGGLE_ON_ACTIVATION_DELAY = 0.6f; // the soundtrack runs again by then

bool IsRoomMusicEnabled()
{
    const MusicObjectsController* music = MusicObjectsController::Instance();
    return music && music->IsMusicEnabled();
}

} // namespace

void MoonlitManorMusicSheetSO::Fields(engine::FieldVisitor& f)
{
    f("sheetSprite", sheetSprite);
    f("audioClip", audioClip);
}

void MoonlitManorMusicBook::Fields(engine::FieldVisitor& f)
{
    f("musicSheets", musicSheets);
    f("sheetStateChanger", sheetStateChanger);
    f("sheetSpriteRenderer", sheetSpriteRenderer);
}

void MoonlitManorMusicBook::Created()
{
    sheetStateChanger->OnClickStateChanged.Add(this, &MoonlitManorMusicBook::OnPageChanged);
}

void MoonlitManorMusicBook::Started()
{
    if (MusicObjectsController* music = MusicObjectsController::Instance())
        music->OnMusicStateToggled.Add(this, &MoonlitManorMusicBook::OnMusicStateToggled);
    // Read here because OnMusicStateToggled reports later changes, not the setting that already
    // holds.
    canPlayMusic = IsRoomMusicEnabled();
    PlayCurrentSheet();
}

int MoonlitManorMusicBook::CurrentSheet() const { return sheetStateChanger->CurrentState(); }

const MoonlitManorMusicSheetSO* MoonlitManorMusicBook::FindSheet(int page) const
{
    // With three sheets, pages 0 to 2 are looked up, while -1 and 3 give null.
    return page >= 0 && page < std::ssize(musicSheets) ? musicSheets[static_cast<size_t>(page)].Get() : nullptr;
}

void MoonlitManorMusicBook::StartPlayingMusic()
{
    musicActive = true;
    // Read afresh, since OnMusicStateToggled ignores changes while the organ is off and the flag
    // may be stale.
    canPlayMusic = IsRoomMusicEnabled();
    PlayCurrentSheet();
}

void MoonlitManorMusicBook::StopPlayingMusic(bool instant)
{
    musicActive = false;
    StopTune(instant ? 0 : kCrossFade);
}

void MoonlitManorMusicBook::OnPageChanged(int page, bool playerClicked)
{
    if (const MoonlitManorMusicSheetSO* sheet = FindSheet(page)) {
        sheetSpriteRenderer->SetSprite(sheet->sheetSprite.Get());
        PlayCurrentSheet();
    } else {
        // The previous sprite and tune stay as they are.
        engine::LogError("[{}] Invalid state {} for music sheets!", Name(), page);
    }
    if (playerClicked && musicActive)
        RuvuDiverAnalytics::ReportSecret("switched_piano_soundtrack");
}

void MoonlitManorMusicBook::OnMusicStateToggled(bool enabled)
{
    if (!musicActive)
        return;
    canPlayMusic = enabled;
    // PlayCurrentSheet checks both flags again when the delay ends, so switching the music or the
    // organ off in the meantime keeps the tune silent.
    if (enabled)
        engine::Tween::Call(*this, MUSIC_STATE_TOGGLE_ON_ACTIVATION_DELAY, [this] { PlayCurrentSheet(); });
    else
        StopTune(kCrossFade);
}

void MoonlitManorMusicBook::PlayCurrentSheet()
{
    // Comes before the checks, so a call that may not play still fades out the old tune.
    StopTune(kCrossFade);
    SoundManager* sounds = SoundManager::Instance();
    const MoonlitManorMusicSheetSO* sheet = FindSheet(CurrentSheet());
    if (!musicActive || !canPlayMusic || !sounds || !sheet)
        return;
    const SoundSystem::AudioHandle tune = sounds->PlaySound(sheet->audioClip);
    // Starting at the soundtrack's own time keeps the two in step. The volume rises from 0 to 1
    // over the same 0.5 seconds in which the old tune fades.
    tune->SetLoop(true).SetStartTime(sounds->GetSoundtrackTime()).SetVolume(0).FadeVolumeDuration(1, kCrossFade);
    tuneId = tune->Id();
}

void MoonlitManorMusicBook::StopTune(float fadeSeconds)
{
    // The exchange empties tuneId as it hands the id over, so the same tune is not stopped twice.
    if (SoundManager* sounds = SoundManager::Instance())
        sounds->StopSound(std::exchange(tuneId, {}), fadeSeconds);
}

} // namespace VidorudIvode
