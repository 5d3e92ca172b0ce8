#include "tools/sound/Tune.h"

#include "engine/reflection/Fields.h"
#include "tools/sound/Filter.h"
#include "tools/sound/Notation.h"
#include "tools/sound/Note.h"

#include <fmt/format.h>

#include <map>
#include <tuple>

namespace synth {

void Part::Fields(engine::FieldVisitor& f)
{
    f("patch", patch);
    f("volume", volume);
    f("pan", pan);
    f("step", step);
    f("low", low);
    f("room", room);
    f("length", length);
}

void Tune::Fields(engine::FieldVisitor& f)
{
    f("tempo", tempo);
    f("beats", beats);
    f("swing", swing);
    f("loop", loop);
    f("wide", wide);
    f("loudness", loudness);
    f("parts", parts);
    f("sections", sections);
    f("order", order);
    f("recordings", recordings);
}

namespace {

class Band {
public:
    Band(const Tune& tune, const std::vector<std::string>& players, const Patches& patches)
        : tune(tune),
          players(players),
          patches(patches),
          dry(Seconds(CountBeats()), tune.loop),
          toRoom(Seconds(CountBeats()), tune.loop)
    {
    }

    Mix Play()
    {
        float start = 0;
        for (const std::string& name : tune.order) {
            const Section& section = *tune.sections.Find(name);
            for (const auto& [part, notes] : section)
                if (part != "chords" && (players.empty() || std::ranges::count(players, part) > 0))
                    Play(section, part, notes, start);
            start += Beats(section);
        }
        dry.Add(toRoom.InRoom(0.6f), 1);
        return std::move(dry);
    }

private:
    float Seconds(float beats) const { return beats * 60 / tune.tempo; }

    float Beats(const Section& section) const
    {
        const std::string* chords = section.Find("chords");
        return chords ? tune.beats * static_cast<float>(1 + std::ranges::count(*chords, '|')) : 0;
    }
    float CountBeats() const
    {
        float beats = 0;
        for (const std::string& name : tune.order) {
            const Section* section = tune.sections.Find(name);
            if (!section || Beats(*section) == 0)
                throw NotationError(fmt::format("there is no section \"{}\" with chords", name));
            beats += Beats(*section);
        }
        return beats;
    }

    void Play(const Section& section, const std::string& name, const std::string& text, float start)
    {
        const Part* part = tune.parts.Find(name);
        const Patch* patch = part ? patches.Find(part->patch) : nullptr;
        if (!patch)
            throw NotationError(fmt::format("there is no part \"{}\" with a patch", name));
        const std::vector<Chord> chords = ReadChords(*section.Find("chords"), tune.beats);
        for (const PlayedNote& note :
             ReadNotes(text, Beats(section), {part->step, ReadKey(part->low), tune.beats, chords})) {
            // Humanise timing and volume.
            const float early = chance.Next(-0.005f, 0.005f);
            const float volume = part->volume + note.volume + chance.Next(-1.2f, 0.6f);
            const std::vector<float>& samples = Samples(*patch, note.key, Seconds(note.beats * part->length));
            const float at = Seconds(start + Swung(note.at)) + early;
            dry.Add(samples, at, Gain(volume), part->pan);
            toRoom.Add(samples, at, Gain(volume) * part->room, part->pan);
        }
    }

    float Swung(float at) const
    {
        const float inBeat = at - std::floor(at);
        return std::abs(inBeat - 0.5f) < 0.01f ? at + tune.swing / 6 : at;
    }

    /// Round-robin over three variants of each note; each is rendered once and cached.
    const std::vector<float>& Samples(const Patch& patch, int key, float seconds)
    {
        turn = turn % 3 + 1;
        std::vector<float>& samples = played[{&patch, key, std::lround(seconds * 1000), turn}];
        if (samples.empty()) {
            const float own = 69 + 12 * std::log2(patch.height / 440);
            const float above = key == kOwnKey ? 0 : static_cast<float>(key) - own;
            samples = synth::Play(patch, {.tune = {above}, .seconds = seconds, .seed = static_cast<uint64_t>(turn)});
        }
        return samples;
    }

    const Tune& tune;
    const std::vector<std::string>& players;
    const Patches& patches;
    Mix dry;
    Mix toRoom;
    Chance chance{1};
    int turn = 0;
    std::map<std::tuple<const Patch*, int, long, int>, std::vector<float>> played;
};

} // namespace

namespace {
constexpr float kTreble = 8; // in decibels; the patches are soft, and together sound muffled
} // namespace

Mix Render(const Tune& tune, const std::vector<std::string>& parts, const Patches& patches)
{
    Mix mix = Band(tune, parts, patches).Play();
    if (!tune.wide)
        mix.MakeMono();
    mix.Brighten(kTreble);
    // For sparse tunes, normalise by the loudest moment rather than the average.
    const Mix::Loudness now = mix.Measure();
    mix.Amplify(tune.loudness - std::max(now.average, now.loudest - 7));
    return mix;
}

} // namespace synth
