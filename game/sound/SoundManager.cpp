/*
 * Plays effects and loops on pooled sources, and the soundtrack on a source of its own. Start
 * finds the clip, takes a source from freeSources or copies the prefab, sets it up and appends its
 * controller to usedSources; Update later moves finished sources back. The soundtrack bypasses the
 * pool and changes through fades whose callbacks do the next step. The saved master switch drives
 * everything else about muting: its change event sets the mixer volumes and then informs the
 * listeners of OnToggleSoundAction.
 */
#include "game/sound/SoundManager.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Tween.h"
#include "game/core/Colors.h"
#include "game/core/RandomKeyGenerator.h"
#include "game/core/TransformExtensions.h"
#include "game/core/log/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/sound/AudioSourceController.h"
#include "game/sound/AudioSourceControllerEmpty.h"
#include "game/sound/SoundLoadController.h"
#include "services/base/Indicators.h"

#include <fmt/format.h>

#include <algorithm>

namespace SoundSystem {

const AudioClipName SoundManager::MAKE_UP_AUDIO_CLIP_NAME = AudioClipName::SFX_Shimmer;

using engine::NameOf;
using engine::Object;
using engine::Sound;
using engine::SoundSource;
using engine::Vec2;
using VidorudIvode::Log;
namespace Colors = VidorudIvode::Colors;
using VidorudIvode::LogArea;

namespace {

constexpr float AUDIO_SOURCE_Z_OFFSET = 5; // distance from the camera; affects attenuation
constexpr float kFade = SoundManager::DEFAULT_FADE_DURATION;
constexpr int kVoicesOfClip = 3; // more of the same clip at once only add up to a bang

/// The mixer groups' original volumes, captured before the first change.
struct MixerGroupsInitialVolumes {
    float sfxVolume = Sound::Volume(MixerGroup::SFX);
    float uiVolume = Sound::Volume(MixerGroup::UI);
    float ambientVolume = Sound::Volume(MixerGroup::Ambient);
    float soundtrackVolume = Sound::Volume(MixerGroup::Soundtrack);
};
engine::PerRun<MixerGroupsInitialVolumes> initialVolumes;

/// The saved master switch.
Kivorra::Indicators::IndicatorController& SoundsIndicator()
{
    return Kivorra::Indicators::IndicatorManager::GetController(Kivorra::Indicators::IndicatorType::Sounds);
}

void LogSound(const std::string& text, engine::Color color, const Object* about = nullptr)
{
    Log::Message(text, color, {LogArea::Sounds, about});
}

// Stands in for a sound that could not be played, so callers can use the handle without a null
// check.
AudioHandle Nothing() { return std::make_shared<AudioSourceControllerEmpty>(); }

// Null when there is no loader as well as when the clip is not available yet.
AudioClipSO* FindClip(AudioClipName name)
{
    SoundLoadController* loader = SoundLoadController::Instance();
    return loader ? loader->TryGetAudioClipSO(name) : nullptr;
}

} // namespace

void SoundManager::Fields(engine::FieldVisitor& f)
{
    f("audioSourcePrefab", audioSourcePrefab);
    f("soundtrackSource", soundtrackSource);
    f("OnToggleSoundAction", OnToggleSoundAction);
    f.Getter("AreSoundsEnabled", this, &SoundManager::AreSoundsEnabled);
    f.Getter("GetSoundtrackTime", this, &SoundManager::GetSoundtrackTime);
    f.Method("OnToggleSound", this, &SoundManager::OnToggleSound);
}

void SoundManager::Created()
{
    MonoSingleton::Created();
    // A further manager stops here, so it is neither kept across scenes nor subscribed to the
    // events a second time.
    if (Instance() != this)
        return;
    engine::Scenes::Keep(GetObject());
    engine::Scenes::OnLeaving().Add(this, &SoundManager::ClearAll);
    // The volumes change before the listeners hear of it, because they may start or stop music in
    // response.
    SoundsIndicator().OnValueChanged.Add(this, [this](bool on) {
        ToggleSFXVolume(on);
        ToggleMusicVolume(on);
        OnToggleSoundAction(on);
    });
    // The soundtrack's controller has an empty id and is not in usedSources, so StopSound,
    // ClearAll and Update do not touch it. Without a source the null object takes its place, which
    // spares the soundtrack methods a null check.
    soundtrackController =
        soundtrackSource ? std::make_shared<AudioSourceController>("", *soundtrackSource) : Nothing();
}

void SoundManager::Started()
{
    ToggleSFXVolume(AreSoundsEnabled());
    ToggleMusicVolume(AreSoundsEnabled());
}

AudioHandle SoundManager::PlaySound(AudioClipName name) { return PlayAudioClip(name, {}, GetObject(), false); }

AudioHandle SoundManager::PlaySoundSpatial(AudioClipName name, Object& parent)
{
    return PlayAudioClip(name, parent.GetTransform().Position().XY(), parent, true);
}

AudioHandle SoundManager::PlaySoundSpatial(AudioClipName name, Vec2 position)
{
    return PlayAudioClip(name, position, GetObject(), true);
}

AudioHandle SoundManager::PlayLoop(AudioClipName name, Object* parent)
{
    // Goes straight to Start, past the master switch test in PlayAudioClip. A loop begun while
    // sound is off therefore exists silently and is heard once sound is switched on.
    Object& place = parent ? *parent : GetObject();
    AudioHandle loop = Start(name, place.GetTransform().Position().XY(), place, parent != nullptr);
    loop->SetLoop(true);
    return loop;
}

AudioHandle SoundManager::PlaySoundAudioSource(SoundSource& source, AudioClipName name)
{
    const AudioClipSO* clip = FindClip(name);
    if (!clip)
        return Nothing();
    // This controller stays out of usedSources, so the source is not moved, stopped or pooled by
    // the manager and remains the caller's.
    const auto controller = std::make_shared<AudioSourceController>("", source);
    controller->SetupAndPlayAudioClip(*clip, clip->GetMixerGroup());
    return controller;
}

AudioHandle SoundManager::PlayAudioClip(AudioClipName name, Vec2 position, Object& parent, bool spatial)
{
    if (name == AudioClipName::None) {
        LogSound(fmt::format("Play sound called, but AudioClipName is set to None. Object world position ({}, {})",
                             position.x, position.y),
                 Colors::red, &parent);
        return Nothing();
    }
    // A one-shot requested while sound is off is dropped and not made up for later.
    if (!AreSoundsEnabled()) {
        LogSound(fmt::format("Tried playing sound {}, but sounds are muted!", NameOf(name)), Colors::yellow);
        return Nothing();
    }
    return Start(name, position, parent, spatial);
}

AudioHandle SoundManager::Start(AudioClipName name, Vec2 position, Object& parent, bool spatial)
{
    const AudioClipSO* clip = FindClip(name);
    if (!clip)
        return Nothing();
    // Taken only once the clip is known, so a missing clip does not use up a pooled source.
    const AudioHandle controller = TakeSource();
    if (!controller) {
        LogSound(fmt::format("Failed to get audio source from pool, audioSource is null. Will not play {} sound!",
                             NameOf(name)),
                 Colors::red);
        return Nothing();
    }
    controller->SetupAndPlayAudioClip(*clip, clip->GetMixerGroup()).SetSpatial(spatial).SetParent(parent);
    // Done after SetParent, so attaching to the new parent cannot shift the sound from its place.
    PlaceAtHearingDepth(*controller->AudioSource(), position);
    // Needs the clip to be set on the new controller, and runs before it joins the list so that it
    // is not counted twice.
    MakeRoomFor(controller);
    usedSources.push_back(controller);
    return controller;
}

/// Ends the oldest one-shot of the same clip if there are too many. Loops go on: their owners stop them.
void SoundManager::MakeRoomFor(const AudioHandle& next)
{
    AudioHandle oldest;
    // Starts at 1 for the new sound. With two others of the clip playing the count is 3 and all go
    // on; with three it is 4, more than kVoicesOfClip, and the oldest ends.
    int voices = 1;
    for (const AudioHandle& controller : usedSources) {
        const SoundSource* source = controller->AudioSource();
        if (!source || !source->IsPlaying() || source->loop || source->Clip() != next->AudioSource()->Clip())
            continue;
        ++voices;
        // The list is ordered by age, so the first match is the oldest. It is set whenever voices
        // exceeds 1, hence not null below.
        oldest = oldest ? oldest : controller;
    }
    if (voices > kVoicesOfClip)
        oldest->ClearAudioSource();
}

/// Only the distance on the screen makes a sound quieter. An object that is picked up or put down changes its depth.
void SoundManager::PlaceAtHearingDepth(SoundSource& source, Vec2 position)
{
    VidorudIvode::TransformExtensions::SetPosition(source.GetTransform(), {position.x, position.y, HearingDepth()},
                                                   VidorudIvode::TransformActionTag::Sound);
}

float SoundManager::HearingDepth()
{
    // Looked up again whenever the reference is empty, as after the camera went away with its
    // scene. A camera at z -10 gives a depth of -5; without a camera the depth is 5.
    if (!mainCamera)
        mainCamera = engine::Camera::Main();
    return (mainCamera ? mainCamera->GetTransform().Position().z : 0) + AUDIO_SOURCE_Z_OFFSET;
}

/// Null if there is no free source and no template. The id has random letters, to tell apart successive sounds on the
/// same source.
AudioHandle SoundManager::TakeSource()
{
    SoundSource* source = nullptr;
    // A pooled source may have been destroyed in the meantime; such empty references are discarded
    // until a live one turns up.
    while (!source && !freeSources.empty()) {
        source = freeSources.back().Get();
        freeSources.pop_back();
    }
    // Copies are made only when the pool has run out, so it grows to the largest number of sources
    // used at once.
    if (!source && audioSourcePrefab)
        source = &engine::Copy(*audioSourcePrefab, &GetObject());
    if (!source)
        return nullptr;
    // Random letters abc and index 12 give the id abc12.
    return std::make_shared<AudioSourceController>(
        fmt::format("{}{}", VidorudIvode::RandomKeyGenerator::GetRandomKey(3), source->Life().index), *source);
}

/// Returns the sources of finished sounds to the pool.
void SoundManager::Update()
{
    std::erase_if(usedSources, [this](const AudioHandle& controller) {
        SoundSource* source = controller->AudioSource();
        // An interrupted source still belongs to its sound and must not be handed to another. Its
        // depth is set again each frame, as a moving parent or camera changes it.
        if (source && (source->IsPlaying() || source->IsInterrupted())) {
            PlaceAtHearingDepth(*source, source->GetTransform().Position().XY());
            return false;
        }
        if (source) { // else it was destroyed with its parent
            // Moved back under the manager before pooling, or the source would be destroyed along
            // with its former parent.
            controller->ClearAudioSource().SetParent(GetObject());
            freeSources.emplace_back(source);
        }
        return true;
    });
}

void SoundManager::StopSound(const std::string& id, float fadeDuration)
{
    // An unknown id is ignored, as is an empty one, which would otherwise match any controller
    // without an id.
    const auto found = std::ranges::find(usedSources, id, [](const AudioHandle& c) { return c->Id(); });
    if (id.empty() || found == usedSources.end())
        return;
    if ((*found)->IsAudioPlaying())
        (*found)->FadeVolumeDuration(0, fadeDuration, [controller = *found] { controller->ClearAudioSource(); });
    else
        (*found)->ClearAudioSource();
}

void SoundManager::FadeOutAllAudioSources()
{
    // Loops are ended here too, whereas the soundtrack below is only paused.
    for (const AudioHandle& controller : usedSources)
        controller->FadeVolumeDuration(0, kFade, [controller] { controller->ClearAudioSource(); });
    soundtrackController->PauseSource(true);
}

void SoundManager::ClearAll(engine::Scene&)
{
    // Cuts the sounds off without a fade when a scene is left. The controllers stay listed until
    // Update collects their sources.
    for (const AudioHandle& controller : usedSources)
        controller->ClearAudioSource();
}

void SoundManager::PlaySoundtrack(AudioClipName name)
{
    if (!AreSoundsEnabled())
        return LogSound(fmt::format("Tried playing soundtrack {}, but sounds are muted!", NameOf(name)),
                        Colors::yellow);
    const AudioClipSO* asset = FindClip(name);
    if (!asset)
        return LogSound(fmt::format("Tried playing soundtrack {}, but couldn't find AudioClipSO!", NameOf(name)),
                        Colors::red);
    engine::SoundClip* clip = asset->GetAudioClip();
    // A silent source can switch at once, while a playing one must fade out first. The null object
    // reports that it is not playing, so soundtrackSource is set wherever it is used below.
    if (!soundtrackController->IsAudioPlaying())
        return ReplaceSoundTrack(clip);
    if (soundtrackSource->Clip() != clip) {
        LogSound(fmt::format("Replacing sound track music with: {}", NameOf(name)), Colors::yellow);
        // The clip is captured as a Ref because the callback runs only after the fade, when a raw
        // pointer might no longer be valid.
        soundtrackController->FadeVolume(0, [this, clip = engine::Ref(clip)] { ReplaceSoundTrack(clip.Get()); });
    } else {
        // The same clip goes on from where it is, so repeated calls do not restart the music.
        soundtrackController->UnPauseSource(true);
        LogSound(fmt::format("Tried playing music and soundtrack is already playing same the {} music!", NameOf(name)),
                 Colors::yellow);
    }
}

void SoundManager::ReplaceSoundTrack(engine::SoundClip* clip)
{
    soundtrackController->ReplaceSound(clip, MixerGroup::Soundtrack, [this] {
        // Asked again here, since the master switch may have changed between the request and this
        // callback.
        if (AreSoundsEnabled())
            soundtrackController->FadeVolume(1);
    });
}

void SoundManager::StopSoundtrack()
{
    // Clearing waits for the fade to reach 0, so the music does not break off abruptly.
    if (soundtrackController->IsAudioPlaying())
        soundtrackController->FadeVolume(0, [this] { soundtrackController->ClearAudioSource(); });
}

void SoundManager::PauseMusic(bool fade) { soundtrackController->PauseSource(fade); }
void SoundManager::UnPauseMusic(bool fade) { soundtrackController->UnPauseSource(fade); }
float SoundManager::GetSoundtrackTime() const { return soundtrackSource ? soundtrackSource->PlayPosition() : 0; }

bool SoundManager::AreSoundsEnabled() const { return SoundsIndicator().Value(); }

// Only the saved value is changed here; volumes and listeners follow through the handler added in
// Created.
void SoundManager::OnToggleSound() { SoundsIndicator().SetValue(!AreSoundsEnabled()); }

// The mixer volume itself is the state of this switch, so there is no separate flag to keep in
// step.
bool SoundManager::IsSFXEnabled() const { return Sound::Volume(MixerGroup::SFX) > Sound::kOff; }
bool SoundManager::IsMusicEnabled() const { return Sound::Volume(MixerGroup::Soundtrack) > Sound::kOff; }

void SoundManager::ToggleSFXVolume(bool on)
{
    // The master switch wins: asking for true while it is off still leaves the groups silent.
    on = on && AreSoundsEnabled();
    // Read before any volume is set, even when switching off, so that the captured originals are
    // not kOff. Callers in this class run this method before ToggleMusicVolume, which covers the
    // soundtrack's volume as well.
    const MixerGroupsInitialVolumes initial = *initialVolumes;
    Sound::SetVolume(MixerGroup::SFX, on ? initial.sfxVolume : Sound::kOff);
    Sound::SetVolume(MixerGroup::UI, on ? initial.uiVolume : Sound::kOff);
    Sound::SetVolume(MixerGroup::Ambient, on ? initial.ambientVolume : Sound::kOff);
}

void SoundManager::ToggleMusicVolume(bool on)
{
    on = on && AreSoundsEnabled();
    Sound::SetVolume(MixerGroup::Soundtrack, on ? initialVolumes->soundtrackVolume : Sound::kOff);
}

std::optional<MixerGroup> SoundManager::GetAudioMixerGroup(MixerGroup group)
{
    return group == MixerGroup::Master ? std::nullopt : std::optional(group);
}

} // namespace SoundSystem
