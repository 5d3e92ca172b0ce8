/*
 * Measures an encoded clip on demand and hands out its decoded form: an open decoder, or one
 * OpenAL buffer that is filled on first use and then reused.
 */
#include "engine/sound/SoundClip.h"

#include "engine/sound/Sound.h"
#include "engine/sound/SoundFile.h"
#include "engine/sound/Voice.h"

namespace engine {

SoundClip::SoundClip(std::span<const char> file) : file(file) {}

// `own` is declared before `file`, so the span is taken of the vector after the move.
SoundClip::SoundClip(std::vector<char> bytes) : own(std::move(bytes)), file(own) {}

SoundClip::~SoundClip()
{
    // Must come before the buffer is freed: OpenAL refuses to delete a buffer that a source still
    // uses.
    Sound::Silence(*this);
    Voice::FreeBuffer(buffer);
}

const SoundClip::Measures& SoundClip::Measure() const
{
    if (!measures) {
        opened = std::make_unique<SoundFile>(file);
        // An unreadable file counts as 0 frames at rate 1, so Length() gives 0 / 1 = 0 instead of
        // dividing by zero.
        measures = opened->IsOpen() ? Measures{opened->Rate(), opened->Frames()} : Measures{1, 0};
    }
    return *measures;
}

std::unique_ptr<SoundFile> SoundClip::Open() const
{
    return opened ? std::move(opened) : std::make_unique<SoundFile>(file);
}

uint32_t SoundClip::Buffer()
{
    if (buffer == 0) {
        const auto sound = Open();
        buffer = Voice::MakeBuffer(sound->Read(sound->Frames()), sound->Channels(), sound->Rate());
    }
    return buffer;
}

} // namespace engine
