/*
 * Decides between the scene's own soundtrack, a jukebox's custom one, a pause and silence. A click
 * on a radio, a jukebox, a blocker, a band and the master sound switch all end in ApplySoundtrack,
 * which derives the result anew from the fields and hands it to SoundManager. The player's choice
 * is saved per area, while musicEnabled holds the current state and is also false while a jukebox
 * plays. Code that returns to the scene's music therefore reads the saved value and not the field.
 */
#include "game/sound/MusicObjectsController.h"

#include "engine/core/Lists.h"
#include "engine/reflection/Fields.h"
#include "game/analytics/EventInfo.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/analytics/Stats.h"
#include "game/analytics/Vocabulary.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/clicks/ClickActionToggleMusic.h"
#include "game/items/sounds/MusicDiscPlayerController.h"
#include "game/scenes/ScenesManagement.h"
#include "game/sound/SoundManager.h"
#include "services/base/SavedData.h"

#include <utility>

using engine::Ref;
using Kivorra::SavedData;
using VidorudIvode::Log;
using VidorudIvode::LogArea;
using VidorudIvode::ScenesManagement;
namespace Colors = VidorudIvode::Colors;

namespace SoundSystem {

namespace {

constexpr std::string_view KEY_MUSIC_ENABLED_SUFFIX = "_music_enabled";

void ReportMusicTurnedOff()
{
    using namespace RuvuDiverAnalytics;
    RuvuDiverWrapper::SendOnceEvent(
        {EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, SubCategories::SOUNDS, Stats::MUSIC_TURNED_OFF});
}

} // namespace

void MusicObjectsController::Fields(engine::FieldVisitor& f)
{
    f("soundtrackName", soundtrackName);
    f("musicObjects", musicObjects);
    f("OnMusicStateToggled", OnMusicStateToggled);
    f.Getter("IsMusicEnabled", this, &MusicObjectsController::IsMusicEnabled);
}

void MusicObjectsController::Started()
{
    const std::string& scene = ScenesManagement::GetActiveSceneName();
    SoundManager* sounds = SoundManager::Instance();
    if (soundtrackName == AudioClipName::None)
        Log::Message(scene + " MusicObjectsController doesn't have soundtrackName set.", Colors::red,
                     {LogArea::Sounds, this});
    else if (sounds)
        sounds->OnToggleSoundAction.Add(this, &MusicObjectsController::OnToggleSound);

    // The key must be built before IsEnabledByPlayer reads it. An area named Farm gives
    // Farm_music_enabled, so all scenes of one area share the choice.
    dataKey = ScenesManagement::GetActiveAreaName().append(KEY_MUSIC_ENABLED_SUFFIX);
    UpdateMusicObjectsState(IsEnabledByPlayer());
    for (const Ref<MusicObject>& object : musicObjects)
        if (object)
            object->OnClickAction.Add(this, &MusicObjectsController::ToggleMusic);
        else
            Log::MessageFormat({LogArea::Default, this},
                               "Was adding actions to {0} in {1}, but it had null reference. Skipping it. || Scene {2}",
                               "musicObject", "MusicObjectsController", scene);
}

// A missing entry counts as 1, so music is on until the player turns it off.
bool MusicObjectsController::IsEnabledByPlayer() const { return SavedData::GetInt(dataKey, 1) == 1; }

void MusicObjectsController::ToggleMusic()
{
    // Both the new state and its saved value are fixed before the jukeboxes are turned off. A
    // jukebox that stops can get to StopCustomSoundtrack, which reads the saved value back and
    // overwrites musicEnabled; negating the field after that would give the wrong result.
    const bool enabled = !musicEnabled;
    SavedData::SetInt(dataKey, enabled ? 1 : 0);
    if (!enabled)
        ReportMusicTurnedOff();
    TurnOffDiscPlayers(nullptr);
    UpdateMusicObjectsState(enabled);
}

void MusicObjectsController::UpdateMusicObjectsState(bool enabled)
{
    // Set first, because ApplySoundtrack and the value sent with OnMusicStateToggled both read it.
    musicEnabled = enabled;
    for (const Ref<MusicObject>& object : musicObjects)
        if (object)
            object->SetAnimState(enabled);
    UpdateSoundtrackState();
}

void MusicObjectsController::UpdateSoundtrackState()
{
    // The soundtrack is dealt with before the event, so listeners that play in step with it react
    // to the new state.
    ApplySoundtrack();
    // Blockers are not part of this value: listeners get true even while a blocker pauses the
    // soundtrack.
    OnMusicStateToggled(IsMusicEnabled());
}

/// The soundtrack starts anew, and so does what plays in step with it.
void MusicObjectsController::OnToggleSound(bool) { UpdateSoundtrackState(); }

/// The only place that decides which music plays.
void MusicObjectsController::ApplySoundtrack() const
{
    SoundManager* sounds = SoundManager::Instance();
    if (!sounds)
        return;
    const bool isCustom = customSoundtrack != AudioClipName::None;
    const AudioClipName soundtrack = isCustom ? customSoundtrack : soundtrackName;
    // With no track to play or the master switch off the music ends; the last branch only pauses
    // it. A jukebox needs no musicEnabled, but a band or a blocker pauses it too. For example,
    // musicEnabled false with a custom soundtrack and no blockers plays the custom one, and adding
    // one blocker pauses it.
    if (soundtrack == AudioClipName::None || !sounds->AreSoundsEnabled())
        sounds->StopSoundtrack();
    else if ((isCustom || musicEnabled) && !isBandPlaying && musicBlockers.empty())
        sounds->PlaySoundtrack(soundtrack);
    else
        sounds->PauseMusic(true);
}

void MusicObjectsController::AddMusicBlocker(engine::Object& blocker)
{
    // A blocker counts once however often it is added, so a single removal releases it. Repeated
    // calls do not send the event again.
    if (engine::AddOnce(musicBlockers, blocker))
        UpdateSoundtrackState();
}

void MusicObjectsController::RemoveMusicBLocker(engine::Object& blocker)
{
    if (std::erase(musicBlockers, &blocker) > 0)
        UpdateSoundtrackState();
}

void MusicObjectsController::SetBandPlaying(bool isPlaying)
{
    // Stores the new value and compares it with the old one, so only a real change reaches the
    // soundtrack and the listeners.
    if (std::exchange(isBandPlaying, isPlaying) != isPlaying)
        UpdateSoundtrackState();
}

void MusicObjectsController::AddMusicDiscPlayer(MusicDiscPlayerController& player)
{
    engine::AddOnce(musicDiscPlayers, player);
}
void MusicObjectsController::RemoveMusicDiscPlayer(MusicDiscPlayerController& player)
{
    std::erase(musicDiscPlayers, &player);
}

void MusicObjectsController::TurnOffDiscPlayers(const MusicDiscPlayerController* except)
{
    // Iterates over a copy, so a player may leave musicDiscPlayers while it is being turned off
    // without invalidating the loop.
    for (const Ref<MusicDiscPlayerController>& player : std::vector(musicDiscPlayers))
        if (player && player != except)
            player->TurnOffMusicDiscPlayer();
}

void MusicObjectsController::PlayCustomSoundtrack(MusicDiscPlayerController& player, AudioClipName soundtrack)
{
    TurnOffDiscPlayers(&player); // resets customSoundtrack, so do it first
    customSoundtrack = soundtrack;
    // Shows the radios as off but leaves the saved choice alone, so that StopCustomSoundtrack can
    // restore it. If they are off already, only the track has to change and no event is sent.
    if (musicEnabled)
        UpdateMusicObjectsState(false);
    else
        ApplySoundtrack();
}

void MusicObjectsController::StopCustomSoundtrack(AudioClipName soundtrack)
{
    // A jukebox that stops after another soundtrack has taken over must not end that one, so the
    // name has to match the current one.
    if (customSoundtrack == AudioClipName::None || customSoundtrack != soundtrack)
        return;
    customSoundtrack = AudioClipName::None;
    UpdateMusicObjectsState(IsEnabledByPlayer());
}

void MusicObjectsController::AddDraggableMusicObject(MusicObject& object)
{
    if (!engine::AddOnce(musicObjects, object))
        return Log::Message("Tried adding " + object.Name() + ", but it is already added", Colors::red,
                            {LogArea::Sounds, this});
    // Gives a late arrival what Started gives the objects placed in the scene. Duplicates have
    // returned above: with two handlers, one click would toggle the music twice and change
    // nothing.
    object.OnClickAction.Add(this, &MusicObjectsController::ToggleMusic);
    object.SetAnimState(musicEnabled);
}

void MusicObjectsController::RemoveDraggableMusicObject(MusicObject& object)
{
    object.OnClickAction.Remove(this, &MusicObjectsController::ToggleMusic);
    std::erase(musicObjects, &object);
}

} // namespace SoundSystem
