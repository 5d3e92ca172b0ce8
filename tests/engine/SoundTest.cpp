/*
 * Plays generated tones through the engine and checks what the sources report, what is logged and
 * what ends up in a recorded file. The fixture's tests make clips with Tone, attach them with
 * Source and move time on with Frames, sixty to the second, so an expected position is a frame
 * count over 60. The limiter is tested on bare samples, without a run. The fixture keeps its run
 * in an optional because one test has to end it early to read the recording.
 */
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"
#include "engine/sound/Limiter.h"
#include "engine/sound/Register.h"
#include "engine/sound/SoundFile.h"
#include "engine/sound/SoundSource.h"
#include "tests/support/Frames.h"

#include <gmock/gmock.h>

#include <array>
#include <cmath>
#include <fstream>
#include <numbers>
#include <optional>

using namespace engine;
using testing::ElementsAre;

namespace {

constexpr int kRate = 48000;

// A mono 200 Hz sine at half of full scale, encoded as a sound file. Half a second makes 24000
// samples, and one wave takes 240 of them.
std::vector<char> Tone(float seconds, SoundFormat format = SoundFormat::Plain)
{
    std::vector<float> samples(static_cast<size_t>(seconds * kRate));
    for (size_t i = 0; i < samples.size(); ++i)
        samples[i] = 0.5f * std::sin(2 * std::numbers::pi_v<float> * 200 * static_cast<float>(i) / kRate);
    return WriteSoundFile(samples, 1, kRate, format);
}

class SoundTest : public testing::Test {
protected:
    SoundTest()
    {
        Assets::AddCoreKinds();
        RegisterSound(Types::Known());
    }
    ~SoundTest() override
    {
        // Quitting needs a run, so a test that has already quit and reset it must not quit a
        // second time here.
        if (run)
            Frame::Quit();
    }

    static SoundSource& Source(SoundClip& clip)
    {
        SoundSource& source = NewObject("Source").Add<SoundSource>();
        source.SetClip(&clip);
        return source;
    }

    std::optional<engine::Run> run{std::in_place};
};

std::vector<int16_t> ReadAll(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    const std::vector<char> bytes{std::istreambuf_iterator<char>(file), {}};
    SoundFile sound(bytes);
    return sound.Read(sound.Frames());
}

} // namespace

TEST_F(SoundTest, PlaybackPositionsKeepStepWithTheFrames)
{
    SoundClip brief(Tone(0.5f));
    SoundClip lengthy(Tone(12, SoundFormat::Packed));
    for (SoundClip* clip : {&brief, &lengthy}) {
        SoundSource& source = Source(*clip);
        source.Play();
        EXPECT_TRUE(source.IsPlaying());
        Frames(15);
        EXPECT_EQ(source.PlayPosition(), 0.25f);

        source.Pause();
        Frames(5);
        EXPECT_FALSE(source.IsPlaying());
        EXPECT_EQ(source.PlayPosition(), 0.25f);
        source.Resume();
        source.SetPlayPosition(clip->Length() - 0.1f);
        // Three frames use 0.05 of the 0.1 seconds left. The four after that last 0.067 seconds,
        // more than what remains, so the clip ends and the position goes back to 0.
        Frames(3);
        EXPECT_NEAR(source.PlayPosition(), clip->Length() - 0.05f, 1e-4f);

        Frames(4);
        EXPECT_FALSE(source.IsPlaying());
        EXPECT_EQ(source.PlayPosition(), 0);
    }
}

TEST_F(SoundTest, LoopsWrapAroundUntilStopped)
{
    SoundClip brief(Tone(0.5f));
    SoundClip lengthy(Tone(12, SoundFormat::Packed));
    for (SoundClip* clip : {&brief, &lengthy}) {
        SoundSource& source = Source(*clip);
        source.loop = true;
        source.Play();
        source.SetPlayPosition(clip->Length() - 0.25f);
        // Half a second takes the source over the end and 0.25 seconds into the next round.
        Frames(30);
        EXPECT_NEAR(source.PlayPosition(), 0.25f, 1e-4f);
        source.SetPlayPosition(clip->Length() - 0.25f);
        Frames(10); // much of the next loop is buffered by now
        source.loop = false;
        // After the ten frames 0.083 seconds of this round are left, and six frames last 0.1, so
        // the source must stop at the end in spite of what is buffered.
        Frames(6);
        EXPECT_FALSE(source.IsPlaying());
    }
}

