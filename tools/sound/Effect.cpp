/*
 * Renders a list of events into one mix. Render passes the events in order to a player, which
 * turns each into a scatter of notes, a single note or a sound around the whole loop, and then
 * finishes the mix. One random generator supplies all variation, including the seeds of the notes,
 * so the order of events affects the result.
 */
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

class EffectPlayer {
public:
    EffectPlayer(const EffectStyle& style, uint64_t seed) : style(style), mix(style.loop, style.loop > 0), chance(seed)
    {
    }

    void Add(const Event& event, const Patch& patch)
    {
        // The event's length wins over the patch's. If neither has one and there is no rate, the
        // sound lasts for the whole loop; a wide style then gets it twice, left and right, with
        // different seeds.
        const float seconds = event.length > 0 ? event.length : patch.length;
        if (!event.rate.empty()) {
            AddMany(event, patch, seconds);
        } else if (seconds > 0) {
            Line tune = event.tune;
            for (float& point : tune)
                point += event.spread > 0 ? chance.Next(-event.spread, event.spread) : 0;
            mix.Add(Play(patch, {tune, event.volume, seconds, Seed()}), event.at, 1, event.pan);
        } else {
            for (const float pan : style.wide ? Line{-0.8f, 0.8f} : Line{event.pan})
                mix.Add(PlayRound(patch, {event.tune, event.volume, style.loop, Seed()}), 0, 1, pan);
        }
    }

    Mix Finish()
    {
        mix.Add(mix.InRoom(0.2f), style.room);
        if (!style.wide)
            mix.MakeMono();
        // Comes last, because the room and the mixdown change the level. For a loudness of -16 and
        // a measured -22 it amplifies by 6.
        mix.Amplify(style.loudness - mix.Measure().loudest);
        return std::move(mix);
    }

private:
    /// Repeats the note with random timing, pitch and volume.
    void AddMany(const Event& event, const Patch& patch, float seconds)
    {
        const float until = event.until > 0 ? event.until : style.loop;
        float part = 0;
        // At a rate of 4 the gaps are 0.1 to 0.4 seconds. Rate, tune and volume are read at the
        // note's part of the span, from 0 to 1.
        for (float at = event.at; at < until; at += chance.Next(0.4f, 1.6f) / At(event.rate, part)) {
            part = (at - event.at) / (until - event.at);
            const float tune = At(event.tune, part) + chance.Next(-event.spread, event.spread);
            const float volume = At(event.volume, part) + chance.Next(-9, 0);
            const float pan = style.wide ? chance.Next(-0.8f, 0.8f) : event.pan;
            mix.Add(Play(patch, {{tune}, {volume}, seconds, Seed()}), at, 1, pan);
        }
    }

    uint64_t Seed() { return static_cast<uint64_t>(chance.Next(1, 1e6f)); }

    const EffectStyle& style;
    Mix mix;
    Chance chance;
};

} // namespace

Mix Render(const Effect& effect, const EffectStyle& style, const Patches& patches, uint64_t seed)
{
    EffectPlayer player(style, seed);
    for (const Event& event : effect)
        player.Add(event, *patches.Find(event.patch));
    return player.Finish();
}

} // namespace synth
