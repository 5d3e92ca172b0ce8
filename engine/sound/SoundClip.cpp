#include "engine/sound/SoundClip.h"

#include "engine/sound/Sound.h"
#include "engine/sound/SoundFile.h"
#include "engine/sound/Voice.h"

namespace engine {

SoundClip::SoundClip(std::span<const char> file) : file(file)
{
    const SoundFile sound(file);
    if (sound.IsOpen()) {
        rate = sound.Rate();
        frames = sound.Frames();
    }
}

SoundClip::SoundClip(std::vector<char> bytes) : SoundClip(std::span<const char>(bytes)) { own = std::move(bytes); }

SoundClip::~SoundClip()
{
    Sound::Silence(*this);
    Voice::FreeBuffer(buffer);
}

uint32_t SoundClip::Buffer()
{
    if (buffer == 0) {
        SoundFile sound(file);
        buffer = Voice::MakeBuffer(sound.Read(sound.Frames()), sound.Channels(), sound.Rate());
    }
    return buffer;
}

} // namespace engine
