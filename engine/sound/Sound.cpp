/*
 * Runs the playing sound sources and sets their loudness from group, master volume and the number
 * of simultaneous effects. Sources enter through Add and drop out once their voice is gone, while
 * stopped voices pass through two lists so that they can fade. Step drives all this, and without a
 * device it also mixes the output itself. The shared state belongs to the current run, and LetFade
 * and Silence do nothing with it once it no longer exists.
 */
#include "engine/sound/Sound.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/render/Camera.h"
#include "engine/scene/Types.h"
#include "engine/sound/Register.h"
#include "engine/sound/SoundFile.h"
#include "engine/sound/SoundOutput.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Voice.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <utility>

namespace engine {

namespace {

struct State {
    SoundOutput output;
    std::unique_ptr<SoundClip> standIn;
    // Indexed by SoundGroup, so a group's value must stay below 5.
    std::array<float, 5> decibels{};
    float master = 1;
    std::vector<Ref<SoundSource>> playing; // may include sources that ended this frame
    // Stopped voices fade for one frame to avoid a click.
    std::vector<std::unique_ptr<Voice>> leaving;
    // Muted by the latest Step and destroyed by the next one.
    std::vector<std::unique_ptr<Voice>> fading;
    float Gain(SoundGroup group) const
    {
        const float volume = decibels[static_cast<size_t>(group)];
        // -20 decibels at a master volume of 0.5 give 0.05. From kOff downwards the result is
        // exactly 0.
        return volume <= Sound::kOff ? 0 : master * std::pow(10.0f, volume / 20);
    }
};
PerRun<State> state;

/// Placeholder for missing sounds: a knocking that is unlike anything in the game.
Asset* StandIn()
{
    if (!state->standIn) {
        constexpr int rate = 48000;
        std::vector<float> samples(rate / 2);
        for (size_t i = 0; i < samples.size(); ++i) {
            // The time restarts every 4800 samples, which makes five decaying knocks in half a
            // second.
            const float t = static_cast<float>(i % (rate / 10)) / rate;
            samples[i] = 0.4f * std::exp(-t * 60) * std::sin(2 * std::numbers::pi_v<float> * 900 * t);
        }
        state->standIn = std::make_unique<SoundClip>(WriteSoundFile(samples, 1, rate, SoundFormat::Plain));
    }
    return state->standIn.get();
}

std::unique_ptr<Asset> ReadClip(const Pack::Entry& entry)
{
    auto clip = std::make_unique<SoundClip>(entry.bytes);
    // A clip without length counts as unreadable.
    if (clip->Length() > 0)
        return clip;
    LogError("{}: not a valid sound file", entry.path);
    return nullptr;
}

// Effects share the power of this many at full volume, so that ten fingers are not ten times as loud as one.
constexpr float kEffectsAtOnce = 2;

bool IsEffect(const SoundSource& source)
{
    return !source.loop && (source.group == SoundGroup::SFX || source.group == SoundGroup::UI);
}

// Longest mix step in seconds; streams are refilled once per step.
constexpr double kLongestStep = 0.1;

} // namespace

float Sound::Volume(SoundGroup group) { return state->decibels[static_cast<size_t>(group)]; }
void Sound::SetVolume(SoundGroup group, float decibels) { state->decibels[static_cast<size_t>(group)] = decibels; }
float Sound::MasterVolume() { return state->master; }
void Sound::SetMasterVolume(float volume) { state->master = std::clamp(volume, 0.0f, 1.0f); }

bool Sound::UseDevice() { return state->output.OpenDevice(); }
bool Sound::WriteTo(const std::string& file) { return Open() && state->output.WriteTo(file); }
// Keeps an output that is already open. Otherwise memory takes its place, so that WriteTo works
// without a device.
bool Sound::Open() { return state->output.IsOpen() || state->output.OpenMemory(); }

void Sound::Add(SoundSource& playing)
{
    // A source that is played again must not be listed twice, or it would run twice and count
    // twice towards the shared power.
    std::erase(state->playing, Ref(playing));
    state->playing.emplace_back(playing);
}

std::vector<Sound::Playing> Sound::AllPlaying()
{
    std::vector<Playing> all;
    for (const Ref<SoundSource>& source : state->playing)
        if (source && source->IsPlaying())
            all.push_back({source->voice->Clip().Path(), source->group, source->volume, source->PlayPosition()});
    return all;
}

void Sound::LetFade(std::unique_ptr<Voice> voice)
{
    if (state.Exists())
        state->leaving.push_back(std::move(voice));
}

void Sound::Silence(const SoundClip& clip)
{
    if (!state.Exists())
        return;
    // Sources are stopped before the lists are filtered, so a voice that ends up in a list by
    // stopping is removed as well.
    for (const Ref<SoundSource>& source : state->playing)
        if (source && source->clip.Get() == &clip)
            source->Stop();
    const auto isOfClip = [&](const std::unique_ptr<Voice>& voice) { return &voice->Clip() == &clip; };
    std::erase_if(state->leaving, isOfClip);
    std::erase_if(state->fading, isOfClip);
}

void Sound::Step(double seconds)
{
    State& s = *state;
    // Voices muted in the last step are destroyed here, and those stopped since then take their
    // place.
    s.fading = std::exchange(s.leaving, {});
    for (const auto& voice : s.fading)
        voice->Mute();
    DropEnded();
    if (s.output.IsDevice())
        return RunAll();
    // 0.25 seconds are mixed as 0.1, 0.1 and 0.05. While writing, silence is mixed too; otherwise
    // the loop ends when nothing is left to hear.
    while (seconds > 0 && (s.output.IsWriting() || !s.playing.empty() || !s.fading.empty())) {
        const double step = std::min(seconds, kLongestStep);
        RunAll();
        s.output.Mix(step);
        DropEnded();
        seconds -= step;
    }
}

void Sound::RunAll()
{
    const Camera* camera = Camera::Main();
    const Vec3 listener = camera ? camera->GetTransform().Position() : Vec3{};
    float power = 0;
    // Sources are dereferenced unchecked, so DropEnded must run first to remove the null ones.
    for (const Ref<SoundSource>& source : state->playing)
        power += IsEffect(*source) ? source->volume * source->volume : 0;
    // Ten effects at volume 1 have power 10 and are each scaled by the root of 2/10, about 0.45.
    // Up to a power of 2 the share stays 1.
    const float share = std::sqrt(kEffectsAtOnce / std::max(power, kEffectsAtOnce));
    for (const Ref<SoundSource>& source : state->playing)
        source->Run(listener, state->Gain(source->group) * (IsEffect(*source) ? share : 1));
}

void Sound::DropEnded()
{
    std::erase_if(state->playing, [](const Ref<SoundSource>& source) {
        // Releasing the ended voice first lets the same pass remove its source, just like one that
        // was stopped.
        if (source && source->voice && source->voice->HasEnded())
            source->voice.reset();
        return !source || !source->voice;
    });
}

void Sound::Pause(bool paused) { state->output.Pause(paused); }

void RegisterSound(Types& types)
{
    types.Add<SoundSource>();
    Assets::AddKind("sound", {ReadClip});
    Assets::AddStandIn(typeid(SoundClip), StandIn);
}

} // namespace engine