TEST_F(SoundTest, VolumeAndPositionApplyWithoutClicks)
{
    const std::string file = testing::TempDir() + "heard.wav";
    SoundClip clip(Tone(5));
    ASSERT_TRUE(Sound::WriteTo(file));
    SoundSource& source = Source(clip);
    source.Play();
    Frames(6);
    source.spatial = true;
    source.GetTransform().SetPosition({24, 0, 5});
    Frames(6);
    source.GetTransform().SetPosition({45, 0, 5});
    Frames(6);
    source.spatial = false;
    Sound::SetVolume(SoundGroup::SFX, -20);
    Frames(6);
    Sound::SetVolume(SoundGroup::SFX, Sound::kOff);
    Frames(6);
    Sound::SetVolume(SoundGroup::SFX, 0);
    Frames(7);
    source.Stop();
    Frames(5);
    Frame::Quit();
    run.reset(); // completes the file

    const std::vector<int16_t> heard = ReadAll(file);
    ASSERT_EQ(heard.size(), 2u * 42 * kRate / 60);
    std::array<std::array<int, 7>, 2> loudest{}; // peak per channel, per six frames, in percent
    int steepest = 0;
    // The channels alternate, so the previous sample of the same channel lies two places back, and
    // the loop starts at 2.
    for (size_t i = 2; i < heard.size(); ++i) {
        steepest = std::max(steepest, std::abs(heard[i] - heard[i - 2]));
        const size_t frame = i / 2 * 60 / kRate;
        int& most = loudest[i % 2][frame / 6];
        // Only the last two of each six frames count, which gives a change four frames to settle.
        // A frame is 800 samples per channel, so the last one, 41, falls into group 6.
        if (frame % 6 >= 4)
            most = std::max(most, heard[i] * 100 / 32767);
    }
    const auto& [left, right] = loudest;
    // One entry per group of six frames: plain, at 24, at 45, at -20 dB (a tenth of 44, cut to 4),
    // off, full volume again, stopped.
    EXPECT_THAT(right, ElementsAre(44, testing::Gt(44), 0, 4, 0, 44, 0));
    EXPECT_THAT(left, ElementsAre(44, testing::Lt(10), 0, 4, 0, 44, 0));
    EXPECT_LT(steepest, 1000); // the tone itself rises by 300 from sample to sample
}

TEST_F(SoundTest, AMissingSoundIsHeardAndLoggedOnce)
{
    const auto parsed = Document::Parse(R"({"components": {"SoundSource": {"clip": "Nowhere", "playOnStart": true}}})");
    Template bell, sameBell;
    std::vector<std::string> lines;
    Log::OnLine().Add(&bell, [&](const LogLine& line) { lines.push_back(line.text); });
    // Both templates name the same clip, and the two reads together may log only one line.
    for (Template* asset : {&bell, &sameBell})
        asset->Read(std::get<Document>(parsed).Root(), {});
    EXPECT_THAT(lines, ElementsAre(testing::HasSubstr("Nowhere")));

    Copy(bell.Root());
    Frames(2);
    ASSERT_EQ(Sound::AllPlaying().size(), 1u);
    EXPECT_FLOAT_EQ(Sound::AllPlaying()[0].position, 2 / 60.0f);
}

TEST(LimiterTest, PeaksStayBelowTheCeilingAndQuietSoundsUnchanged)
{
    constexpr size_t second = kRate;
    std::vector<float> samples(2 * 3 * second);
    for (size_t i = 0; i < 3 * second; ++i) { // a bang in the second second
        const float loudness = i / second == 1 ? 4.0f : 0.5f;
        samples[2 * i] = samples[2 * i + 1] = loudness * std::sin(0.05f * static_cast<float>(i));
    }
    const std::vector<float> before = samples;
    Limiter().Run(samples);
    for (const float sample : samples)
        ASSERT_LE(std::abs(sample), Limiter::kCeiling + 1e-4f);
    // The output comes kDelay frames late, so it is compared with earlier input. One frame lies
    // before the bang and the other almost a second after it, when the limiter must have let go
    // again.
    for (const size_t frame : {second / 2, 3 * second - 1})
        EXPECT_NEAR(samples[2 * frame], before[2 * (frame - Limiter::kDelay)], 0.01f) << frame;
}
