/*
 * Renders the effects and tunes of the sound sources into sound files and writes the assets that
 * refer to them. Orchestra reads the tables and tunes and plans one Recording for each file, with
 * a cache key and a function that plays it. BuildSounds takes what it can from the cache, tunes
 * the patches if something is missing, renders the rest in parallel and then looks for effects
 * that sound too much alike. The plan points into the Orchestra, which must therefore outlive it.
 */
#include "tools/content/Sounds.h"

#include "engine/reflection/Records.h"
#include "engine/sound/SoundFile.h"
#include "game/core/names/AudioClipName.h"
#include "tools/content/Parallel.h"
#include "tools/sound/Filter.h"
#include "tools/sound/Notation.h"
#include "tools/sound/Note.h"
#include "tools/sound/Rate.h"
#include "tools/sound/SoundTable.h"
#include "tools/sound/Tune.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <functional>
#include <stdexcept>

namespace content {

using engine::Document;

namespace {

template <class T>
T ReadRecord(const Source& source, Faults& faults)
{
    T record;
    const auto parsed = ParseSource(source, faults);
    // A source that cannot be parsed yields an empty record, so the caller goes on with the other
    // sources.
    if (!parsed)
        return record;
    std::vector<engine::Problem> problems;
    engine::ReadFields(engine::ValueOf(record), parsed->Root(), {.problems = &problems, .strict = true});
    faults.Add(source.name, problems);
    return record;
}

/// One sound to render; `key` holds all its inputs, for the cache.
struct Recording {
    // A product takes its pack and name from here, and faults are reported under that name.
    const Source* source;
    std::string path;
    std::string key;
    // Reads the patches when it is called, not when it is planned, so it uses them as TuneUp
    // leaves them.
    std::function<synth::Mix()> play;
    std::vector<char> bytes;
    const synth::Family* family = nullptr; // of an effect
    std::vector<char> likeness;            // the floats of Mix::Likeness

    // The likeness has its own cache entry, and the prefix keeps it apart from the sound's.
    std::string LikenessKey() const { return "likeness " + key; }
    bool Resembles(const Recording& other) const
    {
        // The bytes are copied into floats, as a buffer of chars cannot simply be read as floats.
        // The cached form thus has the byte order of the machine.
        const auto read = [](const std::vector<char>& bytes) {
            std::vector<float> levels(bytes.size() / sizeof(float));
            std::memcpy(levels.data(), bytes.data(), bytes.size());
            return levels;
        };
        return synth::Difference(read(likeness), read(other.likeness)) < 1.6f;
    }
};

class Orchestra {
public:
    Orchestra(const std::vector<Source>& sources, Faults& faults) : faults(faults)
    {
        for (const Source& source : sources)
            if (source.kind == SourceKind::SoundTable)
                tables.emplace_back(&source, ReadRecord<synth::SoundTable>(source, faults));
            else if (source.kind == SourceKind::Tune)
                tunes.emplace_back(&source, ReadRecord<synth::Tune>(source, faults));
        // Patches are collected once the sources are read, so an effect or tune can use a patch
        // from another table. Of two with the same name the later one stays, and the name is
        // reported.
        for (const auto& [source, table] : tables)
            for (const auto& [name, patch] : table.patches) {
                if (patches.Contains(name))
                    faults.Add(source->name, 0, fmt::format("duplicate patch \"{}\"", name));
                patches[name] = patch;
            }
    }

    // Changes the patches in place. It has to run after Plan, whose keys are made from the patches
    // as written, and before the first recording is played.
    void TuneUp()
    {
        std::vector<synth::Patch*> all;
        for (auto& [name, patch] : patches)
            all.push_back(&patch);
        ForEachInParallel(all, [](synth::Patch* patch) { synth::Even(*patch); });
    }

    std::vector<Recording> Plan() const
    {
        std::vector<Recording> plan;
        for (const auto& [source, table] : tables)
            for (const auto& [familyName, family] : table.families)
                for (const auto& [name, effect] : family.sounds)
                    Plan(plan, *source, name, family, effect);
        for (const auto& [source, tune] : tunes) {
            // The key holds the whole tune and the patches of its parts, so a change in one of
            // them renders its recordings again.
            std::string key = engine::ToJson(tune);
            for (const auto& [name, part] : tune.parts)
                AddPatch(key, *source, part.patch);
            for (const auto& [name, parts] : RecordingsOf(*source, tune))
                plan.push_back({source,
                                source->Folder() + name,
                                name + key,
                                [this, &tune, parts] { return synth::Render(tune, parts, patches); },
                                {},
                                nullptr,
                                {}});
        }
        return plan;
    }

