/*
 * Maps one playback onto one OpenAL source. A short clip attaches its cached buffer and leaves
 * looping to OpenAL, while a long one is fed by a SoundStream that loops by itself; Run, HasEnded
 * and the position methods branch on `stream` for this. Run has to be called every frame, since it
 * refills the stream and restarts a source that ran dry.
 */
#include "engine/sound/Voice.h"

#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundStream.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// Distances from the listener at which attenuation starts and reaches silence: the edge of the view, and half a view
// beyond it. What was left on is heard next door, but not all over the home.
constexpr float kNear = 20;
constexpr float kFar = 40;

ALint Get(uint32_t source, ALenum what)
{
    ALint value = 0;
    alGetSourcei(source, what, &value);
    return value;
}

} // namespace

std::unique_ptr<Voice> Voice::For(SoundClip& clip)
{
    ALuint source = 0;
    // Clears any earlier error, so that the check below sees only the outcome of alGenSources.
    alGetError();
    alGenSources(1, &source);
    return alGetError() == AL_NO_ERROR ? std::unique_ptr<Voice>(new Voice(clip, source)) : nullptr;
}

Voice::Voice(SoundClip& clip, uint32_t source) : clip(clip), source(source)
{
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    // Under the linear clamped distance model, the gain is full up to 20, half at 30 and zero from
    // 40 on.
    alSourcef(source, AL_REFERENCE_DISTANCE, kNear);
    alSourcef(source, AL_MAX_DISTANCE, kFar);
    alSourcef(source, AL_SOURCE_RADIUS, kNear);
    if (clip.IsLong()) {
        stream = std::make_unique<SoundStream>(source, clip.Open());
        return;
    }
    alSourcei(source, AL_BUFFER, static_cast<ALint>(clip.Buffer()));
}

Voice::~Voice()
{
    if (!alcGetCurrentContext())
        return; // the context is gone, and the source with it
    // The stream goes first: its destructor still rewinds the source and detaches the buffers
    // before freeing them.
    stream.reset();
    alDeleteSources(1, &source);
}

void Voice::Run(const Settings& settings)
{
    alSourcef(source, AL_GAIN, settings.gain);
    alSourcef(source, AL_PITCH, settings.pitch);
    alSource3f(source, AL_POSITION, settings.place.x, settings.place.y, -settings.place.z); // OpenAL faces -z
    if (stream)
        stream->Feed(settings.loop);
    else
        alSourcei(source, AL_LOOPING, settings.loop);
    // Starts a new source, and also one that stopped because its queue ran dry before the file was
    // done: HasEnded is still false then.
    if (Get(source, AL_SOURCE_STATE) != AL_PLAYING && !HasEnded())
        alSourcePlay(source);
}

void Voice::Mute() { alSourcef(source, AL_GAIN, 0); }

bool Voice::HasEnded() const { return Get(source, AL_SOURCE_STATE) == AL_STOPPED && (!stream || stream->IsDone()); }

double Voice::Position() const
{
    const int64_t frame = stream ? stream->Position() : Get(source, AL_SAMPLE_OFFSET);
    return static_cast<double>(frame) / clip.Rate();
}

void Voice::SetPosition(double seconds)
{
    // Stays within the clip: with 1000 frames at rate 100, 12 s would be frame 1200 and becomes
    // 999. The inner max keeps the upper bound at 0 for an empty clip, as std::clamp needs ordered
    // bounds.
    const auto frame =
        std::clamp<int64_t>(std::llround(seconds * clip.Rate()), 0, std::max<int64_t>(clip.Frames() - 1, 0));
    if (stream)
        stream->SetPosition(frame);
    else
        alSourcei(source, AL_SAMPLE_OFFSET, static_cast<ALint>(frame));
}

uint32_t Voice::MakeBuffer(const std::vector<int16_t>& samples, int channels, int rate)
{
    ALuint buffer = 0;
    alGenBuffers(1, &buffer);
    alBufferData(buffer, channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
                 static_cast<ALsizei>(samples.size() * sizeof samples[0]), rate);
    return buffer;
}

void Voice::FreeBuffer(uint32_t buffer)
{
    // Buffer 0 means that none was made, and without a current context OpenAL calls have nothing
    // to act on.
    if (buffer != 0 && alcGetCurrentContext())
        alDeleteBuffers(1, &buffer);
}

} // namespace engine
