#include "tools/sound/Effect.h"

#include "engine/reflection/Fields.h"
#include "tools/sound/Filter.h"
#include "tools/sound/Note.h"

namespace synth {

void Event::Fields(engine::FieldVisitor& f)
{
    f("at", at);
    f("patch", patch);
    f("tune", tune);
    f("volume", volume);
    f("length", length);
    f("rate", rate);
    f("until", until);
    f("spread", spread);
    f("pan", pan);
}

void EffectStyle::Fields(engine::FieldVisitor& f)
{
    f("loop", loop);
    f("loudness", loudness);
    f("room", room);
    f("wide", wide);
}

namespace {

/// At uneven times, none alike.
void AddMany(Mix& mix, const Event& event, const Patch& patch, const EffectStyle& style, Chance& chance)
{
    const float until = event.until > 0 ? event.until : style.loop;
    const float seconds = event.length > 0 ? event.length : patch.length;
    for (float at = event.at; at < until; at += chance.Next(0.4f, 1.6f) / event.rate) {
        const float tune = event.tune + chance.Next(-event.spread, event.spread);
        const float volume = event.volume + chance.Next(-9, 0);
        const float pan = style.wide ? chance.Next(-0.8f, 0.8f) : event.pan;
        const auto seed = static_cast<uint64_t>(chance.Next(1, 1e6f));
        mix.Add(Play(patch, {Ratio(tune), seconds, seed}), at, Gain(volume), pan);
    }
}

} // namespace

Mix Render(const Effect& effect, const EffectStyle& style, const Patches& patches, uint64_t seed)
{
    Mix mix(style.loop, style.loop > 0);
    Chance chance(seed);
    for (const Event& event : effect) {
        const Patch& patch = *patches.Find(event.patch);
        const float seconds = event.length > 0 ? event.length : patch.length;
        const auto play = [&](float pan) {
            const Note note{Ratio(event.tune), seconds > 0 ? seconds : style.loop,
                            static_cast<uint64_t>(chance.Next(1, 1e6f))};
            mix.Add(seconds > 0 ? Play(patch, note) : PlayRound(patch, note), event.at, Gain(event.volume), pan);
        };
        if (event.rate > 0) {
            AddMany(mix, event, patch, style, chance);
        } else if (style.wide && seconds <= 0) {
            play(-0.8f);
            play(0.8f);
        } else {
            play(event.pan);
        }
    }
    mix.Add(mix.InRoom(0.2f), style.room);
    if (!style.wide)
        mix.MakeMono();
    mix.SetLoudness(mix.Loudest(), style.loudness);
    return mix;
}

} // namespace synth
