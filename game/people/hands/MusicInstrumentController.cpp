/*
 * Plays instrument loops and keeps them in step. One shared list holds the sounds started for
 * avatars; its furthest playback position sets where a new loop begins, and whether it is empty
 * decides if the room counts as having a band. Phrases use the same table and timing but never
 * enter the list, so their caller has to stop them.
 */
#include "game/people/hands/MusicInstrumentController.h"

#include "engine/core/PerRun.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/names/AudioClipName.h"
#include "game/sound/MusicObjectsController.h"
#include "game/sound/SoundManager.h"

#include <algorithm>
#include <cmath>
#include <vector>

using SoundSystem::AudioClipName;
using SoundSystem::SoundManager;

namespace VidorudIvode {

namespace {

struct Instrument {
    AnimationName animation;
    AudioClipName clip;
    std::string_view stat; // empty: not reported
    float firstNote = 0;   // in seconds
};

// One beat lasts 60 / 108, about 0.56 seconds. Rows that give it as firstNote let a lone phrase
// skip that first beat.
constexpr float kBeat = 60.0f / 108; // of the band's tune

constexpr Instrument kInstruments[] = {
    {AnimationName::PlayingDrums, AudioClipName::SFX_MusicDrums, "played_drums"},
    {AnimationName::PlayingElectricKeyboard, AudioClipName::SFX_MusicKeys, "played_electric_keyboard"},
    {AnimationName::PlayingFlute, AudioClipName::SFX_MusicFlute, "played_flute"},
    {AnimationName::PlayingAcousticGuitar, AudioClipName::SFX_MusicGuitarAcc, "played_acoustic_guitar"},
    {AnimationName::PlayingBlackGuitar, AudioClipName::SFX_MusicBlackGuitar, "played_black_guitar"},
    {AnimationName::PlayingPurpleGuitar, AudioClipName::SFX_MusicPurpleGuitar, "played_purple_guitar"},
    {AnimationName::PlayingHarp, AudioClipName::SFX_MusicHarp, "played_harp"},
    {AnimationName::PlayingSaxophone, AudioClipName::SFX_MusicSax, {}, kBeat},
    {AnimationName::PlayingMaracas, AudioClipName::SFX_MusicShakers, "played_maracas"},
    {AnimationName::PlayingTrumpet, AudioClipName::SFX_MusicTrumpet, "played_trumpet"},
    {AnimationName::PlayingTriangle, AudioClipName::SFX_MusicTriangle, "played_triangle"},
    {AnimationName::PlayingViolin, AudioClipName::SFX_MusicViolin, "played_violin"},
    {AnimationName::PlayingUkulele, AudioClipName::SFX_MusicUkulele, "played_ukulele", kBeat},
    {AnimationName::PlayingBongos, AudioClipName::SFX_MusicBongos, "played_bongos"},
    {AnimationName::PlayingKeytar, AudioClipName::SFX_MusicKeytar, {}},
};

struct ActiveInstrument {
    std::string AvatarID;
    SoundSystem::AudioHandle AudioSourceController;
    AudioClipName clip;
};
// New entries go to the end and erasing keeps the order, so the first match for an avatar is its
// oldest sound.
engine::PerRun<std::vector<ActiveInstrument>> currPlayingInstruments;

/// Furthest playback position among the playing instruments, in seconds.
float PlaybackTime()
{
    // Stays 0 when nothing is audible, which starts the next loop from its beginning.
    float time = 0;
    for (const ActiveInstrument& active : *currPlayingInstruments)
        if (active.AudioSourceController->IsAudioPlaying())
            time = std::max(time, active.AudioSourceController->AudioSource()->PlayPosition());
    return time;
}

const Instrument* Find(AnimationName animation)
{
    // A failed search in the array yields its end pointer, which becomes null here so that callers
    // can simply test the row.
    const auto* row = std::ranges::find(kInstruments, animation, &Instrument::animation);
    return row == std::end(kInstruments) ? nullptr : row;
}

SoundSystem::AudioHandle StartAt(float time, AudioClipName clip, engine::Object& soundParent)
{
    SoundSystem::AudioHandle sound = SoundManager::Instance()->PlayLoop(clip, &soundParent);
    // The shared time can exceed this clip's length, so it is wrapped: 10 seconds into an 8 second
    // clip starts at 2. Without a source or clip there is no length to wrap by, and the start time
    // is left alone.
    if (const engine::SoundClip* played = sound->AudioSource() ? sound->AudioSource()->Clip() : nullptr)
        sound->SetStartTime(std::fmod(time, played->Length()));
    return sound;
}

void UpdateRoomMusic()
{
    // Has to follow each change of the list, because the room only learns here whether anyone
    // still plays.
    if (auto* music = SoundSystem::MusicObjectsController::Instance())
        music->SetBandPlaying(!currPlayingInstruments->empty());
}

} // namespace

void MusicInstrumentController::StartPlayingInstrument(const std::string& avatarID, AnimationName instrument,
                                                       engine::Object& soundParent)
{
    const Instrument* row = Find(instrument);
    if (!row || !SoundManager::Instance() ||
        std::ranges::any_of(*currPlayingInstruments, [&](const ActiveInstrument& active) {
            // Both must match, so one avatar can sound two different instruments, and two avatars
            // the same one.
            return active.AvatarID == avatarID && active.clip == row->clip;
        }))
        return;
    const SoundSystem::AudioHandle sound = StartAt(PlaybackTime(), row->clip, soundParent);
    // Begins silent and fades in, since the loop may be entered in the middle of its tune.
    sound->SetVolume(0).FadeVolume(1);
    currPlayingInstruments->push_back({avatarID, sound, row->clip});
    UpdateRoomMusic();

    using namespace RuvuDiverAnalytics;
    if (!row->stat.empty())
        RuvuDiverWrapper::SendOnceEvent(
            {EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, SubCategories::INTERACTIONS, std::string(row->stat)});
}

void MusicInstrumentController::StopPlayingInstrument(const std::string& avatarID)
{
    const auto active = std::ranges::find(*currPlayingInstruments, avatarID, &ActiveInstrument::AvatarID);
    if (avatarID.empty() || active == currPlayingInstruments->end())
        return;
    // The sound is stopped while the entry still exists, as its id is read from there. Without a
    // sound manager the entry is dropped all the same, so the avatar no longer counts as playing.
    if (SoundManager* sounds = SoundManager::Instance())
        sounds->StopSound(active->AudioSourceController->Id());
    currPlayingInstruments->erase(active);
    UpdateRoomMusic();
}

bool MusicInstrumentController::IsPlaying(const std::string& avatarID)
{
    return std::ranges::find(*currPlayingInstruments, avatarID, &ActiveInstrument::AvatarID) !=
           currPlayingInstruments->end();
}

std::string MusicInstrumentController::StartPhrase(AnimationName instrument, engine::Object& soundParent)
{
    const Instrument* row = Find(instrument);
    const SoundManager* sounds = SoundManager::Instance();
    if (!row || !sounds || !sounds->AreSoundsEnabled())
        return {};
    // A lone ukulele phrase starts about 0.56 seconds in. As soon as the list has an entry, the
    // shared time is used instead, even if that is 0.
    return StartAt(currPlayingInstruments->empty() ? row->firstNote : PlaybackTime(), row->clip, soundParent)->Id();
}

} // namespace VidorudIvode
