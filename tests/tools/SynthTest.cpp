#include "tools/sound/Effect.h"
#include "tools/sound/Notation.h"
#include "tools/sound/Note.h"
#include "tools/sound/Rate.h"
#include "tools/sound/Tune.h"

#include <gmock/gmock.h>

#include <cmath>

using namespace synth;
using testing::ElementsAre;

namespace {

Patches SomePatches()
{
    Patches patches;
    patches["Bell"] = {.layers = {{.wave = Wave::Struck, .partials = {{1, 0, 2}}, .release = 2}}};
    patches["Rain"] = {.length = 0, .layers = {{.wave = Wave::Noise, .lowPass = {500}}}};
    patches["Hum"] = {.height = 100.3f, .length = 0, .layers = {{.wave = Wave::Saw, .lowPass = {500}}}};
    patches["String"] = {.layers = {{.wave = Wave::String, .decay = 2}}};
    return patches;
}

/// The jump from the loop's last sample to its first,
/// relative to the largest step between neighbouring samples.
float Seam(const Mix& mix)
{
    const Mix::Finished sound = mix.Finish();
    const auto step = static_cast<size_t>(sound.channels);
    float widest = 0;
    for (size_t i = step; i < sound.samples.size(); ++i)
        widest = std::max(widest, std::abs(sound.samples[i] - sound.samples[i - step]));
    return std::abs(sound.samples[0] - sound.samples[sound.samples.size() - step]) / widest;
}

} // namespace

TEST(NotationTest, TextIsParsedIntoNotes)
{
    const std::vector<Chord> chords = ReadChords("C | Am G7", 4);
    const auto keys = [&](std::string_view text) {
        std::vector<std::string> played;
        for (const PlayedNote& note : ReadNotes(text, 8, {1, ReadKey("g3"), 4, chords}))
            played.push_back(std::to_string(note.key) + "@" + std::to_string(static_cast<int>(note.at)) + "x" +
                             std::to_string(static_cast<int>(note.beats)));
        return played;
    };
    EXPECT_THAT(keys("c5 - e bb4 | . . f#5! c+e"),
                ElementsAre("72@0x2", "76@2x1", "70@3x1", "78@6x1", "72@7x1", "76@7x1"));
    // The roots of C, A minor and G in the octave from g3 upwards; the pattern repeats.
    EXPECT_THAT(keys("1 . 8? ."), ElementsAre("60@0x1", "72@2x1", "57@4x1", "67@6x1"));
    EXPECT_THROW(keys("c5 h"), NotationError);
    EXPECT_THROW(keys("c5 d e | f"), NotationError);
    EXPECT_THROW(ReadChords("C | Xm", 4), NotationError);
}

TEST(SynthTest, StringsAreInTune)
{
    const Patches patches = SomePatches();
    for (const float height : {110.0f, 440.0f, 1318.5f}) {
        const std::vector<float> samples =
            Play(*patches.Find("String"), {.tune = {12 * std::log2(height / 440)}, .seconds = 1});
        // Autocorrelation at a shift of 20 periods of the given frequency.
        const auto alike = [&](float hertz) {
            const auto shift = static_cast<size_t>(std::lround(20 * kRate / hertz));
            double sum = 0;
            for (size_t i = 5000; i < 15000; ++i)
                sum += samples[i] * samples[i + shift];
            return sum;
        };
        for (const float off : {0.99f, 1.01f})
            EXPECT_GT(alike(height), alike(height * off)) << height;
    }
}

TEST(SynthTest, LoopsHaveNoSeam)
{
    const Patches patches = SomePatches();
    for (const char* bed : {"Rain", "Hum"})
        EXPECT_LT(Seam(Render({{.patch = bed}}, {.loop = 2, .wide = true}, patches, 1)), 1.01f) << bed;
    Tune tune;
    tune.parts["Bells"] = {.patch = "Bell", .step = 1};
    tune.sections["A"]["chords"] = "C | F";
    tune.sections["A"]["Bells"] = "1 3 5 8+1"; // the last notes ring into the next loop
    tune.order = {"A"};
    EXPECT_LT(Seam(Render(tune, {}, patches)), 1.01f);
}