    /// The AudioClipSO assets for the sounds that have an AudioClipName.
    std::vector<Product> Assets() const
    {
        std::vector<Product> assets;
        for (const auto& [source, table] : tables)
            for (const auto& [familyName, family] : table.families)
                for (const auto& [name, effect] : family.sounds)
                    AddAsset(assets, *source, name, family.variants, family.pitch);
        for (const auto& [source, tune] : tunes)
            for (const auto& [name, parts] : RecordingsOf(*source, tune))
                AddAsset(assets, *source, name, 1, {1, 1});
        return assets;
    }

private:
    static engine::Dictionary<std::string, std::vector<std::string>> RecordingsOf(const Source& source,
                                                                                  const synth::Tune& tune)
    {
        auto recordings = tune.recordings;
        // A tune that lists no recordings gets one, named after the last part of its path and with
        // an empty list of parts.
        if (recordings.empty())
            recordings[source.path.substr(source.Folder().size())] = {};
        return recordings;
    }

    static std::string PathOf(const Source& source, const std::string& name, int variant, int variants)
    {
        // A single variant has the plain name, as SFX_Door; three are SFX_Door/1 to SFX_Door/3.
        // Plan and AddAsset both use this, so an asset names the files that are built.
        return source.Folder() + name + (variants > 1 ? fmt::format("/{}", variant) : "");
    }

    static void AddAsset(std::vector<Product>& assets, const Source& source, const std::string& name, int variants,
                         engine::Vec2 pitch)
    {
        const auto known = engine::FromName<SoundSystem::AudioClipName>(name);
        // A sound without a known name is still built, only without an asset.
        if (!known)
            return;
        Document::Builder asset;
        asset.BeginMap();
        asset.Key("type");
        asset.Text("AudioClipSO");
        asset.Key("fields");
        asset.BeginMap();
        asset.Key("audioClips");
        asset.BeginList();
        for (int variant = 1; variant <= variants; ++variant)
            asset.Text(PathOf(source, name, variant, variants));
        asset.End();
        asset.Key("AudioClipName");
        asset.Text(name);
        asset.Key("Pitch");
        asset.BeginList();
        asset.Number(pitch.x);
        asset.Number(pitch.y);
        asset.End();
        asset.Key("MixerGroup");
        // The thousands of the enum's value give the group: 2014 would be in group 2.
        asset.Whole(static_cast<int>(*known) / 1000);
        asset.End();
        asset.End();
        assets.push_back({source.pack, source.Folder() + name + ".asset", "data", asset.Finish().Bytes(), source.name});
    }

    void Plan(std::vector<Recording>& plan, const Source& source, const std::string& name, const synth::Family& family,
              const synth::Effect& effect) const
    {
        std::string key = engine::ToJson(effect) + engine::ToJson(family.style);
        bool isWhole = true;
        for (const synth::Event& event : effect)
            isWhole = AddPatch(key, source, event.patch) && isWhole;
        // With a patch missing, no variant of the effect is planned.
        for (int variant = 1; variant <= family.variants && isWhole; ++variant)
            plan.push_back({&source,
                            PathOf(source, name, variant, family.variants),
                            fmt::format("{}{}", variant, key),
                            [&, variant] { return Render(name, family, effect, variant); },
                            {},
                            &family,
                            {}});
    }

    // Extends the key by the patch's settings, since its name alone would not show that they have
    // changed. Returns false if there is no such patch.
    bool AddPatch(std::string& key, const Source& source, const std::string& name) const
    {
        const synth::Patch* patch = patches.Find(name);
        if (patch)
            key += engine::ToJson(*patch);
        else
            faults.Add(source.name, 0, fmt::format("there is no patch \"{}\"", name));
        return patch != nullptr;
    }

    /// Throws if the effect's loudness is 3 dB or more off its family's.
    synth::Mix Render(const std::string& name, const synth::Family& family, const synth::Effect& effect,
                      int variant) const
    {
        synth::Mix mix = synth::Render(effect, family.style, patches, static_cast<uint64_t>(variant));
        // Positive when the effect is too soft: a family at -20 and a mix at -24 give 4 and are
        // refused. A mix at -16 gives -4, which the message shows as a negative "quieter".
        const float softer = family.style.loudness - mix.Measure().loudest;
        if (!(std::abs(softer) < 3)) // also catches NaN
            throw std::runtime_error(fmt::format("\"{}\" is {:.0f} dB quieter than its family", name, softer));
        return mix;
    }

    Faults& faults;
    std::vector<std::pair<const Source*, synth::SoundTable>> tables;
    std::vector<std::pair<const Source*, synth::Tune>> tunes;
    synth::Patches patches;
};

std::vector<char> Record(const synth::Mix& mix)
{
    const synth::Mix::Finished sound = mix.Finish();
    // The projection compares magnitudes but returns the sample itself, which may be negative,
    // hence the outer abs. There must be at least one sample.
    const float peak = std::abs(std::ranges::max(sound.samples, {}, [](float s) { return std::abs(s); }));
    if (peak > synth::Gain(-0.9f))
        throw std::runtime_error(fmt::format("a peak of {:.1f} dBFS leaves no headroom", 20 * std::log10(peak)));
    const bool isShort = sound.samples.size() < synth::kRate; // Vorbis would smear short transients
    return engine::WriteSoundFile(sound.samples, sound.channels, synth::kRate,
                                  isShort ? engine::SoundFormat::Plain : engine::SoundFormat::Packed);
}

/// The first two words of a sound's name: SFX_SwingingChair of SFX_SwingingChairLoop.
std::string_view ThingOf(std::string_view path)
{
    constexpr int kThirdWord = 6; // its capital, counted with those of "SFX"
    // Cuts off the folder, whose capitals would be counted too. A path without "SFX_" is taken
    // whole.
    const std::string_view name = path.substr(path.find("SFX_") == path.npos ? 0 : path.find("SFX_"));
    size_t end = 0;
    // In SFX_SwingingChairLoop the capitals S, F, X, S and C make five, and the L of Loop is the
    // sixth, where the name is cut. With fewer than six the whole name remains, including a
    // variant's "/2".
    for (int capitals = 0; end < name.size(); ++end)
        if (name[end] >= 'A' && name[end] <= 'Z' && ++capitals == kThirdWord)
            break;
    return name.substr(0, end);
}

/// Effects of one family, or of one thing, may resemble each other; others must be told apart.
void CheckLikeness(const std::vector<Recording>& plan, Faults& faults)
{
    for (auto one = plan.begin(); one != plan.end(); ++one)
        for (auto other = plan.begin(); other != one; ++other)
            if (one->family && other->family && one->family != other->family &&
                ThingOf(one->path) != ThingOf(other->path) && one->Resembles(*other))
                faults.Add(one->source->name, 0, fmt::format("{} sounds like {}", one->path, other->path));
}

} // namespace

std::vector<Product> BuildSounds(const std::vector<Source>& sources, const Cache& cache, Faults& faults)
{
    Orchestra orchestra(sources, faults);
    std::vector<Recording> plan = orchestra.Plan();
    // Points into `plan`, which must not grow from here on.
    std::vector<Recording*> missing;
    for (Recording& recording : plan)
        if (auto kept = cache.Find(recording.key), likeness = cache.Find(recording.LikenessKey()); kept && likeness) {
            recording.bytes = std::move(*kept);
            recording.likeness = std::move(*likeness);
        } else {
            missing.push_back(&recording);
        }
    // Skipped when the cache has everything, as the patches are then not played.
    if (!missing.empty())
        orchestra.TuneUp();
    ForEachInParallel(missing, [&](Recording* recording) {
        try {
            const synth::Mix mix = recording->play();
            recording->bytes = Record(mix);
            const std::vector<float> levels = mix.Likeness();
            recording->likeness.resize(levels.size() * sizeof(float));
            std::memcpy(recording->likeness.data(), levels.data(), recording->likeness.size());
            // Stored only after both results exist, so a recording that fails leaves nothing in
            // the cache.
            cache.Store(recording->key, recording->bytes);
            cache.Store(recording->LikenessKey(), recording->likeness);
        } catch (const std::runtime_error& error) {
            faults.Add(recording->source->name, 0, error.what());
        }
    });
    // A failed recording has no likeness to compare, so the check waits until there are no faults,
    // from whatever step.
    if (!faults.Any())
        CheckLikeness(plan, faults);
    std::vector<Product> products = orchestra.Assets();
    // The paths are moved out here, so this must follow CheckLikeness, which reads them.
    for (Recording& recording : plan)
        products.push_back({recording.source->pack, std::move(recording.path), "sound", std::move(recording.bytes),
                            recording.source->name});
    return products;
}

} // namespace content
